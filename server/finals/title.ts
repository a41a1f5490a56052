import { isWithdrawn, playersOf } from '../competition/entries.ts';
import type { Final } from './final.ts';

/**
 * Whether a championship can have a champion. Robots are no rivals: a pupil who plays alone after others of the grade
 * group have played wins no title. After a restart, the players of an interrupted match may come back one by one, and
 * each of them can still win.
 *
 * `hasOthersBefore`: players of an earlier match are still there. Their match begins later if the referee sits down while
 * the pupils are coming in.
 */
export function canHaveChampion(
  { id, origin, stage, group }: Final,
  pupils: number,
  hasOthersBefore: boolean,
) {
  if (pupils > 1) return true;
  const players = playersOf(stage).filter(([, player]) => player.group === group);
  const hadRivals = origin !== id && players.filter(([, { final }]) => final === origin).length > 1;
  const isLate = players.some(
    ([player, { final = Infinity }]) => final < origin && !isWithdrawn(stage, player),
  );
  return hadRivals || !(isLate || hasOthersBefore);
}
