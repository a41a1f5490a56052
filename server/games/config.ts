import type { GameInfo } from '../../contract/records/game.ts';
import type { GameConfig } from '../../contract/records/room.ts';
import type { GameMode } from '../../contract/rooms.ts';
import { Refusal } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { games } from './catalog.ts';

export function gameOfMode(mode: unknown): { game: GameInfo; mode: GameMode } {
  const game = games.find(({ name }) => [`${name}|联机模式`, `${name}|训练模式`].includes(String(mode)));
  if (!game) throw new Refusal('游戏模式异常');
  return { game, mode: mode as GameMode };
}

export const configOf = ({ max_people_num }: GameInfo): GameConfig => ({
  min_people_num: 2,
  max_people_num,
  default_people_num: 2,
  pipei_mode_status: 1,
  dev_btn_show: settings.developerNotices ? 1 : 0,
});
