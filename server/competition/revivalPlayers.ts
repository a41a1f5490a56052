import { refusedCode } from '../../contract/index.ts';
import { Refusal } from '../http/handlers.ts';
import { keptMaps } from '../store/index.ts';
import { contestById, isLastStage, type Contest, type Stage } from './contests.ts';
import { allEntries, isWithdrawn, playerIn, playersOf } from './entries.ts';
import { groupsOfGrades } from './gradeGroups.ts';
import { dayOf, hasRobots, isLed, today } from './matches.ts';
import { playedAt } from './play.ts';
import { promotedIn } from './rankings.ts';

interface DrawnCode {
  drawnAt: number;
  /** The event in which the pupil was out. Undefined if the organiser has entered the pupil's phone number. */
  event?: number;
}

/**
 * The codes that the desk has drawn for the first phase of a revival. The codes themselves contain no secret, so anybody
 * could make one. Keys: the revival, and then the pupil.
 */
const codes = keptMaps<number, DrawnCode>('revival codes');

export const noteCode = (revival: Contest, userId: number, event?: Contest) =>
  void codes(revival.id).set(userId, { drawnAt: Date.now(), event: event?.id });

export const countCodes = (revival: Contest) => codes(revival.id).size;

/**
 * Called when an event gets its next date. A code ends if its pupil has played with it on an earlier day. All others
 * stay, because they can be for the next date.
 */
export function endCodes({ id, stages }: Contest) {
  for (const [userId, { drawnAt }] of codes(id)) {
    const isUsed = allEntries(userId).some(({ match, run, games }) => {
      const stage = stages.find((one) => one.id === match);
      const at = playedAt(games);
      return stage && !hasRobots(stage, run) && at >= drawnAt && dayOf(at) < today();
    });
    if (isUsed) codes(id).delete(userId);
  }
}

/** Tells which pupils can return from an event: those not promoted in its last match, and not withdrawn by a referee. */
function returnsFrom({ stages, grades }: Contest) {
  const promoted = groupsOfGrades(grades).map((group) => promotedIn(stages.find(isLastStage)!, group));
  return (userId: number) =>
    !promoted.some((group) => group.has(userId)) && !stages.some((stage) => isWithdrawn(stage, userId));
}

/** The pupils who have played in an event and can return in a revival. */
export function eliminatedFrom(event: Contest) {
  const matches = event.stages.filter(({ isAlwaysOpen }) => !isAlwaysOpen);
  const played = matches.flatMap((stage) => playersOf(stage).filter(([, { hasBegun }]) => hasBegun));
  return [...new Set(played.map(([userId]) => userId))].filter(returnsFrom(event));
}

/**
 * Whether a pupil still needs a code from the desk. This is so in the first phase of a revival that an organiser leads.
 * Players who have begun can finish it, and may play the second phase.
 */
export function lacksCode(stage: Stage, userId: number) {
  const { contest } = stage;
  if (contest.kind !== 'revival' || stage !== contest.stages[0] || !isLed(contest)) return false;
  if (playerIn(stage, userId)?.hasBegun) return false;
  const code = codes(contest.id).get(userId);
  const event = contestById(code?.event);
  // The pupil may have been promoted or withdrawn after the code was drawn.
  return !code || (event !== undefined && !returnsFrom(event)(userId));
}

export function checkCode(stage: Stage, userId: number, responseCode = refusedCode) {
  if (lacksCode(stage, userId)) throw new Refusal('请先到组委会领取复活赛二维码', responseCode);
}
