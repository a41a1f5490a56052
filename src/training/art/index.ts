export type Ground = 'small' | 'middle' | 'high';

const pictures = import.meta.glob<string>('./ground-*.svg', { eager: true, import: 'default' });

/** The background picture for a stage. */
export const groundPicture = (ground: Ground) => pictures[`./ground-${ground}.svg`]!;

/** Pages get their stage as text, and it may be missing. */
export const groundOf = (stageType: string | undefined): Ground =>
  stageType === 'small' || stageType === 'middle' ? stageType : 'high';

/** A review belongs to no stage of the course. */
export const reviewGroundOf = (stageType: string | undefined): Ground =>
  stageType === 'small' ? 'small' : 'middle';
