/*
 * Tests the entrance to a room with the server check and the page functions replaced by mocks. The
 * replies of `check` decide whether `open` is called or `locked` asks for a password.
 */
import { expect, test, vi } from 'vitest';
import { effectScope } from 'vue';
import { passwordWantedCode } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import type { OpenedGame } from '../useGame.ts';
import { useEntrance } from './useEntrance.ts';

vi.mock('@/core/http.ts', () => ({ $http: { checkBeforeEnterRoom: vi.fn() } }));
const open = vi.fn(async () => true);
// `vi.mock` is moved above the constants, so `open` may be read only inside `usePage`, which runs
// later.
vi.mock('@/platform/pages/index.ts', () => ({ usePage: () => ({ open, forget: () => undefined }) }));

const check = vi.mocked($http.checkBeforeEnterRoom);
const entrance = () => effectScope().run(() => useEntrance(opened, () => undefined))!;
const opened = { game: { alias: 'pcjj' }, handOn: { game_mode: '拼词竞技|联机模式' } } as OpenedGame;

// The first call sets `entering` before it waits for the reply, so the second returns false
// without asking the server.
test('two quick taps enter a room once', async () => {
  check.mockResolvedValue({ code: 200, msg: '', data: { id: 7 } as never });
  const { enter } = entrance();
  await Promise.all([enter(7), enter(7)]);
  expect(open).toHaveBeenCalledTimes(1);
});

test('an invitation to a locked room asks for the password until it is right', async () => {
  check.mockResolvedValue({ code: passwordWantedCode, msg: '该房间需要密码', data: null as never });
  const { enter, locked, unlock } = entrance();
  await enter('7');
  expect(locked.value).toBe('7');
  unlock('honey');
  expect(locked.value).toBeUndefined();
  // `unlock` reaches the request without waiting, so the call can be checked at once. The refusal
  // comes later and sets `locked` again.
  expect(check).toHaveBeenLastCalledWith({ group_id: '7', pwd: 'honey' });
  await vi.waitUntil(() => locked.value === '7');
  expect(toastMessage.value?.text).toBe('该房间需要密码');
});
