import type { GameAlias } from '@contract/games.ts';
import type { TimedAlias } from '@contract/records/stage.ts';
import chllk from './cells/chllk.svg';
import chllk2 from './cells/chllk2.svg';
import chllk3 from './cells/chllk3.svg';
import cytz from './cells/cytz.svg';
import fktyz from './cells/fktyz.svg';
import hysc from './cells/hysc.svg';
import jggpc from './cells/jggpc.svg';
import jspc from './cells/jspc.svg';
import lxch from './cells/lxch.svg';
import mlbs from './cells/mlbs.svg';
import nwwd from './cells/nwwd.svg';
import pcjj from './cells/pcjj.svg';
import pcjj1 from './cells/pcjj1.svg';
import pcjj2 from './cells/pcjj2.svg';
import pcjj3 from './cells/pcjj3.svg';
import sqpp from './cells/sqpp.svg';
import surprise from './cells/surprise.svg';
import xspc from './cells/xspc.svg';
import zmjl from './cells/zmjl.svg';

type Pictured = GameAlias | TimedAlias | 'surprise';

const games: Record<Pictured, string> = {
  pcjj,
  jspc,
  zmjl,
  cytz,
  xspc,
  hysc,
  jggpc,
  nwwd,
  sqpp,
  mlbs,
  fktyz,
  surprise,
};

/** The picture of a game for its honeycomb cell. "surprise" stands for a random game. */
export const gamePicture = (name: Pictured) => games[name];

/** The pictures for kinds of questions and for stages. Some use the picture of a game that is played in them. */
const others: Record<string, string> = {
  chllk,
  chllk2,
  chllk3,
  pcjj1,
  pcjj2,
  pcjj3,
  xcpc: chllk3,
  lxpc: pcjj2,
  lxch,
  jfcgs: chllk,
  jjtzs: jspc,
  ryjjs: hysc,
  ryjfs: xspc,
  wzbzbs: zmjl,
  wzzbs: pcjj,
};
const emblems: Record<string, string | undefined> = { ...games, ...others };

/** The picture for the code of a stage, a round or a kind. An unknown code gets the picture of the random game. */
export const emblem = (code: string) => emblems[code] ?? emblems[code.replace(/\d$/, '')] ?? surprise;
