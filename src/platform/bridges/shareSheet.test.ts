import { afterEach, expect, test, vi } from 'vitest';
import * as clipboard from '../clipboard.ts';
import { shareSheet } from './shareSheet.ts';

afterEach(() => vi.unstubAllGlobals());

const failsWith = (name: string) => () => Promise.reject(new DOMException('', name));

test.each([
  ['shared', 'takes the link', () => Promise.resolve(), 0],
  ['cancelled', 'is closed by the user', failsWith('AbortError'), 0],
  ['copied', 'fails', failsWith('NotAllowedError'), 1],
  ['copied', 'does not exist', undefined, 1],
])('an invitation is %s when the sheet %s', async (outcome, _, share, copies) => {
  const copy = vi.spyOn(clipboard, 'copyText').mockReset().mockResolvedValue(true);
  vi.stubGlobal('navigator', { share });
  expect(await shareSheet.open({ text: 'Come!', url: 'http://a.test/' })).toBe(outcome);
  expect(copy).toHaveBeenCalledTimes(copies);
});
