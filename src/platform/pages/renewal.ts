import { fetchText } from '../request.ts';

/**
 * The app has been built anew, which took away the files of the one that runs. The new one starts as soon as the
 * browser's history knows the pages that are open by then.
 */
export let isReplaced = false;

/** The script that the app begins with: every build gives it another name. */
const scriptOf = (page: Document) => page.querySelector('script[type="module"]')?.getAttribute('src');

/** Where a start did not bring the newest app, another one right after it would not either. */
const hasJustRestarted = () =>
  performance.now() < 60_000 &&
  performance.getEntriesByType('navigation').some((start) => 'type' in start && start.type === 'reload');

/** Finds out whether a part of the app is missing because there is a newer one. */
export async function checkForNewApp() {
  if (isReplaced || hasJustRestarted()) return isReplaced;
  const reply = await fetchText('/', { cache: 'no-store' }, 5000).catch(() => undefined);
  if (reply?.status !== 200) return false;
  const newest = scriptOf(new DOMParser().parseFromString(reply.text, 'text/html'));
  isReplaced = newest !== undefined && newest !== scriptOf(document);
  return isReplaced;
}
