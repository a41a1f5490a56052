import { randomInt } from 'node:crypto';
import { Room, type RoomOptions } from './room.ts';

/** Rooms by their numbers, the oldest first. Finished ones stay for the results and rankings. */
const rooms = new Map<number, Room>();

const mostRooms = 5000;

export const allRooms = () => [...rooms.values()].filter(({ phase }) => phase !== 'closed');

export const findRoom = (id: number) => {
  const room = rooms.get(id);
  return room?.phase === 'closed' ? undefined : room;
};

function freeNumber() {
  let number = randomInt(100_000, 1_000_000);
  while (rooms.has(number)) number = randomInt(100_000, 1_000_000);
  return number;
}

export function openRoom(options: RoomOptions) {
  for (const [id, { phase }] of rooms) {
    if (phase === 'closed' || (phase === 'finished' && rooms.size >= mostRooms)) rooms.delete(id);
  }
  const room = new Room(freeNumber(), options);
  rooms.set(room.id, room);
  return room;
}
