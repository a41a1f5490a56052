/*
 * Decides which page a category of the hub opens, and asks for a code where the pupil still has to
 * join. pick reads the settings anew on each call and either opens a page, shows a message or
 * fills `joining` and opens the dialog. join then finishes from that shared state, so it depends
 * on an earlier pick. Both run through the same oneAtATime guard.
 */
import { reactive } from 'vue';
import type { SeriesType, TourEntrySettings } from '@contract/records/event.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { readJson, usePage } from '@/platform/pages/index.ts';

export type Category = 'tour' | 'slam' | 'tv' | Exclude<SeriesType, 'match_org'>;

/**
 * Opens the pages of the hub's categories. Pupils who have not joined the tour's competition point have to enter its
 * code.
 */
export function useTourEntry() {
  const { open } = usePage();
  const alone = oneAtATime();
  const joining = reactive({
    isOpen: false,
    hasJoined: false,
    code: '',
    phone: '',
    event: '' as string | number,
  });

  const openCard = () => open('/pages/esports/integrala_game_exam_info', { event_id: joining.event });

  async function readSettings() {
    const { data } = await $http.getDictList({ dictType: 'ai_data' });
    // The settings are JSON text in the name of the first dictionary entry.
    return readJson<TourEntrySettings>(data?.[0]?.dictName);
  }

  const pick = (category: Category) =>
    alone(async () => {
      const settings = await readSettings();
      // Comes before the checks of the category, so without settings no category opens, not even
      // those that use none of their fields.
      if (!settings) return toast('活动暂未开始');
      if (category === 'tv') return toast('活动暂未开启');
      if (category === 'slam') return open('/pages/esports/integrala_grand_game_list');
      if (category !== 'tour')
        return open('/pages/esports/integrala_school_game_list', { typeValue: category });
      if (settings.turnType === 'complete') return open('/pages/esports/integrala_game_info_list');

      // Must precede openCard, which takes the event from `joining`.
      Object.assign(joining, { code: settings.code, phone: settings.liablePhone, event: settings.id });
      const { data: belongs } = await $http.checkPointUser({ code: settings.code });
      if (belongs) return openCard();
      // With a step above 1, join skips the code and goes straight to the card.
      return Object.assign(joining, { isOpen: true, hasJoined: settings.step > 1 });
    });

  const join = () =>
    alone(async () => {
      if (joining.hasJoined) {
        joining.isOpen = false;
        return openCard();
      }
      if (!joining.code) return toast('请输入赛点加入码');
      const { code, msg } = await $http.addPointUser({ code: joining.code });
      // The dialog stays open after a refused code, so the pupil can correct it.
      if (code !== 200) return toast(msg);
      joining.isOpen = false;
      return openCard();
    });

  return { joining, pick, join };
}
