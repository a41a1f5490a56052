import type { UserInfo } from '../../contract/records/user.ts';
import { sourceOf } from '../games/sources.ts';
import { groupOfGrade } from '../library/groups.ts';

/** The grade group of a pupil. Pupils without a school year are in the middle group. */
const groupFor = (grade: string) => groupOfGrade(grade) ?? 3172;
export const groupOf = ({ grade }: UserInfo) => groupFor(grade);

export const sourceOfGroup = (id: number) => sourceOf(undefined, id);

/** The grade groups of several school years. */
export const groupsOfGrades = (grades: string[]) => [...new Set(grades.map(groupFor))];
