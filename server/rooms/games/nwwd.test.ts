/*
 * Plays matches of a buzzer game in which a player may ask about the hidden word before he spells
 * it, and checks the frames, replies and ranking. The scripted players live in frame handlers:
 * each frame may trigger their next messages, so the tests start a match and then wait for a
 * certain frame. The words differ from match to match, so each expected value is taken from the
 * frames or from the word data.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { RoomFrame } from '../../../contract/rooms.ts';
import { findWord } from '../../words/index.ts';
import { answerAbout, isThing } from '../../words/questions.ts';
import { Skill } from '../robots.ts';
import { modeOf, pupil, twoInMatch, useRooms, type Line } from '../testing.ts';

useRooms(100);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** Buzzes in the given rounds. `act` is called in each of the player's turns. */
function play(
  line: Line,
  userId: number,
  buzzes: number[],
  act: (frame: RoomFrame, spell: (text?: string) => void) => void,
) {
  // Several frames of one turn carry the clock, and the same turn goes on after a question.
  // Without this memory `act` would run again each time.
  let last = '';
  line.onFrame((frame) => {
    const {
      _round,
      _user_id,
      _quick_answer_status,
      _word: word = '',
      _downtime20,
      _change_people_num,
    } = frame;
    if (_quick_answer_status === '0' && buzzes.includes(Number(_round))) line.send('抢答');
    const turn = `${_round} ${_change_people_num}`;
    if (_user_id !== userId || !_downtime20 || turn === last) return;
    last = turn;
    act(frame, (text = word) => {
      for (const letter of text) line.send('点击字母按键并判断', `60:${word}:${letter}`);
    });
  });
}

test('questions are answered from the data of the word, and only for the player who may ask', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'nwwd' });
  const ask = (who: typeof anna, content: string, round = 1) =>
    who.ask('chatOneRoundMatch', { content, roomCode: room.id, round }).then(({ data }) => data);
  const question = 'is it a noun';
  const replies: (string | undefined)[] = [];
  let expected = '';

  play(hostLine, anna.id, [1], async ({ _word = '' }, spell) => {
    // Worked out with the same function as the room uses, so the test holds for whatever word is
    // played.
    expected = answerAbout(findWord(_word)!, question);
    replies.push(await ask(anna, question));
    hostLine.send('提问start');
    // The room stores the asker and the word before it shows this frame. Asking earlier could
    // still get "maybe".
    await hostLine.next('提问start成功');
    hostLine.send('点击字母按键并判断', `60:${_word}:未询问`);
    hostLine.send('提问完毕，ai思考中');
    replies.push(await ask(anna, question), await ask(bert, question));
    hostLine.send('AIend');
    hostLine.send('提问end');
    await hostLine.next('提问end成功');
    spell('q');
  });
  play(guestLine, bert.id, [], (_, spell) => {
    guestLine.send('提问start');
    guestLine.send('提问end');
    guestLine.send('提问start'); // ignored: only one question is allowed
    spell();
  });
  await guestLine.next('#即将切换至下一轮start#');
  // Host before his question, host during it, guest during it: only the second has both a stored
  // word and the right asker.
  expect(replies).toEqual(['maybe', expected, 'maybe']);

  // The start frame still has the count from the beginning of the turn, 0, and the end frame has
  // the new one, 1. An accepted second question of the guest would add another pair.
  const asking = guestLine.frames.filter(({ content }) => content.includes('提问'));
  expect(
    asking.map(({ content, _user_id, _ask_num }) => [
      content.replace(modeOf('nwwd'), ''),
      _user_id,
      _ask_num,
    ]),
  ).toEqual([
    ['提问start成功', anna.id, 0],
    ['提问end成功', anna.id, 1],
    ['提问start成功', bert.id, 0],
    ['提问end成功', bert.id, 1],
  ]);
  expect(guestLine.frames.at(-1)!._total_user_info).toMatchObject([{ yes_num: 0 }, { yes_num: 1 }]);
  guestLine.send('离开房间', '[]');
  await hostLine.next('#比赛结束#');
});

test('a question pauses the clock for a while, and a player who does not even begin gives the buzz back', async () => {
  const { hostLine, guestLine } = await twoInMatch(anna, bert, { matchType: 'nwwd' });
  play(hostLine, anna.id, [1], () => hostLine.send('提问start')); // the player never ends the question
  const started = await guestLine.next('提问start成功');
  const ended = await guestLine.next('提问end成功');
  expect(started._downtime20).toBeGreaterThan(15);
  expect(ended._downtime20, 'stood still').toBe(started._downtime20);
  // This clock counts up, and nobody ends the question, so it takes its full 20 seconds. The limit
  // of 18 leaves room for timing.
  expect(ended._downtime120! - (started._downtime120 ?? 0)).toBeGreaterThanOrEqual(18);
  await guestLine.next('【20秒内未作答】');
  const open = await guestLine.next('重新抢答');
  expect(open).toMatchObject({ _quick_answer_status: '0', _user_group_id: '', _master_user_group_id: '' });
});

test('a robot asks nothing, and plays to the end', async () => {
  // otherwise the robot may by chance know no word at all
  const succeeds = vi.spyOn(Skill.prototype, 'succeeds').mockReturnValue(true);
  onTestFinished(() => succeeds.mockRestore());
  const room = await anna.create({ matchType: 'nwwd' });
  const line = await anna.enter(room);
  await line.next('进入房间#-0');
  line.send('游戏开始');
  // The pupil never buzzes, so all five rounds depend on the robot.
  const { _test_wordlist } = await line.next('#比赛结束#');
  expect(_test_wordlist).toHaveLength(5);
  expect(isThing(findWord(_test_wordlist![0]!.word)!), 'worth asking about').toBe(true);
  const { data: ranking } = await anna.ask('getRankList', { group_id: room.id, game_mode: modeOf('nwwd') });
  expect(ranking[0]).toMatchObject({ user_id: 0, score: 3 });
});
