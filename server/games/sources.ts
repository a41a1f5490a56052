import type { GameAlias } from '../../contract/records/game.ts';
import type { LevelGroup, RoomPlan, RoomRequest } from '../../contract/records/room.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { plans } from '../home/demo.ts';
import { Refusal } from '../http/handlers.ts';
import { levels, pickWords, words, type Level, type Word } from '../words/index.ts';
import { originNames } from '../words/names.ts';
import { libraries, ratingOf, type Fits } from './libraries.ts';
import { chooseOrigin, originEntries } from './origins.ts';

/** What a room plays with: the name that it shows, and words in a new order each time. */
export interface WordSource {
  name: string;
  enName: string;
  /** The school levels that it is for. Games of puzzles and characters choose theirs by them. */
  levels: readonly Level[];
  /** The language that its words come from, where they all come from one. */
  origin?: string;
  /** At least so many words, and so many school levels harder. A small list is filled up from neighbouring ones. */
  pick: (atLeast?: number, harder?: number) => Word[];
  /** What `sourceFor` makes the same source of again. */
  asked: Partial<RoomRequest>;
}

/** Words enough for any game: four players for six rounds. */
const enough = 24;
const highestLevel = levels.at(-1)!;

function source(
  asked: Partial<RoomRequest>,
  [name, enName]: [string, string],
  levels: readonly Level[],
  fits: Fits = () => true,
): WordSource {
  const pick = (atLeast = enough, harder = 0) => {
    const wanted = levels.map((level) => Math.min(highestLevel, level + harder));
    /** 0 for the words of the list, then the same theme of other levels, then other words of these levels. */
    const distance = (word: Word) =>
      Math.min(...wanted.map((level) => Math.abs(level - word.level))) + (fits(word) ? 0 : 2);
    return pickWords({ count: words.length })
      .map((word) => ({ word, far: distance(word) }))
      .toSorted((one, two) => one.far - two.far)
      .filter(({ far }, index) => index < atLeast || far === 0)
      .map(({ word }) => word);
  };
  return { name, enName, levels, pick, asked };
}

interface Group extends LevelGroup {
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

/**
 * The games' own word groups by the id of their list. Pupils may take the group of their school level, or no. 4: its
 * name tells the younger ones what awaits them.
 */
const groups: Record<number, Group[]> = {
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
  // Chinese characters have four levels of their own.
  9000: [
    group(9001, 1, '小学低年级组', 'Lower Primary Group', 'lower', 1),
    group(9002, 2, '小学中年级组', 'Middle Primary Group', 'middle', 2),
    group(9003, 3, '小学高年级组', 'Upper Primary Group', 'upper', 3),
    group(9004, 4, '初中组', 'Middle School Group', 'junior', 4),
  ],
};

/** The list of groups that a game offers. */
export const listOf = (alias: GameAlias) =>
  alias === 'pcjj' ? 3168 : ['sqpp', 'mlbs', 'fktyz'].includes(alias) ? 9000 : 6012;

export const groupsOf = (list: number): LevelGroup[] => groups[list] ?? [];

/** What the organiser's dictionary says under "primary_origin" and the like: the languages of a group's words. */
export function originsOf(dictType: string) {
  const group = groups[6012]!.find(({ desc }) => `${desc}_origin` === dictType);
  return group ? originEntries(dictType, group.levels) : [];
}

const difficulties = ['初选级', '复选级', '城市级', '全国级'];

/** A harder difficulty takes the words of higher school levels. The game of origins takes those of one language. */
function groupSource({ id, name, enName, levels }: Group, game?: GameAlias, asked: Asked = {}): WordSource {
  const harder = Math.max(0, difficulties.indexOf(asked.pcjj_level ?? ''));
  const wanted = [...new Set(levels.map((level) => Math.min(highestLevel, level + harder) as Level))];
  const request = { type_id: id, matchType: game, pcjj_level: asked.pcjj_level };
  if (game !== 'cytz') return source(request, [name, enName], wanted);
  const origin = chooseOrigin(wanted, asked.origins);
  const fits: Fits = (word) => word.origin === origin;
  return {
    ...source({ ...request, origins: origin }, [name, enName], wanted, fits),
    origin: originNames[origin],
  };
}
type Asked = Pick<RoomRequest, 'pcjj_level' | 'origins'>;

const plansWithDays = ({ phone }: UserInfo) =>
  (plans[phone] ?? []).flatMap(({ mouthList }) => mouthList.flatMap(({ list }) => list));

const planTypeOf = (days: number) =>
  days <= 7 ? 'week' : days <= 31 ? 'month' : days <= 186 ? 'semester' : 'year';

export const plansOf = (user: UserInfo): RoomPlan[] =>
  plansWithDays(user).map(({ id, name, finishDays }) => ({ id: id!, name, type: planTypeOf(finishDays) }));

function planSource(id: number, user: UserInfo): WordSource {
  const plan = plansWithDays(user).find((one) => one.id === id);
  if (!plan) throw new Refusal('请选择计划');
  const fits = libraries.find(({ info }) => info.name === plan.wordThesaurus.name)?.fits ?? (() => true);
  const levels = new Set(words.filter(fits).map(({ level }) => level));
  return source({ plan_id: id }, [plan.name, 'Study Plan'], [...levels], fits);
}

/** The first groups of a game's own list: what rooms made by the server play with. */
export const commonSources = (alias: GameAlias) =>
  groups[listOf(alias)]!.slice(0, 3).map((one) => groupSource(one, alias));

/** The words of one of the groups that a game offers. */
export function sourceOf(game: GameAlias | undefined, id: unknown, asked?: Asked) {
  const chosen = Object.values(groups)
    .flat()
    .find((group) => group.id === Number(id));
  if (!chosen) throw new Refusal('请选择组别');
  return groupSource(chosen, game, asked);
}

/** The words that a creation page asks for. */
export function sourceFor(request: Partial<RoomRequest>, user: UserInfo): WordSource {
  const { plan_id, ciku_type, ciku_ids, type_id = ciku_ids, ciku_ratings, matchType } = request;
  if (plan_id) return planSource(Number(plan_id), user);
  if (ciku_type === 'other') {
    const chosen = libraries.find(({ info }) => info.id === type_id);
    if (!chosen) throw new Refusal('请选择组别');
    const { name, type: enName, ratings } = chosen.info;
    const wanted = String(ciku_ratings ?? '').split(',');
    if (!ratings.some((rating) => wanted.includes(rating))) throw new Refusal('请至少选择一个词库等级');
    const levels = new Set(words.filter((word) => wanted.includes(ratingOf(word))).map(({ level }) => level));
    return source({ ciku_type, type_id, ciku_ratings }, [name, enName], [...levels], chosen.fits);
  }
  return sourceOf(matchType, type_id, request);
}
