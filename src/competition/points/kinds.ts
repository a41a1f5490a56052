import type { PointsAlias } from '@contract/records/points.ts';

/** What tells one kind of question from the others on the answer sheet. */
export interface PointsKind {
  /** How it is answered. */
  view: 'options' | 'gaps' | 'text' | 'tiles';
  /** The word is heard, and not seen. */
  isHeard?: true;
  /** Definition and sentence would give it away. */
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
