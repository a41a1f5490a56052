import { reactive } from 'vue';
import { quietly } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { pause } from './loading/useLoad.ts';
import { useSecondChance } from './loading/useSecondChance.ts';

/** A page of a list as the server has sent it. `isLast`: there are no more pages. */
export interface ListPage<Row> {
  rows: Row[];
  isLast: boolean;
}

interface Options<Row, Query> {
  /** The search parameters of the list. They are read when the list starts, and used for all its pages. */
  query?: () => Query;
  /**
   * Rows with the same key are shown once. When a list grows at the top, later pages contain rows that are
   * already shown.
   */
  keyOf?: (row: Row) => unknown;
  /** The message for a request without a response. */
  trouble?: string;
  /** Called after a failure, if loading the missing page again is not enough. */
  again?: () => unknown;
}

/**
 * A list that is loaded page by page, counted from 1. `load` requests one page, and returns undefined if this fails. The
 * same page is requested again when the pupil asks for it, when the network is back, or when the page shows again. As in
 * `useLoad`, a request without a response is repeated once. Responses that arrive after a new start are ignored.
 *
 *     const { list, start, more } = usePagedList(async (pageNum) => {
 *       const reply = await $http.getInvitedList({ pageNum, pageSize });
 *       return { rows: reply.data.inviteInfo, isLast: reply.data.inviteInfo.length < pageSize };
 *     });
 *
 * Vant's `List` takes `v-model:loading="list.loading" v-model:error="list.failed" :finished="list.finished"` and
 * `@load="more"`. The rows stay visible until a new first page has arrived.
 */
export function usePagedList<Row extends object, Query = undefined>(
  load: (page: number, query: Query) => Promise<ListPage<Row> | undefined>,
  { query = () => undefined as Query, keyOf, trouble = '', again }: Options<Row, Query> = {},
) {
  const { after } = useTimers();
  const { visible } = usePage();
  /** The number of requests without a response since the last response. */
  let losses = 0;
  const list = reactive({ rows: [] as Row[], loading: false, failed: false, finished: false });
  /** `isOther`: the visible rows belong to another query, and are removed if this one fails. */
  let current = {
    page: 0,
    query: undefined as Query,
    isAsking: false,
    removed: 0,
    pageSize: 1,
    isOther: false,
  };

  function add(rows: Row[], page: number) {
    const shown = page === 1 ? [] : (list.rows as Row[]);
    const known = new Set(keyOf && shown.map(keyOf));
    list.rows = [...shown, ...rows.filter((row) => !keyOf || !known.has(keyOf(row)))] as typeof list.rows;
  }

  /** Loads the next page, unless one is loading or there are no more. Resolves to true if it has arrived. */
  async function more() {
    const own = current;
    if (own.isAsking || (list.finished && own.page > 0)) return false;
    own.isAsking = list.loading = true;
    list.failed = false;
    own.page = Math.max(0, own.page - Math.ceil(own.removed / own.pageSize));
    own.removed = 0;
    let isLost = false;
    const found = await load(own.page + 1, own.query).catch(() => void (isLost = true)); // the user has already seen a message
    own.isAsking = false;
    if (own !== current) return false;
    losses = isLost ? losses + 1 : 0;
    if (isLost && losses !== 2) toast(trouble); // the second request was sent without the pupil
    if (losses === 1) after(pause, () => void (visible.value && list.failed && quietly(again ?? more)));
    list.loading = false;
    list.failed = !found;
    if (!found) {
      if (own.isOther) Object.assign(list, { rows: [], finished: false });
      return false;
    }
    own.isOther = false;
    add(found.rows, ++own.page);
    if (own.page === 1) own.pageSize = Math.max(1, found.rows.length);
    list.finished = found.isLast;
    return true;
  }

  /** Starts with the first page, also while another page is loading. */
  function start() {
    const wanted = query();
    const isOther = current.isOther || JSON.stringify(wanted) !== JSON.stringify(current.query);
    current = { page: 0, query: wanted, isAsking: false, removed: 0, pageSize: 1, isOther };
    return more();
  }

  /**
   * Removes a row that the server has removed. The rows after it have moved up on the server, so as many
   * pages are requested again before the next one. Lists that use this need a `keyOf`.
   */
  function remove(row: Row) {
    list.rows = (list.rows as Row[]).filter((one) => keyOf?.(one) !== keyOf?.(row)) as typeof list.rows;
    if (current.page > 0 && !list.finished) current.removed++;
  }

  useSecondChance(() => list.failed, again ?? more);
  return { list, start, more, remove };
}
