import { reactive } from 'vue';
import type { MatchingHallInfo } from '@contract/records/room.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { noSeatCode, originsHall, type GroupInfo, type RoomFrame, type RoomTag } from '@contract/rooms.ts';
import { $http, quietly } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { useLink } from '@/platform/link.ts';
import { onBackPress, usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { gameAddress } from '../catalog.ts';
import { chatMessage } from '../room/useRoomLink.ts';
import { roomAddress } from '../room/venue.ts';
import type { OpenedGame } from '../useGame.ts';

const noticeTime = 3000;
const greetAfter = 500;
const leaveAfter = 500;
/** How long the page waits for the room after the countdown. */
const patience = 8000;

/**
 * Waits in a matching hall until the server has found other players, then opens the room that the server has made for
 * them.
 */
export function useHall({ game, game_info, game_mode, handOn }: OpenedGame, level = '') {
  const { redirect, back } = usePage();
  const { after } = useTimers();
  const user = stored.get('USER_INFO') ?? ({} as UserInfo);
  const state = reactive({ notice: '', players: 0 });
  let hall: MatchingHallInfo | undefined;
  let wasOpen = false;
  let isLeaving = false;
  let clearNotice: Stop | undefined;
  let giveUp: Stop | undefined;

  const link = useLink({
    address: () => hall && roomAddress(user, hall),
    heartbeat: { every: 5000, message: () => ({ type: 'heartbeat' }), isEchoed: true },
    retryAfter: 3000,
    onOpen() {
      wasOpen = true;
      after(greetAfter, () => send(`#进入候车大厅#-${[user.id, ...(level ? [level] : [])].join('-')}`));
    },
    onLost(code) {
      if (code === noSeatCode) return fail();
      if (!wasOpen) return notify('WebSocket连接打开失败，请检查！');
      wasOpen = false;
      link.connect();
    },
    onFrame: (frame) => follow(frame as RoomFrame),
  });
  const send = (command: string) => link.send(chatMessage(user, hall!, game_mode + command));

  function notify(text: string) {
    state.notice = text;
    clearNotice?.();
    clearNotice = after(noticeTime, () => (state.notice = ''));
  }

  /** One frame can have several tags. */
  function follow({ content, _total_user_info, _downtime30 = 0, _group_info }: RoomFrame) {
    if (_total_user_info) state.players = Object.keys(_total_user_info).length;
    if (!content) return;
    const tells = (tag: RoomTag) => content.includes(tag);
    if (tells('#进入候车大厅#') && content.split('-')[1] !== String(user.id)) notify('有人进入候车大厅');
    if (tells('30秒匹配倒计时')) countDown(10 - _downtime30);
    if (tells('匹配成功，创建游戏房间并进入')) {
      giveUp?.();
      link.close();
      after(greetAfter, () => void enter(_group_info));
    }
    if (tells('#离开候车大厅#')) notify('有人离开候车大厅');
  }

  function countDown(left: number) {
    if (left > 0)
      return notify(`${left}秒后，即将进入游戏${game.byOrigin ? `房间【${state.players}】` : ''}`);
    notify('匹配成功，即将进入游戏房间');
    giveUp?.();
    giveUp = after(patience, fail);
  }

  async function enter(room?: GroupInfo) {
    if (!room?.id) return fail();
    const ask = () => quietly(() => $http.checkBeforeEnterRoom({ group_id: room.id })).catch(() => undefined);
    const reply = (await ask()) ?? (await ask()); // the other players are already in the room
    if (reply?.code !== 200) return fail();
    if (!isLeaving) void redirect(gameAddress(game.alias), { group_info: room, ...handOn });
  }

  function fail() {
    if (isLeaving) return;
    notify('连接失败，请重新匹配');
    goBackAfter(1500);
  }

  function leave() {
    if (isLeaving) return;
    notify('#离开候车大厅#');
    if (hall) send('#离开候车大厅#');
    goBackAfter(leaveAfter);
  }

  function goBackAfter(time: number) {
    isLeaving = true;
    giveUp?.();
    link.close();
    after(time, () => void back());
  }

  async function findHall(): Promise<MatchingHallInfo | undefined> {
    if (game.byOrigin) return { id: originsHall, groupname: '候车大厅：拼词竞技' };
    const reply = await $http.getPipeiInfo({ game_id: game_info.id, type_id: level }).catch(() => undefined);
    return reply?.code === 200 ? reply.data : undefined;
  }
  void findHall().then((found) => {
    if (!found) return fail();
    hall = found;
    if (roomAddress(user, hall)) link.connect();
    else notify('参数异常');
  });

  onBackPress(() => {
    leave();
    return true;
  });

  return { state, leave };
}
