import { expect, test } from 'vitest';
import type { RoomFrame, RoomTags } from '@contract/rooms.ts';
import { me, other, trialMatch } from '../rounds/testing.ts';
import { useSpotting } from './useSpotting.ts';

const item = { word: 'bread', item_1: 'apple', item_2: 'breed', item_3: 'water', item_4: 'milk' };
const match = () =>
  trialMatch('hysc', useSpotting, {
    _test_wordlist: [{ word: 'bread' }, { word: 'sugar' }],
    _wordlist: [item],
    _word: 'bread',
    _item: 2,
    _select_item: 0,
  });

test('the player picks a number in his turn, and spells once he has found the wrong word', () => {
  const { play, sent, said, state, receive } = match();
  play.pick(2);
  receive('【抢答成功】', { ...other, _downtime5: 5 });
  play.keys[2]();
  receive('', me);
  expect(play.isPicking.value).toBe(true);
  play.submit();
  play.keys[2]();
  receive('【选择正确，开始拼写】', { _select_item: 2 });
  expect(play.mayType()).toBe(true);
  receive('', { _inputting_content: 'brea' }); // typed before a reload
  play.round.type('d', '点击字母按键');
  play.submit();
  expect(play.mayType()).toBe(false);
  expect(sent).toEqual(['点击数字选项并判断 2', '点击字母按键 60 bread d', '提交答案 60 bread bread']);

  receive('【回答正确】', { _ok_status: 1, _inputting_content: 'bread' });
  expect(state.answerStatus).toBe('success');
  expect(said).toEqual(['right!']);
});

const last = { _change_people_num: 1 };
test.each<[tags: RoomTags, message: string, more?: Partial<RoomFrame>]>([
  ['【5秒内未作答】', '对方未作答，请您开始作答'],
  ['【5秒内未作答】', '', last],
  ['【选择错误，对方开始选择】', '对方选择错误，请您开始作答'],
  ['【选择错误，重新开始抢答】', '对方选择错误，重新开始抢答', last],
  [['【提交拼词错误，对方开始选择】', '【回答错误】'], '对方拼词错误，请您开始作答'],
  ['【回答错误】', '', last],
])('after %s the other player reads "%s", and the player who failed does not', (tag, message, more) => {
  for (const holder of [me, other]) {
    const { said, state, receive } = match();
    receive('【抢答成功】', holder);
    receive(tag, more);
    expect(said).toEqual(['wrong!']);
    expect(state.message).toBe(holder === other ? message : '');
  }
});

test('the match ends with the last round of the list', () => {
  const { state, receive } = match();
  receive('#比赛结束#');
  expect(state.hasEnded).toBe(false);
  receive('#比赛结束#', { _test_wordlist: [{ word: 'bread' }] });
  expect(state.hasEnded).toBe(true);
});
