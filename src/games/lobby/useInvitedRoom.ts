import type { Numeric } from '@contract/records/room.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { pause } from '@/widgets/loading/useLoad.ts';
import { useSecondChance } from '@/widgets/loading/useSecondChance.ts';

/**
 * Opens the room of an invitation as soon as the lobby shows. The invited friend does not know the number of the room.
 * So the invitation is kept until the room is open, the server refuses it, or the friend chooses another way to play.
 */
export function useInvitedRoom(enter: (room: Numeric) => Promise<boolean>) {
  const { query, visible } = usePage();
  const { after } = useTimers();
  let room = query.h5 ? query.roomNum : undefined;

  async function follow() {
    if (room && (await enter(room))) room = undefined;
  }
  useSecondChance(() => room !== undefined, follow);
  if (room) after(pause, () => void (visible.value && follow()));

  return { decline: () => (room = undefined) };
}
