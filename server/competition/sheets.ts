import type { StageResult } from '../../contract/records/results.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Stage } from './contests.ts';
import { keepEntry, latestEntry } from './entries.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { stateOf } from './matches.ts';
import { pointsOf, resultsOf, takeSet } from './play.ts';
import { refusal } from './refusal.ts';

/** Takes all answers of a points round. A match that has ended still takes those that were on their way. */
export function handIn(stage: Stage, player: UserInfo, user_answer: unknown) {
  if (stateOf(stage).status === 0) throw refusal('比赛未开始');
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal('没有找到您的答题信息');
  takeSet(entry.games, user_answer);
  keepEntry(player.id, entry);
  return null;
}

/** What a player has answered, and what it has earned. */
export function resultOf(stage: Stage, player: UserInfo): StageResult {
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal('暂无答题记录');
  return {
    match_type: stage.match_type,
    user_match_info: { point: pointsOf(entry.games) },
    user_event_info: { username: player.username },
    grades_info: { title: sourceOfGroup(entry.group).name },
    user_answer: resultsOf(entry.games),
  };
}
