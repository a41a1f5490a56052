import { ref } from 'vue';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';

/** The libraries and plans that the book of new words is narrowed by. The first of each leaves nothing out. */
export function useChoices() {
  const libraries = ref([{ id: '', name: '全部组别' }]);
  const plans = ref([{ id: '', name: '全部计划' }]);

  void $http.findAllZinPlanWordList().then(({ code, msg, data }) => {
    if (code !== 200) return toast(msg);
    const found = [...data.orlent, ...data.morv].map(({ flag, productName }) => ({
      id: flag,
      name: productName,
    }));
    return libraries.value.push(...found);
  });
  void $http.zinPlanList().then(({ code, msg, data }) => {
    if (code !== 200) return toast(msg);
    const found = data.flatMap(({ mouthList }) => mouthList.flatMap(({ list }) => list));
    return plans.value.push(...found.map(({ id, name }) => ({ id: String(id), name })));
  });
  return { libraries, plans };
}
