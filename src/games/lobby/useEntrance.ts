import { ref } from 'vue';
import type { Numeric, RoomEntry } from '@contract/records/room.ts';
import { passwordWantedCode } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { gameAddress } from '../catalog.ts';
import type { OpenedGame } from '../useGame.ts';

/** The entrance to a room. Only the server knows the passwords, so it decides who may enter. */
export function useEntrance({ game, handOn }: OpenedGame, refresh: () => void) {
  const { open, forget } = usePage();
  const { after } = useTimers();
  /** The room whose password is asked for, and the room that is being entered. */
  const locked = ref<Numeric>();
  const entering = ref<Numeric>();

  async function ask(group_id: Numeric, pwd?: string) {
    const reply = await $http.checkBeforeEnterRoom({ group_id, pwd }).catch(() => undefined);
    if (!reply) return false; // `$http` has already shown a message
    if (reply.code === passwordWantedCode) {
      if (pwd) toast(reply.msg);
      locked.value = group_id; // invitations do not say that the room has a password
      return true;
    }
    forget('h5'); // otherwise the app would follow the invitation again at every start
    if (reply.code === 200) return open(gameAddress(game.alias), { group_info: reply.data, ...handOn });
    toast(reply.msg);
    after(1000, refresh);
    return true;
  }

  /**
   * Enters one room at a time, even if the card is tapped several times. Completes with false if no response came, or if
   * another page covered this one by then.
   */
  async function enter(group_id: Numeric, pwd?: string) {
    if (entering.value) return false;
    entering.value = group_id;
    const isSettled = await ask(group_id, pwd);
    entering.value = undefined;
    return isSettled;
  }

  function knock(room: RoomEntry) {
    if (room.has_pwd) locked.value = room.id;
    else void enter(room.id);
  }

  function unlock(pwd: string) {
    if (!pwd) return toast('请输入密码');
    const id = locked.value!;
    locked.value = undefined;
    void enter(id, pwd);
  }

  return { locked, entering, enter, knock, unlock };
}
