import type { Component } from 'vue';

/** A page of the app: its path, its component, and the settings for the page host. */
export interface Route {
  /** Without a leading slash, such as `pages/login/login`. */
  path: string;
  view: () => Promise<{ default: Component }>;
  /** The differences between pages that share a component. */
  props?: Record<string, unknown>;
  /** When its result changes, an open page is created again, without the data that it has loaded. */
  owner?: () => unknown;
  /** One of the three pages of the tab bar. It stays mounted while the user switches tabs. */
  tab?: boolean;
  landscape?: boolean;
  noSwipeBack?: boolean;
  noScroll?: boolean;
  /** The page also works without a parameter that is too long to survive a reload. */
  standsAlone?: boolean;
  /** A title bar drawn by the page host, for pages without their own. */
  bar?: { title: string; look: 'yellow' | 'black' | 'plain' };
}

const known = new Map<string, Route>();

export function registerPages(routes: Route[]) {
  for (const route of routes) {
    if (known.has(route.path)) throw new Error(`Two pages claim the path ${route.path}`);
    known.set(route.path, route);
  }
}

/** The home tab is the first tab. The app starts with it, and back leads to it from a single page. */
export const homeRoute = () => [...known.values()].find((route) => route.tab)!;

export const findRoute = (path: string) => known.get(path.replace(/^\//, ''));
