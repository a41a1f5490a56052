import { describe, expect, test } from 'vitest';
import type { PlayMode, RoomFrame, RoomTag, RoomTags } from '@contract/rooms.ts';
import { follow } from '../room/frames.ts';
import { frameOf, seat, trialRoom } from '../room/testing.ts';
import { useContest } from './contest.ts';
import { contestRules } from './rules.ts';

const words = [
  { word: 'apple', user_id: 1 },
  { word: 'pear', user_id: 2 },
];
const seats = () => [seat(1), seat(2)];

function contest(playMode?: PlayMode) {
  const trial = trialRoom('pcjj', playMode);
  const game = useContest(trial.room);
  const rules = contestRules(trial.room, game);
  const receive = (tags: RoomTags, fields?: Partial<RoomFrame>) =>
    follow(rules, frameOf(trial.room, tags, fields));
  const openRound = () =>
    receive('本轮信息：轮次', {
      _test_wordlist: words,
      _currentWordIndex: 0,
      _round: 1,
      _gameStatus: 4,
      _total_user_info: seats(),
      _inputting_content: '',
    });
  const runClock = (passed: number) => receive('#60秒倒计时#', { _downtime60: passed });
  /** Says the first word and starts its clock. */
  const startWord = () => {
    receive('重置时间');
    receive('play_word', { _gameStatus: 5 });
    runClock(1);
  };
  const typeWord = (word: string) => [...word].forEach(game.type);
  return { ...trial, ...game, receive, openRound, runClock, startWord, typeWord, state: trial.room.state };
}

test('a pupil hears his word, spells it and submits one answer', () => {
  const { state, play, said, sent, ...game } = contest();
  game.openRound();
  game.startWord();
  expect(said).toEqual(['apple-reading']);
  expect(state).toMatchObject({ gameStatus: 5, downtime: 59, isWaiting: false });

  game.typeWord('apq');
  game.type('4');
  game.type('del');
  game.typeWord('ple');
  game.submit();
  game.runClock(2);
  game.type('x');
  game.submit();
  expect(play.answer).toBe('apple');
  expect(said.at(-1)).toBe('right!');
  expect(state.answerStatus).toBe('success');
  expect(state.seats[0]).toMatchObject({ is_submit: 1, ok_status: 1 });
  expect(sent).toEqual([
    '点击字母按键 59 apple a',
    '点击字母按键 59 apple p',
    '点击字母按键 59 apple q',
    '删除字母按键 59 apple ap',
    '点击字母按键 59 apple p',
    '点击字母按键 59 apple l',
    '点击字母按键 59 apple e',
    '提交答案 59 apple apple 0',
  ]);
});

test.each<
  [who: string, isOut: boolean, lastRound: number, rest: [userId: number, status?: number][], opened?: number]
>([
  ['has failed before the champion word of a pupil', false, 3, [[2]]],
  ['has failed before the champion word of a robot', true, 3, [[0]]],
  ['has failed two rounds before the champion word', true, 2, [[2]]],
  ['has failed two rounds before the champion word, and has reloaded the page', true, 2, [[2]], 3],
  ['has failed while others go on', true, 3, [[2], [3]]],
  ['plays on for practice', false, 3, [[0], [1, 100]]],
])('a player who %s: out is %s', (_, isOut, lastRound, rest, opened = 1) => {
  const game = contest();
  const open = (_round: number, players: typeof rest) =>
    game.receive('本轮信息：轮次', {
      _round,
      _gameStatus: 5,
      _currentWordIndex: 0,
      _test_wordlist: players.map(([user_id]) => ({ word: 'apple', user_id })),
      _total_user_info: players.map(([userId, status = 4]) => seat(userId, { status })),
    });
  for (let round = opened; round <= 3; round++) open(round, round > lastRound ? [[2], [3]] : [[1], [2], [3]]);
  expect(game.isOut.value).toBe(lastRound < 3);
  open(4, rest);
  expect(game.isOut.value).toBe(isOut);
});

test('without a connection an answer is kept', () => {
  const { room, play, sent, ...game } = contest();
  game.openRound();
  game.startWord();
  game.typeWord('ap');
  room.isReachable = () => false;
  sent.length = 0;
  game.submit();
  expect(play).toMatchObject({ answer: 'ap', allowInput: true });
  expect(sent).toEqual([]);
});

test('the other players see letters come and go, and hear the verdict', () => {
  const { state, play, said, sent, ...game } = contest();
  game.openRound();
  game.receive('', { _test_wordlist: words, _currentWordIndex: 1, _round: 1, _total_user_info: seats() });
  game.startWord();
  game.receive('keydown_p');
  game.receive('keydown_e');
  game.receive('keydown_s');
  game.receive('delKey_pe');
  game.typeWord('x');
  game.hints.ask('sentence');
  game.submit();
  expect(play).toMatchObject({ answer: '', shownAnswer: 'pe', canSubmit: false });
  expect(sent).toEqual([]);
  game.receive('#其他真人提交答案#', { _ok_status: 0 });
  expect(said).toEqual(['pear', 'wrong!']);
  expect(state.answerStatus).toBe('error');
  expect(state.seats[1]).toMatchObject({ is_submit: 1, ok_status: 0 });
});

test('in practice a robot makes no sound, and hints are not sent', () => {
  const { state, said, sent, ...game } = contest('训练模式');
  game.openRound();
  game.startWord();
  game.hints.ask('definition');
  game.hints.ask('definition');
  game.receive('#机器人提交答案#', { _ok_status: 0 });
  expect(said).toEqual(['apple-reading', 'apple-definition']);
  expect(sent).toEqual([]);
  expect(state.answerStatus).toBeUndefined();
});

test('after a wrong answer the right word is shown and spelt until the next word begins', () => {
  const { state, play, said, ...game } = contest();
  game.openRound();
  game.startWord();
  game.runClock(60);
  expect(state).toMatchObject({ downtime: 0, answerStatus: 'error' });
  game.receive('播放错误音频提示start', { _word_info: { word: 'apple', error_url2: '/apple.mp3' } });
  expect(play).toMatchObject({ answer: 'apple', allowInput: false });
  expect(state).toMatchObject({ answerStatus: 'success', isWaiting: true });
  expect(said.slice(-2)).toEqual(['wrong!', 'apple-error']);
  game.receive('播放错误音频提示end');
  expect(state.isWaiting).toBe(false);
  game.receive('', { _test_wordlist: words, _currentWordIndex: 1, _round: 1 });
  expect(play.answer).toBe('');
  expect(state.answerStatus).toBeUndefined();
});

test.each([
  [
    'appl',
    '',
    [
      '点击字母按键 59 apple a',
      '点击字母按键 59 apple p',
      '点击字母按键 59 apple p',
      '点击字母按键 59 apple l',
    ],
  ],
  ['app', 'apx', ['删除字母按键 59 apple ap', '点击字母按键 59 apple p']],
  ['', 'ap', []],
])('a player who comes back with "%s" to a server that knows "%s" loses nothing', (typed, known, told) => {
  const { play, sent, ...game } = contest();
  game.openRound();
  game.startWord();
  game.typeWord(typed);
  sent.length = 0;
  const state = { _test_wordlist: words, _currentWordIndex: 0, _round: 1, _total_user_info: seats() };
  game.receive('#进入房间#-1', { ...state, _gameStatus: 5, _inputting_content: known });
  expect(play.answer).toBe(typed || known);
  expect(sent).toEqual(told);
  expect(play.canSubmit).toBe(true);
});

test('a page that is opened in the middle of a word says the word', () => {
  const { said, receive } = contest();
  const state = { _test_wordlist: words, _currentWordIndex: 0, _round: 1, _total_user_info: seats() };
  receive('#进入房间#-1', { ...state, _gameStatus: 5, _inputting_content: 'ap' });
  expect(said).toEqual(['apple-reading']);
});

test('an answer is sent again only if it was lost on a broken connection', () => {
  const { state, play, sent, ...game } = contest();
  game.openRound();
  game.startWord();
  game.typeWord('ap');
  game.submit();
  sent.length = 0;
  const comeBack = (typed: string, is_submit: 0 | 1) =>
    game.receive('#进入房间#-1', {
      _inputting_content: typed,
      _total_user_info: [seat(1, { is_submit }), seat(2)],
    });
  comeBack('a', 0);
  game.runClock(2);
  expect(sent).toEqual(['点击字母按键 59 apple p', '提交答案 59 apple ap 0']);
  expect(play.allowInput).toBe(false);
  expect(state.answerStatus).toBe('error');
  comeBack('ap', 1);
  expect(sent).toHaveLength(2);
});

describe('the end', () => {
  const winner = [seat(1, { yousheng: 1 }), seat(2)];
  const all = (status: number) => [seat(1, { status }), seat(2, { status: 100 })];
  test.each<[tag: RoomTag, fields: Partial<RoomFrame>, ending?: object]>([
    ['比赛结束：冠军出来啦', { _total_user_info: winner }, { tip: '优胜', confetti: true }],
    [
      '比赛结束：冠军出来啦',
      { _total_user_info: [seat(1), seat(2, { yousheng: 1 })] },
      { tip: '完成', champions: ['选手2'] },
    ],
    ['#比赛结束#', {}, { tip: '完成', leadsTo: 'results' }],
    ['无法分出胜负', {}, { tip: '优胜', confetti: true }],
    ['该轮结束', {}, { tip: '该轮结束' }],
    ['单词不够，无法比赛', {}, { tip: '单词不够，无法比赛', leadsTo: 'lobby' }],
    ['题已答完', { _total_user_info: all(4) }],
    [
      '题已答完',
      { _total_user_info: all(100), _best_user_info: { user_id: 1, yes_num: 2 } },
      { tip: '完成', confetti: true },
    ],
  ] satisfies [RoomTag, ...unknown[]][])('%s %j gives %j', (tag, fields, ending) => {
    const { state, receive } = contest();
    receive(tag, fields);
    if (ending) expect(state).toMatchObject({ ending, isWaiting: false });
    else expect(state.ending).toBeUndefined();
  });
});

test.each<[tag: RoomTag, fields: Partial<RoomFrame>, alert: string]>([
  ['要踢的人', { _target_user_id: 1, _total_user_info: seats() }, '房主已将您踢出该房间，将为您返回游戏大厅'],
  ['要踢的人', { _target_user_id: 2, _total_user_info: seats() }, ''],
  ['解散房间', { _total_user_info: seats() }, '将为您返回游戏大厅'],
])('%s %j says "%s"', (tag, fields, alert) => {
  const { state, receive } = contest();
  receive(tag, fields);
  expect(state.alert).toBe(alert);
});

test('a free seat is shown in its place', () => {
  const { state, receive } = contest();
  receive('#进入房间#-1', { _total_user_info: [seat(1), null] });
  expect(state.seats).toEqual([
    seat(1),
    expect.objectContaining({ sort: 2, username: '空位置', status: -1 }),
  ]);
});
