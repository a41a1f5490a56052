import { doneTasks } from './answers.ts';
import { types } from './types.ts';
import { doneWritings } from './writing.ts';

/** All that a pupil has handed in, kind by kind, as the page with his results shows it. */
export const resultsOf = (pupil: number) =>
  types.flatMap(({ title: kind, alias }) =>
    (alias === 'yyxz' ? doneWritings(pupil) : doneTasks(alias, pupil)).map((done) => ({ kind, ...done })),
  );
