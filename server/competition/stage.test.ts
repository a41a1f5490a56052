import { afterAll, afterEach, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import type { MatchPushMessage } from '../../contract/matches.ts';
import type { MatchGame, StageAnswer } from '../../contract/records/stage.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { matchServer } from './channel.ts';
import { stages } from './contests.ts';
import { eventArea } from './eventArea.ts';
import { kinds } from './kinds/index.ts';
import { matchArea } from './matchArea.ts';

const { call, press, desk } = tryAreas(matchArea, eventArea);

/** The promotion challenge of an event without a fee. */
const match_id = 3051;
const { plans } = stages.get(match_id)!;

let port = 0;
beforeAll(async () => {
  settings.gameSpeed = 3;
  port = await matchServer.open(0);
  await press('matches/start_after', { seconds: '0' });
});
afterAll(matchServer.close);

const lines: WebSocket[] = [];
afterEach(() => lines.forEach((line) => line.close()));

/** A page's connection, with all frames that it has received. */
async function connect(query: string) {
  const line = new WebSocket(`ws://${settings.host}:${port}?${query}`);
  lines.push(line);
  const heard: (MatchPushMessage & { type?: string })[] = [];
  line.on('message', (data) => heard.push(JSON.parse(String(data))));
  await new Promise((resolve) => line.once('open', resolve));
  return { heard, send: (frame: object) => line.send(JSON.stringify(frame)) };
}

function pupil(phone: string) {
  const { token } = openSession(findAccount(phone)!);
  const answer = (
    group_id: MatchGame['group_id'],
    current_index: number,
    submit_answer: string,
    ok = true,
  ) => {
    const record: StageAnswer = {
      current_index,
      current_time: 10,
      submit_answer,
      ok_status: ok ? 1 : 0,
      submit_time: Date.now(),
    };
    return call('ajax_submit', { group_id: group_id!, ...record }, token);
  };
  return {
    token,
    answer,
    info: async () => (await call('ajax_match_info', { match_id, chouti: 0 }, token)).data,
    join: (group_id: MatchGame['group_id']) => call('ajax_join_room', { group_id: group_id! }, token),
    start: (group_id: MatchGame['group_id']) => call('ajax_start', { group_id: group_id! }, token),
    end: (group_id: MatchGame['group_id']) => call('ajax_end', { group_id: group_id! }, token),
    result: async () => (await call('ajax_user_answer_info', { match_id }, token)).data,
  };
}
const [ada, ben, cleo] = [pupil('13900000001'), pupil('13900000005'), pupil('13900000003')];

const rightAnswer = ({ game_alias }: MatchGame, { word, item }: MatchGame['test_wordlist'][number]) =>
  game_alias === 'hysc' ? `${item}&${word}` : word;

/** Plays the player's current game as the page does. Returns undefined if all games are finished. */
async function playNext(player: typeof ada, knows: (place: number) => boolean) {
  const game = (await player.info()).game_list.find(({ status }) => status !== 2);
  if (!game) return undefined;
  expect((await player.join(game.group_id)).code).toBe(200);
  expect((await player.start(game.group_info!.id)).code).toBe(200);
  for (const [place, word] of game.test_wordlist.entries()) {
    const text = knows(place) ? rightAnswer(game, word) : 'zzz';
    expect((await player.answer(game.group_id, place, text)).code).toBe(200);
    await player.answer(game.group_id, place, text);
  }
  expect((await player.end(game.group_id)).code).toBe(200);
  return game;
}

test('a stage is played by several pupils, from the lobby to the results', async () => {
  const lobby = await connect(`match_id=${match_id}&from=app`);
  const list = await connect('event_id=305&from=app');
  const waiting = await ada.info();
  expect(waiting).toMatchObject({
    match_info: { status: 0 },
    promotion_status: 1,
    event_name: '每周限时拼词赛',
  });
  expect(waiting.game_list.map(({ game_alias }) => game_alias)).toEqual(plans.map(({ alias }) => alias));
  const [first] = waiting.game_list;
  expect(first!.test_wordlist, 'the words are there before the start').toHaveLength(plans[0]!.count);
  expect((await ben.info()).game_list[0]!.test_wordlist).toEqual(first!.test_wordlist);
  expect((await cleo.info()).game_list[0]!.test_wordlist, 'another grade group').not.toEqual(
    first!.test_wordlist,
  );
  expect(await ada.join(first!.group_id)).toMatchObject({ code: 402, msg: '比赛未开始' });
  expect((await ada.answer(first!.group_id, 0, first!.test_wordlist[0]!.word)).code, 'before the start').toBe(
    402,
  );

  await press('matches/start', { match: String(match_id) });
  await vi.waitFor(() => expect(lobby.heard).toEqual([{ match_id, content: '开始比赛' }]));
  expect(list.heard).toHaveLength(1);
  expect((await connect(`match_id=${match_id}&from=app`)).heard, 'for late players').toBeDefined();

  const foreign = await ben.answer(first!.group_id, 0, first!.test_wordlist[0]!.word);
  expect(foreign.code, "another player's room").toBe(402);
  const played = [];
  for (let game = await playNext(ada, () => true); game; game = await playNext(ada, () => true))
    played.push(game);
  expect(played).toHaveLength(plans.length);
  expect(await desk('matches')).toMatch(/3051 .*: 进行中[^]*已完成 done 1: 林小雨/);

  const { user_match_info, user_answer } = await ada.result();
  expect(
    user_answer.map((section) => section.user_answer.filter(({ ok_status }) => ok_status).length),
  ).toEqual(plans.map(({ count }) => count));
  const worth = plans.reduce((sum, { alias, count }) => sum + kinds[alias].point * count, 0);
  expect(user_match_info.point).toBe(worth);

  await playNext(ben, (place) => place % 2 === 0);
  const half = await ben.info();
  expect(half.game_list.map(({ status }) => status)).toEqual([2, ...plans.slice(1).map(() => 0)]);
  expect(half.checked_game_list[0]).toEqual({ alias: 'jspc', user_game_status: 2 });
});

test('the clock of a speed game continues while the player reloads the page or visits the lobby', async () => {
  const speed = async () => (await cleo.info()).game_list[0]!;
  const { group_id, test_time_length, test_wordlist } = await speed();
  expect((await cleo.start(group_id)).data).toEqual({ status: 1, current_index: 0, current_time: 120 });
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const pass = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);
  pass(84);
  expect(await speed()).toMatchObject({ status: 1, current_time: 36 });
  expect((await cleo.start(group_id)).data).toMatchObject({ status: 1, current_time: 36 });
  pass(test_time_length - 84);
  expect((await cleo.answer(group_id, 0, test_wordlist[0]!.word)).code, 'after a lost connection').toBe(200);
  expect((await speed()).status).toBe(2);
  expect((await cleo.start(group_id)).data).toMatchObject({ status: 2 });
  pass(6 * 60);
  expect((await cleo.answer(group_id, 1, test_wordlist[1]!.word)).code).toBe(402);
});

test('the organiser calls in all answers in the middle of a word', async () => {
  const game = (await ben.info()).game_list[1]!;
  const page = await connect(`match_id=${match_id}`);
  await ben.start(game.group_id);
  await ben.answer(game.group_id, 0, rightAnswer(game, game.test_wordlist[0]!));
  const resumed = (await ben.info()).game_list[1]!;
  expect(resumed).toMatchObject({ status: 1, current_index: 1, user_round_info: { status: 1 } });

  await press('matches/submit_all', { match: String(match_id) });
  await vi.waitFor(() => expect(page.heard.at(-1)).toEqual({ match_id, content: 'submit_all' }));
  const late = await connect(`match_id=${match_id}`);
  await vi.waitFor(() => expect(late.heard).toEqual([{ match_id, content: 'submit_all' }]));
  expect((await ben.answer(game.group_id, 1, rightAnswer(game, game.test_wordlist[1]!))).code).toBe(200);
  expect((await ben.end(game.group_id)).code).toBe(200);

  const over = await ben.info();
  expect(over.match_info.status).toBe(2);
  expect(over.game_list.every(({ status }) => status === 2)).toBe(true);
  expect(await ben.start(over.game_list[2]!.group_id)).toMatchObject({ code: 402, msg: '比赛已结束' });
  const missed = over.game_list[2]!;
  expect((await ben.end(missed.group_id)).code, 'the page can end a game that was not started').toBe(200);
  await ben.answer(missed.group_id, 0, rightAnswer(missed, missed.test_wordlist[0]!));
  const forged = {
    group_id: game.group_id!,
    current_index: '0',
    submit_answer: 'x',
  } as unknown as StageAnswer;
  expect((await call('ajax_submit', { ...forged, group_id: game.group_id! }, ben.token)).code).toBe(402);
  const marks = (await ben.result()).user_answer.map(({ user_answer }) =>
    user_answer.map(({ ok_status }) => ok_status),
  );
  expect(marks[1]).toEqual([1, 1, 0, 0, 0]);
  expect(marks[2], 'and this gives no points').not.toContain(1);
});

test('a new run of a match has new words, and repeats no old message', async () => {
  const before = (await ada.info()).game_list[0]!;
  await press('matches/afresh', { match: String(match_id) });
  expect((await ada.end(before.group_id)).msg, 'the page shows the reason').toContain('比赛已重新开始');
  expect((await ada.result()).user_match_info.point, 'until the player returns').toBeGreaterThan(0);
  const after = await ada.info();
  expect(after.match_info.status).toBe(0);
  expect(after.game_list[0]!.test_wordlist).not.toEqual(before.test_wordlist);
  expect(after.game_list.every(({ status }) => status === 0)).toBe(true);
  const line = await connect(`match_id=${match_id}`);
  line.send({ type: 'heartbeat', start_time: 7 });
  await vi.waitFor(() => expect(line.heard).toEqual([{ type: 'heartbeat', start_time: 7 }]));
});

test('a player who has begun before the end plays all games, and one who has not begun plays none', async () => {
  const match = { match: String(match_id) };
  const stageOf = async ({ token }: typeof ada) => {
    const { data } = await call('getAjaxEventInfo', { event_id: 305 }, token);
    return data.find(({ id }) => id === match_id)!.status;
  };
  await cleo.info();
  await press('matches/start', match);
  await playNext(ben, () => true);
  const [first] = (await ada.info()).game_list;
  await call('ajax_join_room', { group_id: first!.group_id! }, ada.token);
  await press('matches/end', match);

  expect((await ada.start(first!.group_id)).code, 'the player was reading the instructions').toBe(200);
  const { match_info, game_list } = await cleo.info();
  expect([match_info.status, await stageOf(cleo)]).toEqual([2, 2]);
  await cleo.end(game_list[0]!.group_id);
  expect(await cleo.start(game_list[1]!.group_id)).toMatchObject({ code: 402, msg: '比赛已结束' });

  expect([(await ben.info()).match_info.status, await stageOf(ben)]).toEqual([1, 1]);
  expect(await call('ajax_user_answer_info', { match_id }, ben.token), 'no right answers yet').toMatchObject({
    code: 402,
  });
  for (const { alias } of plans.slice(1)) expect((await playNext(ben, () => true))?.game_alias).toBe(alias);
  const worth = plans.reduce((sum, { alias, count }) => sum + kinds[alias].point * count, 0);
  expect((await ben.result()).user_match_info.point).toBe(worth);
  expect(await stageOf(ben)).toBe(2);
  await press('matches/afresh', match);
});

test.each([
  ['all answers are called in', () => press('matches/submit_all', { match: String(match_id) })],
  ['the time for all games is over', () => vi.setSystemTime(Date.now() + 2 * 3600_000)],
])('a player cannot continue once %s, and is still finished when the match starts again', async (_, end) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const match = { match: String(match_id) };
  await press('matches/start', match);
  await playNext(ben, () => true);
  await press('matches/end', match);
  await end();
  const next = (await ben.info()).game_list[1]!;
  expect(await ben.start(next.group_id)).toMatchObject({ code: 402, msg: '比赛已结束' });
  await ben.result();
  await press('matches/start', match);
  expect((await ben.info()).game_list.every(({ status }) => status === 2)).toBe(true);
  await press('matches/afresh', match);
});

test('a match starts when a single pupil waits for it', async () => {
  settings.gameSpeed = 1000;
  await press('matches/start_after', { seconds: '10' });
  expect((await cleo.info()).match_info.status).toBe(0);
  const lobby = await connect(`match_id=${match_id}&from=app`);
  const start = { match_id, content: '开始比赛' };
  await vi.waitFor(() => expect(lobby.heard).toEqual([start]));
  expect((await cleo.info()).match_info.status).toBe(1);
  await press('matches/afresh', { match: String(match_id) });
  const afresh = [{ match_id, content: 'submit_all' }, { match_id }];
  await vi.waitFor(() => expect(lobby.heard, 'the lobby reloads its data').toEqual([start, ...afresh]));
  await cleo.info();
  await vi.waitFor(() => expect(lobby.heard).toEqual([start, ...afresh, start]));
});

test('no player is promoted, and requests are refused, if the organiser says so', async () => {
  await press('matches/nobody', { on: 'true' });
  const info = await cleo.info();
  expect(info.promotion_status).toBe(0);
  expect(info.game_list.flatMap(({ test_wordlist }) => test_wordlist)).toEqual([]);
  await press('matches/nobody', { on: 'false' });
  await press('matches/busy', { on: 'true' });
  expect(await call('ajax_match_info', { match_id }, cleo.token)).toMatchObject({ code: 429 });
  await press('matches/busy', { on: 'false' });
  expect((await cleo.info()).promotion_status).toBe(1);
});
