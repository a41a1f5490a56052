import { ref } from 'vue';
import type { RoomEntry } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePagedList } from '@/widgets/usePagedList.ts';

/** Each request asks for two pages. A response with less than one page is the last one. */
const pageSize = 4;

/** The list of chain rooms has other request fields, and the server makes no such rooms by itself. */
const chainPageSize = 10;

/** A game's open rooms, page by page. */
export function useRoomList(game_mode: string, isChain = false) {
  const keyword = ref('');
  let searches = 0;

  async function load(page: number, keyword: string) {
    const pages = isChain ? { pageNo: page, pageSize: chainPageSize } : { page, limit: pageSize * 2 };
    const reply = await $http.getRoomList({ game_mode, keyword, ...pages, test: 1 });
    const isLast = reply.code === 200 && reply.data.length < (isChain ? chainPageSize : pageSize);
    if (reply.code === 200) return { rows: reply.data, isLast };
    toast(reply.msg);
    return undefined;
  }
  const { list, start, more } = usePagedList<RoomEntry, string>(load, {
    query: () => keyword.value,
    keyOf: ({ id }) => id,
    again,
  });

  /** Loads more rooms. An empty list starts again, because the server may have to make rooms first. */
  function again() {
    return list.rows.length ? more() : search();
  }

  /**
   * Starts again with the first page. The server makes rooms of its own when there are few, and they are loaded only
   * once, so that a server which keeps making rooms does not keep the lobby loading. An empty lobby is always loaded
   * again, because the server may have just made rooms for another pupil.
   */
  async function search() {
    const own = ++searches;
    const made = { game_mode, keyword: keyword.value, test: 1 } as const;
    if (!(await start()) || isChain) return;
    const ask = () => $http.getInitSystemRoom(made).catch(() => undefined);
    const reply = (await ask()) ?? (await ask());
    if (own !== searches) return;
    const isEmpty = !list.rows.length;
    if (reply?.code === 200 && (reply.count || isEmpty)) await start();
    if (!reply && isEmpty) Object.assign(list, { failed: true, finished: false }); // there may be rooms
  }

  return { keyword, list, search, more: again };
}
