import type { GameInfo, GameMap } from '@contract/records/game.ts';
import { roomGames } from '../catalog.ts';

/** A game, the cell for a random game, or an empty cell. */
export type Cell = { game: GameInfo; tag: string } | 'surprise' | 'empty';

const perPage = 3;
/** The place of the cell for a random game. Every game keeps its place, even when other games are hidden. */
const surpriseAt = 8;

const names = roomGames.map(({ name }) => name);

function tagOf({ test_type }: GameInfo, place: number) {
  if (place < perPage || !test_type) return '';
  return test_type === 'in' ? '内测' : '公测';
}

/** The games as pages of three cells: one above, two below. */
export function honeycomb(games: GameMap, order = names): Cell[][] {
  const places = [...order.slice(0, surpriseAt), '', ...order.slice(surpriseAt)];
  const pages = Math.ceil(places.length / perPage);
  const cells = Array.from({ length: pages * perPage }, (_, place): Cell => {
    const game = games[places[place] ?? ''];
    if (game && Number(game.status) === 1) return { game, tag: tagOf(game, place) };
    return place % perPage === perPage - 1 ? 'surprise' : 'empty';
  });
  return Array.from({ length: pages }, (_, page) => cells.slice(page * perPage, (page + 1) * perPage));
}
