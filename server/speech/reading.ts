import { createThreads } from '../thread.ts';
import type { Reading, Verdict } from './examiner.ts';

/** How well a take says a word of the bank, from 0 to 100. From 60 on it is the word, by a voice of any age. */
export const scoreReading = createThreads<Reading, Verdict>(new URL('./examiner.ts', import.meta.url), 3);
