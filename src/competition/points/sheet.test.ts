/*
 * Plays through the answer sheet's engine without a page, and checks how questions, request groups
 * and storage keys are built. trySheet connects the engine to timers on a fake clock and to ports
 * that record sounds, messages and submissions, and begins at once. The tests then tap, type and
 * move the clock as a player would, and read the state and the verdicts. An ok_status of 0 means
 * that a question is still open, while false is a wrong answer or an expired clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PointsAlias, PointsGame, PointsWord } from '@contract/records/points.ts';
import { groupsOf, questionsOf, seriesSetKey } from './questionSet.ts';
import type { Trouble } from './handIn.ts';
import { newSheetState, sheetEngine } from './sheet.ts';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * The right option is at position 1, so pick(1) answers correctly and any other position is wrong.
 */
const options = { item1: 'a', item2: 'pp', item3: 'e', item4: 'i', success_item: 'pp' };
/**
 * The tiles are out of order: for xcpc, the positions 2, 1, 0 give "ap", "p", "le", which is
 * "apple".
 */
const words: Record<PointsAlias, Partial<PointsWord>> = {
  chllk1: options,
  chllk2: options,
  chllk3: options,
  pcjj1: options,
  pcjj2: { success_item: 'pp' },
  pcjj3: {},
  xcpc: { word_split: ['le', 'p', 'ap'] },
  lxpc: { word_split: ['p', 'e', 'a', 'l', 'p'] },
};

const gameOf = (alias: PointsAlias, place: number): PointsGame => ({
  id: 900 + place,
  game_id: place,
  alias,
  game_name: alias,
  game_remark: '',
  test_time_length: 20,
  test_wordlist: [{ id: 1, word: 'apple', ...words[alias] }],
});

/**
 * If a test passes its own questions, the aliases are not used.
 */
function trySheet(
  aliases: PointsAlias[],
  { questions = questionsOf(aliases.map(gameOf)), isStrict = true } = {},
) {
  const state = newSheetState();
  const heard: string[] = [];
  const troubles: (Trouble | undefined)[] = [];
  let sent = 0;
  const engine = sheetEngine(
    questions,
    state,
    { nothingTyped: isStrict ? '请先作答' : undefined, afterWrongWord: 1000 },
    {
      after(delay, act) {
        const timer = setTimeout(act, delay);
        return () => clearTimeout(timer);
      },
      every(delay, act) {
        const timer = setInterval(act, delay);
        return () => clearInterval(timer);
      },
      say: () => heard.push('word'),
      hush: () => undefined,
      judge: (isRight) => heard.push(isRight ? 'right' : 'wrong'),
      tell: (text) => heard.push(text),
      async handIn() {
        sent++;
        // Each submission takes the next prepared trouble. An empty queue gives undefined, which
        // the engine takes as accepted.
        return troubles.shift();
      },
    },
  );
  engine.begin();
  return {
    ...engine,
    state,
    questions,
    heard,
    troubles,
    sent: () => sent,
    wait: (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000),
    write: (text: string) => [...text].forEach(engine.type),
    verdicts: () => questions.map(({ ok_status }) => ok_status),
  };
}
type Sheet = ReturnType<typeof trySheet>;

/**
 * Two taps, because the first one only selects the option and the second one confirms it.
 */
const pick = (place: number) => (sheet: Sheet) => [sheet.pick(place), sheet.pick(place)];
const write = (text: string) => (sheet: Sheet) => [sheet.write(text), sheet.submit()];
const lay =
  (...tiles: number[]) =>
  (sheet: Sheet) => [tiles.forEach(sheet.lay), sheet.submit()];

test.each<[PointsAlias, right: (sheet: Sheet) => unknown, wrong: (sheet: Sheet) => unknown, answer: string]>([
  ['chllk1', pick(1), pick(0), 'pp'],
  ['chllk3', pick(1), pick(2), 'pp'],
  ['pcjj1', pick(1), pick(3), 'pp'],
  ['pcjj2', write('pp'), write('pq'), 'apple'],
  ['pcjj3', write('apple'), write('aple'), 'apple'],
  ['xcpc', lay(2, 1, 0), lay(0, 1, 2), 'apple'],
  ['lxpc', lay(2, 0, 4, 3, 1), lay(2), 'apple'],
])('%s: a right answer, a wrong one and none', async (alias, right, wrong, answer) => {
  const sheet = trySheet([alias, alias, alias, alias]);
  await sheet.wait(5.5);
  right(sheet);
  // The repeated answer must change nothing: the phase is already "judged", so neither the streak
  // nor the next question is touched.
  right(sheet);
  expect(sheet.questions[0]).toMatchObject({ ok_status: true, submit_answer: answer, current_time: 15 });
  // A right answer shows for two seconds and a wrong one for one second before the next question
  // opens with a full clock of 20.
  await sheet.wait(2);
  wrong(sheet);
  await sheet.wait(1);
  expect(sheet.state).toMatchObject({ index: 2, text: '', streak: 0, downtime: 20 });
  // The third question gets no answer. Its clock expires after 20 seconds, and the last question
  // opens without a pause.
  await sheet.wait(20);
  expect(sheet.state).toMatchObject({ index: 3, phase: 'answering', downtime: 20 });
  expect(sheet.verdicts()).toEqual([true, false, false, 0]);
  await sheet.wait(20);
  expect(sheet.state.phase).toBe('taken');
  expect(sheet.sent()).toBe(1);
  // Four questions are spoken, but only two are judged aloud: an expired clock makes no sound.
  expect(sheet.heard).toEqual(['word', 'right', 'word', 'wrong', 'word', 'word']);
});

test('letters fill the blanks in their order, and "del" removes the last one', () => {
  const { write, type, heard, questions, state } = trySheet(['pcjj2']);
  expect(questions[0]).toMatchObject({ org_word: 'a__le', word: 'apple' });
  write('xyz');
  expect([state.text, heard.at(-1)]).toEqual(['axyle', '超出最大长度']);
  // Two deletions empty both blanks, and the third finds nothing to clear and leaves the word as
  // it is. The "p" then fills the first blank.
  ['del', 'del', 'del', 'p'].forEach(type);
  expect(state.text).toBe('ap_le');
});

test('an empty answer shows a message in a match, and is wrong in a game played alone', () => {
  const match = trySheet(['pcjj3']);
  match.submit();
  expect(match.heard).toContain('请先作答');
  expect(match.state.phase).toBe('answering');
  const own = trySheet(['pcjj3'], { isStrict: false });
  own.submit();
  expect(own.verdicts()).toEqual([false]);
});

test('a set that the player has left continues with the first open question', async () => {
  const left = trySheet(['pcjj1', 'pcjj2', 'pcjj3']);
  pick(0)(left);
  await left.wait(1);
  left.write('p');
  // The copy stands for a set read back from the device. The first question is already wrong, so
  // the engine starts at the second one and restores its half-filled word from questionWord.
  const again = trySheet([], { questions: structuredClone(left.questions) });
  expect(again.state).toMatchObject({ index: 1, text: 'ap_le' });
  write('p')(again);
  expect(again.verdicts()).toEqual([false, true, 0]);

  const judged = left.questions.map((question) => ({ ...question, ok_status: true }));
  const over = trySheet([], { questions: judged });
  // With no open question, begin submits at once. Even a wait of zero lets the promise of the
  // submission settle.
  await over.wait(0);
  expect(over.state.phase).toBe('taken');
});

test('"submit_all" submits the answers at once, in every phase, and only once', async () => {
  const sheet = trySheet(['pcjj1', 'pcjj2']);
  pick(1)(sheet);
  void sheet.submitAll();
  void sheet.submitAll();
  // Submitting has called off the step to the next question, so the index is still 0 after 30
  // seconds and the second question stays open instead of becoming wrong.
  await sheet.wait(30);
  void sheet.submitAll();
  expect(sheet.state).toMatchObject({ index: 0, phase: 'taken' });
  expect([sheet.sent(), sheet.verdicts()]).toEqual([1, [true, 0]]);
});

test('answers that the server has not accepted are kept and sent again', async () => {
  const sheet = trySheet(['pcjj1']);
  sheet.troubles.push({ message: '请稍后重试', isBusy: true });
  pick(1)(sheet);
  await sheet.wait(2);
  expect(sheet.state).toMatchObject({ phase: 'held', trouble: { message: '请稍后重试' } });
  // Closing the message leaves the phase at "held", and only in that phase does the return of the
  // network offer another attempt.
  sheet.closeTrouble();
  sheet.networkIsBack();
  expect(sheet.state.trouble?.message).toBe('网络已恢复，是否重新提交答案？');
  await sheet.submitAll();
  expect(sheet.state).toMatchObject({ phase: 'taken', trouble: undefined });
});

test('questions contain their game, their clip and their blanks', () => {
  const [gap, typed] = questionsOf([gameOf('chllk3', 1), gameOf('pcjj3', 2)]);
  // The two missing letters become "_ _", with a space between them so that they can be counted.
  // The group is the id of the game, 900 + 1.
  expect(gap).toMatchObject({ word: 'a_ _le', group_id: 901, game_id: 1, downTime: 20, ok_status: 0 });
  expect(gap!.wordUrl).toMatch(/\/apple\.mp3$/);
  expect(gap!.childen?.map(({ item }) => item)).toEqual(['a', 'pp', 'e', 'i']);
  expect(typed).not.toHaveProperty('childen');
  // With the id of a game played alone, the question carries user_game_id in place of group_id.
  expect(questionsOf([gameOf('pcjj3', 2)], 77)[0]).not.toHaveProperty('group_id');
});

test('answers are grouped by kind, in the order of the first question of each kind', () => {
  const questions = questionsOf([gameOf('pcjj1', 1), gameOf('chllk1', 2), gameOf('pcjj1', 1)]);
  // The kind pcjj1 comes first and collects the first and third questions. The ids of a group are
  // those of its first question.
  expect(groupsOf(questions)).toMatchObject([
    { alias: 'pcjj1', group_id: 901, test_wordlist: [questions[0], questions[2]] },
    { alias: 'chllk1', group_id: 902, test_wordlist: [questions[1]] },
  ]);
});

// Characters other than ASCII letters and digits become underscores, and a session without any
// characters is called "guest".
test.each([
  ['ab-1.c', 'gameTopicData_3_ab_1_c'],
  ['', 'gameTopicData_3_guest'],
])('the set of the session "%s" has the key %s', (session, key) =>
  expect(seriesSetKey(3, session)).toBe(key),
);
