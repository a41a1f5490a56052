import { groupLists } from '@contract/games.ts';
import type { LevelGroup } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';

/** One of the games' lists of groups. `levels` has the number of the group that suits each grade. */
export interface GroupList {
  id: number;
  levels: number[];
  /** For all other grades. */
  otherLevel: number;
}

export const groupsBy = {
  english: { id: groupLists.english, levels: [1, 1, 1, 1, 1, 1, 2, 2, 2, 3, 3, 3], otherLevel: 4 },
  contest: { id: groupLists.contest, levels: [1, 1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 5 },
  characters: { id: groupLists.characters, levels: [1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 0 },
} satisfies Record<keyof typeof groupLists, GroupList>;
export const { english, contest, characters } = groupsBy;

/** A pupil who has not told his grade yet begins with the youngest group. */
export const levelOf = ({ levels, otherLevel }: GroupList, grade: unknown) =>
  levels[Number(grade || 1) - 1] ?? otherLevel;

export const fetchGroups = ({ id: pid }: GroupList) =>
  (pid === characters.id ? $http.getTypeListHy : $http.getTypeList)({ pid });

/** The group that suits a pupil's level. */
export const groupFor = (level: number, groups: LevelGroup[]) =>
  groups.find(({ sort_number }) => Number(sort_number) === level);
