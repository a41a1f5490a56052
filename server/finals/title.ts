import type { FinalStage } from '../competition/contests.ts';
import { isWithdrawn, playersOf } from '../competition/entries.ts';
import { hasRobots, runOf } from '../competition/matches.ts';
import type { Final } from './final.ts';
import type { Referee } from './referee.ts';

/** Whether a match that begins now is led by an organiser, who has started the stage, or by a referee. */
export const isSupervised = (stage: FinalStage, referee: Referee) =>
  referee.isThere || !hasRobots(stage, runOf(stage));

/**
 * Whether a championship can have a champion. Without supervision, pupils play one by one on different days, and each of
 * them can win. In a supervised match robots are no rivals: a pupil who plays alone after others of the grade group have
 * played wins no title. After a restart, the players of an interrupted match may come back one by one, and each of them
 * can still win.
 *
 * `hasOthersBefore`: players of an earlier match are still there. Their match begins later if the referee sits down while
 * the pupils are coming in.
 */
export function canHaveChampion(
  { id, origin, wasSupervised, stage, group }: Final,
  pupils: number,
  hasOthersBefore: boolean,
) {
  if (!wasSupervised || pupils > 1) return true;
  const players = playersOf(stage).filter(([, player]) => player.group === group);
  const hadRivals = origin !== id && players.filter(([, { final }]) => final === origin).length > 1;
  const isLate = players.some(
    ([player, { final = Infinity }]) => final < origin && !isWithdrawn(stage, player),
  );
  return hadRivals || !(isLate || hasOthersBefore);
}
