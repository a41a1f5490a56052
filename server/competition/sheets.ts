import type { StageResult } from '../../contract/records/results.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Stage } from './contests.ts';
import { entryIn, isDone, keepEntry, latestEntry, type Entry } from './entries.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { stateOf } from './matches.ts';
import { pointsOf, readSet, resultsOf, solveGame, takeSet, type PlayedGame } from './play.ts';
import { refusal } from './refusal.ts';

/*
 * In a series anybody can check in as somebody else who knows his phone number. So each login has its own sheet for a
 * player: one that is handed in leaves open what lies on other devices by then, and the best of them counts.
 */

const minute = 60_000;
const missed = '比赛已结束，您没有参加这场比赛';

/** Notes that a device gets the questions of a round. A set without a point keeps nobody out who comes later. */
export function openSheet(entry: Entry, player: UserInfo, login: number) {
  if (entry.sheets?.[login] || (entry.handedInAt && pointsOf(entry.games) > 0)) return;
  entry.sheets = { ...entry.sheets, [login]: 'open' };
  keepEntry(player.id, entry);
}

/** The games of a player as one of his devices knows them. */
export const gamesOn = ({ games, handedInAt, sheets }: Entry, login: number): PlayedGame[] =>
  handedInAt && sheets?.[login] === 'open'
    ? games.map((game) => ({ ...game, status: 0, answers: [], endedAt: undefined, isSolved: false }))
    : games;

function closeSheet(entry: Entry, login: number) {
  entry.sheets = { ...entry.sheets, [login]: 'closed' };
}

/** Whoever was playing when the match ended may finish, and his line may be bad. */
export function isTooLate(stage: Stage, games: PlayedGame[]) {
  const { status, endedAt = 0, isCalledIn } = stateOf(stage);
  const toPlay = games.reduce((sum, { seconds, questions }) => sum + (seconds + 5) * questions.length, 0);
  return status === 2 && Date.now() > endedAt + (isCalledIn ? 0 : toPlay * 1000) + 10 * minute;
}

/** Takes all answers of a points round. A set that comes again changes nothing. */
export function handIn(stage: Stage, player: UserInfo, login: number, user_answer: unknown) {
  const entry = latestEntry(stage, player.id);
  const { status } = stateOf(stage);
  if (!entry) throw refusal(status === 2 ? '比赛已结束' : '没有找到您的答题信息');
  const games = gamesOn(entry, login);
  const set = readSet(entryIn(stage, player.id) ? games : [], user_answer);
  if (games.every((game) => game.status === 2)) return null;
  if (status === 0) throw refusal('比赛未开始');
  if (isTooLate(stage, games)) throw refusal('比赛已结束，无法再提交答案');

  takeSet(games, set);
  if (pointsOf(games) > pointsOf(entry.games)) entry.games = games;
  closeSheet(entry, login);
  keepEntry(player.id, entry);
  return null;
}

/** Somebody who is done has another sheet, on this device. */
export function hasOpenSheet(stage: Stage, entry: Entry, login: number) {
  const games = gamesOn(entry, login);
  return games !== entry.games && !isTooLate(stage, games);
}

/** Whether a player has finished, as the device knows on which he asks. */
export function isDoneOn(stage: Stage, userId: number, login: number) {
  const entry = entryIn(stage, userId);
  return entry !== undefined && !hasOpenSheet(stage, entry, login) && isDone(stage, userId);
}

/** Whoever sees the solutions has to be done, and stays so. */
export function closeFor(stage: Stage, player: UserInfo, login: number, entry: Entry) {
  if (entryIn(stage, player.id) === entry && !isDoneOn(stage, player.id, login))
    throw refusal(stateOf(stage).status === 2 ? missed : '完成比赛后才能查看答题结果');
  if (entry.games.every(({ isSolved }) => isSolved)) return;
  entry.games.forEach(solveGame);
  closeSheet(entry, login);
  keepEntry(player.id, entry);
}

/** What a player has answered, and what it has earned. */
export function resultOf(stage: Stage, player: UserInfo, login: number): StageResult {
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal(stateOf(stage).status === 2 ? missed : '暂无答题记录');
  closeFor(stage, player, login, entry);
  return {
    match_type: stage.match_type,
    user_match_info: { point: pointsOf(entry.games) },
    user_event_info: { username: player.username },
    grades_info: { title: sourceOfGroup(entry.group).name },
    user_answer: resultsOf(entry.games),
  };
}
