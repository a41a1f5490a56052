import { levels, words, type Word } from '../words/index.ts';
import { doing, pluralOf, withArticle } from './forms.ts';
import { chats, endings, subjects, wordQuestions, type Subject } from './table.ts';
import { callsForHelp, harmDone, harmless, laterSayings, otherTellings } from './tellings.ts';

export const belongsTo = ({ topics, parts, words: own }: Subject, { spelling, topic, partOfSpeech }: Word) =>
  topics.includes(topic) && (parts?.includes(partOfSpeech) ?? true) && (own?.includes(spelling) ?? true);

/** The forms of a word for each kind of gap. */
function fillings({ spelling, partOfSpeech }: Word): Record<string, string> {
  if (partOfSpeech === 'verb') return { v: spelling, ing: doing(spelling) };
  if (partOfSpeech !== 'noun') return { n: spelling };
  if (/^[A-Z][a-z]/.test(spelling)) return { n: spelling, name: spelling };
  return { n: spelling, a: withArticle(spelling), s: pluralOf(spelling) };
}

const expected = words.filter(({ level }) => level <= 4);

/** The sayings about a subject, each with the texts that fit its gap. */
const sayingsAbout = (subject: Subject) => {
  const own = expected.filter((word) => belongsTo(subject, word)).map(fillings);
  return subject.says.map((saying) => {
    const [gap = '', kind = ''] = /\{(\w+)\}/.exec(saying) ?? [];
    return { saying, gap, texts: own.flatMap((filling) => filling[kind] ?? []) };
  });
};

/** All expected sentences, with the weight of each group. */
export const sayings = (): [times: number, texts: string[]][] => [
  [40, [...chats.flatMap(({ says }) => says), ...callsForHelp]],
  [10, [...otherTellings, ...laterSayings, ...harmless]],
  [2, harmDone.people.flatMap((person) => harmDone.deeds.map((deed) => `${person} ${deed}`))],
  [
    2,
    subjects
      .flatMap(sayingsAbout)
      .flatMap(({ saying, gap, texts }) => texts.map((text) => saying.replace(gap, text))),
  ],
];

const oneOf = (texts: string[]) => `(${[...new Set(texts)].join(' | ')})`;

/**
 * How often pupils ask about a word, as powers of ten. Most questions are about "it", the word mentioned before, and
 * the others are mostly about easy words.
 */
const oftenIt = 36;
const eachLevel = 2;

/**
 * All sentences that the talk expects, as a grammar rule: common sayings, questions about any word, and sentences about
 * the subjects. The recogniser's dictionary must contain every word, so `spoken` returns a text in words of the
 * dictionary, or an empty text.
 */
export function grammar(spoken: (text: string) => string) {
  const known = (texts: string[]) => texts.map(spoken).filter(Boolean);
  /** Adjectives with their articles: "a big", "an old". */
  const looks = oneOf(
    known(
      expected
        .filter(({ level, partOfSpeech }) => level <= 2 && partOfSpeech === 'adjective')
        .map(({ spelling }) => withArticle(spelling)),
    ),
  );
  const greetings = chats.flatMap(({ says }) =>
    says.flatMap((saying) => {
      const start = saying.replace(' …', '');
      const [, ends] = start === saying ? [] : endings.find(([before]) => before.test(start))!;
      return known(ends ? ends.map((end) => `${start} ${end}`) : [saying]);
    }),
  );
  const asked = new Map(
    words.toReversed().map(({ spelling, level }) => [spoken(spelling), eachLevel * (levels.length - level)]),
  );
  asked.delete('');
  asked.set('it', oftenIt);
  const word = oneOf([...asked].map(([text, power]) => `/1${'0'.repeat(power)}/ ${text}`));
  const questions = Object.values(wordQuestions).flatMap(({ says }) =>
    says.map((saying) => saying.replace('_', word)),
  );
  const about = subjects.flatMap(sayingsAbout).flatMap(({ saying, gap, texts }) => {
    const own = known(texts);
    if (own.length === 0) return [];
    const plain = saying.replace(gap, oneOf(own));
    if (gap !== '{a}') return plain;
    const things = oneOf(own.map((text) => text.replace(/^an? /, '')));
    return [plain, saying.replace(gap, `${looks} ${things}`)];
  });
  const tellings = [
    ...known([...otherTellings, ...laterSayings, ...harmless]),
    `${oneOf(harmDone.people)} ${oneOf(harmDone.deeds)}`,
  ];
  const fixed = new Set([...greetings, ...known(callsForHelp)]);
  return {
    rule: [...fixed, ...questions, ...about, ...tellings].join(' | '),
    /**
     * Whether the sentence is unlikely to be confused with another one. Sentences with a gap are not sure, because only
     * some words fit the gap.
     */
    isSure: (text: string) =>
      fixed.has(text) || Object.values(wordQuestions).some(({ heard }) => heard.test(text)),
  };
}
