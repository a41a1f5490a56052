import type { Verdict } from '@contract/records/training.ts';

/** Servers send "right" in several forms. */
export const isCorrect = (verdict: Verdict) => [1, '1', true].includes(verdict);
