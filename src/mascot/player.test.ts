/*
 * Runs the mascot's player on a hand-made clock, so that timing can be checked without real
 * waiting. The stubs of beforeEach put timeouts into `naps` and frame callbacks into `callbacks`,
 * and `refresh` moves `now` forward and runs what is due. The look draws nothing but records each
 * picture in `drawn`, which the tests read. `start` gives a running player and must come before
 * any `refresh` that is meant to move it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { costumeClips, type Playing } from './clips.ts';
import { createPlayer, type Look } from './player.ts';

const box = { width: 300, height: 200 };
const area = { left: 0, top: 0, ...box };
let callbacks: FrameRequestCallback[];
let naps: { end: number; wake: () => void }[];
let now: number;
let drawn: Playing[];
const look: Look = {
  clips: costumeClips,
  pictures: () => 1,
  ready: () => true,
  draw: (_, playing) => drawn.push(playing),
};

/** Refreshes the screen for a while, at the given rate. */
function refresh(ms: number, rate = 60) {
  // The tolerance absorbs rounding in the summed frame times, which could otherwise add a frame.
  for (const end = now + ms; now < end - 0.01;) {
    now += 1000 / rate;
    for (const nap of naps.filter(({ end }) => end <= now)) {
      // Removed before it wakes. Waking requests a frame, which the loop below still runs at this
      // same refresh.
      naps.splice(naps.indexOf(nap), 1);
      nap.wake();
    }
    // Taking all callbacks out first leaves those that a tick requests for the next refresh.
    for (const callback of callbacks.splice(0)) callback(now);
  }
}

function start() {
  const canvas = document.createElement('canvas');
  canvas.getContext = (() => ({ resetTransform() {}, clearRect() {}, setTransform() {} })) as never;
  const player = createPlayer(canvas);
  player.dress(look);
  player.fit(box, area);
  player.show(true);
  // The first tick sets the player's own clock. Its picture is then dropped, so that tests count
  // from here.
  refresh(1000 / 60);
  drawn = [];
  return { canvas, player };
}

beforeEach(() => {
  // 1000 is more than the player's BREAK of 250 after its initial `last` of 0, so the first tick
  // takes exactly one step.
  [callbacks, naps, now, drawn] = [[], [], 1000, []];
  vi.stubGlobal('setTimeout', (wake: () => void, ms: number) => naps.push({ end: now + ms, wake }));
  // Can ignore the handle, because one player has at most one timeout waiting.
  vi.stubGlobal('clearTimeout', () => naps.splice(0));
  vi.stubGlobal('requestAnimationFrame', (callback: FrameRequestCallback) => callbacks.push(callback));
  vi.stubGlobal('cancelAnimationFrame', () => callbacks.splice(0));
});
afterEach(() => vi.unstubAllGlobals());

test.each([30, 60, 90, 120])('clips keep their speed at %i Hz, and each cell is drawn once', (rate) => {
  const { player } = start();
  player.follow('donghua_keai');
  refresh(750, rate); // 45 steps of 0.2 cells
  // `follow` draws cell 0 itself, and 45 × 0.2 = 9 steps on to cell 9, which makes ten pictures.
  expect(drawn.map(({ state, at }) => [state, at])).toEqual(
    Array.from({ length: 10 }, (_, cell) => ['donghua_keai', cell]),
  );
  refresh(150, rate);
  expect(drawn.at(-1)!.state).toBe('donghua_daiji');
});

test('an idle mascot does without most animation frames', () => {
  start();
  const frames = vi.fn((callback: FrameRequestCallback) => callbacks.push(callback));
  vi.stubGlobal('requestAnimationFrame', frames);
  refresh(1000);
  expect(frames.mock.calls.length).toBeLessThan(20);
});

test('an idle mascot moves for one round and rests for two, unless something happens', () => {
  const { player } = start();
  // 5400 ms.
  const round = (6 * 54 * 1000) / 60;
  const pictures = (rounds: number) => {
    drawn = [];
    refresh(rounds * round);
    return drawn.length;
  };
  expect(pictures(1)).toBeGreaterThan(80);
  // The windows end at 1, 2.9, 3.9 and 4.9 rounds. The third therefore begins with the end of the
  // rest, and the fourth with the end of the movement.
  expect(pictures(1.9)).toBeLessThan(3);
  expect(pictures(1)).toBeGreaterThan(70);
  expect(pictures(1)).toBeLessThan(20);
  player.dress({ ...look });
  expect(pictures(0.5), 'in another costume').toBeGreaterThan(40);
  // Half a round of movement is left, so the figure rests again when the new state comes.
  refresh(round);
  player.follow('donghua_keai');
  expect(pictures(0.1), 'at a new state').toBeGreaterThan(2);
});

test('nothing runs while the mascot is hidden, and after that the clip goes on where it was', () => {
  const { canvas, player } = start();
  player.follow('donghua_ku');
  refresh(500);
  const last = drawn.at(-1)!;

  player.show(false);
  expect([...callbacks, ...naps]).toHaveLength(0);
  player.show(true);
  // A box without width takes the area away, which stops even a visible player.
  player.fit({ width: 0, height: 0 }, area);
  expect([...callbacks, ...naps]).toHaveLength(0);
  expect(canvas.width).toBe(0);

  // A gap far beyond BREAK counts as one step, not as a minute of animation.
  now += 60_000;
  drawn = [];
  player.fit(box, area);
  refresh(1000 / 60);
  expect(drawn[0]).toEqual(last);
  expect(drawn.at(-1)!.at - last.at).toBeLessThanOrEqual(1);
});

test('a new box is drawn at once, and a released player frees its canvas', () => {
  const { canvas, player } = start();
  player.fit({ width: 500, height: 250 }, area);
  // One picture without any refresh: `fit` draws again because setting the size clears a canvas.
  expect([canvas.width, canvas.height, drawn.length]).toEqual([500, 250, 1]);
  player.release();
  expect([canvas.width, canvas.height, callbacks.length]).toEqual([0, 0, 0]);
});
