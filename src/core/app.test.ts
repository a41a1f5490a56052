/*
 * Runs startApp against a simulated browser. The helpers change what the spied browser properties
 * return and then dispatch the matching DOM event, so the listeners that startApp adds run as they
 * would on a device. Results are read from the stored values, the event bus and the title of the
 * loading mask.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { computed } from 'vue';
import { loadingTitle, showLoading } from '@/platform/overlays/loading.ts';
import { startApp } from './app.ts';
import { $eventBus } from './events.ts';
import { stored } from './stored.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const onLine = vi.spyOn(navigator, 'onLine', 'get');
function network(isThere: boolean) {
  onLine.mockReturnValue(isThere);
  dispatchEvent(new Event(isThere ? 'online' : 'offline'));
}

const visibility = vi.spyOn(document, 'visibilityState', 'get');
function show(state: DocumentVisibilityState) {
  visibility.mockReturnValue(state);
  document.dispatchEvent(new Event('visibilitychange'));
}

test('in the foreground the app reports network changes, and after one it removes the loading mask', () => {
  const heard: unknown[] = [];
  // Each entry is the stored status at the moment of the event, so the list also proves that the
  // status is stored before the event is emitted.
  $eventBus.on('network_event', () => heard.push(stored.get('networkStatus')));
  startApp();
  showLoading();

  network(false);
  network(true);
  expect(heard).toEqual([false, true]);
  // The mask goes exactly 2000 ms after the network is back: it is still there at 1999.
  vi.advanceTimersByTime(1999);
  expect(loadingTitle.value).toBe('加载中...');
  vi.advanceTimersByTime(1);
  expect(loadingTitle.value).toBeUndefined();

  show('hidden');
  network(false);
  expect([heard.length, stored.get('networkStatus'), stored.get('appEnterBackground')]).toEqual([
    2,
    true,
    true,
  ]);
  // The loss went unheard in the background. On return the stored true differs from the device's
  // offline state, so a third event follows.
  show('visible');
  expect([heard, stored.get('appEnterBackground')]).toEqual([[false, true, false], false]);
  show('hidden');
  show('visible');
  expect(heard.length, 'nothing has changed meanwhile').toBe(3);
});

test('a login in another tab of the browser also changes the user of this tab', () => {
  startApp();
  stored.set('TOKEN_QM', 'mine');
  const token = computed(() => stored.get('TOKEN_QM'));
  expect(token.value).toBe('mine');
  localStorage.setItem('TOKEN_QM', '"his"');
  // Browsers send this event only to other tabs, so the test dispatches it itself.
  dispatchEvent(new StorageEvent('storage', { key: 'TOKEN_QM' }));
  expect(token.value).toBe('his');
});

// Width alone cannot decide: 915 is a phone here and 768 a tablet.
test.each([
  ['a phone', 390, 844, 3, 'phone'],
  ['a phone on its side', 915, 412, 2.6, 'phone'],
  ['a tablet', 768, 1024, 2, 'pad'],
  ['a tablet on its side', 1024, 768, 2, 'pad'],
  ['a large phone with a sharp screen', 640, 1400, 3, 'phone'],
])('the device type of %s is right', (_, width, height, ratio, type) => {
  vi.spyOn(screen, 'width', 'get').mockReturnValue(width);
  vi.spyOn(screen, 'height', 'get').mockReturnValue(height);
  vi.spyOn(window, 'devicePixelRatio', 'get').mockReturnValue(ratio);
  startApp();
  expect(stored.get('deviceType')).toBe(type);
});
