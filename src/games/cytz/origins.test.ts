import { effectScope } from 'vue';
import { expect, test, vi } from 'vitest';
import type { PlayMode, RoomFrame, RoomTags } from '@contract/rooms.ts';
import { follow } from '../room/frames.ts';
import { frameOf, seat, trialRoom } from '../room/testing.ts';
import { originRules } from './rules.ts';
import { useOrigins } from './useOrigins.ts';

const _test_wordlist = [{ word: 'café' }, { word: 'ballet' }].map(({ word }) => ({
  word: word.replace('é', 'e'),
}));

/** A page in the middle of the first word. */
function openMatch(playMode?: PlayMode) {
  const trial = trialRoom('cytz', playMode);
  const { room } = trial;
  const scope = effectScope();
  const origins = scope.run(() => useOrigins(room))!;
  const rules = scope.run(() => originRules(room, origins))!;
  const receive = (tags: RoomTags, fields?: Partial<RoomFrame>) => follow(rules, frameOf(room, tags, fields));
  const match = {
    ...trial,
    ...origins,
    state: room.state,
    receive,
    openRound: (_round: number) =>
      receive('本轮信息：轮次', {
        _round,
        _test_wordlist,
        _gameStatus: 5,
        _total_user_info: [seat(1), seat(2)],
      }),
    runClock: (passed: number) => receive('#30秒倒计时#', { _downtime30: passed }),
    spell(text: string) {
      [...text].forEach(origins.type);
      origins.submit();
    },
  };
  match.openRound(1);
  receive('play_word#start');
  receive('play_word#end');
  match.runClock(1);
  return match;
}

test('each player spells the word once, whatever the others do', () => {
  const { play, state, said, sent, ...match } = openMatch();
  match.spell('b');
  match.spell('cafe');
  match.receive('#其他真人提交答案#', { _ok_status: 1 });
  match.runClock(2);
  match.spell('x');
  match.runClock(30);
  expect(play.answer).toBe('b');
  expect(state).toMatchObject({ answerStatus: 'error', downtime: 0 });
  expect(sent.filter((one) => one.startsWith('提交'))).toEqual(['提交答案 29 cafe b 1']);
  expect(said).toEqual(['cafe-reading', 'wrong!', 'right!']); // the last one is the other player's

  match.openRound(2);
  expect(play).toMatchObject({ index: 1, answer: '', hasSubmitted: false });
  expect(state.answerStatus).toBeUndefined();
});

test('an answer of another player changes neither my colour nor my verdict, and interrupts no clip', () => {
  const { state, said, hints, room, ...match } = openMatch();
  hints.ask('definition');
  match.receive('#机器人提交答案#', { _ok_status: 0 });
  room.voice.stop();
  room.voice.mascot = 'donghua_keai';
  match.receive('#机器人提交答案#', { _ok_status: 0 });
  expect(said).toEqual(['cafe-reading', 'cafe-definition']);
  match.runClock(30); // the time is up
  expect(state.answerStatus).toBe('error');
});

test.each<[known: string, is_submit: 0 | 1, told: string[]]>([
  ['caf', 0, ['点击字母按键 29 cafe e', '提交答案 29 cafe cafe 1']],
  ['cafe', 1, []],
])(
  'a player who comes back to a server that knows "%s" loses nothing',
  (_inputting_content, is_submit, told) => {
    const { sent, room, ...match } = openMatch();
    vi.mocked(room.isReachable).mockReturnValue(false);
    match.spell('cafe');
    sent.length = 0;
    match.receive('#进入房间#-1', {
      _inputting_content,
      _total_user_info: [seat(1, { is_submit }), seat(2)],
    });
    expect(sent).toEqual(told);
  },
);

test('the result of a round stays open when the clip with the right word ends', () => {
  const { state, receive } = openMatch();
  receive('当前轮次信息展示:true', { _tip_close_time: 1, _total_user_info: [seat(1), seat(2)] });
  receive('播放错误音频提示end');
  expect(state.roundResult).toMatchObject({ closesIn: 1 });
});

test('a page that is opened in the middle of a word says the word', () => {
  const { said, ...match } = openMatch();
  said.length = 0;
  match.receive('#进入房间#-1', { _inputting_content: 'ca', _total_user_info: [seat(1), seat(2)] });
  expect(said).toEqual(['cafe-reading']);
});

test.each<[PlayMode, best: number[], ending: object]>([
  ['联机模式', [1, 2], { tip: '优胜', confetti: true }],
  ['联机模式', [2], { tip: '完成', champions: ['选手2'] }],
  ['联机模式', [], { tip: '完成' }],
  ['训练模式', [1], { tip: '完成' }],
])(
  '%s: the last box has a button once the best players (%j) are known, and nothing closes it',
  (mode, bast_user_ids, ending) => {
    const { state, ...match } = openMatch(mode);
    match.receive('#比赛结束#');
    expect(state.ending).toEqual({ tip: '完成', note: '请稍候...' });
    match.receive('#比赛统计#', { _best_user_list: { bast_user_ids }, _total_user_info: [seat(1), seat(2)] });
    match.openRound(2);
    expect(state.ending).toEqual({ leadsTo: 'results', ...ending });
  },
);
