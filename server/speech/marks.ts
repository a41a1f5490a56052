import type { OpenMarks } from '../../contract/records/assessment.ts';
import type { Subject } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import type { Answer } from './answers.ts';
import { costOf } from './heard.ts';
import { markContent } from './content.ts';
import { fullWordsOf } from './shortForms.ts';

/** The constants of the marking, to be adjusted with real voices. */
const figures = {
  /**
   * `right` is the cost of a hundredth of a second with perfect sounds. Each further point of cost lowers the mark by
   * `loss`.
   */
  pronunciation: { right: 26, loss: 4 },
  /**
   * The share of neighbouring words that also occur together in our texts. Good speakers reach it with their own
   * sentences.
   */
  knownPairs: 0.55,
  fluency: { wordsPerSecond: 2.5, spoken: 0.85 },
  /** An answer with fewer words counts only if it answers a question. */
  fewest: 3,
};

const limit = (value: number) => Math.max(0, Math.min(100, value));

const pairsOf = (text: string) => {
  const all = fullWordsOf(text);
  return all.slice(1).map((word, index) => `${all[index]} ${word}`);
};

/** All pairs of neighbouring words in the texts of the word bank. */
let known: Set<string> | undefined;
const bankPairs = () =>
  (known ??= new Set(words.flatMap(({ definition, example }) => [definition, example].flatMap(pairsOf))));

/**
 * How often neighbouring words also occur together in the texts of the subject or of the word bank, from 0 to 1. This
 * detects lists of good words without sentences. One more pair counts as known, because a short answer may have only
 * one.
 */
export function senseOf(sentences: string[], { answer, more }: Subject) {
  const own = new Set([answer, ...more].flatMap(pairsOf));
  const pairs = sentences.flatMap(pairsOf);
  const known = pairs.filter((pair) => own.has(pair) || bankPairs().has(pair));
  return Math.min(1, (known.length + 1) / Math.max(1, pairs.length) / figures.knownPairs);
}

/** Lowers a mark if the answer makes little sense. */
export const sensible = (mark: number, sense: number) => mark * (0.2 + 0.8 * sense);

export interface Marked {
  overall: number;
  marks: OpenMarks;
  text: string;
}

/** Marks an answer. */
export function markAnswer({ heard, seconds, spoken }: Answer, subject: Subject): Marked {
  const text = heard.map(({ word }) => word).join(' ');
  const said = fullWordsOf(text);
  const content = markContent(said, subject);
  if (heard.length < figures.fewest && !(subject.question && content > 0))
    return { overall: 0, marks: { pron: 0, cnt: 0, grammar: 0, flu: 0 }, text };

  const { pronunciation, fluency } = figures;
  const sense = said.length > 1 ? senseOf([text], subject) : 1;
  const marks = {
    pron: limit(100 - pronunciation.loss * (costOf(heard) - pronunciation.right)),
    cnt: sensible(content, sense),
    grammar: 100 * sense,
    flu: limit(
      100 *
        Math.min(1, heard.length / seconds / fluency.wordsPerSecond) *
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
