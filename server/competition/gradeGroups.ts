import type { UserInfo } from '../../contract/records/user.ts';
import { sourceOf } from '../games/sources.ts';

/** The groups in which pupils compete, by their school years. */
const ids = [3171, 3171, 3172, 3172, 3173, 3173, 3174, 3174, 3174, 3175, 3175, 3175];

/** Whoever is in no school year plays in the middle. */
export const groupOfGrade = (grade: string) => ids[Number(grade) - 1] ?? 3172;
export const groupOf = ({ grade }: UserInfo) => groupOfGrade(grade);

export const sourceOfGroup = (id: number) => sourceOf(undefined, id);

/** The groups of several school years. */
export const groupsOfGrades = (grades: string[]) => [...new Set(grades.map(groupOfGrade))];
