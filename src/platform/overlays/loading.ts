import { computed, shallowReactive } from 'vue';

/** Everything that waits at this moment; the mask goes with the last of them. */
const waiting = shallowReactive(new Map<symbol, string>());

export const loadingTitle = computed(() => [...waiting.values()].at(-1));

/** Shows the touch-blocking mask until the returned function is called. */
export function showLoading(title = '加载中...') {
  const key = Symbol(title);
  waiting.set(key, title);
  return () => void waiting.delete(key);
}

/** Shows it for as long as a piece of work takes. */
export const loadingWhile = <Result>(work: Promise<Result>, title?: string) =>
  work.finally(showLoading(title));

/** Takes the mask away whoever showed it: the way out when replies were lost with the network. */
export const hideAllLoading = () => waiting.clear();
