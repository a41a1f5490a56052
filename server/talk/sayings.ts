import { words, type Word } from '../words/index.ts';
import { doing, pluralOf, withArticle } from './forms.ts';
import { chats, subjects, wordQuestions, type Subject } from './table.ts';

export const belongsTo = ({ topics, parts, words: own }: Subject, { spelling, topic, partOfSpeech }: Word) =>
  topics.includes(topic) && (parts?.includes(partOfSpeech) ?? true) && (own?.includes(spelling) ?? true);

/** What a word puts into each kind of gap. */
function fillings({ spelling, partOfSpeech }: Word): Record<string, string> {
  if (partOfSpeech === 'verb') return { v: spelling, ing: doing(spelling) };
  if (partOfSpeech !== 'noun') return { n: spelling };
  if (/^[A-Z][a-z]/.test(spelling)) return { n: spelling, name: spelling };
  return { n: spelling, a: withArticle(spelling), s: pluralOf(spelling) };
}

/** The sentences of a subject that can be made with a word. */
function sentencesWith(word: Word, { says }: Subject) {
  const own = fillings(word);
  const fill = (saying: string) => saying.replace(/\{(\w+)\}/, (gap, kind: string) => own[kind] ?? gap);
  return says.map(fill).filter((text) => !text.includes('{'));
}

const questionsAbout = (word: string) =>
  Object.values(wordQuestions).flatMap(({ says }) => says.map((saying) => saying.replace('_', word)));

/** How often a question about a word counts: younger pupils know few words, and ask for these. */
const timesOf = ({ level }: Word) => (level <= 2 ? 8 : level <= 4 ? 3 : 1);

/** All that is understood here, and how much more often than other things each is said. */
export const sayings = (): [times: number, texts: string[]][] => [
  [40, chats.flatMap(({ says }) => says)],
  [150, questionsAbout('it')],
  ...words.map((word): [number, string[]] => [timesOf(word), questionsAbout(word.spelling)]),
  [
    2,
    subjects.flatMap((subject) =>
      words
        .filter((word) => word.level <= 4 && belongsTo(subject, word))
        .flatMap((word) => sentencesWith(word, subject)),
    ),
  ],
];
