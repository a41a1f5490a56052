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
  // Chinese characters have their own four levels. The app offers group 0 to all pupils from grade 9.
  9000: [
    group(9001, 1, '一年级组', 'Grade 1', 'lower', 1),
    group(9002, 2, '二三年级组', 'Grades 2 and 3', 'middle', 1, 2),
    group(9003, 3, '四五年级组', 'Grades 4 and 5', 'upper', 2, 3),
    group(9004, 4, '六至八年级组', 'Grades 6 to 8', 'junior', 3, 4),
    group(9005, 0, '九年级以上组', 'Grades 9 to 12', 'senior', 4),
  ],
} satisfies Record<number, Group[]>;

/** The group in which a pupil competes, by school year. */
const byGrade = [3171, 3171, 3172, 3172, 3173, 3173, 3174, 3174, 3174, 3175, 3175, 3175];
export const groupOfGrade = (grade: string): number | undefined => byGrade[Number(grade) - 1];

const wordLevels = (grade: string): number[] =>
  groups[3168].find(({ id }) => id === groupOfGrade(grade))?.levels ?? [];
/** Each level of characters is for two school years, and the last one also for all later years. */
const characterLevels = (grade: string) => [Math.min(4, Math.ceil(Number(grade) / 2))];

/** Those of a group's levels that suit the given school years; all of them when none does. */
export function levelsNear(grades: string[], group: Group) {
  const near = grades.flatMap(groupsOf(9000).includes(group) ? characterLevels : wordLevels);
  const found = group.levels.filter((level) => near.includes(level));
  return found.length > 0 ? found : group.levels;
}

export const groupsOf = (list: number): Group[] => (groups as Record<number, Group[]>)[list] ?? [];

/** The dictionary entries for types such as "primary_origin": the languages of origin of a group's words. */
export function originsOf(dictType: string) {
  const group = groups[6012].find(({ desc }) => `${desc}_origin` === dictType);
  return group ? originEntries(dictType, group.levels) : [];
}
