import { busyCode } from '../../contract/index.ts';
import type { MatchPushMessage } from '../../contract/matches.ts';
import { dateOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { KeptMap, keptMaps, keptRecord } from '../store/index.ts';
import { isPast, type Contest, type Stage } from './contests.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { knownGames, setPaper, type GamePaper } from './paper.ts';
import { makeRivals, type Rival } from './rivals.ts';

/** The organiser's settings for all competitions. */
export const rules = keptRecord('competition rules', {
  /** Seconds of game time from the first player in a lobby to the start. 0: the organiser starts the match. */
  secondsToStart: 10,
  isBusy: false,
  promotesNobody: false,
  isSignUpOpen: false,
  /** The hub's tile for the tour opens the list of all events. */
  listsTour: true,
});

/** Refuses all requests while the organiser tests an overloaded server. */
export function refuseWhenBusy() {
  if (rules.isBusy) throw new Refusal('当前访问人数较多，请稍后重试', busyCode);
}

interface MatchState {
  /** Increased when the match begins again. */
  run: number;
  /** 0 not started, 1 running, 2 finished. */
  status: 0 | 1 | 2;
  endedAt?: number;
  /** The organiser has stopped the match, and all players had to submit their answers. */
  isCalledIn: boolean;
  /** The results of this run are published. */
  isPublished: boolean;
}

const states = new KeptMap<number, MatchState>('matches');

const storedState = ({ id, isAlwaysOpen }: Stage): MatchState =>
  states.get(id) ?? { run: 1, status: isAlwaysOpen ? 1 : 0, isCalledIn: false, isPublished: false };

export const runOf = (stage: Stage) => storedState(stage).run;

/** A day lasts until four in the morning, so that late players can finish. */
export const dayOf = (time: number) => dateOf(time - 4 * 3600_000);
export const today = () => dayOf(Date.now());

/** Whether an event had a fixed date, which has passed. If an organiser leads the event, it may take place later. */
export const hasPassed = (contest: Contest) => contest.day < today() && !isLed(contest);

/** All matches of an event are over when it no longer takes place. */
export function stateOf(stage: Stage): MatchState {
  const state = storedState(stage);
  const isGone = isPast(stage.contest) || hasPassed(stage.contest);
  return isGone ? { ...state, status: 2, isPublished: true } : state;
}

/** An event is over when its first match has ended, because new players can no longer begin. */
export const isOver = ({ stages }: Contest) => stateOf(stages[0]!).status === 2;

type Listener = (stage: Stage, push: MatchPushMessage) => void;
const listeners = new Set<Listener>();

/** Adds a listener for the messages to all players of a match. */
export const onPush = (listener: Listener) => void listeners.add(listener);

/** The message for players who connect after it was sent. */
export function lastPush(stage: Stage): MatchPushMessage | undefined {
  const { status, isCalledIn } = stateOf(stage);
  const content = isCalledIn ? 'submit_all' : status === 1 ? '开始比赛' : undefined;
  return content && { match_id: stage.id, content };
}

function tell(stage: Stage, content?: string) {
  for (const listener of listeners) listener(stage, { match_id: stage.id, ...(content && { content }) });
}

function change(stage: Stage, state: Partial<MatchState>, content?: string) {
  callOff(stage);
  states.set(stage.id, { ...storedState(stage), ...state });
  tell(stage, content);
}

/**
 * Runs that were started while an organiser led the event. Robots do not take part in them, so they cannot win medals
 * there.
 */
const withoutRobots = new KeptMap<string, true>('matches without robots');
export const hasRobots = ({ id }: Stage, run: number) => !withoutRobots.has(`${id} ${run}`);

/** Starts a match. This also works after the end, for late players, until the results are published. */
export function startMatch(stage: Stage) {
  const { status, isPublished, run } = stateOf(stage);
  if (status === 1 || isPublished) return;
  if (isLed(stage.contest)) withoutRobots.set(`${stage.id} ${run}`, true);
  // After the end, a message without content makes the lobbies reload their data.
  change(stage, { status: 1, endedAt: undefined, isCalledIn: false }, status === 0 ? '开始比赛' : undefined);
}

function checkStarted(stage: Stage) {
  if (stateOf(stage).status === 0) throw new Refusal(`${stage.name}还没有开始 The match has not started.`);
}

/** Ends a match. Players who have begun can finish all their games, and no others can begin. */
export function endMatch(stage: Stage) {
  checkStarted(stage);
  if (stateOf(stage).status !== 2) change(stage, { status: 2, endedAt: Date.now() });
}

/** Ends a match at once. All players have to submit their answers. */
export function callIn(stage: Stage) {
  checkStarted(stage);
  change(stage, { status: 2, endedAt: Date.now(), isCalledIn: true }, 'submit_all');
}

/** Publishes the results. After this, no late players can be admitted. */
export function publish(stage: Stage) {
  checkStarted(stage);
  change(stage, { isPublished: true });
}

/** Begins a new run, with new words and without results. */
export function openNextRun(stage: Stage) {
  const { run } = stateOf(stage);
  tell(stage, 'submit_all'); // players may still be finishing after the end, and have a seat in a final before the start
  change(stage, {
    run: run + 1,
    status: stage.isAlwaysOpen ? 1 : 0,
    endedAt: undefined,
    isCalledIn: false,
    isPublished: false,
  });
}

/** Events that an organiser has taken over. Their matches start only at the desk. */
const led = new KeptMap<number, true>('events with an organiser');

export const isLed = ({ id }: Contest) => led.has(id);

export function lead(contest: Contest, isOn: boolean) {
  if (isOn) led.set(contest.id, true);
  else led.delete(contest.id);
  if (isOn) contest.stages.forEach(callOff);
}

/** The timers of matches that start automatically. */
const starts = new Map<number, NodeJS.Timeout>();

function callOff({ id }: Stage) {
  clearTimeout(starts.get(id));
  starts.delete(id);
}

export const startsByItself = ({ contest }: Stage) => rules.secondsToStart > 0 && !isLed(contest);

/** Called when a player waits for a match. Without an organiser, the match starts after a while. */
export function expectStart(stage: Stage) {
  const { secondsToStart } = rules;
  if (stateOf(stage).status !== 0 || starts.has(stage.id) || !startsByItself(stage)) return;
  const start = () => startMatch(stage);
  starts.set(stage.id, setTimeout(start, (secondsToStart * 1000) / settings.gameSpeed).unref());
}

/**
 * The games for all players of a grade group, and the results of the robots. They stay stored for the results of
 * earlier runs.
 */
interface Paper {
  games: GamePaper[];
  unknown?: GamePaper[];
  rivals: Rival[];
  /** No player has received it yet. */
  isFresh?: boolean;
}
/**
 * Each paper has a map of its own, so that old papers need not be in memory. The key is repeated inside for
 * compatibility with earlier versions.
 */
const papers = keptMaps<string, Paper>('match papers', knownGames);

const kindsIn = (games: Pick<GamePaper, 'alias'>[]) => games.map(({ alias }) => alias).join();

const keyOf = (stage: Stage, group: number, run = runOf(stage)) => `${stage.id} ${run} ${group}`;

/**
 * The paper of a run and a grade group. If the stage's plans have changed and no player has received the paper, a new
 * one is made.
 */
export function paperOf(stage: Stage, group: number, run?: number): Paper {
  const key = keyOf(stage, group, run);
  const known = papers(key).get(key);
  if (known && !(known.isFresh && kindsIn(known.games) !== kindsIn(stage.plans))) return known;
  const games = setPaper(sourceOfGroup(group), stage.plans);
  const paper = { games, rivals: makeRivals(games), isFresh: true };
  papers(key).set(key, paper);
  return paper;
}

/** The games for a player who enters. After this, the paper does not change. */
export function takePaper(stage: Stage, group: number) {
  const paper = paperOf(stage, group);
  const key = keyOf(stage, group);
  if (paper.isFresh) papers(key).set(key, { ...paper, isFresh: false });
  return paper.games;
}
