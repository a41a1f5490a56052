import { computed, ref, shallowRef } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { WordRecord } from '@contract/records/word.ts';
import { toast } from '@/platform/overlays/toast.ts';

/** Leafs through a list of words, each of which is asked for when its turn comes. */
export function useWordSteps<Word extends WordRecord>(
  list: readonly string[],
  first: string,
  ask: (id: string) => Promise<ApiResponse<Word>>,
) {
  const word = shallowRef<Word>();
  /** -1 where the first word is not in the list. */
  const index = ref(list.indexOf(first));
  let wanted: string;

  async function load(id: string) {
    wanted = id;
    const { code, msg, data } = await ask(id);
    if (wanted !== id) return; // the pupil has leafed on
    if (code === 200) word.value = data;
    else toast(msg);
  }
  void load(first);

  return {
    word,
    isFirst: computed(() => index.value <= 0),
    isLast: computed(() => index.value === list.length - 1),
    /** Goes to the neighbour, and tells whether there is one. */
    step(by: 1 | -1) {
      const next = list[index.value + by];
      if (next === undefined) return false;
      index.value += by;
      void load(next);
      return true;
    },
  };
}
