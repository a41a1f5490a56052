import { computed } from 'vue';
import { $http } from '@/core/http.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import type { Star } from './StarPath.vue';

/** The levels of the stage that the page's query names, as stars. `lit` is the field that lights a star. */
export function useStage({ lit = 'is_lighted' as 'is_lighted' | 'has_track', isSample = false } = {}) {
  const { stage_id = '' } = usePage().query;
  // Loaded whenever the page shows, because a finished level lights the next one.
  const stage = useLoad(() => $http.getLevelList({ stage_id }), { when: isSample ? 'later' : 'shown' });
  const stars = computed(() =>
    (stage.data?.level_list ?? []).map((level): Star => ({
      name: level.level_name,
      enName: level.en_name,
      score: level.score,
      isLit: level[lit],
    })),
  );
  return { stage, stars };
}
