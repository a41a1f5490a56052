import type { LastStudy } from '@contract/records/learning.ts';

/** The query of the map for a pupil who wants to go on. Undefined if he has not learned anything yet. */
export function placeOf(last: LastStudy | null | undefined) {
  if (!last) return undefined;
  return {
    thesaurus_id: last.thesaurus_id ?? last.thesaurusId,
    assignment_id: 0,
    stage_id: last.stage_id ?? last.stageId ?? '',
    unit_id: last.unit_id ?? last.unitId ?? '',
  };
}
