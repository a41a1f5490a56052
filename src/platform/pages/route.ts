import type { Component } from 'vue';

/** One page of the app: where it is found, what draws it, and the few things the page host must know of it. */
export interface Route {
  /** Without a leading slash, such as `pages/login/login`. */
  path: string;
  view: () => Promise<{ default: Component }>;
  /** What makes this page differ from its siblings that share the same component. */
  props?: Record<string, unknown>;
  /** One of the three pages of the tab bar: loaded once, kept while the user moves between tabs. */
  tab?: boolean;
  landscape?: boolean;
  noSwipeBack?: boolean;
  noScroll?: boolean;
  /** It is of use without the long list that it was opened with, which a reload forgets. */
  standsAlone?: boolean;
  /** A title bar drawn by the page host, for pages that bring none of their own. */
  bar?: { title: string; look: 'yellow' | 'black' | 'plain' };
}

const known = new Map<string, Route>();

export function registerPages(routes: Route[]) {
  for (const route of routes) {
    if (known.has(route.path)) throw new Error(`Two pages claim the path ${route.path}`);
    known.set(route.path, route);
  }
}

/** The first tab is the home tab: the entry page, and where back leads from a page that lies alone. */
export const homeRoute = () => [...known.values()].find((route) => route.tab)!;

export const findRoute = (path: string) => known.get(path.replace(/^\//, ''));
