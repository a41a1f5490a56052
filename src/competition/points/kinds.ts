import type { PointsAlias } from '@contract/records/points.ts';

/** The differences between the kinds of questions on the answer sheet. */
export interface PointsKind {
  /** The part of the page where the player answers. */
  view: 'options' | 'gaps' | 'text' | 'tiles';
  /** The player hears the word and does not see it. */
  isHeard?: true;
  /** There are no hints, because the definition and the sentence contain the answer. */
  hasNoHints?: true;
}

export const pointsKinds: Record<PointsAlias, PointsKind> = {
  chllk1: { view: 'options' },
  chllk2: { view: 'options' },
  chllk3: { view: 'options', hasNoHints: true },
  pcjj1: { view: 'options', isHeard: true },
  pcjj2: { view: 'gaps', isHeard: true },
  pcjj3: { view: 'text', isHeard: true },
  xcpc: { view: 'tiles', isHeard: true },
  lxpc: { view: 'tiles', isHeard: true },
};
