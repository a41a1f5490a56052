import { expect, test } from 'vitest';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { seat } from '../room/testing.ts';
import { me, trialMatch } from '../rounds/testing.ts';
import { useWordGrid } from './useWordGrid.ts';

const cells = Object.fromEntries([...'ierntcoud'].map((letter, cell) => [`item_${cell}`, letter]));
const match = () =>
  trialMatch('jggpc', useWordGrid, {
    _test_wordlist: [{ word: 'introduce' }],
    _wordlist: [{ word: 'introduce', ...cells }],
    _word: 'introduce',
  });

test("a word is submitted once, and the server's verdict counts", () => {
  const { play, sent, said, state, receive } = match();
  expect(play.letters.value.join('')).toBe('ierntcoud');
  receive('【抢答成功】', { ...me, _downtime20: 20 });
  receive('', { _inputting_content: 'tin' });
  play.submit();
  play.submit();
  expect(sent).toEqual(['提交答案 180 introduce tin']);
  expect(said).toEqual([]);
  expect(play.mayType()).toBe(false);

  receive(['系统自动提交', '【回答正确】'], { _word: 'tin', _ok_status: 1 });
  expect(toastMessage.value?.text).toBe('系统自动提交');
  expect(said).toEqual(['right!']);
  receive('#比赛进行中#', { _downtime180: 30 });
  expect(state).toMatchObject({ answerStatus: 'success', downtime: 150 });
  state.downtime = 180; // as on a page that has just been reloaded
  receive('#进入房间#-1');
  expect(state.downtime).toBe(150);
  receive('重新抢答', { _user_id: '', _user_group_id: '', _quick_answer_status: '0' });
  expect(state.isWaiting).toBe(false);
});

test('letters on a broken connection are shown at once, and sent again before the answer', () => {
  const { play, state, sent, receive } = match();
  receive('【抢答成功】', { ...me, _turn: 3, _downtime20: 20, _downtime_type: 20 });
  receive('', { _inputting_content: 't' });
  play.type('i'); // lost on its way
  state.isBehind = true;
  play.type('n');
  expect(play.round.shown).toBe('tin');
  play.submit();
  sent.length = 0;
  receive('#进入房间#-1', { _inputting_content: 't' });
  expect(sent.splice(0, 1)).toEqual(['点击字母按键 180 introduce i']);
  expect(sent).toEqual(['点击字母按键 180 introduce n', '提交答案 180 introduce tin']);

  sent.length = 0;
  receive('', { _inputting_content: 'tinn' }); // the broken connection has delivered the letter after all
  state.isBehind = true;
  receive('#进入房间#-1');
  expect(sent).toEqual(['提交答案 180 introduce tin']);

  sent.length = 0;
  receive('#进入房间#-1', { _inputting_content: 't' }); // the player has opened a second page
  expect(sent).toEqual([]);

  state.isBehind = true;
  receive('#进入房间#-1', { _turn: 5, _inputting_content: '' }); // the player's next turn
  expect(sent).toEqual([]);
});

test('a letter that comes too late is not shown as part of the answer', () => {
  const { play, receive } = match();
  receive('【抢答成功】', { ...me, _downtime20: 1, _downtime_type: 20 });
  receive('', { _inputting_content: 'ti' });
  play.type('n');
  receive(['系统自动提交', '【回答错误】'], { _word: 'ti', _ok_status: 0, _downtime20: 0 });
  expect(play.round.shown).toBe('ti');
  expect(play.mayType()).toBe(false);
});

test('players learn why a word did not count, and which letters are left', () => {
  const { play, sent, state, receive } = match();
  receive('【回答错误】', { _note: '单词中没有中央字母' });
  expect(state.message).toBe('单词中没有中央字母');
  state.message = '';
  receive('#比赛进行中#');
  expect(state.message, 'he has read it').toBe('');

  receive('【抢答成功】', { ...me, _inputting_content: '' });
  play.submit();
  expect(toastMessage.value?.text).toBe('请先拼出一个单词');
  play.type('x');
  expect(toastMessage.value?.text).toBe('九宫格里没有字母x');
  play.type('t');
  receive('', { _inputting_content: 't' });
  play.type('t');
  expect(toastMessage.value?.text).toBe('字母t已经用完了');
  expect(sent).toEqual(['点击字母按键 180 introduce t']);
});

test.each([
  ['最优答案，游戏结束', [9, 12], { tip: '完成', champions: ['选手2'] }],
  ['#比赛结束#', [3, 3], { tip: '优胜', confetti: true }],
  ['#比赛结束#', [0, 0], { tip: '完成', champions: [] }],
] as const)('%s with %j points ends the match with %j', (tag, points, ending) => {
  const { play, state, receive } = match();
  receive('#该轮时间到#');
  expect(state.waitingFor).toBe('result');
  expect(play.isTimeUp.value).toBe(true);
  const seats = points.map((jggpc_point, place) => seat(place + 1, { jggpc_point }));
  receive(tag, { _total_user_info: seats });
  expect(state).toMatchObject({ hasEnded: true, isWaiting: false, ending });
});
