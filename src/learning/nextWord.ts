import type { ListedWord } from '@contract/records/learning.ts';
import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { learner } from './learner.ts';
import { wordIdOf } from './word.ts';

/** A word and its index in the list of its level or unit. */
export interface WordPlace {
  wordId: Numeric;
  index: number;
}

/** The list of words that a pupil learns: a level or a unit. */
export type WordRow = { level_id: Numeric; assignment_id?: Numeric } | { unit_id: Numeric };

const pageSize = 100;

async function load(row: WordRow, page: number) {
  const reply = await ('level_id' in row
    ? $http.levelWordCards({ ...learner(), ...row, page, limit: pageSize })
    : $http.unitWordCards({ ...learner(), ...row, pageNum: page, pageSize }));
  if (reply.code !== 200) throw new Error(reply.msg);
  return reply.data.wordCards ?? [];
}

/** Yields all words loaded so far, after each page of the list. */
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
 * The word that follows another one. After the last word, it is the first word that is not learned yet. Undefined when
 * all other words are trained. Throws when a request fails, because the next word is then unknown.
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

/** The training leaves the next word here for the card page below it. */
export const pendingWord = {
  leave: (word: WordPlace) => stored.set('PENDING_NEXT_WORD', word),
  take() {
    const word = stored.get('PENDING_NEXT_WORD');
    stored.remove('PENDING_NEXT_WORD');
    return word?.wordId ? word : undefined;
  },
};
