import { mount } from '@vue/test-utils';
import PageStack from './PageStack.vue';
import { registerPages, relaunch, type Address } from './index.ts';

let pages = 0;

/** Lets a test run a page's set-up in a page that shows. */
export async function inPage<Result>(setup: () => Result) {
  let result!: Result;
  const path = `trial${++pages}`;
  const view = { setup: () => void (result = setup()), render: () => null };
  registerPages([{ path, view: async () => ({ default: view }) }]);
  const app = mount(PageStack);
  await relaunch(`/${path}` as Address);
  return { result, close: () => app.unmount() };
}
