import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WordRecord } from '@contract/records/word.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { clipRules, useWordAudio, type ClipRules } from './useWordAudio.ts';

const play = vi.hoisted(() => vi.fn());
vi.mock('@/platform/audio.ts', () => ({
  usePlayer: () => ({ playing: { value: '' }, play, stop: vi.fn() }),
}));
vi.mock('@/platform/pages/index.ts', async (original) => ({ ...(await original()), onHide: vi.fn() }));

const word = { purl: 'word.mp3', durl: 'definition.mp3', eurl: 'sentence.mp3' } as WordRecord;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  play.mockClear();
});

function buttons(rules: ClipRules) {
  const { hear, stop } = useWordAudio(rules);
  const heard = (kind: 'word' | 'definition' | 'sentence') => {
    play.mockClear();
    hear(word, kind);
    return play.mock.calls.length > 0;
  };
  return { hear, stop, heard };
}

test('each clip locks and frees the buttons that it names', () => {
  const all = { word: 2000, definition: 2000, sentence: 2000 };
  const { heard } = buttons({ ...clipRules.details, word: all });
  expect([heard('word'), heard('sentence'), heard('definition')]).toEqual([true, false, false]);
  vi.advanceTimersByTime(2000);
  expect([heard('definition'), heard('definition')]).toEqual([true, false]);
  expect([heard('sentence'), heard('definition')]).toEqual([true, true]);
});

test('in a test the next word can be heard at once, and missing clips show no message', () => {
  const { heard, stop, hear } = buttons(clipRules.test);
  expect([heard('word'), heard('word'), heard('definition'), heard('word')]).toEqual([
    true,
    false,
    true,
    true,
  ]);
  stop();
  expect([heard('word'), heard('definition')]).toEqual([true, false]);

  hear({ ...word, purl: '' }, 'word');
  expect(toastMessage.value).toBeUndefined();
  buttons(clipRules.details).hear({ ...word, purl: '' }, 'word');
  expect(toastMessage.value?.text).toBe('暂无音频信息');
});
