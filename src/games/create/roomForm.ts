import type { DictItem } from '@contract/records/home.ts';
import type { LevelGroup, RoomPlan, RoomRequest, WordLibrary } from '@contract/records/room.ts';
import type { GameMode } from '@contract/rooms.ts';
import type { OpenedGame } from '../useGame.ts';
import { preliminary, type Choice, type Creator } from './creators.ts';

/** The source of words: a group or a library, never both. */
export interface WordSource<Group = SourceGroup> {
  group?: Group;
  library?: WordLibrary;
  /** The chosen ratings of the library. */
  ratings: string[];
}

/** The pupil's choices for a new room. */
export interface RoomForm extends WordSource {
  mode: Choice;
  difficulty?: Choice;
  tab: 'words' | 'plan';
  /** The language from which all words come. An empty value allows every language. */
  origin?: Pick<DictItem, 'dictLabel' | 'dictValue'>;
  plan?: RoomPlan;
  people: number;
  pwd: string;
}
export type SourceGroup = Pick<LevelGroup, 'id' | 'title' | 'name' | 'enName'>;

/** The number of the group that is open to all pupils. */
const openLevel = 4;
export const isOpenTo = (level: number, { sort_number }: LevelGroup) =>
  [level, openLevel].includes(Number(sort_number));

/** The message about a choice that is still missing, or an empty text. */
export function missingChoice({ tab, group, library, ratings, plan }: RoomForm, { groups }: Creator) {
  if (tab === 'plan') return plan ? '' : '请选择计划';
  if (library && ratings.length === 0) return '请至少选择一个词库等级';
  return group || library ? '' : `请选择${groups ? '组别' : '词库'}`;
}

function wordsOf({ group, library, ratings }: RoomForm): Partial<RoomRequest> {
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

function nameOf(form: RoomForm, { roomName }: Creator, { game, game_mode }: OpenedGame) {
  const { mode, difficulty = preliminary[0]! } = form;
  const source = form.library ?? form.group;
  if (roomName === 'game') return [game.name, source?.name];
  return [game_mode, ...(roomName === 'mode' ? [] : [mode.name, difficulty.name]), source?.title];
}

export function requestOf(form: RoomForm, creator: Creator, opened: OpenedGame): RoomRequest {
  const { game, game_info, game_mode } = opened;
  const { mode, difficulty, origin, plan } = form;
  return {
    matchType: game.alias,
    ...(game.sendsMode && { pcjj_mode: mode.name }),
    ...(difficulty && { pcjj_level: difficulty.name }),
    game_id: game_info.id,
    people_num: form.people,
    pwd: form.pwd,
    ...(creator.hasLibraries ? wordsOf(form) : { type_id: form.group?.id }),
    game_mode: game_mode as GameMode,
    groupname: nameOf(form, creator, opened).join('|'),
    ...(creator.hasOrigins && { origins: origin?.dictValue ?? '' }),
    ...(form.tab === 'plan' && plan && { plan_id: plan.id, plan_name: plan.name, plan_type: plan.type }),
  };
}
