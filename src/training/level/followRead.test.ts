import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TrainingWord } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { recorder, type RecorderStart } from '@/platform/bridges/recorder.ts';
import { openModals } from '@/platform/overlays/modal.ts';
import { useFollowRead, type Reading } from './useFollowRead.ts';

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const read = (word: string): Reading => ({ word: { word } as TrainingWord, playId: 7 });

let scope: EffectScope;
let log: string[];
let card: Reading;
let microphone: RecorderStart;
let sound: number[];
const score = vi.spyOn($http, 'word_test');

const start = ({ maySkip = true } = {}) =>
  scope.run(() =>
    useFollowRead({
      current: () => card,
      hush: () => log.push('hush'),
      feel: (isRight, isAudible) =>
        log.push(`${isRight ? 'perfect' : 'keep up'}${isAudible ? '' : ', silent'}`),
      report: ({ word, playId }, url, points) => log.push(`${word.word} ${playId} ${url} ${points}`),
      maySkip,
    }),
  )!;

beforeEach(() => {
  vi.useFakeTimers();
  scope = effectScope();
  log = [];
  card = read('apple');
  microphone = 'recording';
  sound = [1, 2, 3];
  vi.spyOn(recorder, 'start').mockImplementation(async (onPiece) => {
    log.push('record');
    if (sound.length > 0) onPiece(Uint8Array.from(sound));
    return microphone;
  });
  vi.spyOn(recorder, 'stop').mockResolvedValue();
  vi.spyOn($http, 'ajax_save_mp3').mockImplementation(async ({ base64 }) => reply(`/${base64}.mp3`));
  score.mockResolvedValue(reply({ score: 60 }));
});
afterEach(() => {
  scope.stop();
  openModals.splice(0);
  vi.useRealTimers();
});

test('a reading ends by itself, and counts for the word that was on the card when it began', async () => {
  const reading = start();
  await reading.start();
  expect(reading.state).toMatchObject({ step: 'busy', isRecording: true, mayLeave: false });
  card = read('banana');
  await wait(10);
  expect(log).toEqual(['hush', 'record', 'perfect', 'apple 7 /AQID.mp3 60']);
  expect(reading.state).toMatchObject({ step: 'drill', isRecording: false, mayLeave: false });
  reading.finish();
  expect(reading.state).toMatchObject({ step: 'read', mayLeave: true });
});

test.each([
  [59.9, true, true],
  [59.9, false, false],
  [0, false, true],
])('of a reading with the score %d, skipped if %s: %s', async (points, maySkip, canSkip) => {
  score.mockResolvedValue(reply({ score: points }));
  const reading = start({ maySkip });
  await reading.start();
  await reading.stop();
  expect(log.at(-1)).toBe('keep up');
  expect(reading.state).toMatchObject({ step: 'read', mayLeave: false, canSkip: false });
  await wait(2);
  expect(reading.state.canSkip).toBe(canSkip);
  reading.skip();
  expect(reading.state).toMatchObject({ step: 'drill', canSkip: false });
});

test.each<[string, () => void]>([
  ['does not start', () => (microphone = 'failed')],
  ['hears nothing', () => (sound = [])],
])('a recorder that %s ends the reading without a sound, and the pupil can skip it', async (_, prepare) => {
  prepare();
  const reading = start({ maySkip: false });
  await reading.start();
  await reading.stop();
  expect(log).toEqual(['hush', 'record', 'keep up, silent']);
  await wait(2);
  expect(reading.state).toMatchObject({ step: 'read', isRecording: false, canSkip: true });
});

test('where a browser cannot record, each word can be skipped at once, and no message asks for another try', async () => {
  microphone = 'missing';
  const reading = start({ maySkip: false });
  await reading.start();
  expect(log).toEqual(['hush', 'record']);
  expect(reading.state).toMatchObject({ step: 'read', mayLeave: true, canSkip: true });
  reading.skip();
  reading.finish();
  expect(reading.state).toMatchObject({ step: 'read', canSkip: true });
});

test('a pupil who refuses the microphone is asked about it, and can go on', async () => {
  microphone = 'refused';
  const reading = start({ maySkip: false });
  void reading.start();
  await wait(2);
  expect(openModals[0]).toMatchObject({ confirm: '去开启', cancel: '取消' });
  expect(reading.state).toMatchObject({
    step: 'read',
    mayLeave: true,
    isRecording: false,
    canSkip: true,
  });
});

test.each([
  ['refused', () => score.mockResolvedValue(reply(null as never, 500))],
  ['lost', () => score.mockRejectedValue(new Error('lost'))],
])('a take whose scoring is %s gives the word back to the pupil', async (_, prepare) => {
  prepare();
  const reading = start();
  await reading.start();
  await reading.stop().catch(() => undefined);
  expect(reading.state.step).toBe('read');
  expect(log).toEqual(['hush', 'record']);
});
