import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { ResponseOf } from '../../contract/index.ts';
import type { PointsInfo } from '../../contract/records/points.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { addDays, dateOf, noonOf, weekdayOf } from '../dates.ts';
import { tryAreas } from '../http/testing.ts';
import { historyArea } from '../history/handlers.ts';
import { wordBook } from '../notebook/notebook.ts';
import { settings } from '../settings.ts';
import { revival, stages } from './contests.ts';
import { latestEntry } from './entries.ts';
import { competitionAreas } from './index.ts';
import { hasBegun } from './play.ts';
import { noteCode } from './revivalPlayers.ts';

const { call, press, desk } = tryAreas(...competitionAreas, historyArea);
const today = dateOf(Date.now());
/** Next Monday. Events take place on Saturdays, and begin again on the day after. */
const monday = noonOf(addDays(today, 8 - (weekdayOf(today) || 7)));
const minutes = (count: number) => vi.setSystemTime(Date.now() + count * 60_000);

beforeAll(async () => {
  settings.gameSpeed = 3;
  await press('matches/start_after', { seconds: '0' });
});
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: monday });
  return () => vi.useRealTimers();
});

/** A set whose first `right` answers are right. */
const setOf = ({ game_list }: PointsInfo, right = Infinity) =>
  JSON.stringify(
    game_list.map(({ id, alias, test_wordlist }, game) => ({
      group_id: id,
      alias,
      test_wordlist: test_wordlist.map((word, place) => ({
        ...word,
        submit_answer: game * 2 + place < right ? (alias > 'pcjj1' ? word.word : word.success_item) : 'zzz',
        ok_status: true,
      })),
    })),
  );

/** The points round of the revival, which has no fee. */
const match_id = 3031;
const match = { match: String(match_id) };

function pupil(phone: string) {
  const { token } = openSession(findAccount(phone)!);
  return {
    lobby: () => call('getAjaxMatchInfo', { match_id }, token),
    info: async () => (await call('getAjaxMatchInfo', { match_id }, token)).data,
    begin: () => call('ajax_jifen_start', { match_id }, token),
    handIn: (user_answer: string) => call('subAjaxRoundInfo', { match_id, user_answer }, token),
    result: () => call('ajax_user_answer_info', { match_id }, token),
  };
}
const points = async (reply: Promise<ResponseOf<'ajax_user_answer_info'>>) =>
  (await reply).data.user_match_info.point;

const { id } = findAccount('13900000001')!.info;
const ada = pupil('13900000001');
const ben = pupil('13900000005');
const cleo = pupil('13900000003');

test('after the end no player can begin, and those who have begun have time to submit', async () => {
  const info = await ada.info();
  await ben.info();
  await press('matches/start', match);
  await ada.begin();
  expect(await ada.result(), 'no solutions during the match').toMatchObject({ code: 402 });
  await press('matches/end', match);

  const late = await cleo.info();
  expect(late).toMatchObject({ match_info: { status: 2 }, round_list: [{ status: 0 }, { status: 0 }] });
  expect(late.game_list.flatMap(({ test_wordlist }) => test_wordlist)).toEqual([]);
  expect(await cleo.handIn(setOf(info))).toMatchObject({ code: 402, msg: '比赛已结束' });
  for (const player of [ben, cleo])
    expect(await player.result()).toMatchObject({ code: 402, msg: '比赛已结束，您没有参加这场比赛' });

  minutes(10);
  expect((await ada.handIn(setOf(info, 3))).code).toBe(200);
  expect(await points(ada.result())).toBe(3);
  expect((await ada.handIn(setOf(info))).code, 'the player has seen the solutions').toBe(200);
  expect(await points(ada.result())).toBe(3);
  minutes(10);
  expect(await ben.handIn(setOf(await ben.info()))).toMatchObject({ code: 402 });
});

test('a set of an earlier run is refused with the reason', async () => {
  const info = await ada.info();
  await press('matches/afresh', match);
  for (const isBack of [false, true]) {
    if (isBack) await ada.info();
    expect((await ada.handIn(setOf(info))).msg).toBe('这份答卷属于已结束的一局，请返回后重新进入');
  }
});

test('a match cannot end before its start, and admits late players when it is started again', async () => {
  expect((await press('matches/end', match)).statusCode).toBe(400);
  expect((await press('matches/submit_all', match)).statusCode).toBe(400);
  for (const control of ['start', 'end', 'start']) await press(`matches/${control}`, match);
  const info = await cleo.info();
  await cleo.begin();
  expect((await cleo.handIn(setOf(info, 2))).code).toBe(200);
  expect(await points(cleo.result())).toBe(2);
  await press('matches/afresh', match);
});

test('a player who has left does not count as playing for ever', async () => {
  await press('matches/choose', match);
  await press('matches/start', match);
  await ada.info();
  await ada.begin();
  await press('matches/end', match);
  const playing = /答题中 playing 1/;
  expect(await desk('matches')).toMatch(playing);
  minutes(60);
  expect(await desk('matches')).not.toMatch(playing);
  await press('matches/afresh', match);
});

test('a page from before a new run starts no game', async () => {
  await ada.info();
  await press('matches/afresh', match);
  await press('matches/start', match);
  await ada.begin();
  expect(latestEntry(stages.get(match_id)!, id)!.games.some(hasBegun)).toBe(false);
  await press('matches/afresh', match);
});

test('robots fill the ranking of a single pupil, but not in an event with an organiser', async () => {
  const play = async () => {
    await press('matches/afresh', match);
    const info = await ada.info();
    await press('matches/start', match);
    await ada.begin();
    await ada.handIn(setOf(info));
  };
  const rows = async () => (await desk(`matches?ranking=${match_id}`)).match(/\t总分/g)?.length;
  await play();
  expect(await rows()).toBe(10);
  noteCode(revival, id);
  await press('matches/lead', { on: 'true' });
  await play();
  await press('matches/lead', { on: 'false' });
  expect(await rows()).toBe(1);
  await press('matches/afresh', match);
});

test('only players who can play trigger the start, and others see that the match has not begun for them', async () => {
  settings.gameSpeed = 1000;
  await press('matches/start_after', { seconds: '10' });
  const { token } = openSession(findAccount('13900000006')!);
  const second = async () => {
    const { data } = await call('getAjaxEventInfo', { event_id: 303 }, token);
    return data[1]!.status;
  };
  expect((await call('ajax_match_info', { match_id: 3032 }, token)).msg).toContain('请先完成上一阶段的比赛');
  await call('ajax_resurrection_match_status', { match_id: 3032 }, token);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(await desk('matches')).toMatch(/3032 [^:]*: 未开始/);
  await press('matches/start', { match: '3032' });
  expect(await second(), 'the player has not reached it').toBe(0);
  await press('matches/start_after', { seconds: '0' });
  settings.gameSpeed = 3;
});

test('a whole class can check in on one device, but phone numbers cannot be guessed', async () => {
  const { token } = openSession(findAccount('13900000002')!);
  const checkIn = (phone: string) =>
    call('matchClientLock', { event_id: 304, phone, client_device_id: '1' }, token);
  const guess = (from: number, count: number) =>
    Promise.all(Array.from({ length: count }, (_, place) => checkIn(`1380000${from + place}`)));
  const said = new Set((await guess(1000, 60)).map(({ msg }) => msg));
  expect(said).toEqual(new Set(['没有找到该手机号的报名信息']));
  expect((await checkIn('13900000004')).code).toBe(200);
  expect((await guess(2000, 30)).at(-1)!.msg).toContain('尝试次数过多');
  expect((await checkIn('13900000004')).code, 'this player has checked in here before').toBe(200);
  expect((await checkIn('13900000005')).code).not.toBe(200);
});

/** Checks in a player of a series on a device with the login of another pupil. */
async function checkIn(login: string) {
  const { token } = openSession(findAccount(login)!);
  const { data } = await call(
    'matchClientLock',
    { event_id: 304, phone: '13900000004', client_device_id: '1' },
    token,
  );
  const player = { match_id: 3041, session_token: data.session_token };
  return {
    token,
    info: async () => (await call('getSeriesAjaxMatchInfo', player, token)).data,
    handIn: (user_answer: string) => call('subSeriesAjaxRoundInfo', { ...player, user_answer }, token),
    result: () => call('ajax_series_user_answer_info', player, token),
  };
}
const series = { match: '3041' };
const everything = { event_id: '304', search_date: '', page: 1, limit: 10 };

test('a player cannot end a series match for another player', async () => {
  const isDone = ({ round_list }: PointsInfo) => round_list.every(({ status }) => status === 2);

  const own = await checkIn('13900000004');
  await call(
    'unlockCodeProduct',
    { ticket_no: await desk('events?code=304'), invite_no: 'YQ304' },
    own.token,
  );
  await press('matches/start', series);
  const foreign = await checkIn('13900000006');
  expect((await foreign.handIn(setOf(await foreign.info(), 0))).code).toBe(200);
  expect(await points(foreign.result())).toBe(0);
  expect(isDone(await foreign.info())).toBe(true);

  const questions = await own.info();
  const another = await checkIn('13900000002');
  expect((await another.handIn(setOf(await another.info(), 1))).code).toBe(200);
  expect(isDone(await own.info())).toBe(false);
  expect((await own.result()).code, 'not with an open sheet').toBe(402);
  expect((await own.handIn(setOf(questions, 5))).code).toBe(200);
  expect(await points(own.result())).toBe(5);
  expect((await foreign.handIn(setOf(questions))).code).toBe(200);
  expect(await points(own.result())).toBe(5);
  const third = await checkIn('13900000001');
  expect(isDone(await third.info()), 'the player has finished').toBe(true);
});

test('a player of a series sees the right answers when no other device can use them', async () => {
  const { id } = findAccount('13900000004')!.info;
  const own = await checkIn('13900000004');
  const foreign = await checkIn('13900000006');
  const third = await checkIn('13900000002');
  /** Whether the right answers are visible: on the page with the results, in the track, and in the notebook. */
  const seen = async () => {
    const { data } = await foreign.result();
    const [event] = (await call('getCompetitionList', everything, own.token)).data.list;
    const user_match_id = event!.user_match_list!.at(-1)!.id;
    const detail = await call('ajax_event_tour_detail', { user_match_id }, own.token);
    const places = [data.user_answer, detail.data.user_game_list, wordBook(id).slice(before)];
    return places.map(({ length }) => length > 0);
  };
  const begin = async (by = foreign) => {
    await press('matches/afresh', series);
    await press('matches/start', series);
    minutes(1);
    before = wordBook(id).length;
    return by.info();
  };
  const [nowhere, everywhere] = [false, true].map((isSeen) => [isSeen, isSeen, isSeen]);
  let before = 0;

  // After a set without points, other devices can still submit one until the match has ended.
  let questions = await begin();
  await foreign.handIn(setOf(questions, 0));
  expect(await seen()).toEqual(nowhere);
  await press('matches/end', series);
  expect(await seen(), 'rivals can still submit their own sets').toEqual(nowhere);
  minutes(30);
  expect(await seen()).toEqual(everywhere);
  await press('matches/start', series);
  await third.info();
  await third.handIn(setOf(questions));
  expect(await points(foreign.result()), 'also after another start').toBe(0);

  // Another device already has the questions.
  questions = await begin();
  await third.info();
  await foreign.handIn(setOf(questions, 3));
  expect(await points(foreign.result())).toBe(3);
  expect(await seen()).toEqual(nowhere);
  minutes(15 * 60);
  expect(await seen(), 'at night').toEqual(nowhere);
  minutes(2 * 60);
  expect(await seen(), 'on the next day, but the match still runs').toEqual([false, true, true]);
  expect((await third.handIn(setOf(questions))).msg).toBe('正确答案已公布，无法再提交答案');
  expect(await points(foreign.result())).toBe(3);

  questions = await begin();
  await third.info();
  await foreign.handIn(setOf(questions, 3));
  expect(await seen()).toEqual(nowhere);
  await press('matches/end', series);
  expect(await points(third.result()), 'on the device that has not handed in').toBe(3);
  await third.handIn(setOf(questions, 5));
  expect(await points(third.result())).toBe(5);
  expect(await seen()).toEqual(nowhere);
  minutes(30);
  expect(await seen(), 'no device can submit any more').toEqual(everywhere);

  questions = await begin();
  await third.info();
  await foreign.handIn(setOf(questions, 3));
  await press('matches/afresh', series);
  expect(await seen(), 'of an earlier run').toEqual(everywhere);

  questions = await begin(own);
  await own.handIn(setOf(questions, 3));
  for (const look of ['first', 'second'])
    expect(await seen(), `not on a device that a rival could use, ${look} look`).toEqual([false, true, true]);
  expect(await points(foreign.result())).toBe(3);
});

test('an event that an organiser has taken over starts only at the desk', async () => {
  settings.gameSpeed = 1000;
  await press('matches/start_after', { seconds: '10' });
  const { token } = openSession(findAccount('13900000001')!);
  const look = async () => {
    await call('ajax_match_info', { match_id: 3051 }, token);
    await new Promise((resolve) => setTimeout(resolve, 50));
    return desk('matches');
  };
  await press('matches/choose', { match: '3051' });
  await press('matches/lead', { on: 'true' });
  expect(await look()).toMatch(/3051 .*: 未开始/);
  await press('matches/lead', { on: 'false' });
  expect(await look()).toMatch(/3051 .*: 进行中/);
});

test('an organiser gets the requested number of entry codes, and used codes are refused with the reason', async () => {
  await press('matches/choose', { match: '3061' });
  await press('matches/codes', { count: '60' });
  const codes = (await desk('events?list=306')).split('\n').slice(1);
  expect(new Set(codes).size).toBe(60);
  const unlock = (phone: string) => {
    const { token } = openSession(findAccount(phone)!);
    return call('unlockCodeProduct', { ticket_no: codes[7]!, invite_no: 'YQ306' }, token);
  };
  expect((await unlock('13900000001')).code).toBe(200);
  expect((await unlock('13900000002')).msg).toContain('已被使用');
  expect(await desk('matches')).toContain('59 可用 free, 1 已用 used');
});
