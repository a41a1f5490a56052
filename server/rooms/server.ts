import { noSeatCode, roomServerPort, type ChatMessage, type RoomFrame } from '../../contract/rooms.ts';
import { accountOf } from '../accounts/accounts.ts';
import { lineServer, type Line } from '../http/sockets.ts';
import { findHall } from './halls.ts';
import { noteReachable } from './presence.ts';
import type { Room } from './room.ts';
import { findRoom } from './rooms.ts';
import type { Listener } from './seat.ts';

/** Splits a command: the game mode, the verb between two "#", and optionally "-" and a payload. */
function cut(content: unknown, mode: string) {
  if (typeof content !== 'string' || !content.startsWith(mode)) return undefined;
  const [, verb, payload = ''] = /^#([^#]+)#(?:-(.*))?$/s.exec(content.slice(mode.length)) ?? [];
  return verb === undefined ? undefined : { verb, payload };
}

/**
 * Only the token says who the user is. He gets a seat from the request that checks the room, so the number of a room
 * alone is not enough. Halls are open to all users.
 */
function connect(line: Line, query: URLSearchParams) {
  const user = accountOf(query.get('token') ?? undefined)?.info;
  const id = Number(query.get('group_id'));
  const place = findHall(id) ?? findRoom(id);
  if (user && place?.admits(user.id)) attend(line, place, user.id);
  else line.close(noSeatCode);
}

/** Lets a user take part over a connection. */
export function attend(line: Line, place: Pick<Room, 'mode' | 'command' | 'hangUp'>, userId: number) {
  const listen: Listener = Object.assign((frame: RoomFrame) => line.send(frame), { answers: line.answers });
  line.onEnd(() => place.hangUp(listen));
  line.hear(
    (message) => {
      const command = cut((message as ChatMessage | null)?.data?.mine?.content, place.mode);
      if (command) place.command(userId, command.verb, command.payload, listen);
    },
    { echoesBeats: true },
  );
}

const lines = lineServer(roomServerPort, connect);

/** While the server is off, the rooms keep their state. They go on when their players are back. */
export const roomServer: typeof lines = {
  ...lines,
  async open(port) {
    const opened = await lines.open(port);
    noteReachable(true);
    return opened;
  },
  async close() {
    noteReachable(false);
    await lines.close();
  },
};
