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
const placed = () => (history.state as Place | null)?.stack ?? [];

/**
 * Moves within the browser's history and waits until it has arrived, so that no push lands on a wrong entry. Web pages
 * in frames leave entries of their own there, which pass without a sign: then it goes on, one by one.
 */
function travel(steps: number) {
  return new Promise<void>((resolve) => {
    let ticks = 0; // not the clock: a busy page hears of its arrival late
    const patience = setInterval(() => ++ticks % 10 === 0 && history.go(Math.sign(steps)), 60);
    arrived = () => {
      clearInterval(patience);
      resolve();
    };
    history.go(steps);
  });
}

/** Takes the history one step towards the stack; false when it is there. */
async function takeStep() {
  const entries = pageEntries();
  const wanted = [floor, ...entries.map(({ id }) => id)];
  const step = nextStep(mirrored, wanted);
  if (step === undefined) {
    history.replaceState(place(entries), '', addressOf(entries)); // its parameters may have changed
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
  // There is no way forward: a page that was closed is gone, and opening the login page again would log the user out.
  if (steps < 0 || (steps > 0 && backRefused())) return travel(steps);
  mirrored = [floor, ...target.map(({ id }) => id)];
  if (target.length > 0) return void ((await adoptEntries(target)) || (await follow()));
  // The floor: a tab leaves the app, an ordinary page that lay alone leads home.
  if (topIsTab()) {
    if (isPhoneApp()) system.quit();
    else history.back();
    setTimeout(() => void follow(), 300); // still here: there was nowhere to leave to
    return;
  }
  await goBack();
}

/** A page's code or something within a page did not arrive. */
async function onMissingPart() {
  if (await checkForNewApp()) await inTurn(follow); // once the navigation that is under way has ended
}

/** After a reload, the pages that were open; those on top may be broken, or too long to be remembered. */
async function restore(saved: PageEntry[]) {
  for (let count = saved.length; count > 0; count--)
    if (await adoptEntries(saved.slice(0, count))) return true;
  return false;
}

/** Opens the first pages, and follows the stack from then on. */
export async function startHistory() {
  const saved = placed();
  mirrored = [floor, ...saved.map(({ id }) => id)];
  // A bad line takes several tries. The splash shows meanwhile.
  while (!(await restore(saved)) && !(await startPages(location.pathname + location.search)))
    await promiseTimeout(3000);
  addEventListener('popstate', () => void onPopState());
  addEventListener('vite:preloadError', () => void onMissingPart());
  watch(pageEntries, () => void follow(), { immediate: true });
}
