import {
  operations,
  type ApiResponse,
  type OperationName,
  type ReplyOf,
  type RequestOf,
} from '../../contract/index.ts';
import type { RoomRequest } from '../../contract/records/room.ts';

const roomRequest: RoomRequest = {
  matchType: 'pcjj',
  game_id: 1,
  game_mode: '拼词竞技|联机模式',
  groupname: '',
  people_num: 2,
  pwd: '',
  type_id: 3171,
};

/** A demo pupil who has logged in at a server, as his device would: what it keeps, and what it can ask. */
export async function pupil(phone: string, server: string) {
  let token = '';
  async function ask<Name extends OperationName>(name: Name, data: RequestOf<Name>) {
    const reply = await fetch(`${server}/servers/app/${operations[name].path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: token },
      body: JSON.stringify(data ?? {}),
    });
    const { code, msg, data: brought } = (await reply.json()) as ApiResponse<ReplyOf<Name>>;
    if (code !== 200) throw new Error(`${name}: ${code} ${msg}`);
    return brought;
  }

  const login = await ask('appLogin', { phone, login_type: 'password', password: 'tavrin' });
  token = login.token!;
  const user = await ask('getUserInfo', undefined);
  return {
    user,
    ask,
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
