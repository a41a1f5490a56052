import type { GameAlias } from '@contract/records/game.ts';
import type { LevelGroup } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';

/** One of the games' lists of groups, and the group's number that suits a pupil of each grade. */
export interface GroupList {
  id: 6012 | 3168 | 9000;
  levels: number[];
  /** For everybody else. */
  otherLevel: number;
}

export const english: GroupList = { id: 6012, levels: [1, 1, 1, 1, 1, 1, 2, 2, 2, 3, 3, 3], otherLevel: 4 };
export const contest: GroupList = { id: 3168, levels: [1, 1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 5 };
export const characters: GroupList = { id: 9000, levels: [1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 0 };

/** Whoever has not told his grade yet begins with the youngest. */
export const levelOf = ({ levels, otherLevel }: GroupList, grade: unknown) =>
  levels[Number(grade || 1) - 1] ?? otherLevel;

export const fetchGroups = ({ id: pid }: GroupList) =>
  (pid === characters.id ? $http.getTypeListHy : $http.getTypeList)({ pid });

export const hasCharacters = (alias: GameAlias) => ['sqpp', 'mlbs', 'fktyz'].includes(alias);

/** The group that suits a pupil's level. */
export const groupFor = (level: number, groups: LevelGroup[]) =>
  groups.find(({ sort_number }) => Number(sort_number) === level);
