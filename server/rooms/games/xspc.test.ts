/*
 * Plays matches in which the first player to buzz spells a word letter by letter and a mistake
 * hands it to the other, and checks turns, ranking, report card and notebook. `play` drives a
 * pupil by the frames that he receives: he buzzes in given rounds and sends one letter for each
 * new state of the typed text. The last two tests use handlers of their own, since they are about
 * the clock and not about spelling.
 */
import { expect, test } from 'vitest';
import { tallies } from '../../notebook/notebook.ts';
import { modeOf, pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

// Clocks run 100 times as fast, so 5 milliseconds of real time are half a second of play.
useRooms(100);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/**
 * Buzzes in some rounds, and spells in his turn. In the rounds of `errs` the last letter is wrong. Letters are sent
 * twice, as on slow connections, except where the word itself has a double letter.
 */
function play(line: Line, userId: number, buzzes: number[], errs: number[] = []) {
  // The round and the typed text at the last letter sent. Frames of the running clock repeat this
  // state, and without the check each of them would send the letter again.
  let answered = '';
  line.onFrame(
    ({ _round, _user_id, _quick_answer_status, _word = '', _inputting_content: typed = '', _downtime5 }) => {
      const round = Number(_round);
      if (_quick_answer_status === '0' && buzzes.includes(round)) line.send('抢答');
      const moment = `${round} ${typed}`;
      if (_user_id !== userId || !_downtime5 || moment === answered) return;
      answered = moment;
      if (!typed) line.send('play_word');
      // Takes two characters from the rest of the word. With "ti" typed of "tiger" they are "g"
      // and "e"; at the last letter `next` is undefined.
      const [wanted, next] = _word.slice(typed.length);
      const letter = errs.includes(round) && !next ? 'q' : wanted;
      // The string only sets the number of sends. In "apple" after "a" both characters are "p",
      // and a repeated "p" would count as the second one, so it is sent once.
      for (const _ of next === wanted ? 'a' : 'ab') line.send('点击字母按键并判断', `60:${_word}:${letter}`);
    },
  );
}

test('the player who buzzes spells, and after a mistake the other player gets the word', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'xspc' });
  play(hostLine, anna.id, [1, 2, 3, 4], [2, 4]);
  play(guestLine, bert.id, [5, 6], [4]);
  const { _test_wordlist, _total_user_info } = await guestLine.next('#比赛结束#');
  // The host spells the words of rounds 1 and 3. The guest gets round 2 after the host's mistake,
  // and rounds 5 and 6 by buzzing. Both fail in round 4, and round 7 has no buzz.
  expect(_total_user_info).toMatchObject([{ yes_num: 2 }, { yes_num: 3 }]);

  const misses = guestLine.frames.filter(
    ({ _ok_status, content }) => _ok_status === 0 && content.includes('错误】'),
  );
  expect(misses.map(({ _user_id, _round, content }) => [_user_id, _round, content.split('-')[3]])).toEqual([
    [anna.id, 2, '0'],
    [anna.id, 4, '0'],
    [bert.id, 4, undefined], // no other player is left to try
  ]);
  // Each player asks to hear the word once per turn, and only the other one is told. The host's
  // list therefore holds the guest's turns, and the reverse.
  const heard = [hostLine, guestLine].map(({ frames }) =>
    frames.filter(({ content }) => content.endsWith('play_word')).map(({ _round }) => _round),
  );
  expect(heard).toEqual([
    [2, 4, 5, 6],
    [1, 2, 3, 4],
  ]);
  // The solution is played only in rounds that nobody solved. Round 2 is missing here because the
  // guest saved it.
  const corrected = guestLine.frames.filter(({ content }) => content.includes('播放错误音频提示start'));
  expect(corrected.map(({ _round }) => _round)).toEqual([4, 7]); // no player buzzed in the last round
  expect(corrected.every(({ _inputting_content: shown, _word }) => shown === _word)).toBe(true);

  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  expect(ranking).toMatchObject([
    { user_id: bert.id, yes_num: 3, score: 3 },
    { user_id: anna.id, yes_num: 2, score: 1 },
  ]);
  const { data: card } = await anna.ask('getRankDetail', { group_id: room.id });
  const [first, second] = _test_wordlist!.map(({ word }) => word);
  // All seven words are on the card, also those that she did not try.
  expect(card).toHaveLength(7);
  expect(card.slice(0, 2)).toMatchObject([
    { round: 1, word: first, answer: first, ok_status: 1 },
    { round: 2, word: second, answer: `${second!.slice(0, -1)}q`, ok_status: 0 },
  ]);
  const noted = tallies(anna.id, ['game']);
  expect([first, second].map((word) => noted.get(word!))).toMatchObject([{ right: 1 }, { right: 0 }]);
});

test('when one of two players leaves, the match ends with the answers so far', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'xspc' });
  play(hostLine, anna.id, [1]);
  await guestLine.next('#即将切换至下一轮start#');
  hostLine.send('离开房间', '[]');
  const last = await guestLine.next('#比赛结束#');
  // Only the words of rounds that were begun are listed, not those that would have followed.
  expect(last._test_wordlist).toHaveLength(Number(last._round));
  const { data } = await bert.ask('getRankList', { group_id: room.id });
  // The player who left comes last, although she has one right answer and the other has none.
  expect(data.map(({ user_id, yes_num }) => [user_id, yes_num])).toEqual([
    [bert.id, 0],
    [anna.id, 1],
  ]);
});

test('a player who always leaves the same opponent alone makes him win only a few times a day', async () => {
  const scores = [];
  for (let match = 0; match < 6; match++) {
    const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'xspc' });
    play(hostLine, anna.id, [1]);
    // By now the host has one right answer, so each of the six matches ends in the same way.
    await hostLine.next('该轮结束');
    guestLine.send('离开房间', '[]');
    await hostLine.next('#比赛结束#');
    const { data } = await anna.ask('getRankList', { group_id: room.id });
    expect(data[0]).toMatchObject({ user_id: anna.id, yousheng: 1, yes_num: 1 });
    scores.push(data[0]!.score);
  }
  // The sixth match is still recorded as won, with its right answer, but it brings no more points.
  expect(scores).toEqual([3, 3, 3, 3, 3, 0]);
});

test('the notebook gets the answers, even if all players have left the match', async () => {
  const room = await anna.create({ matchType: 'xspc' });
  const line = await anna.enter(room);
  play(line, anna.id, [1], [1]);
  await line.next('进入房间#-0'); // a robot
  line.send('游戏开始');
  const { _word } = await line.next('#即将切换至下一轮start#');
  const tries = () => tallies(anna.id, ['game']).get(_word!)?.tries ?? 0;
  // Earlier tests use the same pupil and may have noted the same word, so only the increase
  // counts.
  const before = tries();
  line.send('离开房间', '[]');
  // The answer is noted some time after the message has been sent, so the test asks repeatedly.
  await expect.poll(tries).toBe(before + 1);
});

test('when no player seems to know a word, all soon learn it', async () => {
  const { hostLine } = await twoInMatch(anna, bert, { matchType: 'xspc' });
  const { _word } = await hostLine.next('#60秒前3秒倒计时end');
  const corrected = await hostLine.next('播放错误音频提示start');
  expect(corrected).toMatchObject({ _word_info: { word: _word }, _inputting_content: _word });
  const clocks = hostLine.frames.map(({ _downtime60 = 0 }) => _downtime60);
  // Nobody buzzes, and the round is cut short at half of its 60 seconds or earlier.
  expect(Math.max(...clocks)).toBeLessThanOrEqual(30);
});

test('a robot plays by the same rules, and lets a pupil buzz first', async () => {
  const room = await anna.create({ matchType: 'xspc' });
  const line = await anna.enter(room);
  play(line, anna.id, [1, 2, 3]);
  await line.next('进入房间#-0');
  line.send('游戏开始');
  await line.next('#比赛结束#');
  const buzzes = line.frames.filter(({ content }) => content.includes('【抢答成功】'));
  // The pupil spells without mistakes, so there is one buzz per round. The robot gets its first
  // turn in round 4, where she stays silent.
  expect(buzzes.map(({ _user_id }) => _user_id)).toEqual([anna.id, anna.id, anna.id, 0, 0, 0, 0]);
});

test('in practice a player who asks to hear the word has all his seconds again', async () => {
  const room = await anna.create({ matchType: 'xspc', game_mode: modeOf('xspc', '训练模式') });
  const line = await anna.enter(room, '训练模式');
  const seen: number[] = [];
  line.onFrame(({ _quick_answer_status, _user_id, _downtime5: left = 0 }) => {
    if (_quick_answer_status === '0') line.send('抢答');
    if (_user_id !== anna.id || left === seen.at(-1)) return;
    seen.push(left);
    // The values seen so far are 5 and 4. The condition on the length keeps her from asking again
    // when the renewed clock reaches 4.
    if (left === 4 && seen.length === 2) line.send('play_word');
  });
  line.send('游戏开始');
  await line.next('【5秒内未作答】');
  // Keeps the values that are higher than the one before. The clock jumps up exactly once, back to
  // the full 5; the first value has no predecessor and drops out.
  expect(seen.filter((left, place) => left > seen[place - 1]!)).toEqual([5]);
});

test('in practice a player who asks again and again keeps his turn until the round is over', async () => {
  const room = await anna.create({ matchType: 'xspc', game_mode: modeOf('xspc', '训练模式') });
  const line = await anna.enter(room, '训练模式');
  let last = 0;
  line.onFrame(({ _quick_answer_status, _user_id, _downtime60: passed = 0 }) => {
    if (_quick_answer_status === '0') line.send('抢答');
    // Each new second of the round brings one request at once and another half a second later, so
    // the five seconds for a letter never run out by themselves.
    if (_user_id !== anna.id || passed === last) return;
    last = passed;
    line.send('play_word');
    setTimeout(() => line.send('play_word'), 5); // half a second of play
  });
  line.send('游戏开始');
  await line.next('该轮结束');
  const verdict = line.frames.find(({ content }) => content.includes('【5秒内未作答】'));
  // Without the requests this verdict would come after five silent seconds. Here it comes only
  // when the round itself is over.
  expect(verdict?._downtime60).toBe(79);
});
