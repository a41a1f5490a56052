/*
 * Plays whole spelling contests and checks who gets a word in which round, who wins, and what the
 * ranking and the report card say. `spell` answers from inside a frame handler, so a test sets up
 * its players, starts the match, waits for the final frame and then reads the recorded frames.
 * `roundsOf` picks the frames that open a round, and the length of their word lists tells how many
 * players had to spell. User 0 is a robot.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { SeatInfo, TestWord } from '../../../contract/rooms.ts';
import { findWord } from '../../words/index.ts';
import { Skill } from '../robots.ts';
import { findRoom } from '../rooms.ts';
import { practice, pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms();

/**
 * Answers whenever a clock starts. The player's own words get the given answer, or none, so that the time runs out. He
 * also answers the words of other players, which must not count.
 */
function spell(line: Line, userId: number, answerFor: (word: string, round: number) => string | undefined) {
  // Not every frame repeats the word list, the index and the round, so the last known values are
  // kept for the frame that starts a clock.
  let words: TestWord[] = [];
  let [index, round] = [0, 0];
  line.onFrame((frame) => {
    words = frame._test_wordlist ?? words;
    index = Number(frame._currentWordIndex ?? index);
    round = Number(frame._round ?? round);
    // The clock counts the seconds that have passed, so 1 marks the beginning of a turn and the
    // answer goes out once.
    if (frame._downtime60 !== 1) return;
    const { word, user_id } = words[index]!;
    // For another player's word the right spelling is sent. If the room accepted it, a planned
    // mistake of that player would become a success and the expected results would fail.
    const answer = user_id === userId ? answerFor(word, round) : word;
    if (answer === undefined) return;
    // The letters are typed in lower case while the submitted text stays as given, so a test can
    // also submit capitals.
    for (const letter of answer.toLowerCase()) line.send('点击字母按键', `59:${word}:${letter}`);
    line.send('提交答案', `58:${word}:${answer}:${index}`);
    line.send('提交答案', `58:${word}:${word}:${index}`); // only one answer per word counts
  });
}

const roundsOf = ({ frames }: Line) => frames.filter(({ content }) => content.includes('本轮信息：轮次'));

/** Checks that a player who reads that he goes on has a word in the next round. */
function expectPromisesKept(line: Line) {
  const results = line.frames.filter(({ content }) => content.includes('当前轮次信息展示:true'));
  // With no such frame the loop below would check nothing and the test would still pass.
  expect(results.length).toBeGreaterThan(0);
  for (const { _tip_round, _total_user_info } of results) {
    // If a promised round never came, `next` would be undefined and the following line would
    // throw, which fails the test too.
    const next = roundsOf(line).find(({ _round }) => _round === _tip_round! + 1)!;
    const spellers = next._test_wordlist!.map(({ user_id }) => user_id);
    const promoted = (_total_user_info as SeatInfo[]).filter(({ is_promotion }) => is_promotion);
    // Other players may have words in that round as well, such as those who come back after a
    // missed champion word, so only the promoted ones are required.
    expect(spellers).toEqual(expect.arrayContaining(promoted.map(({ user_id }) => user_id)));
  }
}

test('a match goes on until a player spells the champion word', async () => {
  const [host, guest] = [pupil('13900000001'), pupil('13900000002')];
  const { room, hostLine, guestLine } = await twoInMatch(host, guest);
  // The guest misspells in round 1. The host gives no answer to the champion word in round 2. Then the guest fails
  // again.
  spell(hostLine, host.id, (word, round) => (round === 2 ? undefined : word.toUpperCase()));
  spell(guestLine, guest.id, (word, round) => (round === 1 ? `${word}x` : undefined));
  const final = await guestLine.next('比赛结束');
  expect(final).toEqual(guestLine.frames.at(-1));
  expect(final.content).toBe('拼词竞技|联机模式比赛结束：冠军出来啦');
  expect(final._total_user_info).toMatchObject([
    { user_id: host.id, yousheng: 1, status: 100 },
    { user_id: guest.id, yousheng: 0, status: 100 },
  ]);
  const rounds = roundsOf(guestLine);
  // Round 1 has both players and the guest fails. Round 2 has the host alone, who lets the time
  // run out, so both return in round 3. The guest fails again, and the host wins alone in round 4.
  expect(rounds.map((frame) => frame._test_wordlist!.length)).toEqual([2, 1, 2, 1]);

  const { data: ranking } = await guest.ask('getRankList', { group_id: room.id });
  // `round` is the last round in which the player had a word. Three right words earn no points by
  // themselves; the host's 3 is the least that a champion gets.
  expect(ranking).toMatchObject([
    { user_id: host.id, yousheng: 1, round: 4, yes_num: 3, score: 3 },
    { user_id: guest.id, yousheng: 0, round: 3, yes_num: 0, score: 0 },
  ]);
  const { data: card } = await guest.ask('getRankDetail', { group_id: room.id });
  // The guest had words in rounds 1 and 3 only. The second one got no answer, yet it stands on his
  // card with an empty text.
  const [first, second] = rounds
    .flatMap((frame) => frame._test_wordlist!)
    .filter(({ user_id }) => user_id === guest.id)
    .map(({ word }) => word);
  expect(card).toMatchObject([
    { round: 1, word: first, answer: `${first}x`, ok_status: 0 },
    { round: 3, word: second, answer: '', ok_status: 0 },
  ]);
});

test('a player who is left alone may still win, with one word per round', async () => {
  const [host, guest] = [pupil('13900000001'), pupil('13900000002')];
  const { hostLine, guestLine } = await twoInMatch(host, guest);
  spell(hostLine, host.id, (word, round) => (round < 4 ? `${word}x` : word));
  spell(guestLine, guest.id, (word) => word);
  // The loop has no body: it reads frames until round 2 opens. The host failed in round 1, so this
  // round belongs to the guest alone, and he leaves before he answers.
  while ((await guestLine.next('本轮信息：轮次'))._round !== 2);
  guestLine.send('离开房间');
  expect((await hostLine.next('冠军出来啦'))._total_user_info).toMatchObject([
    { user_id: host.id, yousheng: 1 },
  ]);
  const rounds = roundsOf(hostLine);
  // After the guest has gone, the host misspells alone in round 3 and still gets another word in
  // round 4, which he spells.
  expect(rounds.map((frame) => frame._test_wordlist!.length)).toEqual([2, 1, 1, 1]);
});

test('the others do not wait a whole minute for an offline speller', async () => {
  const [host, guest] = [pupil('13900000001'), pupil('13900000002')];
  const { room, hostLine, guestLine } = await twoInMatch(host, guest);
  spell(hostLine, host.id, (word) => word);
  findRoom(room.id)!.seatOf(guest.id)!.absences = 3; // the match no longer pauses for him
  guestLine.socket.close();
  await hostLine.next('冠军出来啦');
  // The host answers in the first second of his turns, so any longer clock belongs to the offline
  // guest. Frames without a clock count as 0.
  expect(Math.max(...hostLine.frames.map(({ _downtime60 = 0 }) => _downtime60))).toBeLessThanOrEqual(20);
});

test('two players without mistakes get harder words, and share the title in the end', async () => {
  const [host, guest] = [pupil('13900000001'), pupil('13900000002')];
  const { hostLine, guestLine } = await twoInMatch(host, guest);
  spell(hostLine, host.id, (word) => word);
  spell(guestLine, guest.id, (word) => word);
  const { _total_user_info } = await guestLine.next('冠军出来啦');
  // Neither player ever fails, so no round can leave one of them alone. The limit on the number of
  // rounds ends the match, and both are champions.
  expect(_total_user_info).toMatchObject([{ yousheng: 1 }, { yousheng: 1 }]);
  const played = roundsOf(guestLine).flatMap((frame) =>
    frame._test_wordlist!.map(({ word }) => findWord(word)!),
  );
  expect(played[0]!.level).toBeLessThan(3);
  expect(played.at(-1)!.level).toBeGreaterThan(4);
  // Ten rounds with two words each make 20, provided that no word comes twice.
  expect(new Set(played).size).toBe(20); // the match ends before they get tired
});

test.each([
  ['完整模式', 'goes on'],
  ['真实模式', 'watches'],
])('in practice (%s) a pupil who is out %s, until a robot wins', async (pcjj_mode) => {
  const anna = pupil('13900000001');
  const room = await anna.create({ game_mode: practice, pcjj_mode });
  const line = await anna.enter(room, '训练模式');
  expect((await line.next('进入房间'))._total_user_info).toMatchObject([
    { user_id: anna.id },
    { user_id: 0 },
  ]);
  // The pupil misspells every word, so he can never win, and any further words come to him only
  // through the rules of the mode.
  spell(line, anna.id, (word) => `${word}x`);
  line.send('游戏开始');

  const { _total_user_info } = await line.next('冠军出来啦');
  expect(_total_user_info).toContainEqual(expect.objectContaining({ user_id: 0, yousheng: 1 }));
  expect(line.tags()).toContain('#机器人提交答案#');
  const rounds = roundsOf(line);
  const own = rounds.flatMap((frame) => frame._test_wordlist!.filter(({ user_id }) => user_id === anna.id));
  // In the first mode he has a word in every round, although he is out. In the second there is
  // exactly one round that he only watches.
  if (pcjj_mode === '完整模式') expect(own).toHaveLength(rounds.length);
  else expect(own).toHaveLength(rounds.length - 1); // pupils do not watch robots for long
  const { data: card } = await anna.ask('getRankDetail', { group_id: room.id });
  // The lengths of the two lists must match too, so words of the robots on the pupil's card would
  // fail here.
  expect(card).toMatchObject(own.map(({ word }) => ({ word, answer: `${word}x`, ok_status: 0 })));
});

test.each([
  { isGood: true, robotIsGood: false, champion: 'the pupil' },
  { isGood: false, robotIsGood: true, champion: 'the robot' },
  { isGood: false, robotIsGood: false, champion: 'nobody' },
])(
  'a lone pupil has four words at least, and never waits for the first: $champion wins',
  async ({ isGood, robotIsGood, champion }) => {
    // Robots now spell either everything right or everything wrong, so chance has no part in who
    // wins.
    vi.spyOn(Skill.prototype, 'succeeds').mockReturnValue(robotIsGood);
    onTestFinished(() => void vi.restoreAllMocks());
    const anna = pupil('13900000001');
    const line = await anna.enter(await anna.create());
    // User 0 takes the second seat at this moment, and the match starts only after that.
    await line.next('进入房间#-0');
    spell(line, anna.id, (word) => (isGood ? word : `${word}x`));
    line.send('游戏开始');
    const { _total_user_info } = await line.next('冠军出来啦');
    const winners = (_total_user_info as SeatInfo[]).filter(({ yousheng }) => yousheng);
    // When both fail all the time, the match still ends with its usual final message, but no seat
    // is marked as a winner.
    expect(winners.map(({ user_id }) => (user_id === anna.id ? 'the pupil' : 'the robot'))).toEqual(
      champion === 'nobody' ? [] : [champion],
    );
    const own = roundsOf(line)
      .flatMap((frame) => frame._test_wordlist!)
      .filter(({ user_id }) => user_id === anna.id);
    // Four to six words: enough practice for a pupil who fails at once, and an end in sight for
    // one who never fails.
    expect(own.length).toBeGreaterThanOrEqual(4);
    expect(own.length).toBeLessThan(7);
    if (isGood) expect(own.at(-1)!.word.length).toBeGreaterThan(5);
    expectPromisesKept(line);
  },
);

test('an eliminated pupil in practice gets all his words, even if a robot has won at once', async () => {
  const succeeds = vi.spyOn(Skill.prototype, 'succeeds').mockReturnValue(true);
  onTestFinished(() => succeeds.mockRestore());
  const anna = pupil('13900000001');
  const request = { game_mode: practice, pcjj_mode: '完整模式', people_num: 3 };
  const line = await anna.enter(await anna.create(request), '训练模式');
  spell(line, anna.id, (word) => `${word}x`);
  line.send('游戏开始');
  await line.next('冠军出来啦');
  const rounds = roundsOf(line);
  // The robots have no words after round 2, but the pupil goes on alone until he has had five.
  expect(rounds.map((frame) => frame._test_wordlist!.map(({ user_id }) => user_id))).toEqual([
    [anna.id, 0, 0],
    [anna.id, 0],
    [anna.id],
    [anna.id],
    [anna.id],
  ]);
});
