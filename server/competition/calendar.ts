import { dateOf } from '../dates.ts';
import { KeptMap } from '../store/index.ts';
import type { Contest, Stage } from './contests.ts';
import { hasPlayers, playersOf } from './entries.ts';
import { isLed, isOver, lead, startMatch } from './matches.ts';
import { beginAfresh } from './rankings.ts';
import { renewSignUps } from './signUps.ts';

/** The date to which the matches and the sign-ups of each event belong. */
const dates = new KeptMap<number, string>('dates of events');

/** A day of competitions ends at four in the morning, when nobody is playing. */
const today = () => dateOf(Date.now() - 4 * 3600_000);

const wasHeld = (contest: Contest) => isOver(contest) || contest.stages.some(hasPlayers);

/** The date of an event that is past, as long as matches and sign-ups still belong to it. */
export function pastDateOf(contest: Contest) {
  const date = dates.get(contest.id);
  return date && date < today() && wasHeld(contest) ? date : undefined;
}

/**
 * Lets an event begin afresh when its date is past. Every call that shows or changes an event asks for this first. An
 * organiser may hold an event on another day, and begins afresh at the desk.
 */
export function moveOn(contest: Contest) {
  const { id, stages } = contest;
  if ((dates.get(id) ?? '') >= today()) return;
  if (pastDateOf(contest)) {
    if (isLed(contest)) return;
    const players = stages.flatMap((stage) => playersOf(stage));
    renewSignUps(contest, new Set(players.flatMap(([userId, { hasBegun }]) => (hasBegun ? userId : []))));
    // Each stage counts the points of those before it.
    stages.toReversed().forEach(beginAfresh);
  }
  dates.set(id, contest.day);
}

/** Takes an event over, or gives it back. What was played by then stays until the next morning. */
export function setLed(contest: Contest, isOn: boolean) {
  if (!isOn && isLed(contest) && pastDateOf(contest)) dates.set(contest.id, today());
  lead(contest, isOn);
}

/** For the desk, where a match may be started before the first pupil looks at it. */
export function startByHand(stage: Stage) {
  moveOn(stage.contest);
  startMatch(stage);
}

/** An organiser who begins a match of a past date afresh holds the event once more. */
export function beginAfreshByHand(stage: Stage) {
  const { contest } = stage;
  moveOn(contest);
  beginAfresh(stage);
  if (pastDateOf(contest)) dates.set(contest.id, contest.day);
}
