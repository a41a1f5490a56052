import type { OpenMarks } from '../../contract/records/assessment.ts';
import type { Subject } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import type { Answer } from './answers.ts';
import { costOf } from './heard.ts';
import { wordsOf } from './language.ts';

/** All figures by which an answer is marked, for tuning them with real voices. */
const figures = {
  /** A hundredth of a second costs so much where every sound is right; what it costs more lowers the mark. */
  pronunciation: { right: 26, loss: 4 },
  content: { keyWords: { points: 60, share: 3 / 4 }, others: { points: 40, count: 6 } },
  /** The share of neighbouring words that have to fit. */
  grammar: 0.85,
  fluency: { wordsPerSecond: 2.5, spoken: 0.85 },
  /** Fewer words are no answer. */
  fewest: 3,
};

const limit = (value: number) => Math.max(0, Math.min(100, value));

/** "boys" is as good as "boy", and "running" as "run". */
const stem = (word: string) => word.replace(/(?<=..)('s|ies|es|s|ing|ed|y)$/, '').replace(/(.)\1$/, '$1');

export const pairsOf = (text: string) => {
  const all = wordsOf(text);
  return all.slice(1).map((word, index) => `${all[index]} ${word}`);
};

/** Words that stand side by side in the texts of the bank. */
let known: Set<string> | undefined;
const bankPairs = () =>
  (known ??= new Set(words.flatMap(({ definition, example }) => [definition, example].flatMap(pairsOf))));

/** Words that stand in every answer. */
export const small = new Set([
  ...words.filter(({ topic }) => topic === 'grammar').map(({ spelling }) => spelling.toLowerCase()),
  ...wordsOf('am is are was were has had does did there an'),
]);

export function markContent(said: string[], { keyWords, answer, more }: Subject) {
  const stems = new Set(said.map(stem));
  const isSaid = (text: string) => wordsOf(text).every((word) => stems.has(stem(word)));
  const { keyWords: key, others } = figures.content;
  const wanted = new Set([answer, ...more].flatMap(wordsOf).filter((word) => !small.has(word)));
  const keyStems = new Set(keyWords.flatMap(wordsOf).map(stem));
  const rest = new Set([...wanted].map(stem).filter((word) => !keyStems.has(word) && stems.has(word)));
  const share = keyWords.length === 0 ? 1 : keyWords.filter(isSaid).length / keyWords.length;
  return key.points * Math.min(1, share / key.share) + others.points * Math.min(1, rest.size / others.count);
}

/** Whether two words stand side by side in the texts of a subject or of the bank. */
export const isKnownPair = (pair: string, { answer, more }: Subject) =>
  bankPairs().has(pair) || [answer, ...more].some((text) => pairsOf(text).includes(pair));

function markGrammar(said: string[], subject: Subject) {
  const pairs = pairsOf(said.join(' '));
  const fitting = pairs.filter((pair) => isKnownPair(pair, subject));
  return (100 * fitting.length) / pairs.length / figures.grammar;
}

export interface Marked {
  overall: number;
  marks: OpenMarks;
  text: string;
}

/** What an answer is worth. */
export function markAnswer({ heard, seconds, spoken }: Answer, subject: Subject): Marked {
  const said = heard.map(({ word }) => word);
  const text = said.join(' ');
  if (said.length < figures.fewest)
    return { overall: 0, marks: { pron: 0, cnt: 0, grammar: 0, flu: 0 }, text };

  const { pronunciation, fluency } = figures;
  const marks = {
    pron: limit(100 - pronunciation.loss * (costOf(heard) - pronunciation.right)),
    cnt: limit(markContent(said, subject)),
    grammar: limit(markGrammar(said, subject)),
    flu: limit(
      100 *
        Math.min(1, said.length / seconds / fluency.wordsPerSecond) *
        Math.min(1, spoken / seconds / fluency.spoken),
    ),
  };
  const sound = (marks.pron + marks.grammar + marks.flu) / 3;
  const round = (mark: number) => Math.round(mark);
  return {
    overall: round(sound * (0.25 + 0.0075 * marks.cnt)),
    marks: {
      pron: round(marks.pron),
      cnt: round(marks.cnt),
      grammar: round(marks.grammar),
      flu: round(marks.flu),
    },
    text,
  };
}
