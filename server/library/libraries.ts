import type { LibraryCategory } from '../../contract/records/room.ts';
import { levels, words, type Origin, type PartOfSpeech, type Topic, type Word } from '../words/index.ts';
import { capital, originNames, topicNames } from '../words/names.ts';
import { pictureOf } from '../words/pictures.ts';
import { isCore } from '../words/record.ts';
import { groups } from './groups.ts';

export type Fits = (word: Word) => boolean;

/** A selection from the word bank. Rooms, timed games, plans and the library browser take their words from these. */
export interface Library {
  /** The id that the app sends. Some of its fields call this a flag or a code. */
  id: string;
  name: string;
  enName: string;
  fits: Fits;
  /** The ratings that have enough words for a small match. */
  ratings: string[];
  /** May be empty. */
  picture: string;
}

const ratings = ['一级', '二级', '三级', '四级', '五级', '六级', '七级', '八级'];
export const ratingOf = (word: Word) => ratings[word.level - 1]!;

const library = (id: string, name: string, enName: string, fits: Fits, picture = ''): Library => ({
  id,
  name,
  enName,
  fits,
  ratings: ratings.filter(
    (rating) => words.filter((word) => word.byEar && ratingOf(word) === rating && fits(word)).length > 3,
  ),
  picture,
});

/** The libraries of the organiser. */
export const officialLibraries = [
  library('orlent', 'Orlent官方词库', 'Orlent Official', () => true),
  ...groups[3168].map((group) =>
    library(`orlent-${group.desc}`, `${group.name}词库`, group.alias, ({ level }) =>
      group.levels.includes(level),
    ),
  ),
];

const partsOfSpeech: [string, string, ...PartOfSpeech[]][] = [
  ['名词', 'Nouns', 'noun'],
  ['动词', 'Verbs', 'verb'],
  ['形容词与副词', 'Adjectives and Adverbs', 'adjective', 'adverb'],
  ['功能词', 'Little Words', 'pronoun', 'preposition', 'conjunction', 'number', 'exclamation', 'article'],
];

export const primarySchool = library(
  'Morv_Primary_School',
  'Morv小学词库',
  'Morv Primary School',
  ({ level }) => level < 5,
);

/** The libraries of the organiser's second competition. */
export const morvLibraries = [
  primarySchool,
  ...partsOfSpeech.map(([name, enName, ...parts]) =>
    library(`morv-${parts[0]}`, `Morv${name}词库`, `Morv ${enName}`, (word) =>
      parts.includes(word.partOfSpeech),
    ),
  ),
];

const topics: Topic[] = [
  'animals',
  'food',
  'body',
  'home',
  'nature',
  'school',
  'travel',
  'art',
  'actions',
  'describing',
];
const origins: Origin[] = ['Old English', 'French', 'Latin', 'Spanish', 'Italian'];
const thoughtful: Topic[] = ['science', 'feelings', 'art', 'describing'];

/** Words of the last school levels within a range of frequency: the most frequent one has rank 1. */
const afterSchool =
  (from: number, to: number): Fits =>
  ({ level, rank }) =>
    level > 6 && rank > from && rank <= to;

/** The libraries of other publishers, by category. */
export const categories = [
  {
    key: 'course',
    name: '课程词库',
    enName: 'Courses',
    badge: '课',
    libraries: [
      library('course-1', '小学英语核心词汇', 'Primary Core', (word) => word.level < 5 && isCore(word)),
      library(
        'course-2',
        '自然拼读入门',
        'Phonics',
        ({ level, spelling }) => level < 5 && spelling.length < 5,
      ),
      library('pep', 'Kelt官方词库', 'Kelt', ({ level }) => level > 2 && level < 7),
      library('Concept', '新思维词库', 'New Concept', ({ topic }) => thoughtful.includes(topic)),
      library('quav', 'Quav官方词库', 'Quav Picture Words', ({ picture }) => picture !== undefined),
    ],
  },
  {
    key: 'exam',
    name: '考试词库',
    enName: 'Exams',
    badge: '考',
    libraries: [
      library('exam-zk', '中考词汇', 'Zhongkao', ({ exams }) => exams.includes('zk')),
      library('exam-gk', '高考词汇', 'Gaokao', ({ exams }) => exams.includes('gk')),
      library('CET', 'CET', 'CET', afterSchool(0, 3500)),
      library('postgraduate', '考研词汇', 'Postgraduate', afterSchool(3500, 6000)),
      library('gre', '高中低频词汇', 'Less Common Words', afterSchool(6000, Infinity)),
    ],
  },
  {
    key: 'topic',
    name: '主题词库',
    enName: 'Topics',
    badge: '主',
    libraries: topics.map((topic) => {
      const own = words.filter((word) => word.topic === topic);
      const picture = pictureOf(own.find((word) => word.picture) ?? own[0]!);
      return library(
        `topic-${topic}`,
        topicNames[topic],
        capital(topic),
        (word) => word.topic === topic,
        picture,
      );
    }),
  },
  {
    key: 'origin',
    name: '词源词库',
    enName: 'Origins',
    badge: '源',
    libraries: origins.map((origin) =>
      library(`origin-${origin}`, originNames[origin], origin, (word) => word.origin === origin),
    ),
  },
];

const byId = new Map(
  [...officialLibraries, ...morvLibraries, ...categories.flatMap((one) => one.libraries)].map((one) => [
    one.id,
    one,
  ]),
);

/** The parts of a library by rating. Each part is also a library, with an id such as "pep/3". */
export const partsOf = ({ id, name, enName, fits, picture, ratings: offered }: Library): Library[] =>
  levels
    .filter((level) => offered.includes(ratings[level - 1]!))
    .map((level) => ({
      id: `${id}/${level}`,
      name: `${name}·${ratings[level - 1]}`,
      enName: `${enName} ${level}`,
      fits: (word) => word.level === level && fits(word),
      ratings: [ratings[level - 1]!],
      picture,
    }));

export function findLibrary(id: unknown): Library | undefined {
  const whole = byId.get(String(id).split('/')[0]!);
  return whole?.id === id ? whole : whole && partsOf(whole).find((part) => part.id === id);
}

export const isOfficial = (one: Library) => [...officialLibraries, ...morvLibraries].includes(one);

const inOrder = words.toSorted((one, other) =>
  one.spelling.localeCompare(other.spelling, 'en', { sensitivity: 'base' }),
);

/** The words of a library from A to Z. */
export const wordsOf = ({ fits }: Pick<Library, 'fits'>) => inOrder.filter(fits);

/** The libraries of other publishers, as rooms and timed games offer them. */
export const libraryCategories: LibraryCategory[] = categories.map(({ key, name, badge, libraries }) => ({
  key,
  label: { dictLabel: name, dictName: badge, dictType: 'ciku', dictValue: key, status: '1' },
  value: libraries.map((one) => ({
    id: one.id,
    name: one.name,
    title: one.name,
    type: one.enName,
    ratings: one.ratings,
    isExpired: 0,
  })),
}));
