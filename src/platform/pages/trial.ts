import { mount, type VueWrapper } from '@vue/test-utils';
import PageStack from './PageStack.vue';
import { registerPages, relaunch, type Address } from './index.ts';

let pages = 0;
let last: VueWrapper | undefined;

/** Lets a test run a page's set-up in a page that shows, until the next one does. */
export async function inPage<Result>(setup: () => Result) {
  let result!: Result;
  const path = `trial${++pages}`;
  const view = { setup: () => void (result = setup()), render: () => null };
  registerPages([{ path, view: async () => ({ default: view }) }]);
  last?.unmount();
  last = mount(PageStack);
  await relaunch(`/${path}` as Address);
  return result;
}
