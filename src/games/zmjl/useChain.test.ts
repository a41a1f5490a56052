import { expect, test } from 'vitest';
import type { RoomFrame } from '@contract/rooms.ts';
import { me, other, trialMatch } from '../rounds/testing.ts';
import { useChain } from './useChain.ts';

const match = () =>
  trialMatch('zmjl', useChain, {
    _test_wordlist: [{ word: 'ant' }, { word: 'bee' }],
    _wordlist: [{ word: 'ant' }],
    _word: 'ant',
    _answer: '',
  });

test('a player spells one letter in his turn, and the whole word after the other player has failed', () => {
  const { play, sent, said, state, receive } = match();
  const { type, submit, keys, mayType } = play;
  receive(['#播放第一遍word#', 'play_word'], me);
  expect(state.waitingFor).toBe('pronouncer');
  expect(play.clips.value).toEqual(['definition', 'word']);
  type('a');
  play.hints.ask('definition');

  receive('#比赛进行中#', { _answer: 'a', _downtime5: 8 });
  expect(state.waitingFor).toBeUndefined();
  expect(mayType()).toBe(true);
  submit();
  keys['1']();
  receive('点击锁:false');
  type('a');
  receive('点击锁:true');
  type('a');
  type('a'); // one tap registered twice
  receive('#字母单拼结果#-1-a-1-a', { _ok_status: 1, _inputting_content: 'a', _downtime5: 0 });
  expect(mayType()).toBe(false);

  receive('#比赛进行中#', { ...other, _answer: 'n', _downtime5: 8 });
  type('n');
  submit();
  receive('#字母单拼结果#-2-m-0-n', { _ok_status: 0, _inputting_content: 'am', _downtime5: 0 });
  expect(state.message).toBe('对方拼错，您获得此次全拼机会！');

  receive('', { ...me, _answer: 'ant', _inputting_content: '', _downtime5: 8, _change_people_num: 1 });
  expect(play.clips.value).toEqual(['word']);
  type('a');
  expect(state.message).toBe('');
  type('n');
  submit();
  submit();
  expect(mayType()).toBe(false);
  receive('#单词整拼公布#', { _ok_status: 0 });

  expect(said).toEqual(['ant', 'ant-definition', 'right!', 'wrong!', 'wrong!']);
  expect(sent).toEqual([
    'play_definition',
    '点击字母按键并判断 60 ant a',
    '点击字母按键不判断 60 ant a',
    '点击字母按键不判断 60 ant n',
    '提交答案 60 ant an',
  ]);
});

test.each<[Partial<RoomFrame>, string]>([
  [me, '您未拼写，对方获得全拼机会！'],
  [other, '对方未拼写，您获得此次全拼机会！'],
])('when %j gives no letter in time, the player reads "%s"', (holder, message) => {
  const { state, said, receive } = match();
  receive('#比赛进行中#', { ...holder, _answer: 'a' });
  receive('#字母单拼结果#未拼写', { _ok_status: 0 });
  expect(state.message).toBe(message);
  expect(said).toEqual(['wrong!']);
});
