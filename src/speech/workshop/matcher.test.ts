/*
 * Follows the matcher from spoken text to verdict: `getContentStr` collects spelled letters from
 * the log, `getSpellStatus` compares them with the word, and `createMatcher` combines both with
 * the log and the requests for a hint.
 */
import { expect, test } from 'vitest';
import {
  checkIsNeedTips,
  createMatcher,
  getContentStr,
  getSpellStatus,
  hasStrByType,
  type AnswerRow,
} from './matcher.ts';

/** Log entries, newest first. */
const rows = (...contents: string[]): AnswerRow[] =>
  contents.map((content, id) => ({ id, content, voice_id: '1', isAnswer: true }));

// Single letters count in either case, but a whole word only in capitals, so "apple" spells
// nothing.
test.each([
  ['my word is A P P L E okey', 'APPLE'],
  ['my word is a p p l e', 'APPLE'],
  ['A.P.P.L.E.', 'APPLE'],
  ['A. P. P. L. E.', ''],
  ['A-P-P-L-E', ''],
  ['apple', ''],
  ['The word is APPLE', 'APPLE'],
  ['OK so A', 'OK'],
  ["I'm P L E", 'IMPLE'],
  ['A P P L E 2', 'APPLE'],
])('"%s" spells "%s"', (said, letters) => expect(getContentStr(rows(said))).toBe(letters));

test('letters of several answers are joined, unless each answer is a single letter', () => {
  // The newest entry comes first, so the older "A P" goes before "P L E".
  expect(getContentStr(rows('P L E', 'A P'))).toBe('APPLE');
  expect(getContentStr(rows('P', 'A'))).toBe('');
  // The older row lacks `isAnswer`, so its letters are left out.
  expect(getContentStr([...rows('P L E'), { id: 'a', content: 'A P', voice_id: '1' }])).toBe('PLE');
});

// 1 means the letters end with the word, 0 that they may still become it, and -1 that they cannot.
// A fresh start is allowed: "appla" is 0 because its last "a" can begin the word again.
test.each([
  ['apple', 'apple', 1],
  ['apple', 'appl', 0],
  ['apple', '', 0],
  ['apple', 'x', -1],
  ['apple', 'pple', -1],
  ['apple', 'aple', -1],
  ['apple', 'applex', -1],
  ['apple', 'apapple', 1],
  ['apple', 'aapple', 1],
  ['apple', 'appleapple', 1],
  ['apple', 'appla', 0],
  ['apple', 'appleap', 0],
  ['a', 'aa', 1],
  ['ab', 'aab', 1],
  ['bab', 'babab', 1],
  ['', 'a', -1],
])('"%s" spelled "%s" is %d', (word, letters, status) => expect(getSpellStatus(word, letters)).toBe(status));

// A word spelled to the end gets no verdict until something else is said, as "A P P L E" and then
// "pardon" show.
test.each([
  [['my word is A P P L E okey'], 'success'],
  [['pardon'], 'word'],
  [['A P P'], undefined],
  [['A P X'], 'error'],
  [['A P P L E'], undefined],
  [['A P P L E', 'pardon'], 'success'],
  [['A P P', 'what is the definition'], 'definition'],
  [['A P P', 'A P P L E', 'okay then'], 'success'],
  [['repeat?'], 'word'],
  [['again,please'], 'word'],
  [[' '], undefined],
])('who says %j is told: %s', (said, verdict) => {
  const log: AnswerRow[] = [{ id: 'a', content: '21', voice_id: '1' }];
  const matcher = createMatcher('apple', log);
  // All texts go through one matcher in turn; only the last verdict is compared.
  expect(said.map((text) => matcher.fnCheckResult(text, '')).at(-1)).toBe(verdict);
  expect(log).toHaveLength(1 + said.filter((text) => text.trim()).length);
});

test('an unfinished sentence is logged only when it completes the word', () => {
  const log = rows('A P');
  const { fnCheckResultSimple } = createMatcher('apple', log);
  expect(['', 'A P P L E', 'P X', 'P L E'].map((text) => fnCheckResultSimple(text, '7'))).toEqual(
    Array(4).fill(undefined),
  );
  // The logged "A P" and the new "P L E" make the word, and "okay" ends it. The new row goes to
  // the front of the log.
  expect(fnCheckResultSimple('P L E okay', '7')).toBe('success');
  expect(log.map(({ id, voice_id }) => [id, voice_id])).toEqual([
    [1, '7'],
    [0, '1'],
  ]);
});

test('a hint needs a whole word', () => {
  expect(checkIsNeedTips('swords please')).toBe(false);
  // `hasStrByType` also finds "word" inside "swords", which the hint check must not.
  expect(hasStrByType('swords please', 'word')).toBe(true);
  expect(checkIsNeedTips('The word is again')).toBe(false);
});
