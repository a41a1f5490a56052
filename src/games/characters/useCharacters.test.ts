import { expect, test } from 'vitest';
import type { GameAlias } from '@contract/games.ts';
import type { RoomFrame, RoomTag } from '@contract/rooms.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { me, other, trialMatch } from '../rounds/testing.ts';
import { useCharacters } from './useCharacters.ts';

const tiles = (picked = '') => ({
  _choice: [...'公攻式势'].map((value) => ({ value, status: picked.includes(value) })),
  _select_item: picked.length,
  _inputting_content: picked,
});
const item = {
  word: '公式',
  pinyinUrl: '/a-pinyin.mp3',
  definitionUrl: '/a-definition.mp3',
  sentenceUrl: '/a-sentence.mp3',
};
const match = (alias: GameAlias = 'fktyz') =>
  trialMatch(alias, (room) => useCharacters(room, 45), {
    _test_wordlist: [item, item],
    _wordlist: [item],
    _word: item.word,
    _item: 2,
    ...tiles(),
  });

test('tiles are picked and put back without a wait for the server, and submitted once there are enough', () => {
  const { play, sent, said, state, receive } = match();
  const shown = () => play.options.value.filter(({ status }) => status).map(({ value }) => value);
  receive(['#播放第一遍word#', 'play_pinyin']);
  receive(['#播放第二遍word#', 'play_definition']);
  expect(state.waitingFor).toBe('pronouncer');
  receive('#比赛进行中#');
  expect(state).toMatchObject({ waitingFor: undefined, downtime: 45 });
  play.choose(0);
  receive('【抢答成功】', { ...other, _downtime5: 8 });
  play.choose(0);
  play.ask('definition');
  expect(sent, 'only the player whose turn it is can act').toEqual([]);

  receive('', me);
  play.submit();
  play.choose(1);
  play.keys[3]!();
  expect(shown(), 'at once').toEqual(['攻', '式']);
  play.choose(0);
  expect(toastMessage.value?.text).toBe('不可以选了');
  receive('【操作成功】', tiles('攻'));
  expect(shown(), 'the response to the first tap').toEqual(['攻', '式']);
  play.choose(1);
  play.submit();
  play.choose(0);
  expect(play.round.draft).toBe('式公');
  play.ask('sentence');
  play.submit();
  expect(state.answerStatus, 'at once').toBe('error');
  play.submit();
  play.choose(0);
  expect(sent).toEqual([
    '选中选项 攻',
    '选中选项 攻式',
    '取消选项 式',
    '选中选项 式公',
    'play_sentence',
    '提交答案 45 公式 式公',
  ]);
  expect(said).toEqual(['a-pinyin', 'a-definition', 'a-sentence']);
});

test.each<[tag: RoomTag, message: string, more: Partial<RoomFrame>]>([
  ['【未作答:回答错误】', '对方未作答，请您开始作答', { _change_people_num: 1 }],
  ['【已作答:回答错误】', '对方选择错误，请您开始作答', { _change_people_num: 1 }],
  ['【已作答:回答错误】', '', { _change_people_num: 2 }],
])('after %s the other player reads "%s", and the player who failed does not', (tag, message, more) => {
  for (const holder of [me, other]) {
    const { said, state, receive } = match('mlbs');
    receive('【抢答成功】', holder);
    receive(tag, more);
    expect(said).toEqual(['wrong!']);
    expect(state).toMatchObject({ answerStatus: 'error', message: holder === other ? message : '' });
  }
});

test('where one tile is wanted, the next one replaces it', () => {
  const { play, sent, receive } = match('sqpp');
  receive('', { ...me, _item: 1 });
  for (const index of [0, 1, 2, 2]) play.choose(index);
  expect(play.round.draft).toBe('');
  expect(sent).toEqual(['选中选项 公', '选中选项 公攻', '选中选项 攻式', '取消选项 ']);
});

test('tiles and an answer that were lost with the connection are sent again', () => {
  const { play, state, sent, receive } = match();
  receive('【抢答成功】', me);
  play.choose(0);
  play.choose(2);
  play.submit();
  state.isBehind = true;
  receive('#进入房间#-1', tiles('公'));
  expect(sent.slice(-2)).toEqual(['选中选项 公式', '提交答案 45 公式 公式']);
});

test('tiles that were tapped too late are not shown as part of the answer', () => {
  const { play, sent, receive } = match();
  receive('【抢答成功】', me);
  play.choose(0);
  play.choose(2);
  receive('【未作答:回答错误】', tiles('公'));
  expect(play.round.draft).toBe('公');
  play.choose(2);
  expect(sent).toHaveLength(2);
});
