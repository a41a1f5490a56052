import type { GameInfo, GameMap } from '@contract/records/game.ts';
import { roomGames } from '../catalog.ts';

/** A game, the cell that lets chance pick one, or an empty cell. */
export type Cell = { game: GameInfo; tag: string } | 'surprise' | 'empty';

const perPage = 3;
/** Every game keeps its place whatever the list holds; this one is left to chance. */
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
