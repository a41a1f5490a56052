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

/** Called by the page host between a page's own start and its first drawing. */
export function startPage(page: Page) {
  page.started = true;
  if (visiblePage.value === page) tell(page, 'show');
}

/**
 * The page that a component belongs to. Its navigation does nothing once the page has gone, so that a late reply
 * or a forgotten promise cannot carry the user away from where he is by then. For the same reason a covered page can
 * neither open a page nor close or replace the one above it.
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
    /** Takes a wish out of the page's address once it is granted, so that a restart does not grant it again. */
    forget: (key: string) => {
      const { [key]: _, ...rest } = page.query;
      page.query = rest;
    },
    /** Notes in the page's address what a restart should know. */
    remember: (params: Params) => void (page.query = { ...page.query, ...toQuery(params) }),
    /** On top and in the foreground. */
    visible: computed(() => visiblePage.value === page),
    open: here((address: Address, params?: Params) => openPage(address, params, page)),
    redirect: here((address: Address, params?: Params) => redirectPage(address, params, page)),
    switchTab: here((address: Address) => switchTab(address)),
    back: here((steps?: number) => goBack(steps, page)),
    /** Completes with false when no such page lies below. */
    backTo: here((path: PagePath) => goBackTo(path, page)),
    /** Looks up elements of this page only: covered pages stay in the document. */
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

/** Runs each time the page becomes visible, the first time included. */
export const onShow = (handler: () => void) => listen('show', handler);

/** Runs when the page is covered by another one or the app goes to the background. */
export const onHide = (handler: () => void) => listen('hide', handler);

/** Runs each time the page has been scrolled. */
export const onPageScroll = (handler: () => void) => listen('scroll', handler);

/**
 * The system's back closes a popup of the page that can be left without an answer. Covered pages keep theirs open, and
 * hear nothing.
 */
export function usePopupBack(close: () => void, isOpen: () => boolean) {
  const page = inject(pageKey, undefined);
  useBack(close, () => isOpen() && visiblePage.value === page);
}

/** Runs on the system's back button or gesture; a handler that returns true keeps the page where it is. */
export function onBackPress(guard: () => boolean | void) {
  const guards = inject(pageKey)!.backGuards;
  guards.add(guard);
  onScopeDispose(() => guards.delete(guard));
}
