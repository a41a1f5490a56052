import { effectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as recognition from '@/core/recognition.ts';
import { recorder, type RecorderStart } from '@/platform/bridges/recorder.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { useVoiceCommands } from './useVoiceCommands.ts';

const understand = vi.spyOn(recognition, 'takeToText');
let scope = effectScope();

function commands(outcome: RecorderStart = 'recording') {
  vi.spyOn(recorder, 'start').mockImplementation(async (onPiece) => {
    onPiece(Uint8Array.of(1, 2, 3));
    return outcome;
  });
  vi.spyOn(recorder, 'stop').mockResolvedValue();
  understand.mockResolvedValue('the definition please');
  const hints: string[] = [];
  const listening = scope.run(() =>
    useVoiceCommands({
      onStart: () => undefined,
      onHint: (hint) => hints.push(hint),
      notify: () => undefined,
    }),
  )!;
  return { listening, hints };
}

beforeEach(() => {
  vi.useFakeTimers();
  understand.mockClear();
  toastMessage.value = undefined;
  scope = effectScope();
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('a spoken wish becomes a hint', async () => {
  const { listening, hints } = commands();
  await listening.toggle();
  await vi.advanceTimersByTimeAsync(2000);
  expect(listening).toMatchObject({ isOn: true, secondsLeft: 58 });
  await listening.toggle();
  expect(understand).toHaveBeenLastCalledWith([Uint8Array.of(1, 2, 3)]);
  expect(hints).toEqual(['definition']);
});

test('a recording of less than a second is dropped, and the next one has to wait', async () => {
  const { listening } = commands();
  await listening.toggle();
  await vi.advanceTimersByTimeAsync(900);
  await listening.toggle();
  expect(toastMessage.value?.text).toBe('录音时长太短');
  await vi.advanceTimersByTimeAsync(400);
  await listening.toggle();
  expect(toastMessage.value?.text).toContain('操作频繁');
  expect(listening.isOn).toBe(false);
  expect(understand).not.toHaveBeenCalled();
});

test('nobody is listened to for more than a minute', async () => {
  const { listening, hints } = commands();
  await listening.toggle();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(listening.isOn).toBe(false);
  expect(hints).toHaveLength(1);
});

test('who refuses the microphone hears how to change his mind', async () => {
  const { listening } = commands('refused');
  await listening.toggle();
  expect(listening).toMatchObject({ isOn: false, isRefused: true });
});
