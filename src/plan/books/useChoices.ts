import { computed } from 'vue';
import { $http } from '@/core/http.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/**
 * The libraries and plans by which the book of new words can be filtered. The first entry of each matches everything.
 */
export function useChoices() {
  const own = useLoad(() => $http.findAllZinPlanWordList());
  const groups = useLoad(() => $http.zinPlanList());

  const libraries = computed(() => {
    const found = own.data ? [...own.data.orlent, ...own.data.morv] : [];
    const choices = found.map(({ flag, productName }) => ({ id: flag, name: productName }));
    return [{ id: '', name: '全部组别' }, ...choices];
  });
  const plans = computed(() => {
    const found = (groups.data ?? []).flatMap(({ mouthList }) => mouthList.flatMap(({ list }) => list));
    return [{ id: '', name: '全部计划' }, ...found.map(({ id, name }) => ({ id: String(id), name }))];
  });
  return { libraries, plans };
}
