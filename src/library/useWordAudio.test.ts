import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WordRecord } from '@contract/records/word.ts';
import { useWordAudio, type ClipLocks } from './useWordAudio.ts';

const play = vi.hoisted(() => vi.fn());
vi.mock('@/platform/audio.ts', () => ({
  usePlayer: () => ({ playing: { value: '' }, play, stop: vi.fn() }),
}));
vi.mock('@/platform/pages/index.ts', async (original) => ({ ...(await original()), onHide: vi.fn() }));

const word = { purl: 'word.mp3', durl: 'definition.mp3', eurl: 'sentence.mp3' } as WordRecord;
const all = { word: 2000, definition: 2000, sentence: 2000 };
const locks: ClipLocks = { word: all, definition: { definition: 1000 }, sentence: { definition: 0 } };

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  play.mockClear();
});

test('each clip locks and frees the buttons that it names', () => {
  const { hear } = useWordAudio(locks);
  const heard = (kind: 'word' | 'definition' | 'sentence') => {
    play.mockClear();
    hear(word, kind);
    return play.mock.calls.length > 0;
  };
  expect([heard('word'), heard('sentence'), heard('definition')]).toEqual([true, false, false]);
  vi.advanceTimersByTime(2000);
  expect([heard('definition'), heard('definition')]).toEqual([true, false]);
  expect([heard('sentence'), heard('definition')]).toEqual([true, true]);
});
