import { vi } from 'vitest';
import { reactive } from 'vue';
import type { GameAlias } from '@contract/games.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { GroupInfo, PlayMode, RoomFrame, RoomTags, SeatInfo } from '@contract/rooms.ts';
import { gameByAlias } from '../catalog.ts';
import type { Room } from './room.ts';
import { newRoomState } from './state.ts';

/** A room without a page, a server or sound, to test the rules of a game. The player's id is 1. */
export function trialRoom(alias: GameAlias, playMode: PlayMode = '联机模式') {
  const game = gameByAlias(alias);
  const said: string[] = [];
  const sent: string[] = [];
  const voice: Room['voice'] = {
    mascot: 'donghua_daiji',
    clip: undefined,
    stop: () => void (voice.clip = undefined),
    say(url, kind) {
      voice.clip = kind;
      said.push(url.split('/').at(-1)!.replace('.mp3', ''));
    },
    judge(isRight) {
      voice.stop();
      said.push(isRight ? 'right!' : 'wrong!');
    },
    preload: () => undefined,
  };
  const room: Room = {
    game,
    mode: `${game.name}|${playMode}`,
    isPractice: playMode === '训练模式',
    user: { id: 1, username: '安安' } as UserInfo,
    group: {
      id: 7,
      game_id: 1,
      user_id: 1,
      people_num: 2,
      groupname: '',
      is_finished: 0,
    } satisfies GroupInfo,
    state: newRoomState(game.clock),
    voice,
    send: (verb, ...fields) => void sent.push([verb, ...fields].join(' ')),
    isReachable: vi.fn(() => true),
    notify: () => undefined,
    listening: reactive({
      isOn: false,
      secondsLeft: 60,
      isRefused: false,
      toggle: async () => undefined,
      stop: () => undefined,
    }),
    back: vi.fn(),
  };
  return { room, said, sent };
}

/** A frame as the room server sends it. */
export const frameOf = ({ mode }: Room, tags: RoomTags, fields: Partial<RoomFrame> = {}): RoomFrame => ({
  content: mode + [tags].flat().join(''),
  ...fields,
});

export const seat = (user_id: number, more: Partial<SeatInfo> = {}): SeatInfo => ({
  id: user_id + 10,
  user_id,
  username: `选手${user_id}`,
  status: 1,
  ...more,
});
