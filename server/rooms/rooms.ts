import { randomInt } from 'node:crypto';
import { accountById } from '../accounts/accounts.ts';
import { games } from '../games/catalog.ts';
import { sourceFor } from '../games/sources.ts';
import { playable } from './games/index.ts';
import { resultOf, waitingRooms, type WaitingRoom } from './records.ts';
import { Room, type RoomOptions } from './room.ts';

/** The rooms by number, the oldest first. Finished rooms stay, because pages request their results and rankings. */
const rooms = new Map<number, Room>();

const mostRooms = 5000;

export const allRooms = () => [...rooms.values()].filter(({ phase }) => phase !== 'closed');

export const findRoom = (id: number) => {
  const room = rooms.get(id);
  return room?.phase === 'closed' ? undefined : room;
};

/** Opens a room as it was before a restart. Its players have some time to come back. */
function openAgain(id: number, { alias, asked, options, people }: WaitingRoom) {
  const game = games.find((one) => one.alias === alias)!;
  const guests = people.map((userId) => accountById(userId)!.info);
  const room = new Room(id, {
    ...options,
    game,
    rules: playable[alias],
    source: sourceFor(asked, guests[0]!),
  });
  for (const guest of guests) room.sit(guest);
  rooms.set(id, room);
}

for (const [id, room] of waitingRooms) {
  try {
    openAgain(id, room);
  } catch (problem) {
    console.error(`Room ${id} is closed, since it cannot be opened again:`, problem);
    waitingRooms.delete(id);
  }
}

/**
 * A number that leads to no other room and to no result. Results are kept for ever, so the short numbers are used up
 * after some years.
 */
export function freeNumber(
  isTaken = (number: number) => rooms.has(number) || resultOf(number) !== undefined,
) {
  for (let first = 100_000; ; first *= 10) {
    for (let tries = 0; tries < 20; tries++) {
      const number = randomInt(first, 10 * first);
      if (!isTaken(number)) return number;
    }
  }
}

export function openRoom(options: RoomOptions) {
  for (const [id, { phase }] of rooms) {
    if (phase === 'closed' || (phase === 'finished' && rooms.size >= mostRooms)) rooms.delete(id);
  }
  const room = new Room(freeNumber(), options);
  rooms.set(room.id, room);
  return room;
}
