import type { GroupProgress } from '../../contract/records/training.ts';
import type { Group, LevelPlace } from './course.ts';
import { playsOf, type Play } from './plays.ts';

/** A pupil's progress in the course, calculated from the plays. */
export function progressOf(pupil: number) {
  const plays = playsOf(pupil);
  const at = (kind: Play['kind'], place: string) =>
    plays.filter((play) => play.kind === kind && play.place === place);
  const testOf = (level: string) => at('test', level).find(({ isDone }) => isDone);

  /** The first level is always open, and every finished level opens the next one. */
  const isLit = ({ stage, index }: LevelPlace) =>
    index <= 1 + stage.levels.findLastIndex(({ id }) => testOf(id));

  /** The progress of a level's groups, and last that of its final test. Each one opens the next. */
  function groupsOf(place: LevelPlace): GroupProgress[] {
    const { id, groups } = place.level;
    const done = [...groups.map((group) => at('group', group.id).some(({ isDone }) => isDone)), !!testOf(id)];
    const current = isLit(place) ? done.indexOf(false) : -1;
    return done.map((isDone, index) => (isDone ? '2' : index === current ? '1' : '-1'));
  }

  return {
    plays,
    isLit,
    groupsOf,
    /** The latest finished final test. */
    testOf,
    playsOfGroup: ({ id }: Group) => at('group', id),
    playsOfTest: (level: string) => at('test', level),
  };
}
