import { expect, test } from 'vitest';
import { createAccount } from '../accounts/accounts.ts';
import { isFinal, stages } from '../competition/contests.ts';
import { enter, entryIn, keepEntry } from '../competition/entries.ts';
import { kinds } from '../competition/kinds/index.ts';
import { beginAfresh } from '../competition/rankings.ts';
import { pointsOf } from '../competition/play.ts';
import { findWord } from '../words/index.ts';
import { Sheet } from './sheet.ts';

test('answers count until the player begins another match, even if the entry was read from the disk again', () => {
  const stage = [...stages.values()].find(isFinal)!;
  const player = createAccount('15700000001', { grade: '3' }).info;
  const points = () => pointsOf(entryIn(stage, player.id)!.games);
  const answer = (sheet: Sheet) => {
    sheet.ask(0, kinds[stage.plans[0]!.alias].ask(findWord('apple')!));
    // The store may remove an entry from memory while its player waits for the next turn.
    keepEntry(player.id, structuredClone(entryIn(stage, player.id)!));
    sheet.answer(0, 'apple', 10, true);
  };
  enter(stage, player);
  const [first, second] = [new Sheet(stage, 3172, player), new Sheet(stage, 3172, player)];
  first.begin(1, false);
  answer(first);
  answer(first);
  expect(points()).toBe(2);
  second.begin(2, false);
  answer(first);
  expect(points()).toBe(0);
  answer(second);
  second.end();
  expect([points(), second.isOfThisRun]).toEqual([1, true]);
  expect(second.entry?.final).toBe(2);

  beginAfresh(stage);
  enter(stage, player);
  answer(second);
  expect([points(), second.isOfThisRun]).toEqual([0, false]);
});

test('a player who has answered nothing has not played, and can begin again', () => {
  const stage = [...stages.values()].find(isFinal)!;
  const player = createAccount('15700000002', { grade: '3' }).info;
  enter(stage, player);
  const sheet = new Sheet(stage, 3172, player);
  sheet.begin(1, false);
  expect(sheet.entry).toMatchObject({ final: 1 });
  sheet.end();
  expect([sheet.entry?.final, sheet.entry?.handedInAt]).toEqual([undefined, undefined]);
});
