import type { GameAlias } from '@contract/records/game.ts';

const cells = import.meta.glob<string>('./cells/*.svg', { eager: true, import: 'default' });

/** A game as one cell of the honeycomb; "surprise" stands for a game that chance picks. */
export const gamePicture = (name: GameAlias | 'surprise') => cells[`./cells/${name}.svg`]!;

/** Stages show one of the games that are played in them. */
const stages: Record<string, string> = {
  jfcgs: 'chllk',
  jjtzs: 'jspc',
  ryjjs: 'hysc',
  wzbzbs: 'zmjl',
  wzzbs: 'pcjj',
};

/** The same emblems by the codes of stages, rounds and their kinds; one that we do not know is a surprise. */
export const emblem = (code: string) =>
  cells[`./cells/${stages[code] ?? code.replace(/\d$/, '')}.svg`] ?? gamePicture('surprise');
