import { effectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as recognition from '@/core/recognition.ts';
import { recorder, type RecorderStart } from '@/platform/bridges/recorder.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { patientListening, usualListening, useVoiceCommands } from './useVoiceCommands.ts';

const understand = vi.spyOn(recognition, 'takeToText');
let scope = effectScope();

function commands(outcome: RecorderStart = 'recording', style = usualListening) {
  vi.spyOn(recorder, 'start').mockImplementation(async (onPiece) => {
    onPiece(Uint8Array.of(1, 2, 3));
    return outcome;
  });
  vi.spyOn(recorder, 'stop').mockResolvedValue();
  understand.mockResolvedValue('the definition please');
  const heard: string[] = [];
  const listening = scope.run(() =>
    useVoiceCommands({
      style: () => style,
      onStart: () => undefined,
      onHeard: (text) => void heard.push(text),
    }),
  )!;
  return { listening, heard };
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

test('a spoken command is understood', async () => {
  const { listening, heard } = commands();
  await listening.toggle();
  await vi.advanceTimersByTimeAsync(2000);
  expect(listening).toMatchObject({ isOn: true, secondsLeft: 58 });
  await listening.toggle();
  expect(understand).toHaveBeenLastCalledWith([Uint8Array.of(1, 2, 3)]);
  expect(heard).toEqual(['the definition please']);
});

test.each([usualListening, patientListening])(
  'a recording of less than a second is dropped, and the next one has to wait',
  async (style) => {
    const { listening, heard } = commands('recording', style);
    await listening.toggle();
    await vi.advanceTimersByTimeAsync(900);
    await listening.toggle();
    expect(toastMessage.value?.text).toBe('录音时长太短');
    expect(heard).toEqual(['']);
    await vi.advanceTimersByTimeAsync(style.rest - 100);
    await listening.toggle();
    expect(toastMessage.value?.text).toBe(style.tooSoon);
    expect(listening.isOn).toBe(false);
    expect(understand).not.toHaveBeenCalled();
  },
);

test('a recording ends after a minute', async () => {
  const { listening, heard } = commands();
  await listening.toggle();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(listening.isOn).toBe(false);
  expect(heard).toHaveLength(1);
});

test('the seconds count from the moment when the microphone is on', async () => {
  const { listening, heard } = commands('recording', patientListening);
  vi.mocked(recorder.start).mockImplementation(
    () => new Promise((open) => setTimeout(open, 5000, 'recording')),
  );
  void listening.toggle();
  await vi.advanceTimersByTimeAsync(4900);
  expect(listening).toMatchObject({ isOn: true, secondsLeft: patientListening.longest });
  expect(toastMessage.value).toBeUndefined();
  await vi.advanceTimersByTimeAsync(200);
  expect(toastMessage.value?.text).toBe('开始识别');
  await listening.toggle();
  expect(toastMessage.value?.text).toBe('录音时长太短');
  expect(heard).toEqual(['']);
});

test('a player who refuses the microphone reads how to allow it', async () => {
  const { listening, heard } = commands('refused');
  await listening.toggle();
  expect(heard).toEqual(['']);
  expect(listening).toMatchObject({ isOn: false, isRefused: true });
});

test('a microphone that does not work ends the recording', async () => {
  const { listening, heard } = commands('failed');
  await listening.toggle();
  expect(heard).toEqual(['']);
  expect(listening).toMatchObject({ isOn: false, isRefused: false });
  expect(toastMessage.value?.text).toBe('请重试');
});
