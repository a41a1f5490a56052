import type { ResultSection, StageResult } from '../../contract/records/results.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Stage } from './contests.ts';
import { entryIn, keepEntry, latestEntry, type Entry } from './entries.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { stateOf } from './matches.ts';
import { pointsOf, readSet, resultsOf, solveGame, takeSet } from './play.ts';
import { gamesOn, hidesAnswers, isTooLate, knowsAnswers, progressOn, takesNewSheets } from './progress.ts';
import { refusal } from './refusal.ts';

const missed = '比赛已结束，您没有参加这场比赛';

function mark(entry: Entry, login: number, sheet: 'open' | 'closed') {
  entry.sheets = { ...entry.sheets, [login]: sheet };
  entry.sheetsAt = Date.now();
}

/** Notes that a device has received the questions of a round. */
export function openSheet(entry: Entry, player: UserInfo, login: number) {
  if (entry.sheets?.[login] || !takesNewSheets(entry)) return;
  mark(entry, login, 'open');
  keepEntry(player.id, entry);
}

/** Stores all answers of a points round. A repeated set changes nothing. */
export function handIn(stage: Stage, player: UserInfo, login: number, user_answer: unknown) {
  const entry = latestEntry(stage, player.id);
  const { status } = stateOf(stage);
  if (!entry) throw refusal(status === 2 ? '比赛已结束' : '没有找到您的答题信息');
  const set = readSet(entryIn(stage, player.id) ? entry.games : [], user_answer);
  if (entry.handedInAt && entry.sheets?.[login] !== 'open') return null;
  if (status === 0) throw refusal('比赛未开始');
  if (isTooLate(stage, entry.games)) throw refusal('比赛已结束，无法再提交答案');
  if (knowsAnswers(entry)) throw refusal('正确答案已公布，无法再提交答案');

  const games = gamesOn(stage, entry, login);
  takeSet(games, set);
  if (pointsOf(games) > pointsOf(entry.games)) entry.games = games;
  mark(entry, login, 'closed');
  keepEntry(player.id, entry);
  return null;
}

/** All answers of a player with the right ones. After this, no further answer of the player counts. */
export function answersOf(stage: Stage, player: UserInfo, login: number, entry: Entry): ResultSection[] {
  const progress = progressOn(stage, entry, login);
  if (progress !== 'done') throw refusal(progress === 'missed' ? missed : '完成比赛后才能查看答题结果');
  if (hidesAnswers(stage, entry, player.id, login)) return [];
  if (!entry.games.every(({ isSolved }) => isSolved)) {
    entry.games.forEach(solveGame);
    mark(entry, login, 'closed');
    keepEntry(player.id, entry);
  }
  return resultsOf(entry.games);
}

/** The answers of a player in a stage, with the points. */
export function resultOf(stage: Stage, player: UserInfo, login: number): StageResult {
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal(stateOf(stage).status === 2 ? missed : '暂无答题记录');
  return {
    match_type: stage.match_type,
    user_match_info: { point: pointsOf(entry.games) },
    user_event_info: { username: player.username },
    grades_info: { title: sourceOfGroup(entry.group).name },
    user_answer: answersOf(stage, player, login, entry),
  };
}
