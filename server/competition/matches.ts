import { busyCode } from '../../contract/index.ts';
import type { MatchPushMessage } from '../../contract/matches.ts';
import { Refusal } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { KeptMap, keptMaps, keptRecord } from '../store/index.ts';
import type { Contest, Stage } from './contests.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { knownGames, setPaper, type GamePaper } from './paper.ts';
import { makeRivals, type Rival } from './rivals.ts';

/** What whoever runs the competitions has decided for all of them. */
export const rules = keptRecord('competition rules', {
  /** Game seconds from the first player in a lobby to the start; 0 waits for the organiser. */
  secondsToStart: 10,
  isBusy: false,
  promotesNobody: false,
  isSignUpOpen: false,
  /** The hub's banner for the tour opens the list of all events. */
  listsTour: true,
});

/** Whoever asks has to wait while all want something at once. */
export function refuseWhenBusy() {
  if (rules.isBusy) throw new Refusal('当前访问人数较多，请稍后重试', busyCode);
}

interface MatchState {
  /** Raised when the match begins afresh. */
  run: number;
  /** 0 not started, 1 running, 2 finished. */
  status: 0 | 1 | 2;
  endedAt?: number;
  /** The organiser has called in all answers. */
  isCalledIn: boolean;
  /** The results of this run are out. */
  isPublished: boolean;
}

const states = new KeptMap<number, MatchState>('matches');

export const stateOf = ({ id, isAlwaysOpen }: Stage): MatchState =>
  states.get(id) ?? { run: 1, status: isAlwaysOpen ? 1 : 0, isCalledIn: false, isPublished: false };

/** Nobody can begin an event any more whose first match has ended. */
export const isOver = ({ stages }: Contest) => stateOf(stages[0]!).status === 2;

type Listener = (stage: Stage, push: MatchPushMessage) => void;
const listeners = new Set<Listener>();

/** Hears what everybody should know who waits for a match or plays in it. */
export const onPush = (listener: Listener) => void listeners.add(listener);

/** What somebody has to hear who comes late. */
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
  states.set(stage.id, { ...stateOf(stage), ...state });
  tell(stage, content);
}

/** Runs of matches that an organiser has started in an event of his own: no robots play there, or win his medals. */
const withoutRobots = new KeptMap<string, true>('matches without robots');
export const hasRobots = ({ id }: Stage, run: number) => !withoutRobots.has(`${id} ${run}`);

/** Also after its end, for those who came too late, as long as the results are not out. */
export function startMatch(stage: Stage) {
  const { status, isPublished, run } = stateOf(stage);
  if (status === 1 || isPublished) return;
  if (isLed(stage.contest)) withoutRobots.set(`${stage.id} ${run}`, true);
  // Lobbies that say "over" load anew when they hear that something has changed.
  change(stage, { status: 1, endedAt: undefined, isCalledIn: false }, status === 0 ? '开始比赛' : undefined);
}

function checkStarted(stage: Stage) {
  if (stateOf(stage).status === 0) throw new Refusal(`${stage.name}还没有开始 The match has not started.`);
}

/** Nobody begins any more. A player who has begun may finish all his games. */
export function endMatch(stage: Stage) {
  checkStarted(stage);
  if (stateOf(stage).status !== 2) change(stage, { status: 2, endedAt: Date.now() });
}

/** Everybody hands in what he has. */
export function callIn(stage: Stage) {
  checkStarted(stage);
  change(stage, { status: 2, endedAt: Date.now(), isCalledIn: true }, 'submit_all');
}

/** The results are out: nobody else can be let in. */
export function publish(stage: Stage) {
  checkStarted(stage);
  change(stage, { isPublished: true });
}

/** Other words, and no results yet. */
export function openNextRun(stage: Stage) {
  const { run, status } = stateOf(stage);
  if (status !== 0) tell(stage, 'submit_all'); // after the end some may still play
  change(stage, {
    run: run + 1,
    status: stage.isAlwaysOpen ? 1 : 0,
    endedAt: undefined,
    isCalledIn: false,
    isPublished: false,
  });
}

/** Events that an organiser has taken over: their matches wait for him. */
const led = new KeptMap<number, true>('events with an organiser');

export const isLed = ({ id }: Contest) => led.has(id);

export function lead(contest: Contest, isOn: boolean) {
  if (isOn) led.set(contest.id, true);
  else led.delete(contest.id);
  if (isOn) contest.stages.forEach(callOff);
}

/** Matches that are about to start by themselves. */
const starts = new Map<number, NodeJS.Timeout>();

function callOff({ id }: Stage) {
  clearTimeout(starts.get(id));
  starts.delete(id);
}

export const startsByItself = ({ contest }: Stage) => rules.secondsToStart > 0 && !isLed(contest);

/** Somebody who may play waits for a match: where no organiser is at hand, it starts by itself. */
export function expectStart(stage: Stage) {
  const { secondsToStart } = rules;
  if (stateOf(stage).status !== 0 || starts.has(stage.id) || !startsByItself(stage)) return;
  const start = () => startMatch(stage);
  starts.set(stage.id, setTimeout(start, (secondsToStart * 1000) / settings.gameSpeed).unref());
}

/** What all players of a grade group get, and the robots that play along. It stays for the results of earlier runs. */
interface Paper {
  games: GamePaper[];
  unknown?: GamePaper[];
  rivals: Rival[];
  /** Nobody has got it yet. */
  isFresh?: boolean;
}
/** Each lies alone below its own key, where earlier versions had it too: old ones need not be in memory. */
const papers = keptMaps<string, Paper>('match papers', knownGames);

const kindsIn = (games: Pick<GamePaper, 'alias'>[]) => games.map(({ alias }) => alias).join();

const keyOf = (stage: Stage, group: number, run = stateOf(stage).run) => `${stage.id} ${run} ${group}`;

/** As long as nobody plays with it, a paper follows the plans of its stage. */
export function paperOf(stage: Stage, group: number, run?: number): Paper {
  const key = keyOf(stage, group, run);
  const known = papers(key).get(key);
  if (known && !(known.isFresh && kindsIn(known.games) !== kindsIn(stage.plans))) return known;
  const games = setPaper(sourceOfGroup(group), stage.plans);
  const paper = { games, rivals: makeRivals(games), isFresh: true };
  papers(key).set(key, paper);
  return paper;
}

/** The games for somebody who begins to play. */
export function takePaper(stage: Stage, group: number) {
  const paper = paperOf(stage, group);
  const key = keyOf(stage, group);
  if (paper.isFresh) papers(key).set(key, { ...paper, isFresh: false });
  return paper.games;
}
