import { effectScope, ref, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { unlockPlayers, usePlayer } from './audio.ts';

let element: HTMLAudioElement;
let refuse: string | undefined;
let page: EffectScope;
const playerOf = (options?: Parameters<typeof usePlayer>[0]) => page.run(() => usePlayer(options))!;

beforeEach(() => {
  page = effectScope();
  refuse = undefined;
  vi.stubGlobal('Audio', function Audio() {
    element = document.createElement('audio');
    element.play = vi.fn(() => (refuse ? Promise.reject(new DOMException('', refuse)) : Promise.resolve()));
    return element;
  });
});
afterEach(() => {
  page.stop();
  vi.unstubAllGlobals();
});

const settled = () => new Promise((resolve) => setTimeout(resolve));

test('onEnd is called when a sound ends by itself, and not when it is stopped or replaced', async () => {
  const onEnd = vi.fn();
  const player = playerOf({ onEnd });
  player.play('/one.mp3');
  player.play('/two.mp3');
  player.stop();
  element.dispatchEvent(new Event('ended'));
  expect(onEnd).not.toHaveBeenCalled();
  player.play('/three.mp3');
  element.dispatchEvent(new Event('ended'));
  expect(onEnd.mock.calls).toEqual([['/three.mp3']]);
  expect(player.playing.value).toBe('');
});

test('the volume changes with its source while the sound plays', () => {
  const level = ref(0.5);
  playerOf({ volume: () => level.value }).play('/one.mp3');
  expect([element.volume, element.muted]).toEqual([0.5, false]);
  level.value = 0;
  expect([element.volume, element.muted]).toEqual([0, true]);
});

test('a sound that the browser refused starts at the first touch, unless it was stopped before', async () => {
  refuse = 'NotAllowedError';
  const onError = vi.fn();
  const player = playerOf({ onError });
  player.play('/one.mp3');
  await settled();
  refuse = undefined;
  dispatchEvent(new Event('click'));
  expect(element.play).toHaveBeenCalledTimes(2);

  refuse = 'NotAllowedError';
  player.play('/two.mp3');
  await settled();
  player.stop();
  dispatchEvent(new Event('click'));
  expect(element.play).toHaveBeenCalledTimes(3);
  expect(onError).not.toHaveBeenCalled();
});

test('a preloaded clip plays from memory, and one that could not be preloaded plays from its URL', async () => {
  vi.stubGlobal(
    'fetch',
    async (url: string) => new Response('sound', { status: url === '/one.mp3' ? 200 : 404 }),
  );
  const player = playerOf();
  await player.preload(['/one.mp3', '/two.mp3']);
  player.play('/one.mp3');
  expect(element.src).toMatch(/^blob:/);
  expect(player.playing.value).toBe('/one.mp3');
  player.play('/two.mp3');
  expect(element.src).toMatch(/two\.mp3$/);
});

test('a player stays silent after its page has closed', () => {
  const player = playerOf();
  page.stop();
  player.play('/late.mp3');
  expect(element.play).not.toHaveBeenCalled();
});

test('on iPads, which ignore the volume of elements, the music obeys a gain', () => {
  const node = { gain: { value: 1 }, connect: () => node };
  const [resume, suspend] = [vi.fn(), vi.fn()];
  const context = { createGain: () => node, createMediaElementSource: () => node, resume, suspend };
  vi.stubGlobal('AudioContext', function AudioContext() {
    return context;
  });
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValueOnce('iPad');
  const player = playerOf({ loop: true, volume: () => 0.1 });
  dispatchEvent(new Event('click'));
  expect(resume, 'silence needs no running context').not.toHaveBeenCalled();
  player.play('/music.mp3');
  expect(node.gain.value).toBe(0.1);
  resume.mockClear();
  dispatchEvent(new Event('click'));
  expect(resume).toHaveBeenCalled();
  suspend.mockClear();
  player.stop();
  expect(suspend).toHaveBeenCalled();
});

test('an iPad without an AudioContext still plays', () => {
  vi.stubGlobal('AudioContext', undefined);
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValueOnce('iPad');
  playerOf({ loop: true }).play('/music.mp3');
  expect(element.play).toHaveBeenCalled();
});

test('a page that opens without a touch gets a player that an earlier touch has unlocked', () => {
  unlockPlayers();
  dispatchEvent(new Event('click'));
  const unlocked = element;
  playerOf().play('/first.mp3');
  expect(unlocked.play).toHaveBeenCalled();
});
