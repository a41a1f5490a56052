import type { LibraryCategory, WordLibrary } from '../../contract/records/room.ts';
import { words, type Origin, type Topic, type Word } from '../words/index.ts';

export type Fits = (word: Word) => boolean;

const ratings = ['一级', '二级', '三级', '四级', '五级', '六级', '七级', '八级'];
export const ratingOf = (word: Word) => ratings[word.level - 1]!;

const topics: Partial<Record<Topic, string>> = {
  animals: '动物',
  food: '美食',
  body: '身体',
  home: '我的家',
  nature: '大自然',
  school: '校园',
  travel: '旅行',
  art: '艺术',
  actions: '动作',
  describing: '形容词',
};
const origins: Partial<Record<Origin, string>> = {
  'Old English': '古英语',
  French: '法语',
  Latin: '拉丁语',
  Spanish: '西班牙语',
  Italian: '意大利语',
};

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
    Object.entries(topics).map(([topic, name]) =>
      library(`topic-${topic}`, name, topic, (word) => word.topic === topic),
    ),
  ),
  category(
    'origin',
    '词源词库',
    Object.entries(origins).map(([origin, name]) =>
      library(`origin-${origin}`, name, origin, (word) => word.origin === origin),
    ),
  ),
];
export const libraries = categories.flatMap((one) => one.libraries);

export const libraryCategories: LibraryCategory[] = categories.map(({ key, label, libraries: list }) => ({
  key,
  label,
  value: list.map(({ info }) => info),
}));
