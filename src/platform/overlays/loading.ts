import { computed, shallowReactive } from 'vue';

/** Titles of all pending operations. The mask disappears when the last one has ended. */
const waiting = shallowReactive(new Map<symbol, string>());

export const loadingTitle = computed(() => [...waiting.values()].at(-1));

/** Shows a mask that blocks touches until the returned function is called. */
export function showLoading(title = '加载中...') {
  const key = Symbol(title);
  waiting.set(key, title);
  return () => void waiting.delete(key);
}

/** Shows the mask until the promise is settled. */
export const loadingWhile = <Result>(work: Promise<Result>, title?: string) =>
  work.finally(showLoading(title));

/**
 * Removes the mask for all pending operations, for example when the network is lost and no response will come.
 */
export const hideAllLoading = () => waiting.clear();
