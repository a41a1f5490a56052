import type { RoomAnswerItem, RoomRankEntry } from '../../contract/records/room.ts';
import type { BestPlayer, BestPlayers } from '../../contract/rooms.ts';
import type { Seat } from './seat.ts';

/** How a match went: computed from what was really answered. */
export interface Outcome {
  /** The players, the best one first. */
  ranking: RoomRankEntry[];
  /** What was answered, in the order of play; without it the ranking says everything. */
  answers?: (RoomAnswerItem & { user_id: number })[];
}

interface Score {
  seat: Seat;
  /** What decides the match: right answers, or points for words. */
  count: number;
  /** He had done everything before he left: his result stands. */
  isDone?: boolean;
  /** What the game's ranking page shows of him. */
  more?: Partial<RoomRankEntry>;
}

const hasGivenUp = ({ seat, isDone }: Score) => seat.hasLeft && !isDone;

/**
 * Ranks players by what they got right. The sole best one earns 3 points and the others 1, as does everybody when the
 * first place is shared; nobody earns any when nobody was right. Whoever left stands last and earns nothing.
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

/** Who has won, as pages ask for it after a match. */
export function bestOf({ ranking }: Outcome): { _best_user_info?: BestPlayer; best_user_list: BestPlayers } {
  const best = ranking.filter(({ yousheng }) => yousheng === 1);
  return {
    _best_user_info: best[0] && { user_id: best[0].user_id, yes_num: best[0].yes_num ?? 0 },
    best_user_list: { bast_user_ids: best.map(({ user_id }) => user_id) },
  };
}

/** How much a point is worth, by the school levels of a room's words: those of junior school begin with the fifth. */
export function weightOf(levels: readonly number[]) {
  const middle = levels.reduce((sum, level) => sum + level, 0) / levels.length;
  return middle >= 7 ? 3 : middle >= 5 ? 2 : 1;
}

/** Hard words are worth the trouble, for everybody who has got some right. */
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
