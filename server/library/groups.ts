import type { LevelGroup } from '../../contract/records/room.ts';
import { levels, type Level } from '../words/index.ts';
import { originEntries } from './origins.ts';

/** A group of words by school level, from the organiser's own libraries. */
export interface Group extends LevelGroup {
  levels: Level[];
}

const group = (
  id: number,
  sort_number: number,
  title: string,
  alias: string,
  desc: string,
  ...levels: Level[]
) =>
  ({ id, title, alias, name: title, enName: alias, sort_number, desc, isExpired: 0, levels }) satisfies Group;

/** The groups by the id of their list. Pupils may choose the group of their school level. Number 4 is open to all. */
export const groups = {
  3168: [
    group(3171, 1, '小学低年级组', 'Lower Primary Group', 'lower', 1, 2),
    group(3172, 2, '小学中年级组', 'Middle Primary Group', 'middle', 2, 3),
    group(3173, 3, '小学高年级组', 'Upper Primary Group', 'upper', 3, 4),
    group(3174, 4, '初中·挑战组', 'Middle School Challenge', 'junior', 5, 6),
    group(3175, 5, '高中组', 'High School Group', 'senior', 7, 8),
  ],
  6012: [
    group(4001, 1, '小学组', 'Primary School Group', 'primary', 1, 2, 3, 4),
    group(4002, 2, '初中组', 'Middle School Group', 'middle', 5, 6),
    group(4003, 3, '高中组', 'High School Group', 'height', 7, 8),
    group(4000, 4, '混合组', 'Mixed Group', 'mix', ...levels),
  ],
  // Chinese characters have their own four levels.
  9000: [
    group(9001, 1, '小学低年级组', 'Lower Primary Group', 'lower', 1),
    group(9002, 2, '小学中年级组', 'Middle Primary Group', 'middle', 2),
    group(9003, 3, '小学高年级组', 'Upper Primary Group', 'upper', 3),
    group(9004, 4, '初中组', 'Middle School Group', 'junior', 4),
  ],
} satisfies Record<number, Group[]>;

/** The group in which a pupil competes, by school year. */
const byGrade = [3171, 3171, 3172, 3172, 3173, 3173, 3174, 3174, 3174, 3175, 3175, 3175];
export const groupOfGrade = (grade: string): number | undefined => byGrade[Number(grade) - 1];

/** Those of the given levels that suit the given school years; all of them when none does. */
export function levelsNear(grades: string[], own: Level[]) {
  const near = groups[3168].filter(({ id }) => grades.some((grade) => groupOfGrade(grade) === id));
  const found = own.filter((level) => near.some((one) => one.levels.includes(level)));
  return found.length > 0 ? found : own;
}

export const groupsOf = (list: number): Group[] => (groups as Record<number, Group[]>)[list] ?? [];

/** The dictionary entries for types such as "primary_origin": the languages of origin of a group's words. */
export function originsOf(dictType: string) {
  const group = groups[6012].find(({ desc }) => `${desc}_origin` === dictType);
  return group ? originEntries(dictType, group.levels) : [];
}
