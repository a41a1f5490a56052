/*
 * Plays matches of the game in which two players spell a word in turns, between two pupils or
 * against a robot. The helper play reacts to the frames of one line and sends the letters of its
 * user, with the mistakes a test wants. The tests then compare the frames the players got with the
 * words and the stored ranking. Because the game shuffles who begins, no test relies on a fixed
 * first player.
 */
import { expect, test } from 'vitest';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(150);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

type Slip = 'wrong letter' | 'no letter' | 'wrong word' | 'half a word';

/**
 * Plays as soon as the game asks him for a letter or a word. In some rounds he makes the given mistakes, as often as he
 * gets the chance.
 */
function play(line: Line, userId: number, slips: Record<number, Slip[]> = {}) {
  // Remembers the last turn that got a reaction, because several frames can describe the same
  // turn. In round 2, with "ap" typed and "p" wanted, the key is "2 ap p", and a second frame with
  // this key sends nothing.
  let answered = '';
  line.onFrame(
    ({ _round, _user_id, _answer = '', _word: word = '', _inputting_content: typed, _downtime5 }) => {
      const moment = `${_round} ${typed} ${_answer}`;
      if (_user_id !== userId || !_downtime5 || moment === answered) return;
      answered = moment;
      const slip = slips[Number(_round)] ?? [];
      // One letter as the answer means a turn in the shared spelling, while the whole word means
      // the second chance. The two can't be confused, because the game only takes words of more
      // than two letters.
      if (_answer.length === 1) {
        if (slip.includes('no letter')) return;
        // The first letter of a word is right even with this slip, so a wrong letter always
        // follows a right one.
        const letter = slip.includes('wrong letter') && typed ? 'q' : _answer;
        line.send('点击字母按键并判断', `60:${word}:${letter}`);
      } else if (!typed) {
        // Several letters at once, as after a short break of the connection.
        const text = slip.includes('half a word')
          ? word.slice(0, -1)
          : word + (slip.includes('wrong word') ? 'q' : '');
        // Half a word is typed but never handed in, so the turn lasts until the time is up, and
        // what was typed counts as the answer.
        for (const letter of text) line.send('点击字母按键不判断', `60:${word}:${letter}`);
        if (!slip.includes('half a word')) line.send('提交答案', `60:${word}:${text}`);
      }
    },
  );
}

test('two players spell in turns, and after a miss the other player spells the whole word', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'zmjl' });
  // Anna gets the chance for each slip whoever begins. A wrong letter needs something typed before
  // it: this is the second letter if Bert begins, and the third if she does, and every word has at
  // least three.
  play(hostLine, anna.id, { 1: ['wrong letter'], 2: ['no letter'], 3: ['wrong letter'], 4: ['no letter'] });
  play(guestLine, bert.id, { 3: ['wrong word'], 4: ['half a word'] });
  const { _total_user_info, _test_wordlist } = await guestLine.next('#比赛结束#');

  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  const rounds = ranking[0]!.list as { user_answer: string; zmjl_answer: string; ok_status: number }[][];
  const words = _test_wordlist!.map(({ word }) => word);
  expect(rounds).toHaveLength(7);
  // The last cell of a round shows how it ended: with Bert's whole word in rounds 1 to 4, and with
  // a single letter in round 5, which has no slip.
  const last = rounds
    .map((cells) => cells.at(-1)!)
    .map(({ user_answer, ok_status }) => [user_answer, ok_status]);
  expect(last.slice(0, 5)).toEqual([
    [words[0], 1],
    [words[1], 1],
    [`${words[2]}q`, 0],
    [words[3]!.slice(0, -1), 0], // the time was up
    [words[4]!.at(-1), 1],
  ]);
  // The list of one player holds the letters of both, in the order in which they were typed.
  expect(rounds[4]!.map(({ user_answer }) => user_answer).join('')).toBe(words[4]);

  const together = guestLine.frames.find(
    ({ content, _round }) => content.includes('当前轮次信息展示:true') && _round === 5,
  )!;
  // After a word spelt together, both seats show the whole word as their right answer, although
  // each player gave only some of its letters.
  const spelt = Object.values(together._total_user_info!).map((seat) => [seat!.answer, seat!.ok_status]);
  expect(spelt).toEqual([
    [words[4], 1],
    [words[4], 1],
  ]);

  // Every right letter counts as one, and so does a whole word. Of an odd word that both have spelt together, the
  // second player gets one more.
  const right =
    rounds.flat().filter(({ ok_status }) => ok_status).length +
    words.slice(4).filter(({ length }) => length % 2).length;
  // A word of five letters that both spell together adds six to the sum of these counts, three for
  // each player.
  const counts = Object.values(_total_user_info!).map((seat) => seat!.yes_num!);
  expect(counts[0]! + counts[1]!).toBe(right);
  // The ranking may name the players in another order than the seats, so both sides are sorted.
  expect(ranking.map(({ yes_num }) => yes_num).toSorted()).toEqual(counts.toSorted());

  // Only a missing letter is reported this way. Bert's unfinished word in round 4 is the result of
  // a whole word and has a different tag.
  const late = guestLine.frames.filter(({ content }) => content.includes('未拼写'));
  expect(late.map(({ _user_id, _round }) => [_round, _user_id])).toEqual([
    [2, anna.id],
    [4, anna.id],
  ]);
  // In rounds 1 and 2 Bert's whole word solved the round, so the correction comes only where both
  // have failed.
  const corrected = guestLine.frames.filter(({ content }) => content.includes('播放错误音频提示start'));
  expect(corrected.map(({ _round }) => _round)).toEqual([3, 4]);
});

test('two players without a mistake have the same count after each word, and draw', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'zmjl' });
  play(hostLine, anna.id);
  play(guestLine, bert.id);
  const { _test_wordlist } = await guestLine.next('#比赛结束#');

  let sum = 0;
  // A running sum: words of five and four letters give 3 and then 5 for each player.
  const sums = _test_wordlist!.map(({ word }) => (sum += Math.ceil(word.length / 2)));
  // Picks the result of the last letter of each word. The extra point for an odd word must already
  // be counted in this frame.
  const counts = guestLine.frames
    .filter(({ content, ...now }) => content.includes('单拼结果') && now._inputting_content === now._word)
    .map(({ _total_user_info }) => Object.values(_total_user_info!).map((seat) => seat!.yes_num));
  expect(counts).toEqual(sums.map((both) => [both, both]));

  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  expect(ranking.map(({ yousheng, yes_num }) => [yousheng, yes_num])).toEqual([
    [1, sum],
    [1, sum],
  ]);
  expect(ranking[0]!.point).toBe(ranking[1]!.point);
});

test('the player who begins may hear more of the word before the clock runs, and the other player hears it, too', async () => {
  const { hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'zmjl' });
  const { _user_id, _answer } = await hostLine.next('#播放第一遍word#');
  expect(_answer).toBe('');
  const [own, other] = _user_id === anna.id ? [hostLine, guestLine] : [guestLine, hostLine];
  // Only the player who begins may ask, so this first wish has no effect.
  other.send('play_definition');
  own.send('play_definition');
  await other.next('play_definition');
  await other.next('#播放第二遍word#');
  await other.next('#比赛进行中#');
  // The wish is announced only to the other player, so the one who asked gets no frame for it.
  expect(own.tags().filter((tag) => tag === 'play_definition')).toEqual([]);
  own.send('离开房间', '[]');
  await other.next('#比赛结束#');
});

test('a text that is no letter is ignored, and the other player never sees it', async () => {
  const { hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'zmjl' });
  const { _user_id, _word, _answer } = await hostLine.next('#比赛进行中#');
  const [own, other] = _user_id === anna.id ? [hostLine, guestLine] : [guestLine, hostLine];
  // None of these texts may end the turn, so the right letter sent afterwards still counts.
  for (const text of ['you lose', 'ab', '']) own.send('点击字母按键并判断', `60:${_word}:${text}`);
  own.send('点击字母按键并判断', `60:${_word}:${_answer}`);
  // The first result to arrive must be that of the right letter. An accepted "ab" would have
  // produced an earlier one.
  const { content, _inputting_content } = await other.next('#字母单拼结果#');
  expect([content.includes(`-${_answer}-1-`), _inputting_content]).toEqual([true, _answer]);
});

test('a robot plays along to the end', async () => {
  const room = await anna.create({ matchType: 'zmjl' });
  const line = await anna.enter(room);
  play(line, anna.id);
  // The robot has the user id 0. The match is started only when it has come in.
  await line.next('进入房间#-0');
  line.send('游戏开始');
  await line.next('#比赛结束#');
  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id });
  // The lower of the two counts is tested, so the robot must have given right letters, too.
  expect(Math.min(...ranking.map(({ yes_num }) => yes_num!))).toBeGreaterThan(3);
});
