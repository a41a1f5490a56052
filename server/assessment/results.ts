import type { AssessmentKind } from '../../contract/records/assessment.ts';
import { doneTasks } from './answers.ts';
import { types } from './types.ts';
import { doneWritings } from './writing.ts';

function doneOf(kind: AssessmentKind, pupil: number) {
  if (kind === 'wzyd') return []; // articles cannot be read yet
  return kind === 'yyxz' ? doneWritings(pupil) : doneTasks(kind, pupil);
}

/** All that a pupil has handed in, kind by kind, as the page with his results shows it. */
export const resultsOf = (pupil: number) =>
  types.flatMap(({ title: kind, alias }) => doneOf(alias, pupil).map((done) => ({ kind, ...done })));
