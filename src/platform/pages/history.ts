import { watch } from 'vue';
import { promiseTimeout } from '@vueuse/core';
import { system } from '../bridges/system.ts';
import { isPhoneApp } from '../device.ts';
import { nextStep } from './nextStep.ts';
import { checkForNewApp, isReplaced } from './renewal.ts';
import {
  adoptEntries,
  backRefused,
  goBack,
  inTurn,
  pageEntries,
  startPages,
  topIsTab,
  type PageEntry,
} from './stack.ts';

// This module keeps the browser's history in step with the page stack. The history has one entry for each page, and a
// floor entry below them. So the app receives every press of the browser's back button before the browser leaves the
// app.

/** The state of a history entry. */
interface Place {
  stack: PageEntry[];
}

const floor = 0;
/** The ids of the pages in the browser's history, up to the current entry. */
let mirrored: number[] = [floor];
let arrived: (() => void) | undefined;
let following = false;

const place = (stack: PageEntry[]): Place => ({ stack });
const addressOf = (stack: PageEntry[]) => `/${stack.at(-1)!.path}`;
const placed = () => (history.state as Place | null)?.stack ?? [];

/**
 * Moves in the browser's history and waits for the `popstate` event, so that no push changes a wrong entry. Web
 * pages in frames add their own entries, and moving over these sends no event. After a while without one, this
 * moves one more entry.
 */
function travel(steps: number) {
  return new Promise<void>((resolve) => {
    let ticks = 0; // not the clock: on a busy page the event arrives late
    const patience = setInterval(() => ++ticks % 10 === 0 && history.go(Math.sign(steps)), 60);
    arrived = () => {
      clearInterval(patience);
      resolve();
    };
    history.go(steps);
  });
}

/** Moves the history one step towards the stack. False if they already match. */
async function takeStep() {
  const entries = pageEntries();
  const wanted = [floor, ...entries.map(({ id }) => id)];
  const step = nextStep(mirrored, wanted);
  if (step === undefined) {
    history.replaceState(place(entries), '', addressOf(entries)); // the page's parameters may have changed
    if (isReplaced) location.reload();
    return false;
  }
  if (typeof step === 'number') {
    await travel(-step);
    mirrored.length = placed().length + 1;
    return true;
  }
  mirrored = wanted.slice(0, mirrored.length + (step === 'push' ? 1 : 0));
  const upTo = entries.slice(0, mirrored.length - 1);
  history[`${step}State`](place(upTo), '', addressOf(upTo));
  return true;
}

async function follow() {
  if (following) return;
  following = true;
  try {
    while (await takeStep());
  } finally {
    following = false;
  }
}

async function onPopState() {
  if (arrived) {
    const done = arrived;
    arrived = undefined;
    return done();
  }
  const target = placed();
  const steps = mirrored.length - 1 - target.length;
  // Forward is refused: a closed page is gone, and opening the login page again would log the user out.
  if (steps < 0 || (steps > 0 && backRefused())) return travel(steps);
  mirrored = [floor, ...target.map(({ id }) => id)];
  if (target.length > 0) return void ((await adoptEntries(target)) || (await follow()));
  // The floor entry: from a tab, back leaves the app. From a single page without a tab, it leads to the home
  // tab.
  if (topIsTab()) {
    if (isPhoneApp()) system.quit();
    else history.back();
    setTimeout(() => void follow(), 300); // the app is still open, because the browser had no earlier page
    return;
  }
  await goBack();
}

/** The code of a page, or of a part of a page, could not be loaded. */
async function onMissingPart() {
  if (await checkForNewApp()) await inTurn(follow); // after the current navigation has ended
}

/**
 * After a reload, opens the pages that were open before. If the top page cannot be restored, it tries without
 * it.
 */
async function restore(saved: PageEntry[]) {
  for (let count = saved.length; count > 0; count--)
    if (await adoptEntries(saved.slice(0, count))) return true;
  return false;
}

/** Opens the first pages and then keeps the history in step with the stack. */
export async function startHistory() {
  const saved = placed();
  mirrored = [floor, ...saved.map(({ id }) => id)];
  // On a bad connection this takes several tries. The splash screen shows meanwhile.
  while (!(await restore(saved)) && !(await startPages(location.pathname + location.search)))
    await promiseTimeout(3000);
  addEventListener('popstate', () => void onPopState());
  addEventListener('vite:preloadError', () => void onMissingPart());
  watch(pageEntries, () => void follow(), { immediate: true });
}
