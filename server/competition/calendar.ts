import { dateOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import { KeptMap } from '../store/index.ts';
import type { Contest, Stage } from './contests.ts';
import { hasPlayers, playersOf } from './entries.ts';
import { hasPassed, isLed, isOver, lead, startMatch, today } from './matches.ts';
import { beginAfresh } from './rankings.ts';
import { endCodes } from './revivalPlayers.ts';
import { renewSignUps } from './signUps.ts';

/** The date of each event to which its current matches and sign-ups belong. */
const dates = new KeptMap<number, string>('dates of events');

const wasHeld = (contest: Contest) => isOver(contest) || contest.stages.some(hasPlayers);

/**
 * The past date of an event whose matches and sign-ups still belong to that date, although the event has a next one.
 * Undefined otherwise.
 */
export function pastDateOf(contest: Contest) {
  const date = dates.get(contest.id);
  return date && date < today() && contest.day >= today() && wasHeld(contest) ? date : undefined;
}

function goToNextDate(contest: Contest) {
  endCodes(contest);
  dates.set(contest.id, contest.day);
}

/**
 * Begins an event again when its date is past. Every request that shows or changes an event calls this first. If an
 * organiser leads the event, it begins again only at the desk, because it may take place on another day.
 */
export function moveOn(contest: Contest) {
  const { id, stages, day } = contest;
  const date = dates.get(id) ?? '';
  const isNow = date >= today() && date <= dateOf(Date.now());
  if (date === day || isNow) return;
  if (pastDateOf(contest)) {
    if (isLed(contest)) return;
    const players = stages.flatMap((stage) => playersOf(stage));
    renewSignUps(contest, new Set(players.flatMap(([userId, { hasBegun }]) => (hasBegun ? userId : []))));
    // From the last stage to the first, because each stage counts the points of the stages before it.
    stages.toReversed().forEach(beginAfresh);
  }
  goToNextDate(contest);
}

/** The organiser takes an event over or gives it back. Past results stay until the next morning. */
export function setLed(contest: Contest, isOn: boolean) {
  if (!isOn && isLed(contest) && pastDateOf(contest)) dates.set(contest.id, today());
  lead(contest, isOn);
}

/** The reason why an event cannot take place now. Undefined if it can. */
export const whyNotNow = (contest: Contest) =>
  hasPassed(contest)
    ? '日期已过，要补办请先打开“由我来开赛” the date has passed; to hold the event later, first switch on “I start the matches”'
    : undefined;

function checkDate(contest: Contest) {
  const reason = whyNotNow(contest);
  if (reason) throw new Refusal(`${contest.name}: ${reason}`);
}

/** Starts a match from the desk, which is possible before the first pupil has opened the event. */
export function startByHand(stage: Stage) {
  checkDate(stage.contest);
  moveOn(stage.contest);
  startMatch(stage);
}

/** Begins a match again from the desk. If the event's date is past, the event takes place once more. */
export function beginAfreshByHand(stage: Stage) {
  const { contest } = stage;
  checkDate(contest);
  moveOn(contest);
  beginAfresh(stage);
  if (pastDateOf(contest)) goToNextDate(contest);
}
