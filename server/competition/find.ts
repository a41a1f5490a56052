import type { MatchStage } from '../../contract/records/event.ts';
import { moveOn } from './calendar.ts';
import {
  allStages,
  contestById,
  contests,
  isFinal,
  stageById,
  type Contest,
  type Stage,
} from './contests.ts';
import { entryIn, hasReached } from './entries.ts';
import { rules, stateOf } from './matches.ts';
import { progressOn, statusOf } from './progress.ts';
import { refusal } from './refusal.ts';

export function eventOf(event_id: unknown) {
  const contest = contestById(event_id);
  if (!contest) throw refusal('没有找到这场赛事');
  moveOn(contest);
  return contest;
}

export function invitedTo(inviteNo: unknown) {
  const contest = contests.find((one) => one.inviteNo === inviteNo);
  if (contest) moveOn(contest);
  return contest;
}

export function stageOf(match_id: unknown) {
  const stage = stageById(match_id);
  if (!stage) throw refusal(allStages.has(Number(match_id)) ? '比赛已结束' : '没有找到这场比赛');
  moveOn(stage.contest);
  return stage;
}

/** Refuses a final. Its answers count only in its match, so the requests of other stages must not change them. */
export function notFinal(stage: Stage) {
  if (isFinal(stage)) throw refusal('请从决赛入口进入');
  return stage;
}

/**
 * The status of a stage for one player: finished if the player has finished it, and not started if the player has not
 * reached it.
 */
function statusFor(stage: Stage, player?: number, login = player) {
  if (player === undefined) return stateOf(stage).status;
  const status = statusOf[progressOn(stage, entryIn(stage, player), login!)];
  return status === 1 && !hasReached(stage, player) ? 0 : status;
}

/** The stages of an event for its list. */
export const stagesOf = ({ id, stages }: Contest, player?: number, login?: number): MatchStage[] =>
  stages.map((stage) => {
    const { name, en_name, icon, match_type } = stage;
    return {
      id: stage.id,
      event_id: id,
      name,
      en_name,
      icon,
      status: statusFor(stage, player, login),
      match_type,
    };
  });

/** The stages become available when the registration closes. */
export const levelStatus = () => ({ level_status: rules.isSignUpOpen ? 0 : 1 }) as const;
