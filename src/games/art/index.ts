import type { GameAlias } from '@contract/records/game.ts';

const cells = import.meta.glob<string>('./cells/*.svg', { eager: true, import: 'default' });

/** A game as one cell of the honeycomb; "surprise" stands for a game that chance picks. */
export const gamePicture = (name: GameAlias | 'surprise') => cells[`./cells/${name}.svg`]!;
