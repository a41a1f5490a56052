import { optional, picklist } from 'valibot';
import { gameAliases, gameTable, groupLists, type GameAlias } from '../../contract/games.ts';
import type { RoomPlan, RoomRequest } from '../../contract/records/room.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { read, text } from '../http/body.ts';
import { Refusal } from '../http/handlers.ts';
import { groups, groupsOf, levelsNear, type Group } from '../library/groups.ts';
import { findLibrary, ratingOf, type Fits } from '../library/libraries.ts';
import { chooseOrigin } from '../library/origins.ts';
import { lengthOf, plans } from '../plans/index.ts';
import { shuffled } from '../random.ts';
import { levels, words, type Level, type Word } from '../words/index.ts';
import { originNames } from '../words/names.ts';

/** The words of a room, with the name that the room shows. */
export interface WordSource {
  name: string;
  enName: string;
  /** The school levels of the source. Games with puzzles or characters choose them by these levels. */
  levels: readonly Level[];
  /** The language of origin, when all words have the same. */
  origin?: string;
  /** Whether a word belongs to the pupil's own choice. These words come before those that fill up a short list. */
  isOwn: Fits;
  /**
   * Returns `count` random words, `harder` school levels above the source's own. The pupil's own words come first, then
   * words of the same theme from other levels, then any others.
   */
  pick: (count?: number, harder?: number) => Word[];
  /** The request from which `sourceFor` makes the same source again. */
  asked: Partial<RoomRequest>;
  /** For groups of many school years: the same source, with words near the school years of the given players first. */
  suitedTo?: (grades: string[]) => WordSource;
}

/** Enough words for any game, also for games that choose among them. */
const enough = 60;
const highestLevel = levels.at(-1)!;

/** The words of some school levels. The lists are cached, because thousands of rooms need the same few. */
const lists = new Map<string, Word[]>();
function wordsAt(wanted: readonly Level[]) {
  const key = wanted.join();
  const found = lists.get(key) ?? words.filter(({ byEar, level }) => byEar && wanted.includes(level));
  lists.set(key, found);
  return found;
}

function source(
  asked: Partial<RoomRequest>,
  [name, enName]: [string, string],
  own: readonly Level[],
  fits: Fits = () => true,
): WordSource {
  /** Lists of possible words, the most suitable first. A word can be in several lists. */
  function* nearestFirst(harder: number) {
    const wanted = own.map((level) => Math.min(highestLevel, level + harder));
    const farFrom = (level: Level) => Math.min(...wanted.map((one) => Math.abs(one - level)));
    const at = (far: number) => wordsAt(levels.filter((level) => farFrom(level) === far));
    yield at(0).filter(fits);
    if (harder > 0) yield wordsAt(own).filter(fits);
    for (let far = 1; far < levels.length + 2; far++) yield [...at(far).filter(fits), ...at(far - 2)];
  }
  const pick = (count = enough, harder = 0) => {
    const picked = new Set<Word>();
    for (const near of nearestFirst(harder)) {
      const fresh = picked.size > 0 ? near.filter((word) => !picked.has(word)) : near;
      for (const word of shuffled(fresh, count - picked.size)) picked.add(word);
      if (picked.size >= count) break;
    }
    return [...picked];
  };
  return { name, enName, levels: own, isOwn: (word) => own.includes(word.level) && fits(word), pick, asked };
}

/** Sorts the pupil's own words before others. Within both parts, those that suit the game come first. */
export const ownFirst =
  ({ isOwn }: Pick<WordSource, 'isOwn'>, suits: Fits) =>
  (one: Word, other: Word) =>
    Number(isOwn(other)) - Number(isOwn(one)) || Number(suits(other)) - Number(suits(one));

/** The id of the list of groups that a game offers. */
export const listOf = (alias: GameAlias) => groupLists[gameTable[alias].groups];

const difficulties = ['初选级', '复选级', '城市级', '全国级'];

/** A higher difficulty uses words of higher school levels. The word origins game uses words of one language only. */
function groupSource(group: Group, game?: GameAlias, asked: Asked = {}): WordSource {
  const { id, name, enName, desc } = group;
  const harder = Math.max(0, difficulties.indexOf(asked.pcjj_level ?? ''));
  const raised = (own: Level[]) => [
    ...new Set(own.map((level) => Math.min(highestLevel, level + harder) as Level)),
  ];
  const hasOrigin = game !== undefined && gameTable[game].byOrigin;
  const origin = hasOrigin ? chooseOrigin(raised(group.levels), asked.origins) : undefined;
  const request = { type_id: id, matchType: game, pcjj_level: asked.pcjj_level, origins: origin };
  const fits: Fits = (word) => !origin || word.origin === origin;
  const from = (own: Level[]): WordSource => ({
    ...source(request, [name, enName], raised(own), fits),
    origin: origin && originNames[origin],
    suitedTo: desc === 'mix' ? undefined : (grades) => from(levelsNear(grades, group)),
  });
  return from(group.levels);
}
type Asked = Pick<RoomRequest, 'pcjj_level' | 'origins'>;

const planTypeOf = (days: number) =>
  days <= 7 ? 'week' : days <= 31 ? 'month' : days <= 186 ? 'semester' : 'year';

/** The newest plans come first, because pages show only the beginning of the list. */
export const plansOf = ({ id: pupil }: UserInfo): RoomPlan[] =>
  [...plans(pupil).values()].reverse().map((plan) => ({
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

/** The first groups of a game's list. Rooms that the server opens use these. */
export const commonSources = (alias: GameAlias) =>
  groupsOf(listOf(alias))
    .slice(0, 3)
    .map((one) => groupSource(one, alias));

/** The source for one of the groups that a game offers. */
export function sourceOf(game: GameAlias | undefined, id: unknown, asked?: Asked) {
  const chosen = Object.values(groups)
    .flat()
    .find((group) => group.id === Number(id));
  if (!chosen) throw new Refusal('请选择组别');
  return groupSource(chosen, game, asked);
}

const wanted = {
  plan_id: text,
  ciku_type: text,
  ciku_ids: text,
  type_id: text,
  ciku_ratings: text,
  pcjj_level: text,
  origins: text,
  matchType: optional(picklist(gameAliases)),
};

/** The source for the request of a creation page, or for a room that is opened again. */
export function sourceFor(sent: object, user: UserInfo): WordSource {
  const request = read(sent, wanted);
  const { plan_id, ciku_type, ciku_ids, ciku_ratings, matchType } = request;
  const type_id = request.type_id || ciku_ids;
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
