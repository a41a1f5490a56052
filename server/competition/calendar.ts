import { KeptMap } from '../store/index.ts';
import { allStages, stages, type Contest, type Stage } from './contests.ts';
import { hasPlayers, playersOf } from './entries.ts';
import { endMatch, isLed, isOver, lead, startMatch, stateOf, today } from './matches.ts';
import { beginAfresh } from './rankings.ts';
import { renewSignUps } from './signUps.ts';

/** The date of each event to which its current matches and sign-ups belong. */
const dates = new KeptMap<number, string>('dates of events');

/** A past event has no next date that would end its matches. */
for (const [id, stage] of allStages) if (!stages.has(id) && stateOf(stage).status === 1) endMatch(stage);

const wasHeld = (contest: Contest) => isOver(contest) || contest.stages.some(hasPlayers);

/**
 * The past date of an event whose matches and sign-ups still belong to that date. Undefined otherwise, and if the event
 * has no next date.
 */
export function pastDateOf(contest: Contest) {
  const date = dates.get(contest.id);
  return date && date < today() && contest.day >= today() && wasHeld(contest) ? date : undefined;
}

/**
 * Begins an event again when its date is past. Every request that shows or changes an event calls this first. If an
 * organiser leads the event, it begins again only at the desk, because it may take place on another day.
 */
export function moveOn(contest: Contest) {
  const { id, stages, day } = contest;
  if (day < today()) return; // a fixed date has no next one
  const date = dates.get(id) ?? '';
  if (date >= today()) {
    if (day < date) dates.set(id, day); // the event was moved to an earlier date
    return;
  }
  if (pastDateOf(contest)) {
    if (isLed(contest)) return;
    const players = stages.flatMap((stage) => playersOf(stage));
    renewSignUps(contest, new Set(players.flatMap(([userId, { hasBegun }]) => (hasBegun ? userId : []))));
    // From the last stage to the first, because each stage counts the points of the stages before it.
    stages.toReversed().forEach(beginAfresh);
  }
  dates.set(id, day);
}

/** The organiser takes an event over or gives it back. Past results stay until the next morning. */
export function setLed(contest: Contest, isOn: boolean) {
  if (!isOn && isLed(contest) && pastDateOf(contest)) dates.set(contest.id, today());
  lead(contest, isOn);
}

/** Starts a match from the desk, which is possible before the first pupil has opened the event. */
export function startByHand(stage: Stage) {
  moveOn(stage.contest);
  startMatch(stage);
}

/** Begins a match again from the desk. If the event's date is past, the event takes place once more. */
export function beginAfreshByHand(stage: Stage) {
  const { contest } = stage;
  moveOn(contest);
  beginAfresh(stage);
  if (pastDateOf(contest)) dates.set(contest.id, contest.day);
}
