import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { effectScope, type EffectScope } from 'vue';
import type { RoomFrame, RoomTags } from '@contract/rooms.ts';
import { follow } from '../room/frames.ts';
import { frameOf, seat, trialRoom } from '../room/testing.ts';
import { useChampionship } from './championship.ts';

/** The server's time in seconds. The clock of the device is an hour behind. */
const serverNow = () => Date.now() / 1000 + 3600;
const words = [
  { word: 'apple', user_id: 1, user_group_id: 11 },
  { word: 'pear', user_id: 2, user_group_id: 12 },
];

let scope: EffectScope;
beforeEach(() => {
  vi.useFakeTimers();
  scope = effectScope();
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

/** The page of player 1 while the word at this index is spelt. */
function championship(index: 0 | 1) {
  const trial = trialRoom('pcjj');
  const game = scope.run(() => useChampionship(trial.room))!;
  const receive = (tags: RoomTags, fields: Partial<RoomFrame> = {}) =>
    follow(
      game.rules,
      frameOf(trial.room, tags, {
        _test_wordlist: words,
        _currentWordIndex: index,
        _round: 1,
        _total_user_info: [seat(1), seat(2)],
        _gameStatus: 5,
        _inputting_content: '',
        server_time: serverNow(),
        ...fields,
      }),
    );
  const startClock = () => receive('启动倒计时', { time_plus_60: serverNow() + 60 });
  receive('重置时间');
  receive('play_word');
  startClock();
  const type = (word: string) => [...word].forEach(game.type);
  return { ...trial, ...game, state: trial.room.state, receive, type };
}

test("a device with a wrong clock follows the server's, and submits the typed letters when the time is up", () => {
  const { state, type, submit, sent } = championship(0);
  expect(state.downtime).toBe(60);
  vi.advanceTimersByTime(20_000);
  expect(state.downtime).toBe(40);
  submit(); // nothing is typed yet, so the clock runs on
  type('ap');
  expect(sent).toEqual(['点击字母按键 40 apple a', '点击字母按键 40 apple ap']);
  vi.advanceTimersByTime(41_000);
  expect(sent.at(-1)).toBe('提交答案 0 apple ap 0');
  expect(state.answerStatus).toBe('error');
});

test('only the speller can submit his word, and all players see it grow', () => {
  const { play, state, type, sent, receive } = championship(1);
  type('x');
  receive('', { _inputting_content: 'pe' });
  expect(play).toMatchObject({ answer: '', shownAnswer: 'pe' });
  vi.advanceTimersByTime(61_000);
  expect(sent).toEqual([]);
  receive('播放错误音频提示start', { _word_info: { word: 'pear', error_url2: '/pear.mp3' } });
  receive('播放错误音频提示end', { _inputting_content: 'pe' });
  expect(play.shownAnswer, 'the right word stays').toBe('pear');
  expect(state.answerStatus).toBe('success');
});

test('a player who comes back has his letters and his time, and an answer is kept while there is no connection', () => {
  const { play, state, room, submit, sent, receive } = championship(0);
  vi.mocked(room.isReachable).mockReturnValue(false);
  receive('#进入房间#-1', { _inputting_content: 'app', time_plus_60: serverNow() + 30 });
  expect(play).toMatchObject({ answer: 'app', allowInput: true });
  expect(state.downtime).toBe(30);
  submit();
  vi.advanceTimersByTime(2000);
  expect(state.downtime, 'the clock runs on').toBe(28);
  expect(play).toMatchObject({ answer: 'app', allowInput: true });
  expect(sent).toEqual([]);
});

test.each([
  ['PROMOTED_REFEREE', 2, 55],
  ['UNPROMOTED_REFEREE', 1, 60],
] as const)('%s for player %i leaves %i seconds', (tag, user_id, left) => {
  const { state, receive } = championship(0);
  receive(tag, { data: { user_id } });
  vi.advanceTimersByTime(5000);
  expect(state.downtime).toBe(left);
});

test('after a round all players see the answers, and at the end the places', () => {
  const { state, receive } = championship(0);
  const spelt = { ...words[0]!, spell_record: '["50:apple:appel:0"]' };
  receive('当前轮次信息展示:true', { _test_wordlist: [spelt, words[1]!] });
  expect(state.seats).toMatchObject([
    { answer: 'appel', correct: 'apple' },
    { answer: '未作答', correct: 'pear' },
  ]);
  receive('晋级名单已出，结束比赛', {
    data: [seat(2), seat(1)].map((one, place) => ({ ...one, ranking: place + 1 })),
  });
  expect(state.ending).toMatchObject({ tip: '完成', places: [{ place: 1, name: '选手2' }, { place: 2 }] });
  receive('晋级名单已出，结束比赛', { data: [{ ...seat(1), ranking: 0 }] });
  expect(state.ending, 'no player was right').toMatchObject({ tip: '完成', places: undefined });
});
