import { reactive, ref } from 'vue';
import type { RoomEntry } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';

/** The server is asked for two pages at a time; fewer rooms than one page are the last ones. */
const pageSize = 4;

/** A game's open rooms, page by page. Rooms stay in sight until newer ones have arrived. */
export function useRoomList(game_mode: string) {
  const keyword = ref('');
  const list = reactive({ rooms: [] as RoomEntry[], loading: false, failed: false, finished: false });
  let current = { page: 0, keyword: '' };

  async function loadPage(search: typeof current) {
    const page = search.page + 1;
    list.loading = true;
    const wanted = { game_mode, keyword: search.keyword, page, limit: pageSize * 2, test: 1 } as const;
    const reply = await $http.getRoomList(wanted).catch(() => undefined); // the user has been told
    if (search !== current) return false;
    list.loading = false;
    list.failed = reply?.code !== 200;
    if (reply?.code !== 200) {
      toast(reply?.msg ?? '');
      return false;
    }
    search.page = page;
    // New rooms come first, so that a later page may bring some of an earlier one once more.
    const shown = page === 1 ? [] : list.rooms;
    list.rooms = [...shown, ...reply.data.filter(({ id }) => !shown.some((room) => room.id === id))];
    list.finished = reply.data.length < pageSize;
    return true;
  }

  function start() {
    current = { page: 0, keyword: keyword.value };
    return loadPage(current);
  }

  /**
   * Starts again with the first page. The server makes rooms of its own where there are few; those are fetched
   * once, so that a server which keeps making rooms does not keep the lobby loading. An empty lobby looks again in
   * any case: somebody else who has just arrived may have had them made.
   */
  async function search() {
    if (!(await start())) return;
    const asked = current;
    const made = { game_mode, keyword: asked.keyword, test: 1 } as const;
    const reply = await $http.getInitSystemRoom(made).catch(() => undefined);
    const news = reply?.code === 200 && (reply.count || !list.rooms.length);
    if (news && asked === current) await start();
  }

  return { keyword, list, search, more: () => loadPage(current) };
}
