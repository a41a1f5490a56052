import type { AssessmentKind } from '../../contract/records/assessment.ts';
import { compositions } from './compositions.ts';
import { dubbings } from './dubbings.ts';
import { lectures } from './lectures.ts';
import { scenes, type Subject } from './scenes.ts';

export type { Subject } from './scenes.ts';

/** The subjects of each test. Tests in which pupils read aloud have none. */
const subjectsOf: Record<AssessmentKind, Subject[]> = {
  stxs: scenes,
  htsk: lectures,
  cjpy: dubbings.flatMap(({ questions }) => questions),
  yyxz: compositions,
  scfy: [],
  wzyd: [],
};

/** All subjects that pupils speak about. The recogniser knows their sentences. */
export const subjects = Object.values(subjectsOf).flat();

/** All right answers, split into sentences. */
export const rightSentences = () =>
  subjects.flatMap(({ answer, more }) => [...answer.split(/[.?!]/), ...more]);
