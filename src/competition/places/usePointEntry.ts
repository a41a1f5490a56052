/*
 * Takes a pupil from a competition point to its events. `enter` asks the server whether the pupil
 * belongs to the point, and opens either the events or the joining dialog. `join` then works in
 * two steps: the first successful call submits the code and sets `hasJoined`, and the next one
 * closes the dialog and opens the events.
 */
import { reactive } from 'vue';
import type { PointInfo } from '@contract/records/places.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';

/** Opens the events of a competition point. Pupils who have not joined it have to enter its code first. */
export function usePointEntry() {
  const { open } = usePage();
  const alone = oneAtATime();
  // Holds no `point`, so `close` resets the dialog but keeps the point that `showEvents` passes on
  // afterwards.
  const closed = { isOpen: false, hasJoined: false, code: '' };
  const joining = reactive({ ...closed, point: { mechanism_id: '', point_id: '', liablePhone: '' } });

  const showEvents = () => open('/pages/esports/integrala_game_exam', joining.point);
  const close = () => Object.assign(joining, closed);

  const enter = ({ code, liablePhone }: PointInfo, mechanism_id: string) =>
    alone(async () => {
      const { data: belongs } = await $http.checkPointUser({ code });
      joining.point = { mechanism_id, point_id: code, liablePhone };
      if (belongs) return showEvents();
      return (joining.isOpen = true);
    });

  const join = () =>
    alone(async () => {
      if (joining.hasJoined) {
        close();
        return showEvents();
      }
      if (!joining.code) return toast('请输入赛点加入码');
      const { code, msg } = await $http.addPointUser({ code: joining.code });
      if (code !== 200) return toast(msg);
      return (joining.hasJoined = true);
    });

  return { joining, enter, join, close };
}
