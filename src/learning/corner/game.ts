/** The rules of the tile game. Every move takes the state of a game and returns the next state. */

const wordLib = [
  { en: 'ten', cn: '十', color: '#b0e9d9' },
  { en: 'twenty', cn: '二十', color: '#a2e6d2' },
  { en: 'thousand', cn: '千', color: '#883b3b' },
  { en: 'trousers', cn: '裤子', color: '#f8b8d0' },
  { en: 'brother', cn: '哥哥', color: '#d4a046' },
  { en: 'April', cn: '四月', color: '#54877d' },
];

/** Sizes and positions are in units of a board that is 750 wide. */
export const card = { width: 120, height: 130 };

const cardCount = 22;
const slotCount = 7;

export interface Card {
  id: number;
  en: string;
  cn: string;
  color: string;
  x: number;
  y: number;
  /** Cards with a higher number lie above the others. */
  zIndex: number;
}

/** A card and the slot that it was sent to. */
interface Placement {
  id: number;
  slot: number;
}

export interface Game {
  cardList: Card[];
  slotList: (Card | undefined)[];
  /** All placements, the newest last. */
  historyStack: Placement[];
  /** Cards in flight. They are still in `cardList`, and their slots are reserved. */
  flights: Placement[];
  /** The result of the game. Empty during the game, and after the pupil has closed the message. */
  modalText: string;
}

export function deal(random = Math.random): Game {
  const below = (limit: number) => Math.floor(random() * limit);
  return {
    cardList: Array.from({ length: cardCount }, (_, id) => ({
      id,
      ...wordLib[below(wordLib.length)]!,
      x: 80 + below(520),
      y: 40 + below(440),
      zIndex: id,
    })),
    slotList: Array.from({ length: slotCount }),
    historyStack: [],
    flights: [],
    modalText: '',
  };
}

/** True if no higher card covers this one. Touching edges count as covered. */
export const isFree = (low: Card, cards: Card[]) =>
  !cards.some(
    (high) =>
      high.zIndex > low.zIndex &&
      Math.abs(high.x - low.x) <= card.width &&
      Math.abs(high.y - low.y) <= card.height,
  );

export const isFlying = ({ flights }: Game, { id }: Card) => flights.some((flight) => flight.id === id);

/** A tap on a card. The card flies to the leftmost empty slot, and `land` puts it there. */
export function take(game: Game, picked: Card): Game {
  const { cardList, slotList, flights } = game;
  if (!isFree(picked, cardList) || isFlying(game, picked)) return game;
  const slot = slotList.findIndex((held, index) => !held && !flights.some((flight) => flight.slot === index));
  if (slot >= 0) return { ...game, flights: [...flights, { id: picked.id, slot }] };
  // While cards are flying the game is not lost yet, because a landing card may clear three slots.
  return flights.length > 0 ? game : { ...game, modalText: '暂存区已满，游戏失败！' };
}

/** Removes the last three cards if they have the same word. The others keep their slots. */
function withoutTriple(slotList: Game['slotList']) {
  const last = slotList.filter((held) => held !== undefined).slice(-3);
  const isTriple = last.length === 3 && last.every(({ en }) => en === last[0]!.en);
  return isTriple ? slotList.map((held) => (held && last.includes(held) ? undefined : held)) : slotList;
}

const putInto = (slotList: Game['slotList'], slot: number, card?: Game['slotList'][number]) =>
  slotList.map((held, place) => (place === slot ? card : held));

/** Puts a card into its slot. A flight from an earlier deal is ignored. */
export function land(game: Game, flight: Placement): Game {
  const arrived = game.cardList.find(({ id }) => id === flight.id);
  if (!arrived || !game.flights.includes(flight)) return game;
  const cardList = game.cardList.filter((card) => card !== arrived);
  return {
    cardList,
    slotList: withoutTriple(putInto(game.slotList, flight.slot, arrived)),
    historyStack: [...game.historyStack, flight],
    flights: game.flights.filter((other) => other !== flight),
    modalText: cardList.length > 0 ? game.modalText : '🎉恭喜通关，卡片全部消除！',
  };
}

/** Removes the leftmost card from the slots. */
export function moveOut(game: Game): Game {
  const slot = game.slotList.findIndex(Boolean);
  return slot < 0 ? game : { ...game, slotList: putInto(game.slotList, slot) };
}

/** Undoes the newest placement. A card that has been cleared does not come back. */
export function undo(game: Game): Game {
  const last = game.historyStack.at(-1);
  if (!last) return game;
  const historyStack = game.historyStack.slice(0, -1);
  const held = game.slotList[last.slot];
  if (held?.id !== last.id) return { ...game, historyStack };
  return {
    ...game,
    historyStack,
    cardList: [...game.cardList, held],
    slotList: putInto(game.slotList, last.slot),
  };
}

export const closed = (game: Game): Game => ({ ...game, modalText: '' });
