import type { UserInfo } from '../../contract/records/user.ts';
import { sourceOf } from '../games/sources.ts';
import { groupOfGrade } from '../library/groups.ts';

/** The group in which a pupil competes. Whoever is in no school year plays in the middle. */
const groupFor = (grade: string) => groupOfGrade(grade) ?? 3172;
export const groupOf = ({ grade }: UserInfo) => groupFor(grade);

export const sourceOfGroup = (id: number) => sourceOf(undefined, id);

/** The groups of several school years. */
export const groupsOfGrades = (grades: string[]) => [...new Set(grades.map(groupFor))];
