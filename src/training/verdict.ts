import type { Verdict } from '@contract/records/training.ts';

/** Servers say "right" in several ways. */
export const isCorrect = (verdict: Verdict) => [1, '1', true].includes(verdict);
