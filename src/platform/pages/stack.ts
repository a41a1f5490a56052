import {
  computed,
  markRaw,
  ref,
  shallowReactive,
  shallowRef,
  type Component,
  type Ref,
  type ShallowRef,
} from 'vue';
import { promiseTimeout } from '@vueuse/core';
import type { PagePath } from '@contract/pages.ts';
import { readAddress, toQuery, type Params, type Query } from './address.ts';
import { closeTopLayer } from '../overlays/back.ts';
import { hideAllLoading, showLoading } from '../overlays/loading.ts';
import { toast } from '../overlays/toast.ts';
import { checkForNewApp } from './renewal.ts';
import { findRoute, homeRoute, type Route } from './route.ts';

/** The data of a page that the browser's history stores, for reloads and steps back. */
export interface PageEntry {
  id: number;
  path: string;
  query: Query;
  /** Some parameters are too long for the browser's history, and only the open page has them. */
  partial?: boolean;
}

export type PageEvent = 'show' | 'hide' | 'scroll';

export interface Page extends PageEntry {
  route: Route;
  /**
   * Undefined until the page is on top for the first time. Pages restored from the browser's history are loaded
   * then.
   */
  view: ShallowRef<Component | undefined>;
  landscape: Ref<boolean>;
  /** Set by the page host after the page's set-up. */
  started: boolean;
  closed: boolean;
  element?: HTMLElement;
  handlers: Record<PageEvent, Set<() => void>>;
  /** A guard that returns true keeps the page open when the user presses the system's back button. */
  backGuards: Set<() => boolean | void>;
}

export type Address = PagePath | `${PagePath}?${string}`;

let lastId = 0;

/** Tabs stay mounted side by side. Ordinary pages are above the current tab, or alone after `relaunch`. */
const tabs = shallowReactive<Page[]>([]);
const tab = shallowRef<Page>();
const above = shallowReactive<Page[]>([]);

const stack = computed(() => (tab.value ? [tab.value, ...above] : [...above]));
export const livePages = computed(() => [...tabs, ...above]);
export const topPage = computed(() => stack.value.at(-1));

/**
 * The greatest length of parameters in the browser's history. Browsers copy the history's state at every step,
 * and word lists can have a million characters, so longer parameters stay in memory.
 */
const longest = 20_000;

export const pageEntries = () =>
  stack.value.map(({ id, path, query }): PageEntry => {
    const length = Object.values(query).reduce((sum, value) => sum + (value?.length ?? 0), 0);
    if (length <= longest) return { id, path, query };
    const short = Object.entries(query).filter(([, value]) => (value?.length ?? 0) < 1000);
    return { id, path, query: Object.fromEntries(short), partial: true };
  });

function createPage(route: Route, query: Query, id = ++lastId): Page {
  lastId = Math.max(lastId, id);
  return shallowReactive({
    id,
    path: route.path,
    query,
    route,
    view: shallowRef<Component>(),
    landscape: ref(route.landscape ?? false),
    started: false,
    closed: false,
    handlers: { show: new Set(), hide: new Set(), scroll: new Set() },
    backGuards: new Set(),
  });
}

const views = new Map<Route, Component>();

/**
 * Timeout for loading a page. On a dead connection, requests stay open for minutes and would block all
 * navigation.
 */
const patience = 20_000;

/**
 * Loads a page's code on its first visit. This takes a while on a slow network, so the mask shows that the app
 * has received the tap, and blocks further ones.
 */
async function load({ route, view }: Page) {
  if (!views.has(route)) {
    const hideLoading = showLoading();
    try {
      const { default: fetched } = await Promise.race([
        route.view(),
        promiseTimeout(patience, true, 'timeout') as Promise<never>,
      ]);
      views.set(route, markRaw(fetched));
    } catch (problem) {
      if (await checkForNewApp()) return true; // the newer app will draw the page
      console.error(`The page ${route.path} could not be loaded.`, problem);
      toast('页面加载失败');
      return false;
    } finally {
      hideLoading();
    }
  }
  view.value = views.get(route);
  return true;
}

/** Navigation runs in the order of the calls, although each call may have to load a page first. */
let turn: Promise<unknown> = Promise.resolve();
export function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const result = turn.then(step);
  turn = result.catch(() => undefined);
  return result;
}

/** Resolves after the current navigation has ended. */
export const arrival = () => inTurn(() => Promise.resolve());

function replaceAbove(pages: Page[]) {
  for (const page of above) page.closed = !pages.includes(page);
  above.splice(0, above.length, ...pages);
}

function closeTabs(except?: Page) {
  for (const page of tabs) page.closed = page !== except;
  tabs.splice(0, tabs.length, ...(except ? [except] : []));
  tab.value = except;
}

/** A page may navigate only while it is on top. Without a page, the app itself navigates. */
const mayMove = (from: Page | undefined) => !from || from === topPage.value;

interface Start {
  /** Creates a tab again, even if it is open. */
  fresh?: boolean;
  /** The page that asked for this navigation. It may be covered or closed when its turn comes. */
  from?: Page;
}

const openings = new Set<string>();

/** Loads the page of an address and passes it to `place`. If the address has no page, nothing opens. */
async function bring(
  address: string,
  params: Params | undefined,
  place: (page: Page) => unknown,
  { fresh = false, from }: Start = {},
) {
  const { path, query } = readAddress(address);
  const route = findRoute(path);
  if (!route) {
    console.info(`There is no page ${path} yet.`);
    toast('暂未开放');
    return false;
  }
  const all = { ...query, ...toQuery(params) };
  const wish = JSON.stringify([route.path, all]);
  if (openings.has(wish)) return false; // a double tap
  openings.add(wish);
  try {
    return await inTurn(async () => {
      if (!mayMove(from)) return false;
      const existing = route.tab && !fresh && tabs.find((page) => page.path === route.path);
      const page = existing || createPage(route, all);
      if (!(await load(page))) return false;
      return place(page) !== false;
    });
  } finally {
    openings.delete(wish);
  }
}

/** Puts a page on top. The page below keeps its state. */
export const openPage = (address: Address, params?: Params, from?: Page) =>
  bring(address, params, (page) => (page.route.tab ? showTab(page) : above.push(page)), { from });

/** Replaces the top page. */
export const redirectPage = (address: Address, params?: Params, from?: Page) =>
  bring(
    address,
    params,
    (page) => {
      if (page.route.tab) return showTab(page);
      if (above.length === 0) closeTabs();
      replaceAbove([...above.slice(0, -1), page]);
    },
    { from },
  );

/** Closes all pages and opens one. */
export const relaunch = (address: Address, params?: Params) =>
  bring(
    address,
    params,
    (page) => {
      hideAllLoading(); // the closed pages no longer need their responses
      closeTabs(page.route.tab ? page : undefined);
      replaceAbove(page.route.tab ? [] : [page]);
    },
    { fresh: true },
  );

function showTab(page: Page) {
  if (!tabs.includes(page)) tabs.push(page);
  tab.value = page;
  replaceAbove([]);
}

/** Shows a tab and closes the ordinary pages above the current one. */
export async function switchTab(address: Address) {
  const route = findRoute(readAddress(address).path);
  if (route && !route.tab) return false;
  return bring(address, undefined, showTab);
}

/** Closes the top pages. From a single page without a tab, it opens the home tab. */
export const goBack = (steps = 1, from?: Page) =>
  inTurn(async () => {
    if (!mayMove(from)) return false;
    if (above.length === 0) return undefined;
    const rest = stack.value.slice(0, Math.max(1, stack.value.length - steps));
    if (rest.at(-1) === topPage.value) {
      const home = homeRoute();
      const page = tabs.find(({ route }) => route === home) ?? createPage(home, {});
      if (await load(page)) showTab(page);
    } else if (await load(rest.at(-1)!)) replaceAbove(rest.filter((page) => !page.route.tab));
    return undefined;
  });

/** Goes back to the nearest page with this path. Does nothing if there is none. */
export async function goBackTo(path: string, from?: Page) {
  const place = stack.value.slice(0, -1).findLastIndex((page) => `/${page.path}` === path);
  return place >= 0 && goBack(stack.value.length - 1 - place, from);
}

/** True if the pages stay as they are, because back has closed a popup or the top page refuses it. */
export const backRefused = () =>
  closeTopLayer() || [...(topPage.value?.backGuards ?? [])].some((guard) => guard() === true);

/** Makes the stack match an entry of the browser's history. Pages that are still open keep their state. */
export const adoptEntries = (entries: PageEntry[]) =>
  inTurn(async () => {
    const pages = entries.flatMap((entry) => {
      const route = findRoute(entry.path);
      const live = livePages.value.find((page) => page.id === entry.id);
      const isWhole = !entry.partial || route?.standsAlone;
      return live ?? (route && isWhole ? createPage(route, entry.query, entry.id) : []);
    });
    if (pages.length === 0 || !(await load(pages.at(-1)!))) return false;
    const bottom = pages[0]!.route.tab ? pages[0]! : undefined;
    if (bottom && !tabs.includes(bottom)) {
      const twin = tabs.findIndex((page) => page.path === bottom.path);
      if (twin >= 0) tabs[twin]!.closed = true;
      tabs.splice(twin < 0 ? tabs.length : twin, twin < 0 ? 0 : 1, bottom);
    }
    if (!bottom) closeTabs();
    tab.value = bottom;
    replaceAbove(pages.filter((page) => page !== bottom));
    return true;
  });

/** Opens the page of the address, or the home tab if it has none. */
export const startPages = (address: string) =>
  relaunch((findRoute(readAddress(address).path) ? address : `/${homeRoute().path}`) as Address);

export const topIsTab = () => topPage.value?.route.tab === true;
