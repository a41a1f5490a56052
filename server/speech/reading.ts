import { createThreads } from '../thread.ts';
import type { Reading, Verdict } from './examiner.ts';

/**
 * Scores how well a recording says a word of the bank, from 0 to 100. From 60 the word counts as right, for voices of
 * any age.
 */
export const scoreReading = createThreads<Reading, Verdict>(new URL('./examiner.ts', import.meta.url), 3);
