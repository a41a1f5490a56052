import { shallowReactive } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import { quietly } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { useSecondChance } from './useSecondChance.ts';

interface Options<Data> {
  /**
   * "once": with the page. "shown": anew each time the page shows, for what changes elsewhere. "later": not before
   * `load` or `start` is called.
   */
  when?: 'once' | 'shown' | 'later';
  /** What else follows from the data, each time they arrive. */
  use?: (data: Data) => unknown;
  /** What the pupil reads when no answer came at all. */
  trouble?: string;
}

/** What `LoadState` needs to know. */
export interface Loading<Data> {
  /** Nothing until it has arrived: what is not known is shown neither as nothing nor as 0. */
  data: Data | undefined;
  isLoading: boolean;
  hasFailed: boolean;
  /** Why it has failed, if there is more to say than that. */
  reason: string;
  /** Asks again for the same. What is there stays in sight meanwhile, also when this fails. */
  load: () => Promise<void>;
}

/** Whoever taps from choice to choice should not see the page flicker. */
const blink = 600;

/** Milliseconds after which a request that got no response is sent once more: the loss of one request is often chance. */
const pause = 3000;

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
    const reply = await request.catch(() => undefined); // the user has been told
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
      if (state.data !== undefined && !isRetry) toast(state.reason); // else it stands where the data would
    }
  }

  const state = shallowReactive({
    data: undefined as Data | undefined,
    isLoading: false,
    hasFailed: false,
    reason: '',
    load: () => send(false),
    /** Asks for something else, such as the next group: what is there goes, at the latest when this fails. */
    start: () => send(true),
  });

  if (when !== 'later') void state.load();
  useSecondChance(() => state.hasFailed, state.load);
  if (when === 'shown') onShow(() => void (state.isLoading || state.load()));
  return state;
}
