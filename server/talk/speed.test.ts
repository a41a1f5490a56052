import { runInThisContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import { answer, longestText } from './partner.ts';
import { like } from './phrases.ts';

/*
 * A careless pattern can need years for a text that nearly matches it in many ways, and the whole server would wait.
 * Such texts repeat words of the pattern: "please please please …".
 */

/** All patterns that are given to `like`. */
const patterns = vi.hoisted(() => new Set<string>());
vi.mock('./phrases.ts', async (original) => {
  const phrases = await original<typeof import('./phrases.ts')>();
  const noted: typeof like = (given, flags) => {
    for (const pattern of given) patterns.add(pattern);
    return phrases.like(given, flags);
  };
  return { ...phrases, like: noted };
});

const wordsIn = (pattern: string) => [...new Set(pattern.replace(/\\\w/g, ' ').match(/[a-z']+/g))];

/** The longest text that begins with `start`, goes on with `more` again and again, and ends with an unknown word. */
const fill = (more: string, start = '') =>
  `${(start + more.repeat(longestText)).slice(0, longestText - 4)} qqq`;

function* textsFor(pattern: string) {
  const words = [...wordsIn(pattern), 'a'];
  yield* wordsIn(like([pattern]).source).map((word) => fill(`${word} `));
  for (const one of words)
    for (const other of words) {
      yield fill(`${one} ${other} `);
      yield fill(`${other} `, `${one} `);
    }
}

/** The text at which `run` was interrupted after five seconds for all texts. Only `node:vm` can interrupt a pattern. */
function slowText(texts: Iterable<string>, run: (text: string) => void) {
  let current = '';
  const runAll = () => {
    for (current of texts) run(current);
  };
  Object.assign(globalThis, { runAll });
  try {
    runInThisContext('runAll()', { timeout: 5000 });
    return undefined;
  } catch {
    return current;
  }
}

test('no repeated words keep a pattern busy', { timeout: 60_000 }, () => {
  const slow = [...patterns].flatMap((pattern) => {
    const alone = like([pattern]);
    const text = slowText(textsFor(pattern), (one) => alone.test(one));
    return text ? { pattern, text } : [];
  });
  expect(slow).toEqual([]);
});

test('no repeated words keep the bee busy', { timeout: 60_000 }, () => {
  const trouble = { kind: 'harm', turn: 0 } as const;
  const texts = [...patterns].map((pattern) => fill(`${wordsIn(pattern).join(' ')} `));
  const slow = texts.filter((text) => slowText([text], (one) => answer(one, 0, { about: one, trouble })));
  expect(slow).toEqual([]);
});

test('the bee ignores what is too long for one sentence', () => {
  const { reply } = answer('of '.repeat(longestText), 0, { about: '' });
  expect(reply.length).toBeLessThan(longestText + 100);
});
