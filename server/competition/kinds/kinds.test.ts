/*
 * Checks the question kinds with real words instead of fixed examples. Words that pass `fits` are
 * drawn at random, turned into questions with `ask`, and judged with `isRight`, so a failure can
 * depend on the draw.
 */
import { expect, test } from 'vitest';
import { words } from '../../words/index.ts';
import { shuffled } from '../../random.ts';
import { kinds, type Alias } from './index.ts';

/**
 * `fits` has to be applied first, as `ask` may rely on it, for instance on a picture being there.
 */
const someOf = (alias: Alias, count = 100) => shuffled(words.filter(kinds[alias].fits)).slice(0, count);

test.each(['chllk1', 'chllk2', 'chllk3', 'pcjj1'] as const)(
  'a question of %s has four options, and only one is right',
  (alias) => {
    for (const word of someOf(alias)) {
      const question = kinds[alias].ask(word);
      const options = [question.item1, question.item2, question.item3, question.item4];
      // Two equal options would make the set smaller than four.
      expect(new Set(options).size, `${word.spelling}: ${options.join()}`).toBe(4);
      expect(options.filter((option) => option && kinds[alias].isRight(question, option))).toEqual([
        kinds[alias].solution(question),
      ]);
    }
  },
);

test.each(['xcpc', 'lxpc'] as const)('the tiles of %s form the word, and are not in its order', (alias) => {
  for (const word of someOf(alias)) {
    // The empty default makes a kind without tiles fail the length check below.
    const { word_split = [] } = kinds[alias].ask(word);
    expect(word_split.length).toBeGreaterThan(2);
    expect(word_split.join('')).not.toBe(word.spelling);
    expect([...word_split.join('')].toSorted()).toEqual([...word.spelling].toSorted());
  }
});

test.each(Object.keys(kinds) as Alias[])(
  '%s: all right answers are accepted, and others are not',
  (alias) => {
    const { ask, allAnswers, solution, isRight } = kinds[alias];
    for (const word of someOf(alias, 20)) {
      const question = ask(word);
      // Kinds without `allAnswers` have one right answer, their `solution`.
      const known = allAnswers?.(question) ?? [solution(question)];
      expect(known.filter((answer) => !isRight(question, answer))).toEqual([]);
      for (const answer of ['', 'qx', `${word.spelling}s`]) expect(isRight(question, answer)).toBe(false);
    }
  },
);
