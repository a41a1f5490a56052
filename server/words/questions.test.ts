/*
 * Checks the replies to questions about a hidden word. Each row is looked up in the real word bank
 * and passed to `answerAbout`, so a change to the bank or its kinds can alter a result.
 */
import { expect, test } from 'vitest';
import { findWord } from './index.ts';
import { answerAbout, type Reply } from './questions.ts';

// For "shark", "is it a face" gives "maybe" and "is it a fish" gives "yes"; with no "no" among
// them, the reply is "yes".
test.each<[word: string, question: string, reply: Reply]>([
  ['tiger', 'is it an animal', 'yes'],
  ['tiger', 'Is it a bird?', 'no'],
  ['carrot', 'can I eat it', 'yes'],
  ['duck', 'can I eat it', 'yes'],
  ['frog', 'can I eat it', 'maybe'], // some people eat frogs
  ['helicopter', 'is it a machine', 'yes'],
  ['apple', 'is it a plant', 'maybe'],
  ['headteacher', 'is it a job', 'yes'],
  ['skyscraper', 'is it a place', 'yes'],
  ['laundry', 'is it a place', 'maybe'],
  ['bowling', 'is it a game', 'yes'],
  ['chess', 'is it a sport', 'maybe'],
  ['wing', 'is it an animal', 'no'],
  ['wing', 'is it a part of the body', 'yes'],
  ['run', 'is it a noun', 'no'],
  ['run', 'is it a verb', 'yes'],
  ['tiger', 'does it have five letters', 'yes'],
  ['tiger', 'is it a tiger', 'yes'],
  ['spider', 'is it a singer', 'no'], // players know the length and the first and last letter, and "singer" fits them
  ['spider', 'is it a dragon', 'maybe'], // "dragon" does not fit them, so it was probably misheard
  ['tiger', 'is it a big animal', 'maybe'],
  ['tiger', 'is it a bird or is it a verb', 'no'],
  ['shark', 'is it a face or is it a fish', 'yes'],
  ['tiger', 'is it a bread or is it a bird', 'maybe'],
  ['tea', 'is it a tree or is it a drink', 'maybe'],
  ['bridge', 'is it a bird or is it a bridge', 'yes'],
  ['tiger', 'b', 'maybe'],
  ['tiger', '', 'maybe'],
])('"%s": %s? %s', (word, question, reply) => {
  // A spelling that the bank lacks makes `answerAbout` throw when it reads the word's spelling.
  expect(answerAbout(findWord(word)!, question)).toBe(reply);
});
