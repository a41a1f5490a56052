import { expect, test, vi } from 'vitest';
import type { PlayMode, RoomFrame, RoomTags } from '@contract/rooms.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { seat } from '../room/testing.ts';
import { me, other, trialMatch } from '../rounds/testing.ts';
import { useSpelling } from './useSpelling.ts';

const item = {
  word: 'ant',
  line_1: ['a', '_', '_'],
  line_2: ['a', 'n', '_'],
  line_3: 'noun 名词',
};
const words = [{ word: 'ant' }, { word: 'bee' }];

function match(playMode?: PlayMode) {
  const trial = trialMatch(
    'xspc',
    useSpelling,
    { _test_wordlist: words, _wordlist: [item], _word: item.word },
    playMode,
  );
  return { ...trial, round: trial.play.round };
}

test('three clues, the buzz, and a word letter by letter', () => {
  const { play, round, state, said, sent, receive } = match();
  receive('#显示:线索1');
  expect(play.card.value).toMatchObject({ cells: item.line_1, note: '[ 3 ] Letters；' });
  receive('#显示:线索2');
  expect(toastMessage.value?.text).toBe('线索二');
  receive('#显示:线索3');
  expect(play.card.value).toMatchObject({ cells: item.line_2, note: '[ 3 ] Letters；noun 名词', marked: 1 });
  expect(said).toEqual(['first-A', 'second-N', 'ant-definition']);

  round.buzz();
  receive('#60秒前3秒倒计时start', { _downtime3: 1 });
  expect(round.buzzIn).toBe(3);
  receive('#60秒前3秒倒计时end');
  expect(round.buzzIn).toBeUndefined();
  receive('', { _quick_answer_status: '0' });
  receive('#比赛进行中#', { _downtime60: 20 });
  expect(state.downtime).toBe(60);
  round.press();
  round.press();

  receive('【抢答成功】', { ...me, _quick_answer_status: 1, _downtime5: 8 });
  expect(state.message).toBe('抢答成功，开始答题');
  round.buzz();
  expect(play.mayType()).toBe(true);
  for (const [place, letter] of [...'ant'].entries()) {
    round.type(letter);
    receive('【回答正确】', { _ok_status: 1, _inputting_content: 'ant'.slice(0, place + 1) });
  }
  expect(play.mayType()).toBe(false);
  expect(said.slice(3)).toEqual(['right!']);
  expect(state.answerStatus).toBe('success');
  expect(sent).toEqual([
    '抢答',
    '点击字母按键并判断 60 ant a',
    '点击字母按键并判断 60 ant n',
    '点击字母按键并判断 60 ant t',
  ]);
});

test.each<[who: string, holder: Partial<RoomFrame>, tags: RoomTags, message: string]>([
  ['the other', other, ['【回答错误】', '#字母单拼结果#-2-x-0-a'], '对方拼错，您获得此次全拼机会！'],
  ['the player', me, ['【回答错误】', '#字母单拼结果#-1-x-0-a'], '您已答错，对方获得全拼机会！'],
  ['the other', other, '【5秒内未作答】', '对方未作答，请您开始作答'],
  ['the player', me, '【5秒内未作答】', ''],
])('when %s fails first, %j %s says "%s"', (_, holder, tag, message) => {
  const { state, said, sent, round, receive } = match();
  receive('【抢答成功】', { ...holder, _downtime5: 5 });
  state.message = '';
  receive(tag, { _ok_status: 0, _downtime5: 0 });
  expect(state).toMatchObject({ message, answerStatus: 'error' });
  expect(said).toContain('wrong!');
  if (holder === other) round.type('a');
  expect(sent).toEqual([]);
});

test('after the last miss no player is told to answer, and the right word is shown until the round is over', () => {
  const { state, round, said, receive } = match();
  receive('', { ...other, _change_people_num: 1 });
  receive('【回答错误】', { _ok_status: 0 });
  expect(state.message).toBe('');
  state.message = '您已答错，对方获得全拼机会！'; // the other player was quick to miss
  receive('播放错误音频提示start', { _word_info: { word: 'ant', error_url2: '/ant-error.mp3' } });
  expect(state).toMatchObject({ waitingFor: 'pronouncer', answerStatus: 'success', message: '' });
  expect(round.answer).toBe('ant');
  expect(said.at(-1)).toBe('ant-error');
  receive('播放错误音频提示end', { _inputting_content: '' });
  expect(round.answer).toBe('');
  expect(state.answerStatus, 'an empty box has no colour').toBeUndefined();
  receive(['#即将切换至下一轮start#', '#4秒倒计时#'], { _downtime4: 0 });
  expect(state).toMatchObject({ nextRoundIn: 4, isWaiting: false, downtime: 80 });
  receive('#即将切换至下一轮end#');
  expect(state.nextRoundIn).toBeUndefined();
});

test('an answer that was lost with the connection is sent again while the turn lasts', () => {
  const { state, round, sent, receive } = match();
  const comeBack = () => {
    state.isBehind = true;
    receive('#进入房间#-1');
  };
  receive('【抢答成功】', { ...me, _inputting_content: 'an' });
  comeBack();
  state.isBehind = true;
  round.submit();
  expect(sent, 'the page would miss the verdict').toEqual([]);
  comeBack();
  comeBack();
  expect(sent).toEqual(['提交答案 80 ant an', '提交答案 80 ant an']);
  receive('', other);
  receive('', me);
  comeBack();
  expect(sent).toHaveLength(2);
});

test('a player who comes back in the next round sees nothing of the last one', () => {
  const { state, round, receive } = match();
  receive('#60秒前3秒倒计时start', { _downtime3: 2 });
  receive('播放错误音频提示start', { _word_info: { word: 'ant', error_url2: '/ant-error.mp3' } });
  receive('当前轮次信息展示:true', { _tip_close_time: 3 });
  receive('#4秒倒计时#', { _downtime4: 0 });
  state.message = '您已答错，对方获得全拼机会！';
  expect(state).toMatchObject({ roundResult: { closesIn: 3 }, nextRoundIn: 4, answerStatus: 'success' });
  receive('#进入房间#-1', { _round: 2 });
  const nothing = { roundResult: undefined, nextRoundIn: undefined, answerStatus: undefined, message: '' };
  expect(state).toMatchObject(nothing);
  expect(round.buzzIn).toBeUndefined();
});

test.each([
  [[2, 1], { tip: '优胜', confetti: true }],
  [[1, 1], { tip: '优胜', confetti: true }],
  [[1, 2], { tip: '完成', champions: ['选手2'] }],
  [[0, 0], { tip: '完成', champions: [] }],
])('with %j right words the match ends with %j', (counts, ending) => {
  const { state, receive } = match();
  receive('#比赛结束#', {
    _total_user_info: counts.map((yes_num, place) => seat(place + 1, { yes_num })),
  });
  expect(state).toMatchObject({ hasEnded: true, ending });
});

/**
 * A capital letter is lost on its way. "!" breaks the connection, and with "|" the page has caught up. With "+" the letter
 * "n" arrives after all.
 */
test.each<[who: string, presses: string, received: string, word?: string]>([
  ['types on without looking, and then begins anew', '!a|nt ant', 'ant'],
  ['presses one letter again and again', '!a a| a', 'a'],
  ['types the rest again and again at an even pace', '!a n t| a n t', 'ant'],
  ['has lost a sent letter before that', 'A!n t| a n t', 'ant'],
  ['has lost only a sent letter, and types on', 'aN!| t n t', 'ant'],
  ['has lost only a sent letter, and types on slowly', 'aN!|   t   n t', 'ant'],
  ['has lost a letter that comes again in the word', 'nO!te| b o o k o t', 'not', 'notebook'],
  ['has lost a letter that arrives late', 'aN!|+ t', 'ant'],
  ['has pressed a letter twice', 'a a!| n t', 'ant'],
  ['has lost a wrong letter, and thinks of another one', '!x|  a', 'a'],
  ['has lost a wrong letter, and presses the right one at an even pace', '!x| a a a', 'a'],
  ['has lost the first of two equal letters', 'bO!| o o k', 'book', 'book'],
  ['begins anew before the page shows what the server has', '!a a', ''],
  ['begins anew before that, and types on', 'l!e t t e r e t t| e r', 'le', 'letter'],
])('a player who %s makes no mistake after a broken connection', (_, presses, received, word = item.word) => {
  vi.useFakeTimers();
  const { state, round, sent, receive } = match();
  receive('【抢答成功】', { ...me, _wordlist: [{ ...item, word }] });
  let text = '';
  for (const press of presses) {
    const count = sent.length;
    if (press === '!') state.isBehind = true;
    else if (press === '|') receive('#进入房间#-1', { _inputting_content: text });
    else if (press === '+') receive('', { _inputting_content: (text += 'n') });
    else if (press === ' ') vi.advanceTimersByTime(500);
    else round.type(press.toLowerCase());
    const isDouble = press === text.at(-1) && press !== word[text.length];
    if (sent.length > count && /[a-z]/.test(press) && !isDouble)
      receive('', { _inputting_content: (text += press) });
    vi.advanceTimersByTime(100);
  }
  expect(text).toBe(received);
});
