/*
 * Runs the room list of the lobby in a test page against two mocked requests: one loads rooms, the
 * other has the server make some. The order of the queued replies plays the server's part, and the
 * tests read the rows and flags of `list`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { $http } from '@/core/http.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { useRoomList } from './useRoomList.ts';

vi.mock('@/core/http.ts', () => ({ $http: { getRoomList: vi.fn(), getInitSystemRoom: vi.fn() } }));
const getRoomList = vi.mocked($http.getRoomList);
const getInitSystemRoom = vi.mocked($http.getInitSystemRoom);

const reply = (...ids: number[]) => ({ code: 200, msg: '', data: ids.map((id) => ({ id })) }) as never;
const made = (count: number) => ({ code: 200, msg: '', data: null, count });

const openLobby = () => inPage(() => useRoomList('拼词竞技|联机模式'));

beforeEach(() => {
  // Also drops queued replies that a test did not use. By default the server then makes no rooms.
  vi.resetAllMocks();
  getInitSystemRoom.mockResolvedValue(made(0));
});

test('pages are added until one of them is not full', async () => {
  const { list, search, more } = await openLobby();
  // Eight rows are a full response, two are fewer than the page size of 4 and so the last. Room 8
  // comes twice but is kept once, which leaves 9 rows.
  getRoomList.mockResolvedValueOnce(reply(1, 2, 3, 4, 5, 6, 7, 8)).mockResolvedValueOnce(reply(8, 9));
  await search();
  expect(list.finished).toBe(false);
  await more();
  expect(list).toMatchObject({ finished: true, loading: false, rows: { length: 9 } });
  expect(getRoomList.mock.calls.map(([wanted]) => wanted)).toMatchObject([
    { page: 1, limit: 8 },
    { page: 2, limit: 8 },
  ]);
});

test('a server that keeps making rooms does not keep the lobby loading', async () => {
  const { list, search } = await openLobby();
  // The empty lobby is loaded again once after rooms were made. The second reply of `made(2)` is
  // never asked for.
  getRoomList.mockResolvedValueOnce(reply()).mockResolvedValue(reply(1, 2));
  getInitSystemRoom.mockResolvedValue(made(2));
  await search();
  expect(getRoomList).toHaveBeenCalledTimes(2);
  expect(list.rows).toHaveLength(2);
});

test('rooms that were just made for another pupil are found', async () => {
  const { list, search } = await openLobby();
  // The server reports 0 new rooms here. The second load happens only because the list is empty.
  getRoomList.mockResolvedValueOnce(reply()).mockResolvedValue(reply(1, 2));
  await search();
  expect(list.rows).toHaveLength(2);
});

test('a lobby is not called empty when its rooms could not be created', async () => {
  const { list, search, more } = await openLobby();
  getRoomList.mockResolvedValueOnce(reply()).mockResolvedValueOnce(reply()).mockResolvedValue(reply(1, 2));
  // Both tries of one search fail, so `failed` is set. `more` then searches anew, since there are
  // no rows: one more empty load, a reply, and the load that finds two rooms.
  getInitSystemRoom.mockRejectedValueOnce({}).mockRejectedValueOnce({});
  await search();
  expect(list).toMatchObject({ failed: true, finished: false });
  await more();
  expect(list).toMatchObject({ failed: false, rows: { length: 2 } });
});

test('the last search counts, even if an earlier response arrives later', async () => {
  const { keyword, list, search } = await openLobby();
  let answerFirst!: (answer: never) => void;
  // The promise hands over `resolve` as soon as it is created, so `answerFirst` is set before the
  // first search starts.
  getRoomList
    .mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
    .mockResolvedValueOnce(reply(7));
  const earlier = search();
  keyword.value = '7';
  await search();
  answerFirst(reply(1, 2, 3));
  await earlier;
  expect(list.rows).toEqual([{ id: 7 }]);
});
