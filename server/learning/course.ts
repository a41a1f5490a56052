/*
 * Builds the whole tree of categories, courses, stages, units and levels once, when the module is
 * loaded. `coursesIn` splits a library into courses, `createCourse` groups their words into stages
 * by topic, and `createUnit` cuts these into units and levels. Parents and children point at each
 * other, so each parent is created with an empty list that is filled afterwards. The maps at the
 * end find any node by its id.
 */
import {
  categories as others,
  morvLibraries,
  officialLibraries,
  partsOf,
  type Library,
} from '../library/libraries.ts';
import { split, themesOf } from '../training/course.ts';
import { words, type Word } from '../words/index.ts';
import { capital, topicNames } from '../words/names.ts';
import { numberOf } from '../words/record.ts';

// The word libraries as courses. Most libraries have one course for each school level. A pupil's progress is stored by
// ids that are derived from library, level, topic and number, so it stays valid when the word bank grows.

export interface Category {
  code: string;
  name: string;
  /** A word whose picture stands for the category. */
  emblem: string;
  libraries: Library[];
}

export interface Course {
  id: number;
  category: Category;
  library: Library;
  /** Only the level. Pages show the library's name above it. */
  name: string;
  /** Missing for a library that is one single course. */
  level?: number;
  words: Word[];
  stages: Stage[];
}

/** The words of one topic, or of a few small ones. */
export interface Stage {
  id: number;
  course: Course;
  name: string;
  enName: string;
  words: Word[];
  units: Unit[];
}

export interface Unit {
  id: number;
  stage: Stage;
  name: string;
  words: Word[];
  levels: Level[];
}

export interface Level {
  id: number;
  unit: Unit;
  number: number;
  name: string;
  words: Word[];
}

const wordsInUnit = 10;
const wordsInLevel = 5;
const fewestWords = 10;

/**
 * Rounds the number of parts instead of filling each to the limit, which avoids tiny remainders.
 * With a length of 10, 14 words stay one part and 15 become two.
 */
const parts = <Item>(items: Item[], length: number) =>
  split(items, Math.max(1, Math.round(items.length / length)));

const emblems: Record<string, string> = {
  course: 'school',
  exam: 'pencil',
  topic: 'rainbow',
  origin: 'tree',
};

export const categories: Category[] = [
  {
    code: 'competition',
    name: '竞赛词库',
    emblem: 'trophy',
    libraries: [...officialLibraries, ...morvLibraries],
  },
  ...others.map(({ key, name, libraries }) => ({
    code: key,
    name,
    emblem: emblems[key] ?? 'star',
    libraries,
  })),
];

function createUnit(stage: Stage, name: string, own: Word[], number: number): Unit {
  // The id is made from the parent's id and the position, counted from 1. Another text here would
  // give other ids, and stored progress would no longer be found.
  const unit: Unit = { id: numberOf(`${stage.id}/${number}`), stage, name, words: own, levels: [] };
  unit.levels = parts(own, wordsInLevel).map((some, index) => ({
    id: numberOf(`${unit.id}/${index + 1}`),
    unit,
    number: index + 1,
    name: `${some[0]!.spelling} – ${some.at(-1)!.spelling}`,
    words: some,
  }));
  return unit;
}

function createCourse(category: Category, library: Library, part: Library, own: Word[]): Course {
  const id = numberOf(part.id);
  // A part is expected to hold words of one school level, because the level is read from its first
  // word.
  const level = part === library ? undefined : own[0]!.level;
  const name = level ? part.ratings[0]! : '全部单词';
  const course: Course = { id, category, library, name, level, words: own, stages: [] };
  // A stage's id uses the first of its topics, so the order of `topics` matters for stored
  // progress.
  course.stages = themesOf(own).map(({ topics, words: some }) => {
    const stage: Stage = {
      id: numberOf(`${id}/${topics[0]}`),
      course,
      name: topics.map((topic) => topicNames[topic]).join('、'),
      enName: topics.map(capital).join(', '),
      words: some,
      units: [],
    };
    const units = parts(some, wordsInUnit);
    stage.units = units.map((unit, index) =>
      createUnit(stage, units.length > 1 ? `${stage.name} ${index + 1}` : stage.name, unit, index + 1),
    );
    return stage;
  });
  return course;
}

function coursesIn(category: Category, library: Library) {
  const own = words.filter(library.fits);
  const levels = partsOf(library)
    .map((part) => ({ part, words: own.filter(part.fits) }))
    .filter((part) => part.words.length >= fewestWords);
  // Parts with fewer than ten words get no course, and if none is large enough, the whole library
  // becomes one course. Parts of 40, 12 and 6 words give two courses; parts of 6 and 4 give a
  // single one without a level.
  return (levels.length > 0 ? levels : [{ part: library, words: own }]).map((part) =>
    createCourse(category, library, part.part, part.words),
  );
}

export const allCourses = categories.flatMap((category) =>
  category.libraries.flatMap((library) => coursesIn(category, library)),
);

/**
 * Ids must differ within one kind of node, as a later item would replace an earlier one with the
 * same id.
 */
const byId = <Item extends { id: number }>(items: Item[]): ReadonlyMap<number, Item> =>
  new Map(items.map((item) => [item.id, item]));

export const courses = byId(allCourses);
export const stages = byId(allCourses.flatMap((course) => course.stages));
export const units = byId([...stages.values()].flatMap((stage) => stage.units));
export const levels = byId([...units.values()].flatMap((unit) => unit.levels));

/**
 * Compares the objects themselves, so a copy of a library finds no courses.
 */
export const coursesOf = (library: Library) => allCourses.filter((course) => course.library === library);
