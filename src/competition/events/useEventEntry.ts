import type { EventInfo } from '@contract/records/home.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { arrival, usePage } from '@/platform/pages/index.ts';

/** Opens the card of an event. A pupil who opens it for the first time joins its competition point. */
export function useEventEntry() {
  const { open, visible } = usePage();
  const alone = oneAtATime();
  /** Does not open the card if the pupil has opened another page meanwhile. */
  async function show(event_id: number) {
    await arrival();
    if (visible.value) await open('/pages/esports/integrala_game_exam_info', { event_id });
  }

  return ({ id, point_id = '' }: EventInfo) =>
    alone(async () => {
      const { data: belongs } = await $http.checkPointUser({ code: point_id });
      if (belongs) return show(id);
      const { code, msg, data } = await $http.addPointUser({ code: point_id });
      return code === 200 ? show(data.event_id) : toast(msg);
    });
}
