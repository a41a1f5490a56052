import { ref, shallowRef } from 'vue';
import type { Numeric, RoomEntry } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { gameAddress } from '../catalog.ts';
import type { OpenedGame } from '../useGame.ts';

/** The way into a room. Whether somebody may enter is up to the server, which alone knows the passwords. */
export function useEntrance({ game, handOn }: OpenedGame, refresh: () => void) {
  const { open, forget } = usePage();
  const { after } = useTimers();
  /** The room that waits for its password, and the one that is being entered. */
  const locked = shallowRef<RoomEntry>();
  const entering = ref<Numeric>();

  async function enter(group_id: Numeric, pwd?: string) {
    entering.value = group_id;
    const reply = await $http.checkBeforeEnterRoom({ group_id, pwd }).catch(() => undefined);
    entering.value = undefined;
    if (!reply) return; // the user has been told
    if (reply.code === 200) {
      forget('h5'); // or an invitation would lead back into its room whenever the app starts again
      return void open(gameAddress(game.alias), { group_info: reply.data, ...handOn });
    }
    toast(reply.msg);
    after(1000, refresh);
  }

  function knock(room: RoomEntry) {
    if (room.has_pwd) locked.value = room;
    else void enter(room.id);
  }

  function unlock(pwd: string) {
    if (!pwd) return toast('请输入密码');
    const { id } = locked.value!;
    locked.value = undefined;
    void enter(id, pwd);
  }

  return { locked, entering, enter, knock, unlock };
}
