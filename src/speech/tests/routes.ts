import type { Route } from '@/platform/pages/index.ts';
import type { tests } from './tests.ts';

const test = (path: string, kind: keyof typeof tests): Route => ({
  path,
  view: () => import('./SpokenTest.vue'),
  props: { kind },
  landscape: true,
  noScroll: true,
});

export const testRoutes: Route[] = [
  test('pages/zinmaster/oralAssessment_socket', 'narration'),
  test('pages/zinread/item', 'reading'),
  test('pages/zinmaster/oralAssessment_pronu', 'pronunciation'),
  test('pages/zinmaster/oralAssessment_htsk', 'lecture'),
  test('pages/zinmaster/oralAssessment_cjpy', 'dubbing'),
];
