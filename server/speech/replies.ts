import type { Subject } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import { wordsOf } from './language.ts';
import { fullWordsOf } from './shortForms.ts';
import { small, stem, stemsOf } from './wording.ts';

/** A right answer may contain this many additional content words. */
const added = 2;
/** A right answer with so few words may contain none: "Two" answers another question than "two apples". */
const brief = 2;

/** Words that are too common to identify an answer: pronouns, greetings, thanks and the most common verbs. */
const light = new Set([
  ...small,
  ...words
    .filter(({ partOfSpeech }) => partOfSpeech === 'pronoun' || partOfSpeech === 'exclamation')
    .map(({ spelling }) => spelling.toLowerCase()),
  ...wordsOf('thank thanks sorry have go get got want very some'),
]);

/** "Not far" differs from "far", but "not" alone identifies nothing. */
const denials = ['no', 'not'];
for (const word of denials) light.delete(word);
const isDenial = (word: string) => denials.includes(word);

/** "Good morning" says neither that something is good nor when it happens, and "very much" adds nothing to thanks. */
const polite = /\bgood (morning|afternoon|evening)\b|(?<=\bthank(s| you)) (very much|so much|a lot)\b/g;
const withoutPolite = (all: string[]) => wordsOf(all.join(' ').replace(polite, ''));

/** The words that distinguish an answer. Words of the question count only if there are no others. */
function toldBy(said: string[], asked: Set<string>) {
  const all = [...new Set(said.filter((word) => !light.has(word)).map(stem))];
  const own = all.filter((word) => !asked.has(word));
  return own.every(isDenial) ? all : own;
}

const pairsOf = (all: string[]) => all.slice(1).map((word, index) => `${all[index]} ${word}`);
/**
 * If more than this share of the question's word pairs is in the answer, the pupil has repeated the question. It is
 * below 1 because of recognition errors.
 */
const repeated = 2 / 3;

/** Removes a repeated question from the answer. */
function withoutQuestion(said: string[], question: string) {
  // Short sentences such as "Here you are" also occur in right answers.
  const sentences = question.split(/[.?!]/).filter((sentence) => wordsOf(sentence).length > 3);
  return [question, ...sentences].map(fullWordsOf).reduce((left, asked) => {
    const [pairs, own] = [pairsOf(asked), new Set(pairsOf(left))];
    if (pairs.filter((pair) => own.has(pair)).length <= repeated * pairs.length) return left;
    const rest = [...asked];
    return left.filter((word) => {
      const at = rest.indexOf(word);
      if (at >= 0) rest.splice(at, 1);
      return at < 0;
    });
  }, said);
}

/** How much of one of the right answers was said, from 0 to 100. A short answer can get all points. */
export function markReply(all: string[], question: string, { answer, more }: Subject) {
  const asked = stemsOf(fullWordsOf(question));
  const said = withoutPolite(withoutQuestion(all, question));
  const stems = new Set(said.map(stem));
  const told = toldBy(said, asked);
  const fits = [answer, ...more].map((text) => {
    const right = withoutPolite(fullWordsOf(text));
    const wanted = toldBy(right, asked);
    // "Thank you" and "No" can be complete answers. Together with other words they say little.
    if (wanted.every(isDenial))
      return told.every(isDenial) && right.every((word) => stems.has(stem(word))) ? 1 : 0;
    if (right.length <= brief && told.some((word) => !wanted.includes(word))) return 0;
    const share = wanted.filter((word) => stems.has(word)).length / wanted.length;
    const besides = Math.max(1, (told.length - Math.min(added, wanted.length)) / wanted.length);
    return share ** 1.5 / Math.cbrt(besides);
  });
  return 100 * Math.max(...fits);
}
