import type { LibraryCategory, WordLibrary } from '../../contract/records/room.ts';
import { originNames, topicNames } from '../words/names.ts';
import { words, type Origin, type Topic, type Word } from '../words/index.ts';

export type Fits = (word: Word) => boolean;

const ratings = ['一级', '二级', '三级', '四级', '五级', '六级', '七级', '八级'];
export const ratingOf = (word: Word) => ratings[word.level - 1]!;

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

interface Library {
  info: WordLibrary;
  fits: Fits;
}

/** A library offers those ratings that have words enough for a small match. */
function library(id: string, name: string, type: string, fits: Fits): Library {
  const offered = ratings.filter(
    (rating) => words.filter((word) => word.byEar && ratingOf(word) === rating && fits(word)).length > 3,
  );
  return { info: { id, name, title: name, type, ratings: offered, isExpired: 0 }, fits };
}

const category = (key: string, name: string, libraries: Library[]) => ({
  key,
  label: { dictLabel: name, dictName: name, dictType: 'ciku', dictValue: key, status: '1' },
  libraries,
});

const categories = [
  category('course', '课程词库', [
    library('course-1', '小学英语核心词汇', 'Primary Core', ({ level }) => level < 5),
    library('course-2', '自然拼读入门', 'Phonics', ({ level, spelling }) => level < 5 && spelling.length < 5),
  ]),
  category('exam', '考试词库', [
    library('exam-zk', '中考词汇', 'Zhongkao', ({ exams }) => exams.includes('zk')),
    library('exam-gk', '高考词汇', 'Gaokao', ({ exams }) => exams.includes('gk')),
  ]),
  category(
    'topic',
    '主题词库',
    topics.map((topic) =>
      library(`topic-${topic}`, topicNames[topic], topic, (word) => word.topic === topic),
    ),
  ),
  category(
    'origin',
    '词源词库',
    origins.map((origin) =>
      library(`origin-${origin}`, originNames[origin], origin, (word) => word.origin === origin),
    ),
  ),
];
export const libraries = categories.flatMap((one) => one.libraries);

export const libraryCategories: LibraryCategory[] = categories.map(({ key, label, libraries: list }) => ({
  key,
  label,
  value: list.map(({ info }) => info),
}));
