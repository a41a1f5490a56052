import { compositions } from './compositions.ts';
import { dubbings } from './dubbings.ts';
import { lectures } from './lectures.ts';
import { scenes, type Subject } from './scenes.ts';

export type { Subject } from './scenes.ts';

/** All subjects that pupils speak about. */
export const subjects: Subject[] = [
  ...scenes,
  ...lectures,
  ...dubbings.flatMap(({ questions }) => questions),
  ...compositions,
];

/** All right answers, split into sentences. */
export const rightSentences = () =>
  subjects.flatMap(({ answer, more }) => [...answer.split(/[.?!]/), ...more]);
