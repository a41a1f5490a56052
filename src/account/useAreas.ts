import { computed } from 'vue';
import { $http } from '@/core/http.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { optionOf } from '@/widgets/popup/columns.ts';

/** The provinces with their cities and districts, as options for the wheel picker. */
export function useAreas(trouble: string) {
  const cityData = useLoad(() => $http.getCityData(), { trouble });

  /** Waits until the areas have loaded. Resolves to false, after a message, when loading fails. */
  async function areThere() {
    if (!cityData.data) await loadingWhile(cityData.load(), '地区数据加载中...');
    if (!cityData.data) toast(cityData.reason);
    return Boolean(cityData.data);
  }
  return { areas: computed(() => cityData.data?.map(optionOf) ?? []), areThere };
}
