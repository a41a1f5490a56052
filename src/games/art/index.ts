import type { GameAlias } from '@contract/records/game.ts';

const cells = import.meta.glob<string>('./cells/*.svg', { eager: true, import: 'default' });

/** A game as one cell of the honeycomb; "surprise" stands for a game that chance picks. */
export const gamePicture = (name: GameAlias | 'surprise') => cells[`./cells/${name}.svg`]!;

/** The same emblems by the codes of rounds and stages; one that we do not know is a surprise. */
export const emblem = (code: string) => cells[`./cells/${code}.svg`] ?? gamePicture('surprise');
