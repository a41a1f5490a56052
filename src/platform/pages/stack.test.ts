import { mount, type VueWrapper } from '@vue/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { defineComponent, h, nextTick, onMounted, onUnmounted } from 'vue';
import { onBackPress, onHide, onShow, usePage } from './lifecycle.ts';
import { startHistory } from './history.ts';
import { loadingTitle } from '../overlays/loading.ts';
import { toastMessage } from '../overlays/toast.ts';
import PageStack from './PageStack.vue';
import { registerPages } from './route.ts';
import {
  goBack,
  openPage,
  pageEntries,
  redirectPage,
  relaunch,
  switchTab,
  topPage,
  type Address,
} from './stack.ts';

let diary: string[] = [];
let stay = false;
const handles: Record<string, ReturnType<typeof usePage>> = {};

/** A page that records its lifecycle events. */
const page = (name: string) =>
  defineComponent({
    setup() {
      const here = usePage();
      handles[name] = here;
      const note = (event: string) => () => void diary.push(`${name} ${event}`);
      note(`load ${JSON.stringify(here.query)}`)();
      onShow(note('show'));
      onMounted(note('ready'));
      onHide(note('hide'));
      onUnmounted(note('unload'));
      onBackPress(() => name === 'b' && stay);
      return () => h('p', { class: 'name' }, name);
    },
  });

const view = (name: string) => async () => ({ default: page(name) });
registerPages([
  { path: 'home', view: view('home'), tab: true },
  { path: 'mine', view: view('mine'), tab: true },
  { path: 'a', view: view('a') },
  { path: 'b', view: view('b'), noSwipeBack: true },
  { path: 'lost', view: () => Promise.reject(new Error('no network')) },
  { path: 'late', view: () => new Promise(() => undefined) },
]);

const to = (path: string) => path as Address;
const stack = () =>
  [...document.querySelectorAll('.page')].map((element) => element.getAttribute('data-path'));
const settle = async () => {
  await vi.waitFor(() => expect(history.state.stack.at(-1)?.path).toBe(topPage.value?.path));
  await nextTick();
};

let app: VueWrapper;

beforeEach(async () => {
  stay = false;
  history.replaceState(null, '', '/');
  app = mount(PageStack, { attachTo: document.body });
  await relaunch(to('/home'));
  await nextTick();
  diary = [];
});

afterEach(() => app.unmount());

test('a page loads, shows, is covered and shows again with its state', async () => {
  await openPage(to('/a?x=1%2B1'), { n: 7, list: [1, 2], none: undefined });
  await nextTick();
  await openPage(to('/b'));
  await nextTick();
  expect(stack()).toEqual(['home', 'a', 'b']);
  await goBack();
  await nextTick();
  expect(diary).toEqual([
    'home hide',
    'a load {"x":"1+1","n":"7","list":"[1,2]"}',
    'a show',
    'a ready',
    'a hide',
    'b load {}',
    'b show',
    'b ready',
    'a show',
    'b unload',
  ]);
});

test('redirect replaces, a tab switch unloads the ordinary pages, both tabs stay mounted', async () => {
  await openPage(to('/a'));
  await redirectPage(to('/b'));
  await nextTick();
  expect([pageEntries().length, stack()]).toEqual([2, ['home', 'b']]);
  await switchTab(to('/mine'));
  await nextTick();
  expect([pageEntries().length, stack()]).toEqual([1, ['home', 'mine']]);
  await switchTab(to('/home'));
  await nextTick();
  expect(diary.filter((line) => line.startsWith('home load'))).toEqual([]);
  expect(await switchTab(to('/a')), 'only tabs can be switched to').toBe(false);
});

test('back counts pages, stops at the bottom, and leads home from a single page', async () => {
  await openPage(to('/a'));
  await openPage(to('/b'));
  await goBack(5);
  expect(topPage.value?.path).toBe('home');
  await relaunch(to('/a'));
  await nextTick();
  expect(stack()).toEqual(['a']);
  await goBack();
  expect(topPage.value?.path).toBe('home');
});

test('backTo closes all pages above the named one, and none if there is no such page', async () => {
  await openPage(to('/a'));
  await openPage(to('/b'));
  await openPage(to('/b'), { n: 2 });
  await nextTick();
  expect(await handles.b!.backTo(to('/mine') as never)).toBe(false);
  expect(pageEntries().length).toBe(4);
  expect(await handles.b!.backTo(to('/a') as never)).toBe(true);
  expect(topPage.value?.path).toBe('a');
});

test('an unknown page opens nothing, and two quick taps open one page', async () => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => undefined);
  expect(await openPage(to('/nowhere'))).toBe(false);
  expect(info).toHaveBeenCalledOnce();
  await Promise.all([openPage(to('/a'), { id: 1 }), openPage(to('/a'), { id: 1 })]);
  expect(pageEntries().length).toBe(2);
  info.mockRestore();
});

test('a page whose code cannot be loaded does not open, and can be tried again', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  vi.stubGlobal('fetch', () => Promise.reject(new Error('no network')));
  for (const _ of [1, 2]) {
    toastMessage.value = undefined;
    const opening = openPage(to('/lost'));
    await Promise.resolve();
    expect(loadingTitle.value, 'the mask shows').toBe('加载中...');
    expect(await opening).toBe(false);
    expect([toastMessage.value, loadingTitle.value]).toEqual([{ text: '页面加载失败' }, undefined]);
  }
  expect(topPage.value?.path).toBe('home');

  vi.useFakeTimers();
  const next = [openPage(to('/late')), openPage(to('/a'))];
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await Promise.all(next), 'a pending request blocks nothing for long').toEqual([false, true]);
  vi.useRealTimers();
  vi.unstubAllGlobals();
  error.mockRestore();
});

test('a closed page cannot navigate', async () => {
  await openPage(to('/a'));
  await nextTick();
  const late = handles.a!;
  await goBack();
  await late.open(to('/b'));
  expect(topPage.value?.path).toBe('home');
});

test('a covered page can neither open a page nor close or replace the one above it', async () => {
  await openPage(to('/a'));
  await nextTick();
  await openPage(to('/b'));
  const { back, open, redirect } = handles.a!;
  expect([await back(), await redirect(to('/mine')), await open(to('/a?x=2'))]).toEqual([
    false,
    false,
    false,
  ]);
  expect(topPage.value?.path).toBe('b');
});

test('an exception in a handler stops neither the other handlers nor the next page', async () => {
  const report = vi.fn();
  vi.stubGlobal('reportError', report);
  await openPage(to('/a'));
  await nextTick();
  topPage.value!.handlers.hide = new Set([() => expect.fail('broken'), ...topPage.value!.handlers.hide]);
  await openPage(to('/b'));
  await nextTick();
  expect(diary).toEqual(expect.arrayContaining(['a hide', 'b show']));
  expect(report).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
});

async function swipe(from: number, to: number) {
  const frame = [...document.querySelectorAll('.scroll')].at(-1)!;
  const touch = (clientX: number) => [{ clientX, clientY: 5 }];
  frame.dispatchEvent(Object.assign(new Event('touchstart'), { touches: touch(from) }));
  frame.dispatchEvent(Object.assign(new Event('touchend'), { changedTouches: touch(to) }));
  await new Promise((resolve) => setTimeout(resolve));
  return topPage.value?.path;
}

test('a swipe from the left edge closes a page, unless the page or its guard forbids it', async () => {
  await openPage(to('/b'));
  await nextTick();
  expect(await swipe(5, 300)).toBe('b');
  await openPage(to('/a'));
  await nextTick();
  expect([await swipe(60, 300), await swipe(5, 60)]).toEqual(['a', 'a']);
  topPage.value!.backGuards.add(() => true);
  expect(await swipe(5, 300)).toBe('a');
  topPage.value!.backGuards.clear();
  expect(await swipe(5, 300)).toBe('b');
});

const iPhone =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)';
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko)';

test.each([
  ['Safari on an iPhone', `${iPhone} Version/17.0 Mobile/15E148 Safari/604.1`, 5, false, 'a'],
  ['Chrome on an iPhone', `${iPhone} CriOS/119.0.6045.109 Mobile/15E148 Safari/604.1`, 5, false, 'a'],
  ['Edge on an iPad', `${mac} Version/17.0 EdgiOS/119.0.2151.65 Safari/605.1.15`, 5, false, 'a'],
  ['the phone app on an iPhone', `${iPhone} Mobile/15E148`, 5, true, 'home'],
  ['Safari on a Mac', `${mac} Version/17.0 Safari/605.1.15`, 0, false, 'home'],
])('browsers with their own swipe close the page alone: %s', async (_, agent, fingers, isApp, expected) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  vi.spyOn(navigator, 'maxTouchPoints', 'get').mockReturnValue(fingers);
  if (isApp) vi.stubGlobal('Capacitor', {});
  await openPage(to('/a'));
  await nextTick();
  expect(await swipe(5, 300)).toBe(expected);
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('find() returns elements of their own page only', async () => {
  await openPage(to('/a'));
  await nextTick();
  expect([handles.home!.find('.name')?.textContent, handles.a!.find('.name')?.textContent]).toEqual([
    'home',
    'a',
  ]);
});

test('the address bar shows the top page without its parameters, and a reload restores them', async () => {
  await startHistory();
  await openPage(to('/a'));
  await openPage(to('/b'), { big: 'x'.repeat(1000) });
  await settle();
  expect([location.pathname, location.search]).toEqual(['/b', '']);
  const remembered = () => history.state.stack.at(-1).query;
  expect(remembered()).toEqual({ big: 'x'.repeat(1000) });
  handles.b!.forget('big');
  await vi.waitFor(() => expect(remembered()).toEqual({}));

  // Long parameters stay in memory, because the browser would copy them at every step.
  await goBack();
  await openPage(to('/b'), { ids: 'x'.repeat(1_000_000) });
  await openPage(to('/a'));
  await settle();
  expect(JSON.stringify(history.state).length).toBeLessThan(1000);
  await goBack();
  await nextTick();
  expect(handles.b!.query.ids).toHaveLength(1_000_000);
});
