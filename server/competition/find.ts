import { contestById, stages } from './contests.ts';
import { refusal } from './refusal.ts';

export function eventOf(event_id: unknown) {
  const contest = contestById(event_id);
  if (!contest) throw refusal('没有找到这场赛事');
  return contest;
}

export function stageOf(match_id: unknown) {
  const stage = stages.get(Number(match_id));
  if (!stage) throw refusal('没有找到这场比赛');
  return stage;
}
