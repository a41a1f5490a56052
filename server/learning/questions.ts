import type { CardQuestion, CardQuestionKind } from '../../contract/records/learning.ts';
import { tiles } from '../competition/kinds/points.ts';
import { mixedUp, oneOf, shuffled } from '../random.ts';
import { syllablesOf } from '../words/cards.ts';
import { choicesFor, withBlanks } from '../words/exercises.ts';
import { findWord, type Word } from '../words/index.ts';
import { clips } from '../words/record.ts';

type Options = CardQuestion['payload']['options'];

/** A question as the server stores it, with the answer that the app must not know. */
export interface Question {
  id: number;
  word: string;
  kind: CardQuestionKind;
  /** The key of the right option, or the missing letters. */
  answer: string;
  stem?: string;
  options?: Options;
  /** The word, with "_" for each missing letter. */
  mask?: string;
  given?: { answer: string; isRight: boolean; seconds: number };
}

interface Kind {
  category: NonNullable<CardQuestion['payload']['category']>;
  fits: (word: Word) => boolean;
  ask: (word: Word) => Pick<Question, 'answer' | 'stem' | 'options' | 'mask'>;
}

const asOptions = (texts: string[]) =>
  texts.map((value, index) => ({ key: String.fromCharCode(65 + index), value }));

function choosing(word: Word, textOf: (word: Word) => string, choices = choicesFor(word)) {
  const options = asOptions(choices.map(textOf));
  return { options, answer: options.find(({ value }) => value === textOf(word))!.key };
}

const blanks = (word: string) => word.replaceAll(/./g, '_');
const laid = ({ spelling }: Word, pieces: string[]) => ({
  options: asOptions(pieces),
  mask: blanks(spelling),
  answer: spelling,
});

const spellingOf = ({ spelling }: Word) => spelling;
const chineseOf = ({ chinese }: Word) => chinese;

/** Prefers options with the same first letter. Otherwise the first sound would be enough to find the word. */
const beginAlike = (one: Word, other: Word) => one.spelling[0] === other.spelling[0];

/** From the easiest kind to the hardest one. */
const kinds: Record<CardQuestionKind, Kind> = {
  en_to_cn: {
    category: 'meaning',
    fits: () => true,
    ask: (word) => ({ stem: word.spelling, ...choosing(word, chineseOf) }),
  },
  cn_to_en: {
    category: 'meaning',
    fits: () => true,
    ask: (word) => ({ stem: word.chinese, ...choosing(word, spellingOf) }),
  },
  listen_select: {
    category: 'listening',
    fits: () => true,
    ask: (word) => choosing(word, spellingOf, choicesFor(word, beginAlike)),
  },
  syllable_spell: {
    category: 'spelling',
    fits: (word) => syllablesOf(word) !== undefined,
    ask: (word) => laid(word, mixedUp(syllablesOf(word)!)),
  },
  scramble_spell: {
    category: 'spelling',
    fits: ({ spelling }) => /^[a-z]{3,8}$/i.test(spelling),
    ask: (word) => laid(word, tiles(word.spelling, 1)),
  },
  spell_fill: {
    category: 'spelling',
    fits: ({ byEar }) => byEar,
    ask({ spelling }) {
      const { question, answer } = withBlanks(spelling);
      return { mask: question, answer };
    },
  },
  listen_spell: {
    category: 'spelling',
    fits: ({ byEar }) => byEar,
    ask: ({ spelling }) => ({ mask: blanks(spelling), answer: spelling }),
  },
};
const order = Object.keys(kinds) as CardQuestionKind[];
const isChoosing = (kind: CardQuestionKind) => kinds[kind].category !== 'spelling';
const kindsFor = (word: Word) => order.filter((kind) => kinds[kind].fits(word));

const create = (word: Word, kind: CardQuestionKind, index: number): Question => ({
  id: index + 1,
  word: word.spelling,
  kind,
  ...kinds[kind].ask(word),
});

const longestSeries = 5;
const mostSpelling = 3;

/** Questions about one word, each of another kind. The pupil first chooses the word, and then spells it. */
export function seriesFor(word: Word) {
  const fitting = kindsFor(word);
  const spelling = shuffled(fitting.filter((kind) => !isChoosing(kind))).slice(0, mostSpelling);
  const choices = shuffled(fitting.filter(isChoosing)).slice(0, longestSeries - spelling.length);
  const chosen = [...choices, ...spelling];
  return order.filter((kind) => chosen.includes(kind)).map((kind, index) => create(word, kind, index));
}

/** One question for each word. All kinds are used about equally often. */
export function testOf(words: readonly Word[]) {
  const asked: CardQuestionKind[] = [];
  const timesAsked = (kind: CardQuestionKind) => asked.filter((one) => one === kind).length;
  return shuffled(words).map((word, index) => {
    const fitting = kindsFor(word);
    const fewest = Math.min(...fitting.map(timesAsked));
    const kind = oneOf(fitting.filter((one) => timesAsked(one) === fewest));
    asked.push(kind);
    return create(word, kind, index);
  });
}

const lettersOf = (text: string) => text.toLowerCase().replace(/[^a-z]/g, '');

export const isRight = ({ kind, answer }: Question, given: string) =>
  isChoosing(kind) ? given === answer : given !== '' && lettersOf(given) === lettersOf(answer);

/** A question as the app receives it. */
export function asked({ id, word: spelling, kind, stem, options, mask }: Question): CardQuestion {
  const { word, definition, sentence, partOfSpeech } = clips({ spelling });
  return {
    question_id: id,
    question_type: kind,
    payload: {
      category: kinds[kind].category,
      ...(stem && { stem }),
      ...(options && { options }),
      // A pupil who looks for the English word must not hear it.
      extra:
        kind === 'cn_to_en'
          ? {}
          : {
              audio_url: word,
              definition_audio_url: definition,
              sentence_audio_url: sentence,
              part_of_speech_audio_url: partOfSpeech,
              ...(mask && { mask }),
            },
    },
  };
}

/** An answer as results show it: the text of an option, or the whole word. */
export function written({ options, mask, kind }: Question, answer: string) {
  if (isChoosing(kind)) return options?.find(({ key }) => key === answer)?.value ?? '';
  const letters = [...answer];
  return (mask ?? '').replaceAll('_', () => letters.shift() ?? '_') + letters.join('');
}

export const stemOf = ({ kind, stem, mask }: Question) => stem ?? (kind === 'spell_fill' ? mask! : '');
export const wordOf = (question: Question) => findWord(question.word)!;
