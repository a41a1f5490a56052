import { computed, ref } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { WordRecord } from '@contract/records/word.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** Steps through a list of words. Each word is loaded when it is shown. */
export function useWordSteps<Word extends WordRecord>(
  list: readonly string[],
  first: string,
  ask: (id: string) => Promise<ApiResponse<Word>>,
) {
  /** -1 if the first word is not in the list. */
  const index = ref(list.indexOf(first));
  let wanted = first;
  const word = useLoad(() => ask(wanted));

  return {
    word,
    isFirst: computed(() => index.value <= 0),
    isLast: computed(() => index.value === list.length - 1),
    /** Goes to the previous or the next word. Returns false if there is none. */
    step(by: 1 | -1) {
      const next = list[index.value + by];
      if (next === undefined) return false;
      index.value += by;
      wanted = next;
      void word.start();
      return true;
    },
  };
}
