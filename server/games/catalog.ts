import type { GameAlias, GameInfo } from '../../contract/records/game.ts';

interface Details {
  /** The most that can play; two where players take turns. */
  people?: number;
  testing?: 'in' | 'out';
}

const game = (
  id: number,
  alias: GameAlias,
  name: string,
  en_name: string,
  { people = 6, testing }: Details = {},
): GameInfo => ({
  id,
  name,
  alias,
  en_name,
  short_name: name,
  max_people_num: people,
  status: 1,
  test_type: testing ?? '',
  offline_mode_status: 1,
  pipei_mode_status: 1,
  type: '',
  game_config_info: { min_people_num: 2, max_people_num: people, default_people_num: 2, dev_btn_show: 0 },
});

/** The eleven room games, in the order in which the app lists them. */
export const games: readonly GameInfo[] = [
  game(1, 'pcjj', '拼词竞技', 'Word Competition'),
  game(2, 'jspc', '极速拼词', 'Speed Spell'),
  game(3, 'zmjl', '字母接龙', 'Letter By Letter', { people: 2 }),
  game(4, 'cytz', '词源挑战', 'Origins Challenge'),
  game(5, 'xspc', 'raza', 'Viza Dev Erizu', { people: 2 }),
  game(6, 'hysc', 'rado', 'Laser Letters', { people: 2 }),
  game(7, 'jggpc', 'rodez', 'Super Word'),
  game(8, 'nwwd', 'roda', 'Doviz Ize Zeded', { people: 2, testing: 'out' }),
  game(9, 'sqpp', 'dore', 'Zezir Uvuzevoze', { people: 2, testing: 'out' }),
  game(10, 'mlbs', 'ziva', 'Vuvod Adedare', { people: 2, testing: 'out' }),
  game(11, 'fktyz', 'ziror', 'Zevor Orazevuvo', { people: 2, testing: 'in' }),
];
