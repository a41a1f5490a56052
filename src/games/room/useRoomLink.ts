import {
  noSeatCode,
  type ChatMessage,
  type GameMode,
  type HeartbeatMessage,
  type RoomFrame,
} from '@contract/rooms.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { GameAlias } from '@contract/games.ts';
import { checkInternetSpeed } from '@/core/util/index.ts';
import { useLink } from '@/platform/link.ts';
import { useTimers } from '@/platform/timers.ts';
import type { Group, Venue } from './venue.ts';

interface Options {
  venue: Venue;
  alias: GameAlias;
  mode: GameMode;
  user: UserInfo;
  group: Group;
  onFrame: (frame: RoomFrame) => void;
  /** The steps of the connection, for developers. */
  log: (step: string, notice?: string) => void;
  /**
   * `isOut`: the server has no seat for this player any more. `wasSilent`: the connection has been dead for a while.
   */
  onLost: (how: { isOut: boolean; wasSilent: boolean }) => void;
}

export const chatMessage = (user: UserInfo, group: Group, content: string): ChatMessage => ({
  type: 'chatMessage',
  data: {
    mine: { username: user.username, avatar: user.avatar, id: user.id, mine: true, type: 'group', content },
    to: {
      id: group.id,
      user_id: user.id,
      avatar: group.avatar,
      sign: group.sign,
      groupname: group.groupname,
      name: group.groupname,
      type: 'group',
    },
  },
});

const greetAfter = 500;

/** The connection of a game page to its match. The page gets only the frames that are meant for it. */
export function useRoomLink({ venue, alias, mode, user, group, onFrame, log, onLost }: Options) {
  const { after } = useTimers();

  const link = useLink({
    address: () => venue.address(user, group),
    heartbeat: {
      every: 5000,
      isEchoed: true,
      message: (): HeartbeatMessage => ({
        game: venue.heart(alias),
        heartbeat: 0,
        type: 'heartbeat',
        start_time: Date.now() / 1000,
      }),
    },
    retryAfter: 3000,
    onOpen() {
      log('1连接成功', 'ws连接成功');
      log('3连接已打开');
      after(greetAfter, enter);
    },
    onLost(code) {
      log('2连接报错', 'ws连接报错');
      onLost({ isOut: code === noSeatCode, wasSilent: code === undefined });
    },
    onFrame(message) {
      const frame = message as Partial<HeartbeatMessage & RoomFrame>;
      if (frame.type === 'heartbeat') checkInternetSpeed(frame);
      else if (venue.hears(frame, mode)) onFrame(frame as RoomFrame);
    },
  });

  /** The fields behind the verb are joined by colons. */
  function send(verb: string, ...fields: (string | number)[]) {
    link.send(chatMessage(user, group, `${mode}#${verb}#${fields.length > 0 ? `-${fields.join(':')}` : ''}`));
    if (verb === '提交答案') link.probe(); // otherwise the time may be up before a dead connection is noticed
  }

  function enter(step = '4进入房间') {
    log(step, '发送：进入房间');
    send('进入房间', user.id);
  }

  return { ...link, send, enterAgain: () => enter('5再进入房间') };
}
