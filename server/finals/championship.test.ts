import { once } from 'node:events';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { finalMode } from '../../contract/finals.ts';
import type { RankedSeat } from '../../contract/records/final.ts';
import { noSeatCode, type RoomFrame } from '../../contract/rooms.ts';
import { stageById } from '../competition/contests.ts';
import { tellOutcome } from '../competition/rankings.ts';
import { Skill } from '../rooms/robots.ts';
import { Line } from '../rooms/testing.ts';
import { desk, press, pupil, useFinals } from './testing.ts';

useFinals(100);
const match_id = 3013;
const group = 3172;
const final = `${match_id}-${group}`;

const ada = pupil('13900000001');
const ben = pupil('13900000002');
const cleo = pupil('13900000005');
const dora = pupil('13900000006');
type Pupil = typeof ada;

beforeEach(async () => {
  await press('matches/afresh', { match: String(match_id) });
  await press('matches/start', { match: String(match_id) });
  for (const phone of ['13900000001', '13900000002', '13900000005', '13900000006'])
    await press('referee/admit', { final, phone, isIn: 'true' });
});

async function sitDown({ ask, connect, id }: Pupil) {
  const { data } = await ask('getFinalMatchInfo', { match_id });
  const group_id = data.group_info!.id;
  const line = new Line((await connect(group_id)).socket, finalMode);
  line.send('进入房间', id);
  return { group_id, line };
}

const wordOf = ({ _test_wordlist = [], _currentWordIndex }: RoomFrame) =>
  _test_wordlist[Number(_currentWordIndex)]!;

/** Answers the player's own words when the clock starts. Also answers for other players, which must not count. */
function spell(line: Line, { id }: Pupil, answerFor: (word: string) => string | undefined) {
  line.onFrame((frame) => {
    if (!frame.content.includes('启动倒计时')) return;
    const { word, user_id } = wordOf(frame);
    const answer = user_id === id ? answerFor(word) : `${word}x`;
    if (answer !== undefined) line.send('提交答案', `58:${word}:${answer}:${frame._currentWordIndex}`);
  });
}

test('a player without mistakes wins against robots, and the event stores the result', async () => {
  const { group_id, line } = await sitDown(ada);
  spell(line, ada, (word) => word.toUpperCase());
  const opened = await line.next('本轮信息：轮次');
  expect(opened).toMatchObject({ _gameStatus: 4, _round: 1, _round_tag_name: '第一轮' });
  expect(opened._test_wordlist).toHaveLength(4);
  const running = await line.next('启动倒计时');
  expect(running.time_plus_60! - running.server_time!).toBeCloseTo(0.6, 1);
  const shown = await line.next('当前轮次信息展示:true');
  const seat = Object.values(shown._total_user_info!).find((one) => one!.user_id === ada.id)!;
  const own = shown._test_wordlist!.find(({ user_group_id }) => user_group_id === seat.id)!;
  expect(own.spell_record).toContain(`:${own.word}:${own.word.toUpperCase()}:`);

  const end = await line.next('晋级名单已出，结束比赛');
  const ranking = end.data as RankedSeat[];
  expect(ranking.find(({ user_id }) => user_id === ada.id)).toMatchObject({ ranking: 1, status: 100 });
  expect(await ada.ask('getGroupInfoAI', { group_id, game_mode: finalMode })).toMatchObject({
    data: { is_finished: 1 },
    ws_info: { data: ranking },
  });
  const { data } = await ada.ask('getFinalMatchInfo', { match_id });
  expect(data.match_info.status).toBe(2);
  expect(data).not.toHaveProperty('group_info');
  const query = { match_id, grades: group, page: 1, limit: 10 };
  expect((await ada.ask('getRankUerList', query)).data.mine_ranking_info).toMatchObject({ ranking: 1 });
});

test('nobody can enter the match before the stage is open, and so win it alone', async () => {
  await press('matches/afresh', { match: String(match_id) });
  await press('referee/admit', { final, phone: '13900000001', isIn: 'true' });
  const { data } = await ada.ask('getFinalMatchInfo', { match_id });
  const { socket } = await ada.connect(data.group_info!.id);
  expect(await once(socket, 'close')).toContain(noSeatCode);
});

test('a withdrawn champion has no place and no promotion, until the referee admits the pupil again', async () => {
  const { line, group_id } = await sitDown(ada);
  spell(line, ada, (word) => word);
  await line.next('晋级名单已出，结束比赛');
  const shown = async () => {
    const { result } = JSON.parse(await desk(`referee/state?final=${final}`)) as { result: object[] };
    const page = await ada.connect(group_id);
    page.socket.on('message', () => page.socket.close());
    new Line(page.socket, finalMode).send('进入房间', ada.id);
    const [code] = (await once(page.socket, 'close')) as [number];
    const { ws_info } = await ada.ask('getGroupInfoAI', { group_id, game_mode: finalMode });
    return {
      hasResultPage: [code !== noSeatCode, ws_info !== undefined],
      printed: (await desk(`matches?ranking=${match_id}`)).includes('冠军'),
      referee: result.find((one) => 'login' in one && one.login === ada.id),
      outcome: tellOutcome(stageById(match_id)!, ada.id),
    };
  };
  const before = await shown();
  expect(before).toMatchObject({
    hasResultPage: [true, true],
    printed: true,
    referee: { place: 1, isPromoted: true },
    outcome: { ranking: 1, isPromoted: true },
  });
  await press('referee/admit', { final, phone: '13900000001', isIn: 'false' });
  const withdrawn = await shown();
  expect(withdrawn).toMatchObject({
    hasResultPage: [false, false],
    printed: false,
    referee: { isPromoted: false },
  });
  expect(withdrawn.referee).not.toHaveProperty('place');
  expect(withdrawn.outcome).toEqual({ isPromoted: false });
  await press('referee/admit', { final, phone: '13900000001', isIn: 'true' });
  expect(await shown()).toEqual(before);
});

test('a single pupil who knows no word gets four words, and a robot wins', async () => {
  const succeeds = vi.spyOn(Skill.prototype, 'succeeds').mockReturnValue(true);
  onTestFinished(() => succeeds.mockRestore());
  const { line } = await sitDown(dora);
  spell(line, dora, (word) => `${word}x`);
  const end = await line.next('晋级名单已出，结束比赛');
  expect((end.data as RankedSeat[])[0]).toMatchObject({ user_id: 0, ranking: 1 });
  const own = line.frames.filter(
    (frame) => frame.content.includes('启动倒计时') && wordOf(frame).user_id === dora.id,
  );
  expect(own).toHaveLength(4);
});

test('the referee calls players up, replaces a word, and decides who is promoted', async () => {
  const referee = (wish: string, login = 0) =>
    press('referee/press', { final, press: wish, login: String(login) });
  const state = async () =>
    JSON.parse(await desk(`referee/state?final=${final}`)) as { players: { login: number }[] };
  await referee('sit');
  const [one, two] = [await sitDown(ben), await sitDown(cleo)];
  expect(two.group_id).toBe(one.group_id);
  const pupils = new Map([
    [ben.id, one.line],
    [cleo.id, two.line],
  ]);
  await two.line.next('进入房间');
  one.line.send('踢人', cleo.id);
  one.line.send('游戏开始');
  one.line.send('取消准备');
  const waiting = await two.line.next('取消准备');
  expect(waiting, 'pupils can neither start a final nor remove a rival').toMatchObject({
    _gameStatus: 1,
    _total_user_info: [{ status: 0 }, { status: 1 }],
  });
  await referee('start');
  const opened = await one.line.next('本轮信息：轮次');
  const first = wordOf(opened);
  const [speller, other] = [first.user_id!, first.user_id === ben.id ? cleo.id : ben.id];
  const [own, watching] = [pupils.get(speller)!, pupils.get(other)!];

  await referee('start');
  await own.next('启动倒计时');
  own.send('点击字母按键', `50:${first.word}:xy`);
  while ((await watching.next(''))._inputting_content !== 'xy');
  const told = await state();
  expect(told).toMatchObject({ isLed: true, word: first.word, total: 60 });
  expect(new Set(told.players.map(({ login }) => login)).size, 'no robots').toBe(2);
  const record = await (speller === ben.id ? ben : cleo).ask('getGroupInfoAI', {
    group_id: one.group_id,
    game_mode: finalMode,
  });
  expect(record).toMatchObject({
    data: { is_finished: 0, pcjj_inputting_content: 'xy' },
    ws_info: { _gameStatus: 5, _inputting_content: 'xy', time_plus_60: expect.any(Number) as number },
  });

  await referee('reset_word');
  const running = await own.next('启动倒计时');
  expect(wordOf(running)).toMatchObject({ user_id: speller });
  expect(wordOf(running).word).not.toBe(first.word);
  own.send('提交答案', `50:${wordOf(running).word}:zz:0`);
  expect(await watching.next('#其他真人提交答案#')).toMatchObject({ _ok_status: 0 });
  own.send('离开房间');
  const asked = await (speller === ben.id ? ben : cleo).ask('getFinalMatchInfo', { match_id });
  expect(asked.data.group_info?.id, 'leaving gives no new match').toBe(one.group_id);
  await referee('accept', speller);
  expect(await watching.next('PROMOTED_REFEREE')).toMatchObject({ data: { user_id: speller } });
  await referee('end_round');
  const { _total_user_info } = await own.next('当前轮次信息展示:true');
  const seats = Object.values(_total_user_info!).filter((seat) => seat!.user_id);
  expect(seats).toMatchObject([{ is_promotion: 1 }, { is_promotion: 1 }]);
  await referee('end_match');
  expect((await own.next('晋级名单已出，结束比赛')).data).toHaveLength(2);
});
