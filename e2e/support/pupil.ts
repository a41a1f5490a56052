/*
 * Logs a demo pupil in through the server's API and binds later requests to the token received.
 * The contract's table of operations gives each request its verb, role and path, and its types.
 * The login runs without a token, and the user's data can be fetched only afterwards, since that
 * request carries the token.
 */
import {
  operations,
  type ApiResponse,
  type OperationName,
  type ReplyOf,
  type RequestOf,
} from '../../contract/index.ts';
import type { RoomRequest } from '../../contract/records/room.ts';

export const roomRequest: RoomRequest = {
  matchType: 'pcjj',
  game_id: 1,
  game_mode: '拼词竞技|联机模式',
  groupname: '',
  people_num: 2,
  pwd: '',
  type_id: 3171,
};

/** Sends requests to a server as the app does. */
export const callerOf =
  (server: string, token = '') =>
  async <Name extends OperationName>(name: Name, data: RequestOf<Name>) => {
    const { verb, role, path } = operations[name];
    // GET data travels in the query and has no body; undefined data leaves just a question mark.
    const query = verb === 'GET' ? `?${new URLSearchParams(data as unknown as Record<string, string>)}` : '';
    const reply = await fetch(`${server}/servers/${role.replace('Api', '')}/${path}${query}`, {
      method: verb,
      headers: { 'content-type': 'application/json', authorization: token },
      body: verb === 'GET' ? undefined : JSON.stringify(data ?? {}),
    });
    const { code, msg, data: brought } = (await reply.json()) as ApiResponse<ReplyOf<Name>>;
    // Success is judged by the code in the reply's body, not by the HTTP status, so a refusal
    // becomes an exception that names the operation.
    if (code !== 200) throw new Error(`${name}: ${code} ${msg}`);
    return brought;
  };

/** A demo pupil who is logged in, with the values that the device has stored and a function for requests. */
export async function pupil(phone: string, server: string) {
  const request = { phone, login_type: 'password', password: 'tavrin' } as const;
  const login = await callerOf(server)('appLogin', request);
  const token = login.token!;
  const ask = callerOf(server, token);
  const user = await ask('getUserInfo', undefined);
  return {
    user,
    ask,
    // Fields given in more win over the defaults, so a test names only what differs.
    createRoom: (more: Partial<RoomRequest> = {}) => ask('createRoom', { ...roomRequest, ...more }),
    stored: {
      TOKEN_QM: token,
      TOKEN_EN: login.token_en,
      TOKEN_DV: login.token_ench,
      USER_INFO: user,
      username: user.username,
      infoCompleted: String(user.info_completed),
      loginFirst: '1',
    },
  };
}
