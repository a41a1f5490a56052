import { fetchText } from '../request.ts';

/**
 * There is a newer build of the app, and the files of the running one are deleted. `history.ts` reloads the app
 * after the browser's history contains all open pages.
 */
export let isReplaced = false;

/** The app's first script. Each build gives it another name. */
const scriptOf = (page: Document) => page.querySelector('script[type="module"]')?.getAttribute('src');

/** If the app was reloaded a moment ago and is still not the newest, another reload would not help. */
const hasJustRestarted = () =>
  performance.now() < 60_000 &&
  performance.getEntriesByType('navigation').some((start) => 'type' in start && start.type === 'reload');

/** Checks whether a part of the app is missing because there is a newer build. */
export async function checkForNewApp() {
  if (isReplaced || hasJustRestarted()) return isReplaced;
  const reply = await fetchText('/', { cache: 'no-store' }, 5000).catch(() => undefined);
  if (reply?.status !== 200) return false;
  const newest = scriptOf(new DOMParser().parseFromString(reply.text, 'text/html'));
  isReplaced = newest !== undefined && newest !== scriptOf(document);
  return isReplaced;
}
