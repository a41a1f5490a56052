/** The rules of the tile game. Every move takes a game and returns the next one. */

const wordLib = [
  { en: 'ten', cn: '十', color: '#b0e9d9' },
  { en: 'twenty', cn: '二十', color: '#a2e6d2' },
  { en: 'thousand', cn: '千', color: '#883b3b' },
  { en: 'trousers', cn: '裤子', color: '#f8b8d0' },
  { en: 'brother', cn: '哥哥', color: '#d4a046' },
  { en: 'April', cn: '四月', color: '#54877d' },
];

/** Sizes and places count in parts of a board that is 750 wide. */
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
  /** A card lies above those of lower layers. */
  zIndex: number;
}

/** A card and the slot that it goes to, or has gone to. */
interface Placement {
  id: number;
  slot: number;
}

export interface Game {
  cardList: Card[];
  slotList: (Card | undefined)[];
  /** All placements, the newest last. */
  historyStack: Placement[];
  /** Cards on their way, which still lie on the board; their slots are taken. */
  flights: Placement[];
  /** How it has ended; empty while it goes on, and once the message has been closed. */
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

/** No higher card covers it, not even by an edge. */
export const isFree = (low: Card, cards: Card[]) =>
  !cards.some(
    (high) =>
      high.zIndex > low.zIndex &&
      Math.abs(high.x - low.x) <= card.width &&
      Math.abs(high.y - low.y) <= card.height,
  );

export const isFlying = ({ flights }: Game, { id }: Card) => flights.some((flight) => flight.id === id);

/** A tap on a card: it sets off for the leftmost empty slot, and arrives with `land`. */
export function take(game: Game, picked: Card): Game {
  const { cardList, slotList, flights } = game;
  if (!isFree(picked, cardList) || isFlying(game, picked)) return game;
  const slot = slotList.findIndex((held, index) => !held && !flights.some((flight) => flight.slot === index));
  if (slot >= 0) return { ...game, flights: [...flights, { id: picked.id, slot }] };
  // A card that is about to arrive may clear three slots.
  return flights.length > 0 ? game : { ...game, modalText: '暂存区已满，游戏失败！' };
}

/** The last three cards go when they bear the same word. The others keep their places. */
function withoutTriple(slotList: Game['slotList']) {
  const last = slotList.filter((held) => held !== undefined).slice(-3);
  const isTriple = last.length === 3 && last.every(({ en }) => en === last[0]!.en);
  return isTriple ? slotList.map((held) => (held && last.includes(held) ? undefined : held)) : slotList;
}

const putInto = (slotList: Game['slotList'], slot: number, card?: Game['slotList'][number]) =>
  slotList.map((held, place) => (place === slot ? card : held));

/** A card arrives in its slot. One that set off in an earlier deal never does. */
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

/** Throws the leftmost card in a slot away. */
export function moveOut(game: Game): Game {
  const slot = game.slotList.findIndex(Boolean);
  return slot < 0 ? game : { ...game, slotList: putInto(game.slotList, slot) };
}

/** Takes the newest placement back, if its card is still in its slot; one that has gone stays away. */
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
