import type { GameAlias } from '@contract/records/game.ts';

export interface GameMode {
  /** The Chinese name: also the first half of the text that pages pass as `game_mode`. */
  title: string;
  enTitle: string;
  mode: GameAlias;
}

/** The eleven room games. */
export const gameMode = (): GameMode[] => [
  { mode: 'pcjj', title: '拼词竞技', enTitle: 'Word Competition' },
  { mode: 'jspc', title: '极速拼词', enTitle: 'Speed Spell' },
  { mode: 'zmjl', title: '字母接龙', enTitle: 'Letter By Letter' },
  { mode: 'cytz', title: '词源挑战', enTitle: 'Origins Challenge' },
  { mode: 'xspc', title: 'raza', enTitle: 'Viza Dev Erizu' },
  { mode: 'hysc', title: 'rado', enTitle: 'Laser Letters' },
  { mode: 'jggpc', title: 'rodez', enTitle: 'Super Word' },
  { mode: 'nwwd', title: 'roda', enTitle: 'Doviz ize Zeded' },
  { mode: 'sqpp', title: 'dore', enTitle: 'Zezir Uvuzevoze' },
  { mode: 'mlbs', title: 'ziva', enTitle: 'Vuvod Adedare' },
  { mode: 'fktyz', title: 'ziror', enTitle: 'Zevor Orazevuvo' },
];
