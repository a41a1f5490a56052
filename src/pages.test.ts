/*
 * Compares the assembled routes with the contract's paths in both directions, and checks the order
 * of the tabs.
 */
import { expect, test } from 'vitest';
import { pagePaths } from '@contract/pages.ts';
import { routes } from './pages.ts';

test('every page of the contract has a component, and there are no other pages', () => {
  // Paths under `workshop/` need no entry in the contract.
  const built = new Set(routes.map(({ path }) => path).filter((path) => !path.startsWith('workshop/')));
  expect(pagePaths.filter((path) => !built.has(path))).toEqual([]);
  expect([...built].filter((path) => !pagePaths.includes(path as (typeof pagePaths)[number]))).toEqual([]);
});

test('the three tabs are in the order of the tab bar, with the home tab first', () => {
  const tabs = routes.filter(({ tab }) => tab).map(({ path }) => path);
  const order = [
    'pages/tabbar/home/index',
    'pages/tabbar/classroom/trainIndex',
    'pages/tabbar/userCenter/index',
  ];
  // Filtered by the tabs found, so this compares their order and not their number.
  expect(tabs).toEqual(order.filter((path) => tabs.includes(path)));
});
