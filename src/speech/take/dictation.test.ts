import { effectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as recognition from '@/core/recognition.ts';
import { recorder } from '@/platform/bridges/recorder.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { useDictation } from './useDictation.ts';

const record = vi.spyOn(recorder, 'start');
const understand = vi.spyOn(recognition, 'recognise');
const onText = vi.fn();
const scope = effectScope();
const { state, press, cancel } = scope.run(() => useDictation({ shortest: 1000, onText }))!;

beforeEach(() => {
  vi.useFakeTimers();
  onText.mockReset();
  toastMessage.value = undefined;
  record.mockImplementation(async (onPiece) => {
    onPiece(Uint8Array.of(1));
    return 'recording';
  });
  understand.mockResolvedValue('Hello.');
});
afterEach(cancel);

async function speak(seconds: number) {
  press();
  await vi.advanceTimersByTimeAsync(1000 * seconds);
  press();
  await vi.advanceTimersByTimeAsync(0);
}

test('the recognised text is passed on, and a take ends by itself after a minute', async () => {
  await speak(2);
  expect(onText).toHaveBeenCalledWith('Hello.', expect.any(Function));
  press();
  await vi.advanceTimersByTimeAsync(61_000);
  expect(onText).toHaveBeenCalledTimes(2);
  expect(state).toMatchObject({ step: 'rest', secondsLeft: 60 });
});

test.each([
  ['too short', 0.5, 'Hello.', '录音时长太短'],
  ['silent', 2, '', '没有听清，请再说一次'],
  ['heard by nobody', 2, undefined, '识别失败，请重试'],
])('a take that is %s ends with a message', async (_, seconds, heard, message) => {
  understand.mockResolvedValue(heard);
  await speak(seconds);
  expect(onText).not.toHaveBeenCalled();
  expect(toastMessage.value?.text).toBe(message);
  expect(state.step).toBe('rest');
});

test('a take is sent again after a connection error', async () => {
  understand.mockRejectedValueOnce({ errMsg: 'request:fail' });
  await speak(2);
  expect([state.step, toastMessage.value?.text]).toEqual(['waiting', '网络断开了，恢复后自动上传录音']);
  await vi.advanceTimersByTimeAsync(2000);
  expect(onText).toHaveBeenCalledWith('Hello.', expect.any(Function));
});

test('a recorder that does not start shows an error, and the pupil can try again', async () => {
  record.mockResolvedValueOnce('failed');
  press();
  await vi.advanceTimersByTimeAsync(0);
  expect([state.step, toastMessage.value?.text]).toEqual(['rest', '录音失败，请重试！']);
  record.mockResolvedValueOnce('refused');
  press();
  await vi.advanceTimersByTimeAsync(0);
  expect(state).toMatchObject({ step: 'rest', isRefused: true });
});

test('a response that arrives after a cancel is ignored, also during the next take', async () => {
  let answer: (text: string) => void;
  understand.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await speak(2);
  expect(state.step).toBe('waiting');
  cancel();
  press();
  await vi.advanceTimersByTimeAsync(500);
  answer!('Too late.');
  await vi.advanceTimersByTimeAsync(0);
  expect(onText).not.toHaveBeenCalled();
  expect(state.step).toBe('recording');
});
