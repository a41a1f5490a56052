import type { GroupProgress } from '../../contract/records/training.ts';
import type { Group, LevelPlace } from './course.ts';
import { playsOf, type Play } from './plays.ts';

/** Where a pupil stands in the course: nothing but a view of his plays. */
export function progressOf(pupil: number) {
  const plays = playsOf(pupil);
  const at = (kind: Play['kind'], place: string) =>
    plays.filter((play) => play.kind === kind && play.place === place);
  const testOf = (level: string) => at('test', level).find(({ isDone }) => isDone);

  /** Every finished level lights the next one; the first one is always lit. */
  const isLit = ({ stage, index }: LevelPlace) =>
    index <= 1 + stage.levels.findLastIndex(({ id }) => testOf(id));

  /** The groups of a level, and at the end its final test: one after another, each opens the next. */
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
    /** The latest final test that was finished. */
    testOf,
    playsOfGroup: ({ id }: Group) => at('group', id),
    playsOfTest: (level: string) => at('test', level),
  };
}
