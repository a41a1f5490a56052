import { expect, test } from 'vitest';
import { findAccount } from '../accounts/accounts.ts';
import { revival, type Stage } from './contests.ts';
import { keepEntry, latestEntry, openEntry } from './entries.ts';
import { endMatch, lead, publish, startMatch } from './matches.ts';
import { beginAfresh, outcomeOf, standingsOf } from './rankings.ts';

const [first, last] = revival.stages as [Stage, Stage];

function play(stage: Stage, player: number, count: number) {
  const info = { ...findAccount(`1390000000${player}`)!.info, grade: '3' };
  const entry = openEntry(stage, info);
  for (const game of entry.games) game.status = 2;
  const { questions, answers } = entry.games[0]!;
  for (const index of questions.slice(0, count).keys())
    answers.push({ index, text: 'right', isRight: true, left: 0 });
  keepEntry(info.id, entry);
  return info.id;
}

test('a player reads the place that the ranking page shows, also when the stages have begun afresh', () => {
  lead(revival, true); // no robots
  [first, last].forEach(startMatch);
  const earned: [player: number, first: number, last: number][] = [
    [1, 2, 1],
    [2, 0, 2],
    [5, 1, 0],
    [6, 0, 0],
  ];
  const players = earned.map(([player, one, two]) => {
    play(first, player, one);
    return play(last, player, two);
  });
  endMatch(last);
  publish(last);
  const { group } = latestEntry(last, players[0]!)!;
  expect(standingsOf(last, group).map(({ userId }) => userId)).toEqual(players);

  const outcomes = () => players.map((player) => outcomeOf(last, latestEntry(last, player)!, player));
  const expected = [true, true, false, false].map((isPromoted, place) => ({
    ranking: place + 1,
    isPromoted,
  }));
  expect(outcomes()).toEqual(expected);
  [first, last].forEach(beginAfresh);
  expect(outcomes()).toEqual(expected);
});
