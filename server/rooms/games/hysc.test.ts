/*
 * Plays whole hysc matches and checks the frames that come back. The helper play scripts one
 * player: it reacts to incoming frames by buzzing, choosing a number and typing letters, and takes
 * one deed from its list for each of his turns. The first test compares the order of all verdicts,
 * then the scores and the records; the other two cover a robot as opponent and typed letters that
 * differ from the submitted text.
 */
import { expect, test } from 'vitest';
import type { RoomFrame } from '../../../contract/rooms.ts';
import { pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(150);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** The actions of a player in a turn: the right one, or one of the possible mistakes. */
type Deed = 'right' | 'picks wrong' | 'misspells' | 'nothing' | 'loses a letter' | 'repeats a letter';

/** Takes the given actions turn by turn, and buzzes only in the given rounds. */
function play(line: Line, userId: number, buzzes: number[], deeds: Deed[]) {
  // Undefined between his turns. While it is set, the further frames of the same turn take no
  // second deed from the list.
  let turn: Deed | undefined;
  // The last round in which he buzzed. It keeps him from buzzing again when the button reopens in
  // the same round.
  let hasBuzzed = 0;
  line.onFrame(({ content, ...frame }) => {
    const round = Number(frame._round);
    if (frame._quick_answer_status === '0' && buzzes.includes(round) && hasBuzzed !== round) {
      hasBuzzed = round;
      line.send('抢答');
    }
    if (frame._user_id !== userId) return void (turn = undefined);
    // The first frame of his turn with seconds left to choose takes the next deed. A used-up list
    // means that he does nothing.
    if (!turn && frame._downtime5) {
      turn = deeds.shift() ?? 'nothing';
      const right = frame._item!;
      // The wrong number is the next one, and 4 is followed by 1: for right = 3 he sends 4, for
      // right = 4 he sends 1.
      if (turn !== 'nothing')
        line.send('点击数字选项并判断', turn === 'picks wrong' ? (right % 4) + 1 : right);
    }
    if (!content.includes('【选择正确，开始拼写】')) return;
    const word = frame._word!;
    const text = turn === 'misspells' ? `${word}x` : word;
    // Only the typed letters change here, not the submitted text: for bread he types brea or
    // breadd, but submits bread. A misspelling such as breadx is both typed and submitted.
    const letters = { 'loses a letter': word.slice(0, -1), 'repeats a letter': word + word.at(-1) };
    for (const letter of letters[turn as keyof typeof letters] ?? text)
      line.send('点击字母按键', `50:${word}:${letter}`);
    line.send('提交答案', `50:${word}:${text}`);
  });
}

test('the player who finds the misspelt word spells it, and after a failure the other player has a turn', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'hysc' });
  // A list has one deed per turn, not per round. Bert's first four deeds follow Anna's failures in
  // rounds 2 to 5, and his fifth belongs to round 6, where he buzzes himself. In round 7 no player
  // buzzes.
  play(hostLine, anna.id, [1, 2, 3, 4, 5], ['right', 'picks wrong', 'misspells', 'nothing', 'picks wrong']);
  play(guestLine, bert.id, [6], ['right', 'right', 'picks wrong', 'misspells', 'right']);
  const last = await guestLine.next('#比赛结束#');
  expect(last._test_wordlist).toHaveLength(7);
  // Anna solves round 1, Bert rounds 2, 3 and 6.
  expect(last._total_user_info).toMatchObject([{ yes_num: 1 }, { yes_num: 3 }]);

  const verdicts = guestLine.frames.flatMap(({ _round, _user_id, content }) => {
    // Leaves out tags such as 【抢答成功】. Two tags in one frame are joined to one entry, as in Anna's
    // failure of round 3.
    const tags = content.match(/【(?!抢答)[^】]+】/g);
    return tags ? [[_round, _user_id === anna.id ? 'anna' : 'bert', tags.join('')]] : [];
  });
  expect(verdicts).toEqual([
    [1, 'anna', '【选择正确，开始拼写】'],
    [1, 'anna', '【回答正确】'],
    [2, 'anna', '【选择错误，对方开始选择】'],
    [2, 'bert', '【选择正确，开始拼写】'],
    [2, 'bert', '【回答正确】'],
    [3, 'anna', '【选择正确，开始拼写】'],
    [3, 'anna', '【提交拼词错误，对方开始选择】【回答错误】'],
    [3, 'bert', '【选择正确，开始拼写】'],
    [3, 'bert', '【回答正确】'],
    [4, 'anna', '【5秒内未作答】'],
    [4, 'bert', '【选择错误，重新开始抢答】'],
    [5, 'anna', '【选择错误，对方开始选择】'],
    [5, 'bert', '【选择正确，开始拼写】'],
    [5, 'bert', '【回答错误】'],
    [6, 'bert', '【选择正确，开始拼写】'],
    [6, 'bert', '【回答正确】'],
  ]);
  const tags = guestLine.frames.filter(({ _round }) => _round === 4).map(({ content }) => content);
  // Bert's own verdict in round 4 does not match, because 开始 stands inside 重新开始抢答.
  expect(tags.filter((tag) => /重新抢答|播放错误音频提示start/.test(tag))).toHaveLength(2); // no player buzzed again

  const isOpen = ({ _quick_answer_status }: Partial<RoomFrame>) => _quick_answer_status === '0';
  expect(guestLine.frames.find(isOpen)!._qiangda3, 'the seconds that the button shows at first').toBe(30);

  const { data: card } = await bert.ask('getRankDetail', { group_id: room.id });
  const { _wordlist } = guestLine.frames.find(({ _round }) => _round === 2)!;
  const { word, item, ...shown } = _wordlist![0]!;
  const misspelt = shown[`item_${item as 1}`];
  expect(misspelt).not.toBe(word);
  // Bert typed the right spelling, but select_item keeps the misspelt word that he picked. In
  // round 1 he had no turn, and his record still has an entry with an empty answer.
  expect(card[1]).toMatchObject({ round: 2, word, answer: word, select_item: misspelt, ok_status: 1 });
  expect(card[0]).toMatchObject({ answer: '', ok_status: 0 });
});

test('a robot finds and spells words by the same rules', async () => {
  const room = await anna.create({ matchType: 'hysc' });
  const line = await anna.enter(room);
  play(line, anna.id, [1, 2, 3], ['right', 'right', 'misspells']);
  await line.next('进入房间#-0');
  line.send('游戏开始');
  const last = await line.next('#比赛结束#');
  const [, robot] = last._total_user_info as { yes_num: number }[];
  // The robot slips at random, so the test asks for one solved round at least, not for an exact
  // number.
  expect(robot!.yes_num).toBeGreaterThan(0);
});

test('the submitted answer counts, even if a broken connection has lost or repeated letters', async () => {
  const { hostLine } = await twoInMatch(anna, bert, { matchType: 'hysc' });
  play(hostLine, anna.id, [1, 2], ['loses a letter', 'repeats a letter']);
  // Two passes, one for each round in which Anna buzzes.
  for (const _ of 'ab') {
    const { _inputting_content, _word } = await hostLine.next('【回答正确】');
    expect(_inputting_content).toBe(_word);
  }
});
