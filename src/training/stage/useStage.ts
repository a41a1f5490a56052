import { shallowRef } from 'vue';
import type { LevelList } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';

/** The levels of the stage that the page was opened for. */
export function useStage() {
  const { stage_id = '' } = usePage().query;
  const stage = shallowRef<LevelList>();

  async function load() {
    const { code, msg, data } = await $http.getLevelList({ stage_id });
    if (code === 200) stage.value = data;
    else toast(msg);
  }
  return { stage, load };
}
