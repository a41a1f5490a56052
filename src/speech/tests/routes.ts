/*
 * Builds landscape routes for the spoken tests, which share one component and differ only in the
 * `kind` passed to it.
 */
import type { Route } from '@/platform/pages/index.ts';
import { paths, spokenKinds } from '../paths.ts';
import type { TestKind } from './tests.ts';

const test = (path: string, kind: TestKind): Route => ({
  path,
  view: () => import('./SpokenTest.vue'),
  props: { kind },
  landscape: true,
  noScroll: true,
});

export const testRoutes: Route[] = [
  ...spokenKinds.map((kind) => test(paths[kind].test.slice(1), kind)),
  test('pages/zinread/item', 'reading'),
];
