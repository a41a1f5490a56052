import { gameAliases, gameTable } from '../../contract/games.ts';
import type { GameInfo } from '../../contract/records/game.ts';

/** The room games, in the order in which the app lists them. */
export const games: readonly GameInfo[] = gameAliases.map((alias) => {
  const { id, name, enName, people, testing = '' } = gameTable[alias];
  return {
    id,
    name,
    alias,
    en_name: enName,
    short_name: name,
    max_people_num: people,
    status: 1,
    test_type: testing,
    offline_mode_status: 1,
    pipei_mode_status: 1,
    type: '',
    game_config_info: { min_people_num: 2, max_people_num: people, default_people_num: 2, dev_btn_show: 0 },
  };
});
