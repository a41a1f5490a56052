/*
 * Plays whole cytz matches over room connections and checks the frames that players receive as
 * well as the stored rankings. A helper answers for a pupil by watching the frames on his line, so
 * once it is attached the match runs by itself until the statistics frame, which the tests await.
 * They then count tags and clock values in the recorded frames. The cases cover two pupils with
 * right, wrong and missing answers, a return and a departure, an offline player, and a robot.
 */
import { expect, test } from 'vitest';
import type { SeatInfo } from '../../../contract/rooms.ts';
import { originNames } from '../../words/names.ts';
import { findWord } from '../../words/index.ts';
import { findRoom } from '../rooms.ts';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(100);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** Answers whenever a clock starts. Without an answer the time runs out. */
function spell(line: Line, answerTo: (word: string, round: number) => string | undefined) {
  // The last known list and round are kept here, because a clock frame need not carry them.
  let [words, round] = [[] as string[], 0];
  line.onFrame(({ _test_wordlist, _round, _downtime30 }) => {
    words = _test_wordlist?.map(({ word }) => word) ?? words;
    round = Number(_round ?? round);
    if (_downtime30 !== 1) return;
    // Rounds count from 1 and the list from 0, so round 3 takes words[2].
    const word = words[round - 1]!;
    const answer = answerTo(word, round);
    if (answer === undefined) return;
    line.send('提交答案', `28:${word}:${answer}:${round}`);
    // This second answer is the right word, so if the server took it, the rounds answered with 'x'
    // would count as right and the totals below would fail.
    line.send('提交答案', `28:${word}:${word}:${round}`); // only one answer per word counts
  });
}

test('all players spell the same ten words of one language, and no player is eliminated', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, {
    matchType: 'cytz',
    origins: 'French',
  });
  expect(room.cytz_originsName).toBe(originNames.French);
  spell(hostLine, (word) => word.toUpperCase());
  // The guest is right in rounds 1, 5, 7 and 9, sends 'x' in the five even rounds and nothing in
  // round 3. That makes 4 right words, 9 answers announced to the host and 6 corrections.
  spell(guestLine, (word, round) => (round === 3 ? undefined : round % 2 ? word : 'x'));

  const { _test_wordlist } = await hostLine.next('本轮信息：轮次');
  expect(_test_wordlist!.filter(({ word }) => findWord(word)!.origin !== 'French')).toEqual([]);
  const ending = await hostLine.next('#比赛统计#');
  expect(hostLine.frames.slice(-2)).toEqual([
    expect.objectContaining({ content: expect.stringContaining('比赛结束') }),
    ending,
  ]);
  expect(ending).toMatchObject({
    _best_user_list: { bast_user_ids: [anna.id] },
    _total_user_info: [
      { yes_num: 10, cytz_finished: 1 },
      { yes_num: 4, cytz_finished: 1 },
    ],
  });

  const count = (line: Line, tag: string) => line.tags().filter((one) => one.startsWith(tag)).length;
  expect(count(hostLine, 'submit')).toBe(10);
  expect(count(hostLine, '#其他真人提交答案#')).toBe(9);
  expect(count(guestLine, '播放错误音频提示start')).toBe(6);
  const results = hostLine.frames.filter(({ content }) => content.includes('当前轮次信息展示:true'));
  const seats = results.flatMap(({ _total_user_info }) => _total_user_info as SeatInfo[]);
  // Round 3 matters here: playWord stores an empty answer for the silent guest before the result
  // is shown, so he too counts as having submitted.
  expect(
    seats.filter(({ is_submit }) => !is_submit),
    'the word is over for all',
  ).toEqual([]);
  // Only round 3 runs to 30, since the guest stays silent there. The others stop once both answers
  // are in.
  const clocks = hostLine.frames.filter(({ _downtime30 }) => _downtime30 === 30);
  expect(clocks, 'a round ends when all have answered').toHaveLength(1);

  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  expect(ranking.map(({ score }) => score)).toEqual([3, 1]);
  const { data: card } = await bert.ask('getRankDetail', { group_id: room.id });
  expect(card.slice(1, 4)).toMatchObject([
    { answer: 'x', ok_status: 0 },
    { answer: '', ok_status: 0 },
    { answer: 'x', ok_status: 0 },
  ]);
});

test('a player who comes back finds his letters, and the match ends when one of two players leaves', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'cytz' });
  const { _test_wordlist } = await hostLine.next('本轮信息：轮次');
  await hostLine.next('#30秒倒计时#');
  const { word } = _test_wordlist![0]!;
  for (const letter of 'ab') hostLine.send('点击字母按键', `29:${word}:${letter}`);
  await guestLine.next('#30秒倒计时#');
  const again = await anna.enter(room);
  expect(await again.next('进入房间')).toMatchObject({ _round: 1, _inputting_content: 'ab', _gameStatus: 5 });

  spell(guestLine, (right) => right);
  // Waiting for this tag makes sure that the guest's right answer is counted before the departure
  // ends the match.
  await again.next('#其他真人提交答案#');
  again.send('离开房间', '[]');
  await guestLine.next('#比赛统计#');
  const { data } = await bert.ask('getRankList', { group_id: room.id });
  expect(data.map(({ user_id, yes_num }) => [user_id, yes_num])).toEqual([
    [bert.id, 1],
    [anna.id, 0],
  ]);
});

test('the others wait only a short time for an offline player, and do not hear corrections for him', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'cytz' });
  findRoom(room.id)!.seatOf(bert.id)!.absences = 3; // the match no longer pauses for him
  spell(hostLine, (word) => word);
  await hostLine.next('#30秒倒计时#');
  guestLine.socket.close();
  await hostLine.next('#比赛统计#');
  // The wait for an absent player ends after 10 seconds, so 15 leaves some slack but stays well
  // below the full 30. Frames without a clock count as 0, as undefined would turn the maximum into
  // NaN.
  expect(Math.max(...hostLine.frames.map(({ _downtime30 = 0 }) => _downtime30))).toBeLessThan(15);
  expect(hostLine.tags()).not.toContain('播放错误音频提示start');
});

test('a robot plays along', async () => {
  const room = await anna.create({ matchType: 'cytz' });
  const line = await anna.enter(room);
  await line.next('进入房间#-0');
  line.send('游戏开始');
  spell(line, (word) => word);
  await line.next('#比赛统计#');
  expect(line.tags().filter((tag) => tag === '#机器人提交答案#')).toHaveLength(10);
  const { data } = await anna.ask('getRankList', { group_id: room.id });
  expect(data).toMatchObject([{ yes_num: 10 }, { user_id: 0 }]);
  // The robot's spelling varies from match to match, so only a lower bound is checked.
  expect(data[1]!.yes_num).toBeGreaterThan(2);
});
