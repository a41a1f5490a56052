/*
 * Plays jggpc matches, in which players buzz and build words from a grid of nine letters, and
 * checks verdicts, points, rests and records. The tests work out valid answers with wordsOf from
 * the grid in a frame, because the grid is dealt anew for each match. A typical step waits for the
 * open button, buzzes, types letter by letter and submits, then reads the verdict on one or more
 * lines. Further tests cover three players, a dead connection and a robot.
 */
import { expect, test, vi } from 'vitest';
import type { GridWordResult, RoomRankEntry } from '../../../contract/records/room.ts';
import type { RoomFrame } from '../../../contract/rooms.ts';
import { findWord } from '../../words/index.ts';
import { wordsInGrid } from '../../words/grids.ts';
import { findRoom } from '../rooms.ts';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(100);

const [anna, bert, carl] = [pupil('13900000001'), pupil('13900000002'), pupil('13900000003')];

/**
 * Lists the words that the grid of a frame allows. The tests rely on the order: the word with all
 * nine letters comes first, and short ones come last.
 */
const wordsOf = ({ _wordlist }: Partial<RoomFrame>) => {
  const { word, item_4 } = _wordlist![0]!;
  return wordsInGrid({ word: findWord(word)!, centre: item_4! });
};

test('new words earn a point, and the word with all nine letters ends the match', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jggpc' });

  // Resolves only when both players have received the tag, so neither line lags behind when the
  // next turn begins.
  const bothHear = (tag: string) => Promise.all([hostLine.next(tag), guestLine.next(tag)]);

  /** Buzzes as soon as possible, types a word and submits it. Resolves to the verdict. */
  async function answer(line: Line, choose: (words: string[]) => string, submits = true) {
    // The loop has no body: it takes one frame after the other until the button is open, which is
    // the text '0', not a number.
    while ((await line.next(''))._quick_answer_status !== '0');
    line.send('抢答');
    const [turn] = await bothHear('【抢答成功】');
    const text = choose(wordsOf(turn));
    for (const letter of text) line.send('点击字母按键', `99:${turn._word}:${letter}`);
    if (submits) line.send('提交答案', `99:${turn._word}:${text}`);
    const [verdict] = await bothHear('】');
    // Keeps what follows 模式, so that the whole verdict can be compared, including 系统自动提交 before
    // it.
    return { ...verdict, tag: verdict.content.split('模式')[1] };
  }
  const short = (words: string[]) => words.at(-1)!;

  const right = await answer(hostLine, short);
  expect(right).toMatchObject({ tag: '【回答正确】', _ok_status: 1, _word: right._inputting_content });
  expect(right).toMatchObject({ _total_user_info: [{ jggpc_point: 1 }, { jggpc_point: 0 }] });
  // The guest gives the word that the host has just found, and a repeated word counts as wrong.
  expect(await answer(guestLine, short)).toMatchObject({ tag: '【回答错误】', _user_id: bert.id });
  // An empty submission does not end the turn while nothing is typed, so the 20 seconds run out.
  expect(await answer(hostLine, () => '')).toMatchObject({ tag: '【20秒内未作答】' });
  // The word is typed but not submitted. When the time is up it still counts, and brings the host
  // his second point.
  expect(await answer(hostLine, (words) => words.at(-2)!, false)).toMatchObject({
    tag: '系统自动提交【回答正确】',
  });
  // The submitted text cannot be laid in the grid because of its ending, so the nine letters typed
  // before it stand.
  const whole = await answer(guestLine, ([longest]) => `${longest}zz!`); // letters that are not in the grid are ignored
  expect(whole).toMatchObject({ tag: '【回答正确】', _inputting_content: whole._word });
  const last = await guestLine.next('最优答案，游戏结束');
  expect(last._total_user_info).toMatchObject([{ jggpc_point: 2 }, { jggpc_point: 9 }]);

  const { data } = await anna.ask('getRankDetail', { group_id: room.id });
  // The host had three turns but has two entries, because answers without text are left out of the
  // list. yes_num counts right words, and point is the reward for the match, not the 9 or 2 points
  // of the grid.
  expect(data).toMatchObject([
    { user_id: bert.id, yes_num: 1, point: 3, list: [{ ok_status: 0 }, { ok_status: 1 }] },
    { user_id: anna.id, yes_num: 2, point: 1, list: [{ ok_status: 1 }, { ok_status: 1 }] },
  ]);
});

test('a player who wastes his turn rests for one buzz, and all players read why a word does not count', async () => {
  const { hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jggpc' });
  const open = { _quick_answer_status: '0' } as const;
  // A resting player gets the number 1 and a note with the reason, while the others get the open
  // button.
  const resting = (failure: string) =>
    ({ _quick_answer_status: 1, _note: expect.stringContaining(failure) as string }) as const;
  const buzzAgain = () => Promise.all([hostLine.next('重新抢答'), guestLine.next('重新抢答')]);
  const answer = async (line: Line, choose: (centre: string) => string) => {
    line.send('抢答');
    const turn = await line.next('【抢答成功】');
    const text = choose(turn._wordlist![0]!.item_4!);
    for (const letter of text) line.send('点击字母按键', `99:${turn._word}:${letter}`);
    // Submits no text, so that the letters typed before are judged. If there are none, the turn
    // lasts until its time is up.
    line.send('提交答案', `99:${turn._word}:`);
  };
  while ((await hostLine.next(''))._quick_answer_status !== '0');
  void answer(hostLine, () => '');
  expect(await buzzAgain()).toMatchObject([resting('没有作答'), open]);
  // The host is resting, so this buzz must not win the turn. The guest then types the centre
  // letter alone, which is too short.
  hostLine.send('抢答');
  void answer(guestLine, (centre) => centre);
  expect((await hostLine.next('【回答错误】'))._note).toBe('单词至少要有三个字母');
  const frames = await buzzAgain();
  expect(frames, 'a rival who is quick does not make the rest longer').toMatchObject([
    open,
    resting('没有答对'),
  ]);
  // _downtime180 counts up, so the difference further down is the time for which the guest's
  // button stays closed.
  const before = Number(frames[1]._downtime180);
  while ((await guestLine.next(''))._quick_answer_status !== '0');
  expect(Number(guestLine.frames.at(-1)!._downtime180) - before).toBeGreaterThan(1);
});

test('two players who waste their turns do not keep a third one from playing', async () => {
  const room = await anna.create({ matchType: 'jggpc', people_num: 3 });
  const lines = [await anna.enter(room)];
  // The guests enter one by one, and the host starts only after he has seen that both are ready.
  for (const guest of [bert, carl]) {
    await guest.ask('checkBeforeEnterRoom', { group_id: room.id });
    lines.push(await guest.enter(room));
    lines.at(-1)!.send('准备就绪');
    await lines[0]!.next('准备就绪');
  }
  const [annas, berts, carls] = lines as [Line, Line, Line];
  annas.send('游戏开始');
  while ((await annas.next(''))._quick_answer_status !== '0');
  for (const line of [annas, berts]) {
    line.send('抢答');
    const turn = await line.next('【抢答成功】');
    // One letter is too short for a word, so each of the two wastes his turn.
    line.send('点击字母按键', `99:${turn._word}:${turn._wordlist![0]!.item_4}`);
    line.send('提交答案', `99:${turn._word}:`);
    // Waits until this player is told that he rests. Only then does the next one buzz.
    while ((await line.next('重新抢答'))._quick_answer_status !== 1);
  }
  const buzzOf = ({ frames }: Line) => frames.findLast(({ content }) => content.includes('重新抢答'));
  // Polls, because the three lines need not receive the last frame at the same moment. Anna still
  // rests after Bert's miss, so only Carl's button is open.
  await expect.poll(() => lines.map((line) => buzzOf(line)?._quick_answer_status)).toEqual([1, 1, '0']);
  carls.send('抢答');
  await carls.next('【抢答成功】');
});

test('half a word does not count while the connection of its speller is dead', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'jggpc' });
  while ((await hostLine.next(''))._quick_answer_status !== '0');
  hostLine.send('抢答');
  const turn = await hostLine.next('【抢答成功】');
  const text = wordsOf(turn).at(-1)!;
  const type = (line: Line, letters: string) => {
    for (const letter of letters) line.send('点击字母按键', `99:${turn._word}:${letter}`);
  };
  type(hostLine, text.slice(0, -1));
  // When the guest sees the letters, the server has them. Before that, the pause could cut some
  // off.
  while ((await guestLine.next(''))._inputting_content !== text.slice(0, -1));
  hostLine.socket.pause(); // the connection stays open, but is silent
  // Waits until the server has noticed the silence and the seat has no listener left.
  await vi.waitUntil(() => findRoom(room.id)!.seatOf(anna.id)!.listeners.size === 0, 10_000);

  const again = await anna.enter(room);
  // The turn has kept the earlier letters, so the last one completes the word.
  type(again, text.slice(-1));
  again.send('提交答案', `99:${turn._word}:${text}`);
  // This is the first verdict of the turn. If the half word had been judged in the meantime, its
  // frame would come first and _word would be shorter.
  expect(await guestLine.next('】')).toMatchObject({ _ok_status: 1, _word: text });
  hostLine.socket.terminate();
});

test('a robot finds words until the time is up, and leaves a pupil time to think', async () => {
  const room = await anna.create({ matchType: 'jggpc' });
  const line = await anna.enter(room);
  await line.next('进入房间#-0');
  line.send('游戏开始');
  // The match has to last the full time: Anna never buzzes, and the robot chooses only words of
  // fewer than seven letters.
  await line.next('#该轮时间到#');
  const { _total_user_info } = await line.next('比赛结束');
  const { data } = await anna.ask('getRankDetail', { group_id: room.id });
  const [robot] = data as RoomRankEntry[];
  expect(robot!.yes_num).toBeGreaterThan(2);
  const tries = (robot!.list as GridWordResult[]).map((one) => one.jggpc_inputting_content);
  expect(tries.length).toBeLessThan(30); // about 10, or more where timers are slow
  // The robot remembers what has been tried and repeats a word only when no other is left.
  expect(new Set(tries).size).toBe(tries.length);
  // Each right word of the robot brings one point, so its points equal yes_num.
  expect(_total_user_info).toMatchObject([{ jggpc_point: 0 }, { jggpc_point: robot!.yes_num }]);
});
