/*
 * Plays jspc matches, in which all players spell one list at the same time, and checks progress,
 * ranking and the ways in which a match can end. The helper spell answers for a player: each frame
 * that confirms his answer makes it send the next word, and the last one makes it report that he
 * is done. The tests then let players finish, run out of time, leave, go offline or play against
 * robots.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { RoomFrame, SeatInfo } from '../../../contract/rooms.ts';
import { settings } from '../../settings.ts';
import { findRoom } from '../rooms.ts';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(100);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** Answers one word after the other, and reports when all are done. */
function spell(line: Line, answerTo: (word: string, place: number) => string | undefined) {
  let words: string[] = [];
  // Sends the answer for one place. If answerTo gives undefined, nothing is sent, no confirmation
  // follows, and the player stops there.
  const next = (place: number) => {
    const word = words[place];
    const answer = word === undefined ? undefined : answerTo(word, place);
    if (answer !== undefined) line.send('提交答案', `90:${word}:${answer}:${place}`);
  };
  line.onFrame(({ content, _test_wordlist, _current_index = -1, _downtime3 }) => {
    // Frames without a list leave the known words as they are.
    words = _test_wordlist?.map(({ word }) => word) ?? words;
    // Starts the clock as a page would. Without this message the match waits up to ten seconds
    // before the 120 seconds begin.
    if (_downtime3 === 3) setTimeout(() => line.send('答题开始'), 30);
    // The clock frame comes every second, and an index of -1 means that no answer has been stored.
    // If the first word is sent twice, the second answer is ignored.
    if (content.includes('#120秒倒计时#') && _current_index < 0) next(0);
    if (!content.includes('提交答案')) return;
    // The index is the number of stored answers minus one. After the first answer it is 0 and
    // place 1 follows; with 15 words, 14 means that all are done.
    if (_current_index === words.length - 1) line.send('题已答完', '30');
    else next(_current_index + 1);
  });
}
const own = ({ _total_user_info }: RoomFrame, { id }: typeof anna) =>
  (_total_user_info as SeatInfo[]).find(({ user_id }) => user_id === id)!;

test('all players spell the same list, each at his own speed, and the most right words win', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jspc' });
  expect(room.test_wordlist).toHaveLength(15);
  // Capitals do not make an answer wrong.
  spell(hostLine, (word) => word.toUpperCase());
  // Places 0 to 4 are right and the other ten get an extra x, which gives 5 right words.
  spell(guestLine, (word, place) => (place < 5 ? word : `${word}x`));
  const last = await hostLine.next('题已答完');
  // The tag comes once when the first player is done and once at the end of the match. Only the
  // final frame has _best_user_info.
  const end = last._best_user_info ? last : await hostLine.next('题已答完');
  expect(end._best_user_info).toEqual({ user_id: anna.id, yes_num: 15 });
  expect(end._total_user_info).toMatchObject([
    { status: 100, yes_num: 15 },
    { status: 100, yes_num: 5 },
  ]);

  const moved = hostLine.frames.filter(({ content }) => content.includes('提交答案'));
  const first = room.test_wordlist![0]!.word;
  expect(moved).toHaveLength(15); // only the player's own answers open the next word
  // An entry consists of the seconds left, the word and the answer. Anna sent capitals, but a
  // right answer is stored in the word's own spelling.
  expect(own(moved[0]!, anna).answer_list).toEqual([expect.stringMatching(`^\\d+:${first}:${first}$`)]);
  // A player's frames do not contain the answers of his rivals.
  expect(own(moved[0]!, bert).answer_list).toBeUndefined();

  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  expect(ranking).toMatchObject([
    { user_id: anna.id, yes_num: 15, score: 3 },
    { user_id: bert.id, yes_num: 5, score: 1 },
  ]);
  const { data: card, ...more } = await bert.ask('getRankDetail', { group_id: room.id });
  expect(more).toMatchObject({ ok_count: 5 });
  expect(card[14]).toMatchObject({ round: 15, ok_status: 0 });
});

test('the clock ends the match, even if no page has started it, and a player who comes back finds his answers', async () => {
  const { room, hostLine } = await twoInMatch(anna, bert, { matchType: 'jspc' });
  // No page sends 答题开始 here, so the clock starts when the waiting time is over.
  await hostLine.next('#120秒倒计时#');
  const { word } = room.test_wordlist![3]!; // as if the first three words had been passed
  hostLine.send('提交答案', `119:${word}:${word}:3`);
  hostLine.send('提交答案', `119:${word}:x:3`); // only one answer per word counts
  // A word that is not in the list is ignored.
  hostLine.send('提交答案', '119:xyz:xyz:3');
  hostLine.send('题已答完', '1'); // not true, and therefore ignored
  await hostLine.next('提交答案');
  const again = await anna.enter(room);
  const back = await again.next('进入房间');
  expect(own(back, anna)).toMatchObject({
    status: 5,
    answer_list: [expect.stringContaining(`:${word}:${word}`)],
  });
  // The index counts answers, not places: one answer gives 0, although the word stood at place 3.
  expect(back).toMatchObject({ _current_index: 0, _test_wordlist: room.test_wordlist });

  // The result is refused while the match is running, and the same request succeeds after its end.
  expect((await anna.ask('getMatchStatusInfo', { group_id: room.id })).code).toBe(500);
  expect((await hostLine.next('题已答完'))._total_user_info).toMatchObject([
    { status: 100 },
    { status: 100 },
  ]);
  expect(hostLine.frames.filter(({ _downtime120 }) => _downtime120 === 120)).toHaveLength(1);
  expect(await anna.ask('getMatchStatusInfo', { group_id: room.id })).toMatchObject({
    code: 200,
    _best_user_info: { user_id: anna.id, yes_num: 1 },
  });
});

test('when one of two players leaves, the match ends, and he has the last place', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jspc' });
  // Anna answers two words and then stops, so she is not done when she leaves.
  spell(hostLine, (word, place) => (place < 2 ? word : undefined));
  await hostLine.next('提交答案');
  await hostLine.next('提交答案');
  hostLine.send('离开房间', '[]');
  await guestLine.next('题已答完');
  const { data } = await bert.ask('getRankList', { group_id: room.id });
  // Bert has no right word but is ranked first, because Anna left before she was done.
  expect(data.map(({ user_id, yes_num }) => [user_id, yes_num])).toEqual([
    [bert.id, 0],
    [anna.id, 2],
  ]);
});

test('a player who has finished may leave: his result counts, and the other player goes on', async () => {
  const { gameSpeed } = settings;
  settings.gameSpeed = 30;
  // The settings are shared with the other tests, so the speed is put back even if this one fails.
  onTestFinished(() => void (settings.gameSpeed = gameSpeed));
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jspc' });
  spell(hostLine, (word) => word);
  spell(guestLine, (word, place) => (place < 2 ? word : undefined));
  await guestLine.next('题已答完');
  hostLine.send('离开房间', '[]');
  await guestLine.next('离开房间');
  const clock = await guestLine.next('#120秒倒计时#');
  // Anna is done and still counts as in play, so her leaving does not end the match for Bert.
  expect(clock._best_user_info).toBeUndefined();
  guestLine.send('离开房间', '[]'); // now no player is left
  // With Bert gone before he is done, fewer than two players are in play, and the match breaks
  // off.
  await vi.waitUntil(() => findRoom(room.id)!.phase === 'finished');
  const { data } = await bert.ask('getRankList', { group_id: room.id });
  // Bert keeps his 2 right words in the ranking, but gets no score because he left early.
  expect(data.map(({ user_id, yes_num, score }) => [user_id, yes_num, score])).toEqual([
    [anna.id, 15, 3],
    [bert.id, 2, 0],
  ]);
});

test('a player who has finished waits only a short time for one who is offline', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jspc' });
  findRoom(room.id)!.seatOf(bert.id)!.absences = 3; // the match no longer pauses for him
  spell(hostLine, (word) => word);
  await hostLine.next('#120秒倒计时#');
  guestLine.socket.close();
  await vi.waitUntil(() => hostLine.frames.at(-1)!._best_user_info);
  // A player who is offline for 20 seconds is no longer waited for, so the clock stops long before
  // 120.
  expect(Math.max(...hostLine.frames.map(({ _downtime120 = 0 }) => _downtime120))).toBeLessThan(60);
});

test('robots take all free seats, play by the same rules, and do not keep pupils waiting for long', async () => {
  const room = await anna.create({ matchType: 'jspc', people_num: 4 });
  const line = await anna.enter(room);
  line.send('游戏开始'); // with three seats free
  // Object.keys counts the seats whether they come as an array or as an object.
  const isFull = () =>
    line.frames.some(({ _total_user_info: seats = [] }) => Object.keys(seats).length === 4);
  await vi.waitUntil(isFull);
  // The first start only fills the free seats. The countdown needs a second one, and spell is
  // attached before it so that it misses no frame.
  expect(line.tags().join()).not.toContain('秒倒计时');
  spell(line, (word) => word);
  line.send('游戏开始');
  await line.next('题已答完');
  await vi.waitUntil(() => line.frames.at(-1)!._best_user_info);
  // Once all pupils are done, the robots answer at short intervals, so the match ends well before
  // the time is up.
  expect(Math.max(...line.frames.map(({ _downtime120 = 0 }) => _downtime120))).toBeLessThan(60);
  const { data } = await anna.ask('getRankList', { group_id: room.id });
  expect(data[0]).toMatchObject({ yes_num: 15 });
  // Robots have the user id 0.
  const robots = data.filter(({ user_id }) => user_id === 0).map(({ yes_num = 0 }) => yes_num);
  expect(robots).toHaveLength(3);
  expect(Math.min(...robots)).toBeGreaterThan(2);
  // At least one of the three robots has to miss a word.
  expect(Math.min(...robots)).toBeLessThan(15);
});
