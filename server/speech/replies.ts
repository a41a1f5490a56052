import type { Subject } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import { wordsOf } from './language.ts';
import { fullWordsOf } from './shortForms.ts';
import { small, stem, stemsOf } from './wording.ts';

/** So many words of weight may be added to a right answer. */
const added = 2;

/** These tell nothing about a question: pronouns, greetings, thanks and the commonest verbs. */
const light = new Set([
  ...small,
  ...words
    .filter(({ partOfSpeech }) => partOfSpeech === 'pronoun' || partOfSpeech === 'exclamation')
    .map(({ spelling }) => spelling.toLowerCase()),
  ...wordsOf('thank thanks sorry have go get got very some'),
]);

/** "Not far" differs from "far", but "not" alone tells nothing. */
const denials = ['no', 'not'];
for (const word of denials) light.delete(word);

/** The words by which an answer differs from others. Words of the question only count where there are no others. */
function toldBy(said: string[], asked: Set<string>) {
  const all = [...new Set(said.filter((word) => !light.has(word)).map(stem))];
  const own = all.filter((word) => !asked.has(word));
  return own.some((word) => !denials.includes(word)) ? own : all;
}

const pairsOf = (all: string[]) => all.slice(1).map((word, index) => `${all[index]} ${word}`);
/** So many of its pairs of words make a question a repeated one: the recogniser mistakes some. */
const repeated = 2 / 3;

/** What is left without the question: to repeat it is no answer. */
function withoutQuestion(said: string[], question: string) {
  const sentences = question.split(/[.?!]/).filter((sentence) => wordsOf(sentence).length > 3); // "Here you are" is one
  return [question, ...sentences].map(fullWordsOf).reduce((left, asked) => {
    const [pairs, own] = [pairsOf(asked), new Set(pairsOf(left))];
    if (pairs.filter((pair) => own.has(pair)).length < repeated * pairs.length) return left;
    const rest = [...asked];
    return left.filter((word) => {
      const at = rest.indexOf(word);
      if (at >= 0) rest.splice(at, 1);
      return at < 0;
    });
  }, said);
}

/** How much of one of the right answers to a question was said, up to 100. A short one has all that it needs. */
export function markReply(all: string[], question: string, { answer, more }: Subject) {
  const asked = stemsOf(fullWordsOf(question));
  const said = withoutQuestion(all, question);
  const stems = new Set(said.map(stem));
  const told = toldBy(said, asked);
  const fits = [answer, ...more].map((text) => {
    const right = fullWordsOf(text);
    const wanted = toldBy(right, asked);
    // "Thank you" can be a whole answer. Beside other words it is only polite.
    if (wanted.length === 0) return told.length === 0 && right.every((word) => said.includes(word)) ? 1 : 0;
    const share = wanted.filter((word) => stems.has(word)).length / wanted.length;
    const besides = Math.max(1, (told.length - Math.min(added, wanted.length)) / wanted.length);
    return share ** 1.5 / Math.cbrt(besides);
  });
  return 100 * Math.max(...fits);
}
