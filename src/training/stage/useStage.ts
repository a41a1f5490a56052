import { computed, shallowRef } from 'vue';
import type { LevelList } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import type { Star } from './StarPath.vue';

/** The levels of the stage that the page was opened for, as stars: `lit` names what lights them. */
export function useStage(lit: 'is_lighted' | 'has_track' = 'is_lighted') {
  const { stage_id = '' } = usePage().query;
  const stage = shallowRef<LevelList>();
  const stars = computed(() =>
    (stage.value?.level_list ?? []).map((level): Star => ({
      name: level.level_name,
      enName: level.en_name,
      score: level.score,
      isLit: level[lit],
    })),
  );

  async function load() {
    const { code, msg, data } = await $http.getLevelList({ stage_id });
    if (code === 200) stage.value = data;
    else toast(msg);
  }
  return { stage, stars, load };
}
