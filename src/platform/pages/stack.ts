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

/** What is remembered of a page outside memory, so that a reload or a step in the browser's history finds it. */
export interface PageEntry {
  id: number;
  path: string;
  query: Query;
  /** Some of its parameters are too long to be remembered there: only the open page has them. */
  partial?: boolean;
}

export type PageEvent = 'show' | 'hide' | 'scroll';

export interface Page extends PageEntry {
  route: Route;
  /** Empty until the page is first on top: pages restored from the browser's history wait to be loaded. */
  view: ShallowRef<Component | undefined>;
  landscape: Ref<boolean>;
  /** Set by the page host once the page has run its own start. */
  started: boolean;
  closed: boolean;
  element?: HTMLElement;
  handlers: Record<PageEvent, Set<() => void>>;
  /** Each may refuse the system's back by returning true. */
  backGuards: Set<() => boolean | void>;
}

export type Address = PagePath | `${PagePath}?${string}`;

let lastId = 0;

/** Tabs live side by side; ordinary pages lie above the current tab, or alone after a relaunch. */
const tabs = shallowReactive<Page[]>([]);
const tab = shallowRef<Page>();
const above = shallowReactive<Page[]>([]);

const stack = computed(() => (tab.value ? [tab.value, ...above] : [...above]));
export const livePages = computed(() => [...tabs, ...above]);
export const topPage = computed(() => stack.value.at(-1));

/**
 * Browsers copy what their history remembers at every step, and word lists run to a million characters: beyond this
 * length a page's parameters stay in memory.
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

/** A line that died without a sign leaves requests open for minutes, and nobody could go anywhere meanwhile. */
const patience = 20_000;

/**
 * Fetches a page's code on its first visit. On a slow network that takes a while, so the mask shows that the tap was
 * heard and holds back further ones.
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
      if (await checkForNewApp()) return true; // which draws the page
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

/** Navigation happens in the order of the calls, although each may first have to load its page. */
let turn: Promise<unknown> = Promise.resolve();
export function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const result = turn.then(step);
  turn = result.catch(() => undefined);
  return result;
}

/** Completes when the navigation that is under way has come to its end. */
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

/** Whether a page may still move the user: only while it is on top. Without a page it is the app's own wish. */
const mayMove = (from: Page | undefined) => !from || from === topPage.value;

interface Start {
  /** A tab is drawn anew, also when it is open already. */
  fresh?: boolean;
  /** The page that wants this. It may be covered or closed by the time its turn comes. */
  from?: Page;
}

const openings = new Set<string>();

/** Loads the page of an address and hands it to `place`; an address without a page opens nothing. */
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
  if (openings.has(wish)) return false; // the second tap of an impatient finger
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

/** Puts a page on top; the page below stays as it is, only covered. */
export const openPage = (address: Address, params?: Params, from?: Page) =>
  bring(address, params, (page) => (page.route.tab ? showTab(page) : above.push(page)), { from });

/** Puts a page in the place of the top one. */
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

/** Closes everything and starts again with one page. */
export const relaunch = (address: Address, params?: Params) =>
  bring(
    address,
    params,
    (page) => {
      hideAllLoading(); // what the closed pages waited for concerns nobody any more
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

/** Shows one of the three tabs and closes the ordinary pages above the present one. */
export async function switchTab(address: Address) {
  const route = findRoute(readAddress(address).path);
  if (route && !route.tab) return false;
  return bring(address, undefined, showTab);
}

/** Closes the top pages. From an ordinary page that lies alone it leads to the home tab. */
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

/** Goes back to the nearest page with this path; without one nothing happens. */
export async function goBackTo(path: string, from?: Page) {
  const place = stack.value.slice(0, -1).findLastIndex((page) => `/${page.path}` === path);
  return place >= 0 && goBack(stack.value.length - 1 - place, from);
}

/** True when the pages stay: back only closed what lay above them, or the top page asks before it is left. */
export const backRefused = () =>
  closeTopLayer() || [...(topPage.value?.backGuards ?? [])].some((guard) => guard() === true);

/** Makes the stack what a place in the browser's history says; pages that still live are kept as they are. */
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

/** The first page: the one that the address names, else the home tab. */
export const startPages = (address: string) =>
  relaunch((findRoute(readAddress(address).path) ? address : `/${homeRoute().path}`) as Address);

export const topIsTab = () => topPage.value?.route.tab === true;
