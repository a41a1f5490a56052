/*
 * Checks the rules of the tile game by passing states through its moves and comparing what comes
 * back. Slots and boards are written as strings of words, and `slotsOf` turns the slots back into
 * such a string. A turn takes two calls: `take` only reserves a slot, and `land` then moves the
 * card there.
 */
import { expect, test } from 'vitest';
import { deal, isFree, land, moveOut, take, undo, type Card, type Game } from './game.ts';

const cardOf = (id: number, place: Partial<Card> = {}): Card => ({
  id,
  en: 'ten',
  cn: '',
  color: '',
  x: 0,
  y: 0,
  zIndex: id,
  ...place,
});

/** A game whose slots and board hold these words; "-" is an empty slot. Cards on the board lie side by side. */
function gameOf(slots: string, board = ''): Game {
  const words = (text: string) => text.split(' ').filter(Boolean);
  return {
    slotList: Array.from({ length: 7 }, (_, slot) => {
      // Ids from 100 keep these cards apart from those on the board, which count from 0; `undo`
      // compares ids.
      const en = words(slots)[slot] ?? '-';
      return en === '-' ? undefined : cardOf(100 + slot, { en });
    }),
    cardList: words(board).map((en, index) => cardOf(index, { en, x: index * 200 })),
    historyStack: [],
    flights: [],
    modalText: '',
  };
}

const slotsOf = ({ slotList }: Game) => slotList.map((held) => held?.en ?? '-').join(' ');

/** Moves the first card of the board to its slot. */
function play(game: Game) {
  const sent = take(game, game.cardList[0]!);
  // Needs a free first card, an empty slot and no earlier flight, since the first flight is the
  // one that lands.
  return land(sent, sent.flights[0]!);
}

test('a deal lays 22 cards completely on the board, each on its own layer', () => {
  for (const random of [() => 0, () => 0.999999]) {
    const { cardList, slotList } = deal(random);
    expect(new Set(cardList.map(({ id }) => id)).size).toBe(22);
    expect(slotList).toEqual(Array.from({ length: 7 }));
    // The two ends of the range: 80 + 0, and 80 + floor(519.99) = 599, where the right edge is at
    // 719 of 750.
    expect([80, 599]).toContain(cardList[0]!.x);
    expect([40, 479]).toContain(cardList[0]!.y);
  }
});

test.each([
  ['an edge that touches covers', { x: 200, y: 40 }, false],
  ['beside it', { x: 201, y: 40 }, true],
  ['touching from below', { x: 80, y: 170 }, false],
  ['below it', { x: 80, y: 171 }, true],
  ['a lower card covers nothing', { x: 80, y: 40, zIndex: 0 }, true],
])('a card is free or not: %s', (_, other, free) => {
  // The card is in its own list, but does not cover itself, because only a strictly higher
  // `zIndex` counts.
  const low = cardOf(1, { x: 80, y: 40 });
  expect(isFree(low, [low, cardOf(2, other)])).toBe(free);
});

test.each([
  ['the last three go', 'ten twenty ten ten', 'ten', 'ten twenty - - - - -'],
  ['only neighbours at the end count', 'ten ten twenty', 'ten', 'ten ten twenty ten - - -'],
  ['a gap is filled first', '- ten ten', 'ten', '- - - - - - -'],
  ['a card in a gap further left waits', '- ten twenty twenty', 'twenty', 'twenty ten twenty twenty - - -'],
])('three of a kind: %s', (_, slots, played, after) => {
  expect(slotsOf(play(gameOf(slots, `${played} April`)))).toBe(after);
});

test('the game is lost with the tap after the seventh card, and won when the board is empty', () => {
  // The words alternate, so no three clear, and April takes the seventh slot.
  const full = play(gameOf('ten twenty ten twenty ten twenty', 'April April'));
  expect(full.modalText).toBe('');
  expect(take(full, full.cardList[0]!).modalText).toBe('暂存区已满，游戏失败！');
  // The win depends on the board alone: the slots still hold seven cards here.
  expect(play(moveOut(full)).modalText).toBe('🎉恭喜通关，卡片全部消除！');
});

test('moving out removes only the leftmost card', () => {
  expect(slotsOf(moveOut(gameOf('- ten twenty April')))).toBe('- - twenty April - - -');
  const empty = gameOf('');
  expect(moveOut(empty)).toBe(empty);
});

test('undoing returns a card to its place, unless the card has been cleared', () => {
  const start = gameOf('ten', 'twenty ten ten ten April');
  const placed = play(start);
  // `undo` appends the card to the end of the board, so the order has to be restored before
  // comparing.
  expect(undo(placed).cardList.toSorted((a, b) => a.id - b.id)).toEqual(start.cardList);

  const cleared = play(play(play(placed)));
  expect(slotsOf(cleared)).toBe('ten twenty - - - - -');
  // The three cleared cards are the newest placements. Their slots are empty, so each undo only
  // shortens the history; the fourth one brings back "twenty".
  const thrice = undo(undo(undo(cleared)));
  expect([thrice.cardList, thrice.slotList]).toEqual([cleared.cardList, cleared.slotList]);
  expect(slotsOf(undo(thrice))).toBe('ten - - - - - -');
  expect(undo(undo(thrice)).historyStack).toEqual([]);
});

test('a flying card reserves its slot, flies only once, and never lands in another deal', () => {
  const game = gameOf('ten twenty ten twenty ten', 'April twenty ten');
  const [first, second, third] = game.cardList;
  const one = take(game, first!);
  expect(take(one, first!)).toBe(one);
  const both = take(one, second!);
  expect(both.flights.map(({ slot }) => slot)).toEqual([5, 6]);
  expect(take(both, third!)).toBe(both); // only their landing shows whether the slots are full
  const landed = both.flights.reduce(land, both);
  expect(slotsOf(landed)).toBe('ten twenty ten twenty ten April twenty');

  const next = take(game, first!);
  // Both flights have the same id and slot, but `land` looks for the very object, so a flight of
  // another state changes nothing.
  expect(land(next, one.flights[0]!)).toBe(next);
});
