/*
 * Checks when `usePageVoice` runs `onHeard`, and which clip and mascot it shows meanwhile. Fake
 * timers drive the pauses before a sound. A stub for `Audio` keeps the newest element in
 * `element`, and through it the tests send the events that a browser would send.
 */
import { effectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { usePageVoice } from './usePageVoice.ts';

let element: HTMLAudioElement;
let scope = effectScope();

beforeEach(() => {
  scope = effectScope();
  vi.useFakeTimers();
  vi.stubGlobal('fetch', vi.fn().mockRejectedValue(new TypeError('Failed to fetch')));
  vi.stubGlobal('Audio', function Audio() {
    element = document.createElement('audio');
    // Reports the start at once but never the end, so a test decides when a sound ends or fails.
    element.play = async () => void element.dispatchEvent(new Event('playing'));
    return element;
  });
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('a game learns when its clip has ended, but not when an answer has interrupted it', async () => {
  const voice = scope.run(() => usePageVoice())!;
  const onHeard = vi.fn();
  const end = () => element.dispatchEvent(new Event('ended'));

  voice.say('/apple.mp3', 'word', onHeard);
  await vi.advanceTimersByTimeAsync(500);
  expect(voice).toMatchObject({ clip: 'word', mascot: 'donghua_shuohua' });
  voice.judge(true);
  // The clip is still playing, so the sound for the answer waits for the whole pause of 100 ms.
  // After silence it would wait only 10 ms.
  await vi.advanceTimersByTimeAsync(100);
  expect(voice).toMatchObject({ clip: undefined, mascot: 'donghua_keai' });
  // `judge` got no callback and has dropped the one given to `say`, so this end has nothing to
  // run.
  end();
  expect(onHeard).not.toHaveBeenCalled();

  voice.say('/apple.mp3', 'word', onHeard);
  await vi.advanceTimersByTimeAsync(500);
  end();
  expect(onHeard).toHaveBeenCalledOnce();
  expect(voice).toMatchObject({ clip: undefined, mascot: 'donghua_daiji' });
});

test('a page can have its own sounds for answers, and learns when they have ended', async () => {
  let row = 2;
  const voice = scope.run(() =>
    usePageVoice({
      effect: (isRight) => (isRight ? `/success_0${row}.mp3` : '/error.mp3'),
      effectVolume: () => 0.2,
    }),
  )!;
  // Runs the timer with no delay that starts the preloading.
  await vi.advanceTimersByTimeAsync(0);
  expect(vi.mocked(fetch).mock.calls, 'they are loaded before the network can be lost').toEqual([
    ['/success_02.mp3'],
    ['/error.mp3'],
  ]);
  const onHeard = vi.fn();
  // Changed after preloading, which shows that `effect` is read again for each answer.
  row = 3;
  voice.judge(true, onHeard);
  await vi.advanceTimersByTimeAsync(100);
  expect(element).toMatchObject({ volume: 0.2 });
  expect(element.src).toContain('/success_03.mp3');
  // A failed sound for an answer counts as heard, whereas a failed clip would drop its callback.
  element.dispatchEvent(new Event('error'));
  expect(onHeard).toHaveBeenCalledOnce();
});
