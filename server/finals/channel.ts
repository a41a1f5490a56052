import { noSeatCode } from '../../contract/rooms.ts';
import { accountOf } from '../accounts/accounts.ts';
import type { Line } from '../http/sockets.ts';
import { findFinal } from './finals.ts';

/** Connects a device to the match of its player. Only the token decides who the player is. */
export function connectToFinal(line: Line, query: URLSearchParams) {
  const user = accountOf(query.get('token') ?? undefined)?.info;
  const final = findFinal(query.get('group_id'));
  if (!user || !final?.admits(user.id)) return line.close(noSeatCode);
  final.connect(line, user.id);
}
