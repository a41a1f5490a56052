import { expect, test } from 'vitest';
import { dictate, totalOf, type Dictated } from './composing.ts';

test('a take replaces the previous one, unless the pupil has changed the text since', () => {
  let last: Dictated | undefined;
  let content = '';
  const say = (text: string) => {
    last = dictate(content, last, text);
    content = last.before + last.text;
  };
  say('I have a cat.');
  say('I have a hat.');
  expect(content).toBe('I have a hat.');
  content = 'I have two hats.';
  say('One is red.');
  expect(content).toBe('I have two hats. One is red.');
  say('One is blue.');
  expect(content).toBe('I have two hats. One is blue.');
});

test('halves are rounded up, and an empty list has no average', () => {
  expect(totalOf([{ score: 85 }, { score: 60 }])).toBe(73);
  expect(totalOf([])).toBeUndefined();
});
