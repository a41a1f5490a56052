import { expect, test } from 'vitest';
import { write } from './sentences.ts';

/** Creates recognised words. "/" stands for a pause of half a second. */
const heard = (text: string) =>
  [...text.matchAll(/(\/ )?([a-z']+)/g)].map(([, pause, word = '']) => ({
    word,
    length: 0.3,
    cost: 20,
    pause: pause ? 0.5 : 0,
  }));

test.each([
  ['my name is tom / i like english', 'My name is Tom. I like English.'],
  ['i like my / the little dog', 'I like my the little dog.'],
  ['hi am happy', 'I am happy.'],
  ['what is your name / my name is lucy', 'What is your name? My name is Lucy.'],
  ["now i'm nine", "Now I'm nine."],
  ['', ''],
])('"%s" is written as "%s"', (said, text) => {
  expect(write(heard(said))).toBe(text);
});
