import type { ListedWord } from '@contract/records/learning.ts';
import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { learner } from './learner.ts';
import { wordIdOf } from './word.ts';

/** A word, and its place in the list of its level or unit, counted from 0. */
export interface WordPlace {
  wordId: Numeric;
  index: number;
}

/** The words that a pupil learns one after the other. */
export type WordRow = { level_id: Numeric; assignment_id?: Numeric } | { unit_id: Numeric };

const pageSize = 100;

async function load(row: WordRow, page: number) {
  const reply = await ('level_id' in row
    ? $http.levelWordCards({ ...learner(), ...row, page, limit: pageSize })
    : $http.unitWordCards({ ...learner(), ...row, pageNum: page, pageSize }));
  if (reply.code !== 200) throw new Error(reply.msg);
  return reply.data.wordCards ?? [];
}

/** All words so far, each time a page more of them has come. */
async function* wordsOf(row: WordRow) {
  const words: ListedWord[] = [];
  for (let page = 1, isLast = false; !isLast; page++) {
    const more = await load(row, page);
    isLast = more.length < pageSize;
    words.push(...more);
    yield words;
  }
}

const placeIn = (words: ListedWord[], index: number): WordPlace | undefined =>
  words[index] && { wordId: wordIdOf(words[index])!, index };

/**
 * The word that follows another one, or, after the last one, the first that was passed over. Nothing when all others
 * are trained. Fails when the server cannot be asked: then nobody knows whether there is one.
 */
export async function nextWord(row: WordRow, after: Numeric) {
  const isAfter = (word: ListedWord | undefined) => word && String(wordIdOf(word)) === String(after);
  let words: ListedWord[] = [];
  for await (words of wordsOf(row)) {
    const next = placeIn(
      words,
      words.findIndex((_, index) => isAfter(words[index - 1])),
    );
    if (next) return next;
  }
  return placeIn(
    words,
    words.findIndex((word) => word.learningStatus === 'not_learned' && !isAfter(word)),
  );
}

export async function lastWord(row: WordRow) {
  let words: ListedWord[] = [];
  for await (words of wordsOf(row));
  return placeIn(words, words.length - 1);
}

/** The training hands the next word to the card below it. */
export const pendingWord = {
  leave: (word: WordPlace) => stored.set('PENDING_NEXT_WORD', word),
  take() {
    const word = stored.get('PENDING_NEXT_WORD');
    stored.remove('PENDING_NEXT_WORD');
    return word?.wordId ? word : undefined;
  },
};
