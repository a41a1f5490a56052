import type { RoomAnswerItem, RoomRankEntry } from '../../contract/records/room.ts';
import type { BestPlayer, BestPlayers } from '../../contract/rooms.ts';
import type { Seat } from './seat.ts';

/** The result of a match, calculated from the answers that were really given. */
export interface Outcome {
  /** The players, the best one first. */
  ranking: RoomRankEntry[];
  /** All answers in the order of play. Missing where the ranking contains everything. */
  answers?: (RoomAnswerItem & { user_id: number })[];
}

interface Score {
  seat: Seat;
  /** The number that decides the match: right answers, or points for words. */
  count: number;
  /** True for a player who had finished before he left. His result counts. */
  isDone?: boolean;
  /** Fields that only this game's ranking page shows. */
  more?: Partial<RoomRankEntry>;
}

const hasGivenUp = ({ seat, isDone }: Score) => seat.hasLeft && !isDone;

/**
 * Ranks the players by their counts. A single best player earns 3 points, and the others earn 1. If several share the
 * first place, all earn 1. If no player was right, no player earns points. A player who has left is last and earns
 * nothing.
 */
export function rank(scores: Score[]): RoomRankEntry[] {
  const ranked = scores.toSorted(
    (one, two) => Number(hasGivenUp(one)) - Number(hasGivenUp(two)) || two.count - one.count,
  );
  const here = ranked.filter((score) => !hasGivenUp(score));
  const best = here.filter(({ count }) => count > 0 && count === here[0]!.count);
  return ranked.map((score) => {
    const { seat, count, more } = score;
    const isBest = best.includes(score);
    const points = hasGivenUp(score) || best.length === 0 ? 0 : isBest && best.length === 1 ? 3 : 1;
    const { id, userId: user_id, username } = seat;
    const names = { id, user_id, username, user_group_info: { username } };
    return { ...names, yousheng: isBest ? 1 : 0, yes_num: count, score: points, point: points, ...more };
  });
}

/** The winners, in the form that pages request after a match. */
export function bestOf({ ranking }: Outcome): { _best_user_info?: BestPlayer; best_user_list: BestPlayers } {
  const best = ranking.filter(({ yousheng }) => yousheng === 1);
  return {
    _best_user_info: best[0] && { user_id: best[0].user_id, yes_num: best[0].yes_num ?? 0 },
    best_user_list: { bast_user_ids: best.map(({ user_id }) => user_id) },
  };
}

/** The value of a point, by the school levels of a room's words. Junior school begins with level 5. */
export function weightOf(levels: readonly number[]) {
  const middle = levels.reduce((sum, level) => sum + level, 0) / levels.length;
  return middle >= 7 ? 3 : middle >= 5 ? 2 : 1;
}

/** Multiplies the points of all players who were right at least once, because hard words earn more. */
export const weigh = ({ ranking, ...outcome }: Outcome, weight: number): Outcome => ({
  ...outcome,
  ranking: ranking.map((entry) => {
    const { score, point, yes_num } = entry;
    const worth = (points?: number) => points && points * (yes_num ? weight : 1);
    return { ...entry, score: worth(score), point: worth(point) };
  }),
});

/** Practice earns no points. */
export const withoutPoints = ({ ranking, ...outcome }: Outcome): Outcome => ({
  ...outcome,
  ranking: ranking.map((entry) => ({ ...entry, score: undefined, point: undefined })),
});
