import { watch } from 'vue';
import {
  adoptEntries,
  backRefused,
  goBack,
  pageEntries,
  startPages,
  topIsTab,
  type PageEntry,
} from './stack.ts';

/**
 * Keeps the browser's history in step with the page stack: one entry for each page, and one floor entry below
 * them all, so that every press of the browser's back button reaches us before it can leave the app.
 */
interface Place {
  stack: PageEntry[];
}

const floor = 0;
/** The pages whose entries lie in the browser's history, up to the one it stands on. */
let mirrored: number[] = [floor];
let arrived: (() => void) | undefined;
let following = false;

const place = (stack: PageEntry[]): Place => ({ stack });
const addressOf = (stack: PageEntry[]) => `/${stack.at(-1)!.path}`;

/** Moves within the browser's history and waits until it has arrived, so that no push lands on a wrong entry. */
function travel(steps: number) {
  return new Promise<void>((resolve) => {
    arrived = resolve;
    history.go(steps);
  });
}

async function follow() {
  if (following) return;
  following = true;
  for (;;) {
    const entries = pageEntries();
    const wanted = [floor, ...entries.map(({ id }) => id)];
    let same = 0;
    while (same < mirrored.length && mirrored[same] === wanted[same]) same++;
    if (same === mirrored.length && same === wanted.length) break;
    const keep = wanted.length > same ? same + 1 : same; // the last kept entry is written over
    if (mirrored.length > keep) {
      await travel(keep - mirrored.length);
      mirrored.length = keep;
      continue;
    }
    const upTo = entries.slice(0, same);
    if (mirrored.length > same) history.replaceState(place(upTo), '', addressOf(upTo));
    else history.pushState(place(upTo), '', addressOf(upTo));
    mirrored[same] = wanted[same]!;
  }
  following = false;
}

async function onPopState(event: PopStateEvent) {
  if (arrived) {
    const done = arrived;
    arrived = undefined;
    return done();
  }
  const target = (event.state as Place | null)?.stack ?? [];
  const steps = mirrored.length - 1 - target.length;
  const isBack = steps > 0 && target.every((entry, index) => mirrored[index + 1] === entry.id);
  if (isBack && backRefused()) return travel(steps);
  mirrored = [floor, ...target.map(({ id }) => id)];
  if (target.length > 0) return void (await adoptEntries(target));
  // The floor: a tab leaves the app, an ordinary page that lay alone leads home.
  if (topIsTab()) {
    history.back();
    setTimeout(() => void follow(), 300); // still here: there was nowhere to leave to
    return;
  }
  await goBack();
}

/** Opens the first page, or after a reload the pages that were open, and follows the stack from then on. */
export async function startHistory() {
  const saved = (history.state as Place | null)?.stack;
  if (saved?.length && (await adoptEntries(saved))) mirrored = [floor, ...saved.map(({ id }) => id)];
  else {
    const address = location.pathname + location.search;
    history.replaceState(place([]), '', location.pathname);
    await startPages(address);
  }
  addEventListener('popstate', (event) => void onPopState(event));
  watch(
    () =>
      pageEntries()
        .map(({ id }) => id)
        .join(),
    () => void follow(),
    { immediate: true },
  );
}
