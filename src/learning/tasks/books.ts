import type { StudyLevel } from '@contract/records/learning.ts';

const covers = ['#ff9f00', '#409eff', '#07c160', '#f56c6c', '#a855f7', '#f97316'];

/** The cover colour of a unit or book without a picture. It depends only on the id. */
export const coverOf = (id: number) => covers[id % covers.length];

/** The trained part of a level's words, in per cent. */
export function trainedPart({ progress, word_count }: Pick<StudyLevel, 'word_count'> & Partial<StudyLevel>) {
  const total = Number(progress?.training_word_count || word_count);
  const trained = Number(progress?.trained_word_count ?? 0);
  return total > 0 ? Math.min(100, Math.round((100 * trained) / total)) : 0;
}
