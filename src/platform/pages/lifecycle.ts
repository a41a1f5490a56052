import { computed, inject, onScopeDispose, watch, type InjectionKey } from 'vue';
import { useDocumentVisibility } from '@vueuse/core';
import { callAll } from '../emitter.ts';
import type { PagePath } from '@contract/pages.ts';
import { useBack } from '../overlays/back.ts';
import { toQuery, type Params } from './address.ts';
import {
  goBack,
  goBackTo,
  openPage,
  redirectPage,
  switchTab,
  topPage,
  type Address,
  type Page,
  type PageEvent,
} from './stack.ts';

export const pageKey: InjectionKey<Page> = Symbol('page');

const foreground = useDocumentVisibility();
const visiblePage = computed(() => (foreground.value === 'hidden' ? undefined : topPage.value));

/** Runs the handlers that the parts of a page have registered for an event. */
export const tell = (page: Page, event: PageEvent) => callAll(page.handlers[event], undefined);

watch(visiblePage, (next, last) => {
  if (last && !last.closed) tell(last, 'hide');
  if (next?.started) tell(next, 'show');
});

/** Called by the page host between a page's set-up and its first rendering. */
export function startPage(page: Page) {
  page.started = true;
  if (visiblePage.value === page) tell(page, 'show');
}

/**
 * The page that a component belongs to. Its navigation does nothing after the page has closed or while it is
 * covered, so that a late response cannot move the user away from the current page.
 */
export function usePage() {
  const page = inject(pageKey);
  if (!page) throw new Error('usePage() works only inside a page');
  const here =
    <Args extends unknown[]>(move: (...args: Args) => Promise<unknown>) =>
    (...args: Args) =>
      page.closed ? Promise.resolve(false) : move(...args).then((result) => result !== false);
  return {
    query: page.query,
    /**
     * Removes a parameter from the page's address when it has done its work, so that a reload does not repeat
     * it.
     */
    forget: (key: string) => {
      const { [key]: _, ...rest } = page.query;
      page.query = rest;
    },
    /** Adds parameters to the page's address, so that they are there after a reload. */
    remember: (params: Params) => void (page.query = { ...page.query, ...toQuery(params) }),
    /** The page is on top, and the app is in the foreground. */
    visible: computed(() => visiblePage.value === page),
    open: here((address: Address, params?: Params) => openPage(address, params, page)),
    redirect: here((address: Address, params?: Params) => redirectPage(address, params, page)),
    switchTab: here((address: Address) => switchTab(address)),
    back: here((steps?: number) => goBack(steps, page)),
    /** Resolves to false if there is no such page below. */
    backTo: here((path: PagePath) => goBackTo(path, page)),
    /** Finds elements of this page only, because covered pages stay in the document. */
    find: (selector: string) => page.element?.querySelector<HTMLElement>(selector) ?? undefined,
    scrollTo: (top: number) => page.element?.scrollTo({ top, behavior: 'smooth' }),
    scrollTop: () => page.element?.scrollTop ?? 0,
    turn: (direction: 'landscape' | 'portrait') => (page.landscape.value = direction === 'landscape'),
  };
}

function listen(event: PageEvent, handler: () => void) {
  const handlers = inject(pageKey)!.handlers[event];
  handlers.add(handler);
  onScopeDispose(() => handlers.delete(handler));
}

/** Runs each time the page becomes visible, also the first time. */
export const onShow = (handler: () => void) => listen('show', handler);

/** Runs when another page covers this one, or the app goes to the background. */
export const onHide = (handler: () => void) => listen('hide', handler);

/** Runs each time the page is scrolled. */
export const onPageScroll = (handler: () => void) => listen('scroll', handler);

/**
 * The system's back button closes a popup that the user can leave without an answer. It does not affect popups
 * of covered pages.
 */
export function usePopupBack(close: () => void, isOpen: () => boolean) {
  const page = inject(pageKey, undefined);
  useBack(close, () => isOpen() && visiblePage.value === page);
}

/** Runs on the system's back button or gesture. The page stays open if the handler returns true. */
export function onBackPress(guard: () => boolean | void) {
  const guards = inject(pageKey)!.backGuards;
  guards.add(guard);
  onScopeDispose(() => guards.delete(guard));
}
