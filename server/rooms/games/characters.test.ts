/*
 * Plays matches of the three tile games and checks the frames and rankings that the players get. A
 * scripted player reacts to frames: it buzzes in chosen rounds and uses up one deed per turn, so
 * the course of a match is known in advance. The later tests send single commands by hand, and
 * wait for the frame that confirms the buzz before they pick tiles.
 */
import { expect, test } from 'vitest';
import type { GameAlias } from '../../../contract/games.ts';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(150);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** The actions of a player in a turn. */
type Deed = 'right' | 'wrong' | 'changes his mind' | 'does not submit' | 'nothing';

/** Buzzes in the given rounds, and takes the given actions turn by turn. */
function play(line: Line, userId: number, buzzes: number[], deeds: Deed[]) {
  let isActing = false;
  // The last round with a buzz. Several frames of a round can have the status '0', and one buzz is
  // enough.
  let hasBuzzed = 0;
  line.onFrame((frame) => {
    const round = Number(frame._round);
    if (frame._quick_answer_status === '0' && buzzes.includes(round) && hasBuzzed !== round) {
      hasBuzzed = round;
      line.send('抢答');
    }
    // One turn brings many frames, but may take only one deed from the list. A frame that names
    // someone else ends the turn and makes the player ready for the next one.
    if (frame._user_id !== userId) return void (isActing = false);
    if (isActing || !frame._downtime5) return;
    isActing = true;
    const word = frame._word!;
    // A tile from outside the word makes the slip surely wrong. For a word of two characters, the
    // slip is the first one plus this tile, so it is complete but not right.
    const others = frame._choice!.map(({ value }) => value).filter((value) => !word.includes(value));
    const slip = word.slice(0, -1) + others[0];
    const deed = deeds.shift() ?? 'nothing';
    if (deed === 'nothing') return;
    if (deed === 'changes his mind') {
      line.send('选中选项', slip);
      line.send('取消选项', word.slice(0, -1));
    }
    line.send('选中选项', deed === 'wrong' ? slip : word);
    // The second part names the word that was asked, not the picked tiles. It is therefore the
    // right word even after a wrong pick.
    if (deed !== 'does not submit') line.send('提交答案', `50:${word}:`);
  });
}

test.each<[GameAlias, tiles: number, opening: string]>([
  ['sqpp', 1, 'play_definition'],
  ['mlbs', 1, 'play_pinyin'],
  ['fktyz', 2, 'play_pinyin'],
])(
  '%s: the player who buzzes picks %i of the tiles, and after a failure the other player has a turn',
  async (alias, count, opening) => {
    const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: alias, type_id: 9002 });
    // Deeds are used up by turns, not by rounds. Anna's fifth one serves in round 5, after Bert
    // has failed, and in round 6 her list is empty, so she does nothing. Nobody buzzes in round 7.
    play(hostLine, anna.id, [1, 2, 3, 4], ['right', 'wrong', 'nothing', 'wrong', 'right']);
    play(guestLine, bert.id, [5, 6], ['changes his mind', 'does not submit', 'nothing', 'wrong', 'wrong']);
    const last = await guestLine.next('#比赛结束#');
    expect(last._test_wordlist).toHaveLength(7);
    expect(last._total_user_info).toMatchObject([{ yes_num: 2 }, { yes_num: 2 }]);

    const verdicts = guestLine.frames.flatMap(({ _round, _user_id, _change_people_num: passed, content }) => {
      const verdict = /【(?!抢答|操作)[^】]+】/.exec(content)?.[0];
      return verdict ? [[_round, _user_id === anna.id ? 'anna' : 'bert', verdict, passed]] : [];
    });
    // The last number stays as it was after a right answer: in round 2 it is still 1 when Bert
    // solves the word. A second failure in the same round makes it 2.
    expect(verdicts).toEqual([
      [1, 'anna', '【回答正确】', 0],
      [2, 'anna', '【已作答:回答错误】', 1],
      [2, 'bert', '【回答正确】', 1],
      [3, 'anna', '【未作答:回答错误】', 1],
      [3, 'bert', '【回答正确】', 1],
      [4, 'anna', '【已作答:回答错误】', 1],
      [4, 'bert', '【未作答:回答错误】', 2],
      [5, 'bert', '【已作答:回答错误】', 1],
      [5, 'anna', '【回答正确】', 1],
      [6, 'bert', '【已作答:回答错误】', 1],
      [6, 'anna', '【未作答:回答错误】', 2],
    ]);

    const first = guestLine.frames.find(({ content }) => content.includes('#播放第一遍word#'))!;
    expect(first.content).toContain(opening);
    expect(first).toMatchObject({ _item: count, _select_item: 0, _inputting_content: '' });
    expect(first._choice!.map(({ value }) => value)).toEqual(expect.arrayContaining([...first._word!]));
    const fourth = guestLine.frames.filter(({ _round }) => _round === 4);
    const correction = fourth.find(({ content }) => content.includes('播放错误音频提示start'));
    expect(correction?._word_info).toMatchObject({
      word: correction?._word,
      error_url2: expect.stringMatching(/\/cdn\/characters\/.+-error\.mp3$/),
    });

    const { data: ranking } = await bert.ask('getRankList', { group_id: room.id });
    // Two solved words each make a draw, so the match gives one point.
    expect(ranking[0]).toMatchObject({ [`${alias}_point`]: 2, point: 1 });
    expect(ranking[0]!.list![0]).toMatchObject({
      round: 1,
      answer: first._word,
      word: first._word,
      ok_status: true,
    });
    const { data: card } = await bert.ask('getRankDetail', { group_id: room.id });
    // Bert's own card: he solved rounds 2 and 3. Rounds in which he had no turn also count as 0.
    expect(card).toMatchObject([0, 1, 1, 0, 0, 0, 0].map((ok_status) => ({ ok_status })));
  },
);

test('every option command gets a response, and its tiles are checked', async () => {
  const { hostLine } = await twoInMatch(anna, bert, { matchType: 'fktyz', type_id: 9001 });
  await hostLine.next('#45秒前3秒倒计时end');
  hostLine.send('抢答');
  const { _choice } = await hostLine.next('【抢答成功】');
  const [one, two, three] = _choice!.map(({ value }) => value);
  // A repeated tile counts once, an unknown one is dropped, and of three tiles the last two stay.
  // An empty pick gets a response as well.
  for (const [said, taken] of [
    [`${one}${one}`, one],
    ['x', ''],
    [`${one}${two}${three}`, `${two}${three}`],
    ['', ''],
  ]) {
    hostLine.send('选中选项', said);
    const { _inputting_content, _select_item } = await hostLine.next('【操作成功】');
    expect([said, _inputting_content, _select_item]).toEqual([said, taken, taken!.length]);
  }
});

test('a player whose connection breaks during his turn finds his tiles as he left them', async () => {
  const { room, hostLine } = await twoInMatch(anna, bert, { matchType: 'fktyz', type_id: 9003 });
  await hostLine.next('#45秒前3秒倒计时end');
  hostLine.send('抢答');
  const { _word: word = '' } = await hostLine.next('【抢答成功】');
  hostLine.send('选中选项', word[0]);
  await hostLine.next('【操作成功】');
  hostLine.socket.close();

  // The first frame on the new line must already show whose turn it is and the one picked tile.
  const line = await anna.enter(room);
  const { _user_id, _inputting_content, _choice } = await line.next('进入房间');
  expect([_user_id, _inputting_content]).toEqual([anna.id, word[0]]);
  expect(_choice!.filter(({ status }) => status)).toEqual([{ value: word[0], status: true }]);
  line.send('选中选项', word);
  line.send('提交答案', `40:${word}:${word}`);
  expect(await line.next('【')).toMatchObject({ _inputting_content: word });
  await line.next('【回答正确】');
});

test('the picked tiles count when the clock of the round runs out', async () => {
  const { hostLine } = await twoInMatch(anna, bert, { matchType: 'fktyz', type_id: 9002 });
  let hasBuzzed = false;
  hostLine.onFrame(({ _downtime45 = 0 }) => {
    // This clock counts up. At 38 only 7 of the 45 seconds are left, so the round ends before a
    // turn of 8 seconds would.
    if (_downtime45 < 38 || hasBuzzed) return;
    hasBuzzed = true;
    hostLine.send('抢答');
  });
  const { _word: word = '' } = await hostLine.next('【抢答成功】');
  hostLine.send('选中选项', word);
  const verdict = await hostLine.next('回答');
  expect(verdict.content).toContain('【回答正确】');
  const shown = hostLine.frames.filter(({ _downtime5, content }) => _downtime5 && content.includes('进行中'));
  // At 40, for example, 5 seconds are left, so the clock of the turn may show 6 at most.
  for (const { _downtime5 = 0, _downtime45 = 0 } of shown)
    expect(_downtime5, 'one of the clocks ticks first').toBeLessThanOrEqual(45 - _downtime45 + 1);
});

test('robots play, too, and make mistakes at times', async () => {
  const room = await anna.create({ matchType: 'fktyz' });
  const line = await anna.enter(room);
  await line.next('进入房间#-0');
  // Anna sends nothing after this, so the robot has to buzz and pick without her.
  line.send('游戏开始');
  const last = await line.next('#比赛结束#');
  const [, robot] = last._total_user_info as { yes_num: number }[];
  expect(robot!.yes_num).toBeGreaterThan(0);
});
