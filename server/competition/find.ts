import type { MatchStage } from '../../contract/records/event.ts';
import { contestById, stages as allStages, type Contest } from './contests.ts';
import { hasFinished, playerIn } from './entries.ts';
import { rules, stateOf } from './matches.ts';
import { refusal } from './refusal.ts';

export function eventOf(event_id: unknown) {
  const contest = contestById(event_id);
  if (!contest) throw refusal('没有找到这场赛事');
  return contest;
}

export function stageOf(match_id: unknown) {
  const stage = allStages.get(Number(match_id));
  if (!stage) throw refusal('没有找到这场比赛');
  return stage;
}

/** The stages of an event, as its list shows them. What a player has finished is over for him. */
export const stagesOf = ({ id, stages }: Contest, player?: number): MatchStage[] =>
  stages.map((stage) => {
    const { name, en_name, icon, match_type } = stage;
    const own = player === undefined ? undefined : playerIn(stage, player);
    const status = own && hasFinished(stage, own) ? 2 : stateOf(stage).status;
    return { id: stage.id, event_id: id, name, en_name, icon, status, match_type };
  });

/** Stages open when the time to sign up is over. */
export const levelStatus = () => ({ level_status: rules.isSignUpOpen ? 0 : 1 }) as const;
