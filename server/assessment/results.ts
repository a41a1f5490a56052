import type { AssessmentKind } from '../../contract/records/assessment.ts';
import { doneTasks } from './answers.ts';
import { types } from './types.ts';
import { doneWritings } from './writing.ts';

function doneOf(kind: AssessmentKind, pupil: number) {
  if (kind === 'wzyd') return []; // article reading is not available yet
  return kind === 'yyxz' ? doneWritings(pupil) : doneTasks(kind, pupil);
}

/** All finished tests of a pupil by kind, for the page with the pupil's results. */
export const resultsOf = (pupil: number) =>
  types.flatMap(({ title: kind, alias }) => doneOf(alias, pupil).map((done) => ({ kind, ...done })));
