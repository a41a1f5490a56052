/*
 * Plays speed spelling matches in a trial room, without a server and on fake timers. `openRace`
 * joins `useRace` and `raceRules` as a page would, then feeds them frames through `follow`, while
 * the tests type, submit and pass like a player. Frames change the shared room state and `play`,
 * delayed steps run when a test moves the time on, and the effects are read from `sent`, `said`
 * and `state`. The clock must be run before an answer or a pass counts.
 */
import { effectScope, nextTick } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlayMode, RoomFrame, RoomTags } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { follow } from '../room/frames.ts';
import { frameOf, seat, trialRoom } from '../room/testing.ts';
import { raceRules } from './rules.ts';
import { useRace } from './useRace.ts';

const list = ['cat', 'dog', 'bee'].map((word, index) => ({ word, no: index + 1 }));
let scope = effectScope();
beforeEach(() => {
  vi.useFakeTimers();
  // The watchers of `useRace` belong to this scope. Stopping it after the test keeps an old page
  // from reacting during the next one.
  scope = effectScope();
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

/** A page after its first frame. */
function openRace(playMode?: PlayMode) {
  const trial = trialRoom('jspc', playMode);
  const { room } = trial;
  // Must be set before `useRace`, which copies the list once when it is created. Because of that
  // copy, passed words never lengthen the shared `list`.
  room.group.test_wordlist = list;
  const race = scope.run(() => useRace(room))!;
  const rules = scope.run(() => raceRules(room, race))!;
  const receive = (tags: RoomTags, fields?: Partial<RoomFrame>) => follow(rules, frameOf(room, tags, fields));
  const seats = (status: number, answer_list?: string[]) => [
    seat(1, { status, answer_list }),
    seat(2, { status }),
  ];
  // The "1" after the dash is the player's own id. With another id `comeBack` would return before
  // it touches the words or the answer.
  const enter = (status = 1, answers: string[] = []) =>
    receive('#进入房间#-1', { _test_wordlist: list, _total_user_info: seats(status, answers) });
  enter();
  return {
    ...trial,
    ...race,
    state: room.state,
    seats,
    receive,
    enter,
    // Takes the seconds that have passed, not those left: 1 gives a `downtime` of 120 - 1 = 119.
    // The value stays until the next clock frame, however far the fake timers move.
    runClock: (passed: number) =>
      receive('#120秒倒计时#', { _downtime120: passed, _total_user_info: seats(passed < 120 ? 5 : 100) }),
    spell(text: string) {
      [...text].forEach(race.type);
      race.submit();
    },
    /** The server has accepted an answer. */
    async goOn(answers: string[]) {
      // `takeSeats` stores the accepted answers first, then `goOn` waits 800 ms and turns the page
      // only if the current word is among them.
      receive('提交答案', { _total_user_info: seats(5, answers) });
      await vi.advanceTimersByTimeAsync(800);
    },
  };
}

test('passed words come back, and the list ends when all words are answered', async () => {
  const { play, word, state, sent, said, ...race } = openRace();
  race.runClock(1);
  race.spell('cat');
  race.type('x');
  race.submit(); // only one answer counts
  await race.goOn(['119:cat:cat']);
  expect(play).toMatchObject({ answer: '', answered: [{ word: 'cat', isRight: true }] });
  race.pass();
  race.type('x');
  await vi.advanceTimersByTimeAsync(1000);
  expect(word.value?.word).toBe('bee');
  race.spell('be');
  await race.goOn(['119:cat:cat', '119:bee:be']);
  expect(word.value).toEqual({ word: 'dog', no: 2 });
  // "dog" is still not in the accepted list, so the delayed check leaves the word where it is.
  await race.goOn(['119:cat:cat', '119:bee:be']); // answered on another page
  race.pass(); // the last word comes again at once
  await vi.advanceTimersByTimeAsync(1000);
  expect(word.value).toEqual({ word: 'dog', no: 2 });
  race.runClock(20);
  race.spell('dog');
  await race.goOn(['119:cat:cat', '119:bee:be', '100:dog:dog']);
  expect(state.ending).toEqual({ tip: '已完成答题', note: '其他选手还在答题，请稍候...' });
  // The last number of an answer is its index in the growing list. "dog" was passed twice, which
  // made cat, dog, bee, dog, dog, so it is answered at index 4. The final 20 is 120 - 100 seconds.
  expect(sent).toEqual([
    '提交答案 119 cat cat 0',
    '提交答案 119 bee be 2',
    '提交答案 100 dog dog 4',
    '题已答完 20',
  ]);
  expect(said).toEqual(['right!', 'dog', 'bee', 'wrong!', 'dog', 'dog', 'right!']);
});

test('the first word is said at the end of the countdown, and a player who types starts the clock', async () => {
  const { play, state, said, sent, receive, type, submit } = openRace();
  receive('#3秒倒计时#', { _downtime3: 3, _total_user_info: [seat(1, { status: 3 })] });
  expect(state.isPlaying).toBe(false);
  await vi.advanceTimersByTimeAsync(500);
  expect(state.isPlaying).toBe(true);
  expect(said).toEqual(['cat']);
  expect(sent).toEqual([]);
  // Typing clears `waitingFor`, and the watcher takes this for the end of the first word. It runs
  // only on the next tick, hence the `nextTick` below. The answer stays "c" because `submit` does
  // nothing until a clock frame opens play.
  type('c');
  submit(); // too early
  await nextTick();
  expect(play.answer).toBe('c');
  expect(sent).toEqual(['答题开始']);
});

// "cat" was submitted before the player came back. If the server does not list it, it is handed in
// again. If it does, `turnTo` skips all answered words, right or wrong, and reports the end when
// none is left.
test.each<[string, answers: string[], word: string | undefined, typed: string, told: string[]]>([
  ['a lost answer is sent again', [], 'cat', 'cat', ['提交答案 119 cat cat 0']],
  ['after an accepted answer the next word is said', ['119:cat:cat'], 'dog', '', []],
  [
    'the list ends if all is answered on another page',
    ['9:cat:cat', '8:dog:dog', '7:bee:x'],
    undefined,
    '',
    ['题已答完 1'],
  ],
])('a player who comes back: %s', (_, answers, expected, typed, told) => {
  const { play, word, sent, said, ...race } = openRace();
  race.runClock(1);
  race.spell('cat');
  sent.length = 0;
  race.enter(5, answers);
  expect(word.value?.word).toBe(expected);
  expect(said.at(-1)).toBe(expected === 'dog' ? 'dog' : 'right!');
  expect(play.answer).toBe(typed);
  expect(sent).toEqual(told);
});

test.each<[PlayMode, best: number, ending: object]>([
  ['联机模式', 1, { tip: '优胜', confetti: true }],
  ['联机模式', 2, { tip: '完成', champions: ['选手2'] }],
  ['训练模式', 1, { tip: '完成' }],
])('%s: the match is over when all players have finished, and player %i was best', (mode, best, ending) => {
  const { state, receive, seats } = openRace(mode);
  // One player is still at status 5, so this ends only the player's own round and not the match.
  receive('题已答完', { _total_user_info: [seat(1, { status: 100 }), seat(2, { status: 5 })] });
  expect(state.hasEnded).toBe(false);
  // Only the best player gets 3 right words, the other gets 1. Champions are the seats whose
  // `yes_num` equals the best one, so a single name is expected.
  const scores = seats(100).map((one) => ({ ...one, yes_num: one.user_id === best ? 3 : 1 }));
  receive('题已答完', { _total_user_info: scores, _best_user_info: { user_id: best, yes_num: 3 } });
  expect(state.ending).toEqual({ leadsTo: 'results', ...ending });
});

test('when the time is up, the page asks the server for the result until there is one', async () => {
  const ask = vi.spyOn($http, 'getMatchStatusInfo');
  ask.mockResolvedValueOnce({ code: 500, msg: '', data: null });
  ask.mockResolvedValue({ code: 200, msg: '', data: null, _best_user_info: { user_id: 1, yes_num: 2 } });
  const { state, sent, receive } = openRace();
  // 125 passed seconds would give -5, which is raised to 0. The frame has no seats, so only the
  // requests can end the match.
  receive('#120秒倒计时#', { _downtime120: 125 });
  expect(state).toMatchObject({ downtime: 0, ending: { tip: '答题时间已结束' } });
  expect(sent).toEqual(['时间到 120']);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(state.ending).toMatchObject({ tip: '优胜', leadsTo: 'results' });
  // The reply with code 500 is ignored and the next one ends the match. The following tick sees
  // `hasEnded` and stops asking, so 30 seconds bring no third request.
  expect(ask).toHaveBeenCalledTimes(2);
});
