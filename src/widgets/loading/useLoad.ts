import { shallowReactive } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import { quietly } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { useSecondChance } from './useSecondChance.ts';

interface Options<Data> {
  /**
   * "once": when the page opens. "shown": each time the page shows, for data that changes elsewhere. "later":
   * only when `load` or `start` is called.
   */
  when?: 'once' | 'shown' | 'later';
  /** Called each time data arrives. */
  use?: (data: Data) => unknown;
  /** The message for a request without a response. */
  trouble?: string;
}

/** The state that `LoadState` shows. */
export interface Loading<Data> {
  /** Undefined until it has arrived, so that pages show neither an empty list nor a 0 before. */
  data: Data | undefined;
  isLoading: boolean;
  hasFailed: boolean;
  /** The server's message about the failure, or empty. */
  reason: string;
  /** Loads the same data again. The old data stays visible meanwhile, and also if this fails. */
  load: () => Promise<void>;
}

/** Milliseconds for which old data stays visible while other data loads, so that the page does not flicker. */
const blink = 600;

/** Milliseconds after which a request that got no response is sent once more: the loss of one request is often chance. */
export const pause = 3000;

/**
 * Loads what a page shows. A request that got no response is repeated once, without a mask or a message. Later it is
 * repeated when the network is back, when the page shows again, or when the pupil asks for it at `LoadState`.
 *
 *     const stage = useLoad(() => $http.getLevelList({ stage_id }));
 *
 *     <LoadState v-slot="{ data }" :of="stage">{{ data.title }}</LoadState>
 */
export function useLoad<Data>(
  ask: () => Promise<ApiResponse<Data>>,
  { when = 'once', use, trouble = '' }: Options<Data> = {},
) {
  const { after } = useTimers();
  const { visible } = usePage();
  let requests = 0;

  async function send(isOther: boolean, isRetry = false) {
    const own = ++requests;
    const leave = () => void (isOther && own === requests && (state.data = undefined));
    Object.assign(state, { isLoading: true, hasFailed: false });
    const stop = after(blink, leave);
    const request = isRetry ? quietly(ask) : ask();
    const reply = await request.catch(() => undefined); // the user has already seen a message
    stop();
    if (own !== requests) return;
    if (!reply && !isRetry)
      after(pause, () => void (own === requests && visible.value && send(isOther, true)));
    const isThere = reply?.code === 200;
    Object.assign(state, { isLoading: false, hasFailed: !isThere, reason: reply?.msg ?? trouble });
    if (isThere) {
      state.data = reply.data;
      await use?.(reply.data);
    } else {
      leave();
      if (state.data !== undefined && !isRetry) toast(state.reason); // without data, `LoadState` shows the reason
    }
  }

  const state = shallowReactive({
    data: undefined as Data | undefined,
    isLoading: false,
    hasFailed: false,
    reason: '',
    load: () => send(false),
    /** Loads other data, such as the next group. The old data is removed when this takes long or fails. */
    start: () => send(true),
  });

  if (when !== 'later') void state.load();
  useSecondChance(() => state.hasFailed, state.load);
  if (when === 'shown') onShow(() => void (state.isLoading || state.load()));
  return state;
}
