import type { GameAlias } from '../../contract/records/game.ts';
import type { RoomPlan, RoomRequest } from '../../contract/records/room.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { Refusal } from '../http/handlers.ts';
import { groups, groupsOf, type Group } from '../library/groups.ts';
import { findLibrary, ratingOf, type Fits } from '../library/libraries.ts';
import { chooseOrigin } from '../library/origins.ts';
import { lengthOf, plans } from '../plans/index.ts';
import { levels, pickWords, words, type Level, type Word } from '../words/index.ts';
import { originNames } from '../words/names.ts';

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

/** The list of groups that a game offers. */
export const listOf = (alias: GameAlias) =>
  alias === 'pcjj' ? 3168 : ['sqpp', 'mlbs', 'fktyz'].includes(alias) ? 9000 : 6012;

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

const planTypeOf = (days: number) =>
  days <= 7 ? 'week' : days <= 31 ? 'month' : days <= 186 ? 'semester' : 'year';

export const plansOf = ({ id: pupil }: UserInfo): RoomPlan[] =>
  [...plans(pupil).values()].map((plan) => ({
    id: plan.id,
    name: plan.name,
    type: planTypeOf(lengthOf(plan)),
  }));

function planSource(id: number, { id: pupil }: UserInfo): WordSource {
  const plan = plans(pupil).get(id);
  if (!plan) throw new Refusal('请选择计划');
  const own = new Set(plan.words);
  const fits: Fits = ({ spelling }) => own.has(spelling);
  const levels = new Set(words.filter(fits).map(({ level }) => level));
  return source({ plan_id: id }, [plan.name, 'Study Plan'], [...levels], fits);
}

/** The first groups of a game's own list: what rooms made by the server play with. */
export const commonSources = (alias: GameAlias) =>
  groupsOf(listOf(alias))
    .slice(0, 3)
    .map((one) => groupSource(one, alias));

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
    const chosen = findLibrary(type_id);
    if (!chosen) throw new Refusal('请选择组别');
    const { name, enName, ratings } = chosen;
    const wanted = String(ciku_ratings ?? '').split(',');
    if (!ratings.some((rating) => wanted.includes(rating))) throw new Refusal('请至少选择一个词库等级');
    const levels = new Set(words.filter((word) => wanted.includes(ratingOf(word))).map(({ level }) => level));
    return source({ ciku_type, type_id, ciku_ratings }, [name, enName], [...levels], chosen.fits);
  }
  return sourceOf(matchType, type_id, request);
}
