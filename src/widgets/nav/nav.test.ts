import { mount } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import NavBar from './NavBar.vue';

const page = vi.hoisted(() => ({ back: vi.fn(), redirect: vi.fn(), open: vi.fn(), switchTab: vi.fn() }));
vi.mock('@/platform/pages/index.ts', () => ({ usePage: () => page, onPageScroll: vi.fn() }));
afterEach(() => {
  vi.clearAllMocks();
  vi.restoreAllMocks();
});

const toGames = [['/pages/games/index']];

test.each([
  { title: 'Zin竞技', closeConfirm: false, back: [[]], redirect: [], leaveRoom: 0 },
  { title: 'Zin竞技', closeConfirm: true, back: [], redirect: [], leaveRoom: 1 },
  { title: '本轮排行', closeConfirm: true, back: [], redirect: toGames, leaveRoom: 0 },
  { title: '本轮排行', closeConfirm: true, offline: true, back: [], redirect: [], leaveRoom: 0 },
])('the back arrow of $title', async ({ title, closeConfirm, offline, back, redirect, leaveRoom }) => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(!offline);
  const bar = mount(NavBar, { props: { kind: 'game', title, closeConfirm } });
  await bar.find('[aria-label="返回"]').trigger('click');
  expect(page.back.mock.calls).toEqual(back);
  expect(page.redirect.mock.calls).toEqual(redirect);
  expect(bar.emitted('leaveRoom') ?? []).toHaveLength(leaveRoom);
});
