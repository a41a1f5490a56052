import { mount, type VueWrapper } from '@vue/test-utils';
import PageStack from './PageStack.vue';
import { registerPages, relaunch, type Address, type Params } from './index.ts';

let pages = 0;
let last: VueWrapper | undefined;

/** Runs a page's set-up in a visible page, for a test. The next call closes the page. */
export async function inPage<Result>(setup: () => Result, query?: Params) {
  let result!: Result;
  const path = `trial${++pages}`;
  const view = { setup: () => void (result = setup()), render: () => null };
  registerPages([{ path, view: async () => ({ default: view }) }]);
  last?.unmount();
  last = mount(PageStack);
  await relaunch(`/${path}` as Address, query);
  return result;
}
