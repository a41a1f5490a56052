import { reactive } from 'vue';
import { useSecondChance } from './loading/useSecondChance.ts';

/** One page of a list, as its server replied: the rows, and whether more can follow. */
export interface ListPage<Row> {
  rows: Row[];
  isLast: boolean;
}

interface Options<Row, Query> {
  /** What the list is searched for. It is read when the list starts, and holds for all its pages. */
  query?: () => Query;
  /** Rows with the same key are shown once: while a list grows at the top, a later page brings earlier rows again. */
  keyOf?: (row: Row) => unknown;
  /** What is done again after a failure, if asking for the missing page is not enough. */
  again?: () => unknown;
}

/**
 * A list that is loaded page by page, counted from 1. `load` asks for one page; nothing means that it failed, and the
 * same page is asked for the next time: by the pupil, or when the network is back or the page shows again. What arrives
 * after the list has started anew is dropped.
 *
 *     const { list, start, more } = usePagedList(async (pageNum) => {
 *       const reply = await $http.getInvitedList({ pageNum, pageSize });
 *       return { rows: reply.data.inviteInfo, isLast: reply.data.inviteInfo.length < pageSize };
 *     });
 *
 * Vant's `List` takes `v-model:loading="list.loading" v-model:error="list.failed" :finished="list.finished"` and
 * `@load="more"`. The rows stay in sight until a new first page has arrived.
 */
export function usePagedList<Row extends object, Query = undefined>(
  load: (page: number, query: Query) => Promise<ListPage<Row> | undefined>,
  { query = () => undefined as Query, keyOf, again }: Options<Row, Query> = {},
) {
  const list = reactive({ rows: [] as Row[], loading: false, failed: false, finished: false });
  /** `isOther`: the rows in sight were found for another query, and may not stay when this one fails. */
  let current = { page: 0, query: undefined as Query, isAsking: false, isShifted: false, isOther: false };

  function add(rows: Row[], page: number) {
    const shown = page === 1 ? [] : (list.rows as Row[]);
    const known = new Set(keyOf && shown.map(keyOf));
    list.rows = [...shown, ...rows.filter((row) => !keyOf || !known.has(keyOf(row)))] as typeof list.rows;
  }

  /** Asks for the next page, unless one is on its way or there is none. Completes with whether it has arrived. */
  async function more() {
    const own = current;
    if (own.isAsking || (list.finished && own.page > 0)) return false;
    own.isAsking = list.loading = true;
    list.failed = false;
    if (own.isShifted) own.page--;
    own.isShifted = false;
    const found = await load(own.page + 1, own.query).catch(() => undefined); // the user has been told
    own.isAsking = false;
    if (own !== current) return false;
    list.loading = false;
    list.failed = !found;
    if (!found) {
      if (own.isOther) Object.assign(list, { rows: [], finished: false });
      return false;
    }
    own.isOther = false;
    add(found.rows, ++own.page);
    list.finished = found.isLast;
    return true;
  }

  /** Begins with the first page, also while another one is on its way. */
  function start() {
    const wanted = query();
    const isOther = current.isOther || JSON.stringify(wanted) !== JSON.stringify(current.query);
    current = { page: 0, query: wanted, isAsking: false, isShifted: false, isOther };
    return more();
  }

  /**
   * Takes out a row that its server has removed. What follows has moved up there, so the last page is asked for once
   * more before the next one; lists that use this need a `keyOf`.
   */
  function remove(row: Row) {
    list.rows = (list.rows as Row[]).filter((one) => keyOf?.(one) !== keyOf?.(row)) as typeof list.rows;
    current.isShifted = current.page > 0 && !list.finished;
  }

  useSecondChance(() => list.failed, again ?? more);
  return { list, start, more, remove };
}
