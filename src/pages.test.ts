import { expect, test } from 'vitest';
import { pagePaths } from '@contract/pages.ts';
import { routes } from './pages.ts';
import waiting from './pages.waiting.json';

test('every page of the registry is built or waits on the list, which can only shrink', () => {
  const built = new Set(routes.map(({ path }) => path).filter((path) => !path.startsWith('workshop/')));
  expect(pagePaths.filter((path) => !built.has(path))).toEqual(waiting);
  expect([...built].filter((path) => !pagePaths.includes(path as (typeof pagePaths)[number]))).toEqual([]);
});

test('the three tabs come in the order of the tab bar, home first', () => {
  const tabs = routes.filter(({ tab }) => tab).map(({ path }) => path);
  const order = [
    'pages/tabbar/home/index',
    'pages/tabbar/classroom/trainIndex',
    'pages/tabbar/userCenter/index',
  ];
  expect(tabs).toEqual(order.filter((path) => tabs.includes(path)));
});
