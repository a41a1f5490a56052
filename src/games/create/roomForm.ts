import type { LevelGroup, RoomPlan, RoomRequest, WordLibrary } from '@contract/records/room.ts';
import type { GameMode } from '@contract/rooms.ts';
import type { OpenedGame } from '../useGame.ts';
import type { Choice, GroupList } from './creators.ts';

/** What a pupil has chosen for his room. The words come from a group or from a library, never from both. */
export interface RoomForm {
  mode: Choice;
  difficulty: Choice;
  tab: 'words' | 'plan';
  group?: LevelGroup;
  library?: WordLibrary;
  /** The chosen ratings of the library. */
  ratings: string[];
  plan?: RoomPlan;
  people: number;
  pwd: string;
}

export const levelOf = ({ levels, otherLevel }: GroupList, grade: unknown) =>
  levels[Number(grade) - 1] ?? otherLevel;

/** The group that is open to everybody. */
const openLevel = 4;
export const isOpenTo = (level: number, { sort_number }: LevelGroup) =>
  [level, openLevel].includes(Number(sort_number));

/** The group for a pupil's level, or the first one, whoever that is for. */
export const groupFor = (level: number, groups: LevelGroup[]) =>
  groups.find(({ sort_number }) => Number(sort_number) === level) ?? groups[0];

/** What has still to be chosen before a room can be asked for. */
export function missingChoice({ tab, group, library, plan }: RoomForm) {
  if (tab === 'plan') return plan ? '' : '请选择计划';
  return group || library ? '' : '请选择组别';
}

function sourceOf({ group, library, ratings }: RoomForm): Partial<RoomRequest> {
  const source = library ?? group;
  return {
    zubieName: source?.name,
    zubieEnName: library ? library.type : group?.enName,
    type_id: source?.id,
    ciku_ids: source?.id,
    ciku_type: library ? 'other' : 'default',
    ciku_ratings: library ? ratings.join() : '',
  };
}

export function requestOf(form: RoomForm, { game, game_info, game_mode }: OpenedGame): RoomRequest {
  const { mode, difficulty, plan } = form;
  const title = (form.library ?? form.group)?.title ?? '';
  return {
    matchType: game.alias,
    pcjj_mode: mode.name,
    pcjj_level: difficulty.name,
    game_id: game_info.id,
    people_num: form.people,
    pwd: form.pwd,
    ...sourceOf(form),
    game_mode: game_mode as GameMode,
    groupname: [game_mode, mode.name, difficulty.name, title].join('|'),
    ...(form.tab === 'plan' && plan && { plan_id: plan.id, plan_name: plan.name, plan_type: plan.type }),
  };
}
