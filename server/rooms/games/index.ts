import type { GameAlias } from '../../../contract/games.ts';
import { fktyz, mlbs, sqpp } from './characters.ts';
import { cytz } from './cytz.ts';
import type { Game } from './game.ts';
import { hysc } from './hysc.ts';
import { jggpc } from './jggpc.ts';
import { jspc } from './jspc.ts';
import { nwwd } from './nwwd.ts';
import { pcjj } from './pcjj.ts';
import { xspc } from './xspc.ts';
import { zmjl } from './zmjl.ts';

/** The rules of the games that rooms can play. */
export const playable: Record<GameAlias, Game> = {
  pcjj,
  jspc,
  cytz,
  zmjl,
  xspc,
  hysc,
  jggpc,
  nwwd,
  sqpp,
  mlbs,
  fktyz,
};
