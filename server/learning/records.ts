/*
 * Turns courses, stages, units and libraries into the records that the app receives, with the
 * pupil's progress filled in from the object that the caller passes. A stage record contains the
 * records of its units, and covers are picked from the pictures of the words inside. Nothing is
 * stored here.
 */
import type { LastStudy, StudyStage, StudyUnit } from '../../contract/records/learning.ts';
import { isOfficial, type Library } from '../library/libraries.ts';
import type { Topic, Word } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { numberOf } from '../words/record.ts';
import { coursesOf, units, type Course, type Stage, type Unit } from './course.ts';
import type { Progress } from './progress.ts';
import { namesOf } from './results.ts';

/** Topics for covers. Children recognise pictures of animals and things, while signs and numbers look like buttons. */
const coverTopics: Topic[] = ['animals', 'food', 'nature', 'play', 'travel'];

/** The picture of one of the words, chosen by the name. Empty if no word has a picture. */
export function coverOf(words: readonly Word[], name: unknown) {
  // Words without a picture give an empty list and drop out, so the index below counts real
  // pictures only.
  const picturesOf = (some: readonly Word[]) => some.flatMap((word) => pictureOf(word) ?? []);
  const best = picturesOf(words.filter(({ topic }) => coverTopics.includes(topic)));
  const pictures = best.length > 0 ? best : picturesOf(words);
  // The same name gives the same picture while the list stays the same. With no pictures the
  // remainder is NaN, which finds nothing and leads to the empty text.
  return pictures[numberOf(String(name)) % pictures.length] ?? '';
}

export const wordsOf = (list: readonly Course[]) => list.flatMap((course) => course.words);
/**
 * Both counts are over different words: one that lies in two courses counts once.
 */
export const countOf = (list: readonly Course[], progress: Progress) => ({
  learned_word_count: progress.learnedIn(list),
  total_word_count: new Set(wordsOf(list)).size,
});

export function lastStudy(progress: Progress, course?: Course): LastStudy | null {
  // Searches backwards from the lesson finished last. Tests have no word and are passed over, and
  // so is a training whose place is not among the units, so the lookups below can't fail.
  const last = progress.lessons.findLast(
    ({ word, place }) => word && units.has(place) && (!course || units.get(place)!.stage.course === course),
  );
  if (!last) return null;
  const unit = units.get(last.place)!;
  const { stage } = unit;
  return {
    category_name: stage.course.category.name,
    thesaurus_id: stage.course.id,
    ...namesOf(stage.course),
    stage_id: stage.id,
    stage_name: stage.name,
    unit_id: unit.id,
    unit_name: unit.name,
    word_id: numberOf(last.word!),
    word: last.word!,
  };
}

const unitRecord = (unit: Unit, progress: Progress): StudyUnit => ({
  id: unit.id,
  unit_id: unit.id,
  unit_name: unit.name,
  description: unit.words.map(({ spelling }) => spelling).join('、'),
  cover_image: coverOf(unit.words, unit.id),
  progress: { status: progress.ofUnit(unit) },
});

/**
 * The learned words and progress_percent can differ: the percentage counts trained words and unit
 * tests, while a learned word must also be mastered. A stage can reach 100 per cent with
 * unmastered words left.
 */
export function stageRecord(stage: Stage, progress: Progress): StudyStage {
  const learned = new Set(stage.units.flatMap(progress.learned)).size;
  return {
    stage_id: stage.id,
    stage_name: stage.name,
    stage_title: stage.enName,
    description: `${stage.units.length} 个单元，${stage.words.length} 个单词`,
    cover_image: coverOf(stage.words, stage.id),
    progress: {
      status: progress.ofStage(stage),
      total_word_count: stage.words.length,
      learned_word_count: learned,
      unmastered_word_count: stage.words.length - learned,
      progress_percent: progress.walked(stage.units),
    },
    units: stage.units.map((unit) => unitRecord(unit, progress)),
    stage_test: { assessment_id: stage.id, assessment_name: `${stage.name}阶段测试` },
  };
}

export const bookOf = (course: Course) => ({
  thesaurus_id: course.id,
  name: `${course.library.name}·${course.name}`,
  cover_image: coverOf(course.words, course.id),
  word_count: course.words.length,
  scope_type: isOfficial(course.library) ? 'official' : '',
});

export const groupRecord = (library: Library, progress: Progress) => ({
  thesaurus_type_code: library.id,
  thesaurus_type_name: library.name,
  description: library.enName,
  image_url: library.picture,
  progress: countOf(coursesOf(library), progress),
});
