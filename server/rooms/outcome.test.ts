/*
 * Checks how counts of right answers become an order, points and winners, and how the levels of a
 * room's words then multiply those points.
 */
import { expect, test } from 'vitest';
import { bestOf, rank, weigh, weightOf } from './outcome.ts';
import { newSeat } from './seat.ts';

/** The right answers of four players. The last player has left. */
test.each([
  [[2, 5, 0, 9], { order: [2, 1, 3, 4], points: [3, 1, 1, 0], winners: [2] }],
  [[5, 2, 5, 5], { order: [1, 3, 2, 4], points: [1, 1, 1, 0], winners: [1, 3] }],
  [[0, 0, 0, 1], { order: [1, 2, 3, 4], points: [0, 0, 0, 0], winners: [] }],
])('%j', (counts, { order, points, winners }) => {
  const scores = counts.map((count, place) => ({ seat: newSeat(place + 1, place + 1, ''), count }));
  // He has not finished before leaving, so even 9 right answers put him last, with no points.
  scores[3]!.seat.hasLeft = true;
  const ranking = rank(scores);
  expect(ranking.map(({ id }) => id)).toEqual(order);
  expect(ranking.map(({ score }) => score)).toEqual(points);
  expect(bestOf({ ranking }).best_user_list.bast_user_ids).toEqual(winners);
});

test.each([
  [
    [1, 2, 3, 4],
    [3, 1, 1],
  ],
  [
    [1, 2, 3, 4, 5, 6, 7, 8],
    [3, 1, 1],
  ],
  [
    [5, 6],
    [6, 2, 1],
  ],
  [[8], [9, 3, 1]],
])('hard words earn more for players who know some of them: levels %j', (levels, points) => {
  // Counts of 5, 2 and 0 first earn 3, 1 and 1. Levels 5 and 6 average 5.5, which doubles this to
  // 6 and 2, but the player with no right answer keeps his 1.
  const ranking = rank([5, 2, 0].map((count, place) => ({ seat: newSeat(place + 1, place + 1, ''), count })));
  expect(weigh({ ranking }, weightOf(levels)).ranking.map(({ score }) => score)).toEqual(points);
});
