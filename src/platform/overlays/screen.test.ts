import { expect, test } from 'vitest';
import { openPage, registerPages, relaunch, topPage } from '../pages/index.ts';
import { backRefused } from '../pages/stack.ts';
import { showScreen, systemScreen } from './screen.ts';

const view = async () => ({ default: { render: () => null } });
registerPages([
  { path: 'pages/tabbar/home/index', view, tab: true },
  { path: 'pages/tabbar/home/search', view },
]);

test('a double tap shows one screen; the back button and a new page close it and remove its back guard', async () => {
  await relaunch('/pages/tabbar/home/index');
  const home = topPage.value!;
  const [first, second] = [showScreen<string>(view), showScreen<string>(view)];
  expect(await second).toBeUndefined();
  systemScreen.value!.done('a code');
  expect(await first).toBe('a code');

  const left = showScreen(view);
  await expect.poll(() => systemScreen.value).toBeDefined();
  expect(backRefused()).toBe(true);
  expect(await left).toBeUndefined();

  const covered = showScreen(view);
  await expect.poll(() => systemScreen.value).toBeDefined();
  await openPage('/pages/tabbar/home/search');
  expect(await covered).toBeUndefined();
  expect(systemScreen.value).toBeUndefined();
  expect(home.backGuards.size).toBe(0);
});
