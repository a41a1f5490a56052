/*
 * Checks the download of a set's clips and pictures with mocks for the network and the file store,
 * and a fake clock for the pauses between attempts. A test starts a download through prepare,
 * moves the clock if attempts must fail, and then reads the progress texts, the paths in the
 * questions or the number of calls. The mocks are reset after each test, so one test's calls do
 * not count in the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PointsGame } from '@contract/records/points.ts';
import { download, savedFiles } from '@/platform/files.ts';
import { fetchFiles, lacksFiles } from './prepare.ts';
import { questionsOf } from './questionSet.ts';

vi.mock('@/platform/files.ts', () => ({ download: vi.fn(), savedFiles: { save: vi.fn() } }));
beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

const pictures = { item1: 'one.svg', item2: 'two.svg', item3: 'three.svg', item4: 'four.svg' };
const game = {
  alias: 'chllk1',
  test_wordlist: [
    { id: 1, word: 'apple', ...pictures },
    { id: 2, word: 'pear', ...pictures },
  ],
} as PointsGame;

function prepare() {
  const questions = questionsOf([game]);
  const control = new AbortController();
  const told: string[] = [];
  const tell = (progress: string) => void told.push(progress);
  // The catch is attached at once, because the download can fail while a test is still moving the
  // clock.
  const end = fetchFiles(questions, { folder: 'set', signal: control.signal, tell }).catch(String);
  return { questions, control, told, end };
}

test('all clips and then all pictures are downloaded', async () => {
  const { questions, told, end } = prepare();
  await end;
  expect(told.slice(1, 4)).toEqual(['正在下载音频文件 1/2', '正在下载音频文件 2/2', '正在下载图片文件 1/8']);
  const paths = questions.flatMap((one) => [
    one.word_url_item,
    ...one.childen!.map(({ itemPath }) => itemPath),
  ]);
  expect(
    vi
      .mocked(savedFiles.save)
      .mock.calls.map(([path]) => path)
      .toSorted(),
  ).toEqual(paths.toSorted());
  // Both words share four picture addresses, but files are named by their place in the list: 2
  // clips and 8 pictures give 10 paths.
  expect(new Set(paths).size).toBe(10);
});

test('the download ends after three failed attempts for one file, and not after two', async () => {
  vi.mocked(download)
    .mockRejectedValueOnce('404')
    .mockRejectedValueOnce('404')
    .mockResolvedValueOnce(new Blob());
  vi.mocked(download).mockRejectedValue('404');
  const { questions, end } = prepare();
  // Each clip needs two pauses of one second. The first succeeds at its third attempt, the second
  // fails three times: six calls, and no picture is requested.
  await vi.advanceTimersByTimeAsync(4000);
  expect(await end).toBe('404');
  expect(download).toHaveBeenCalledTimes(6);
  expect(questions.map(({ word_url_item }) => Boolean(word_url_item))).toEqual([true, false]);
});

test('without a network no attempt counts, and a later download fetches only the missing files', async () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  vi.mocked(download).mockRejectedValue('offline');
  const { questions, told, end } = prepare();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(told.at(-1)).toContain('网络已断开');
  online.mockReturnValue(true);
  vi.mocked(download).mockResolvedValueOnce(new Blob());
  // The first clip arrives at 11 seconds. The second then fails at 11, 12 and 13 seconds, which
  // ends the download.
  await vi.advanceTimersByTimeAsync(4000);
  expect(await end).toBe('offline');
  expect(lacksFiles(questions)).toBe(true);

  vi.mocked(download).mockReset().mockResolvedValue(new Blob());
  await fetchFiles(questions, { folder: 'set', signal: new AbortController().signal, tell: () => undefined });
  // One clip is already stored, so the other clip and 8 pictures remain.
  expect(download).toHaveBeenCalledTimes(9);
  expect(lacksFiles(questions)).toBe(false);
});

test('after an abort no file is downloaded', async () => {
  vi.mocked(download).mockRejectedValue('404');
  const { control, end } = prepare();
  // The abort falls into the first pause and clears its timer, so no second attempt starts.
  await vi.advanceTimersByTimeAsync(500);
  control.abort();
  await end;
  await vi.advanceTimersByTimeAsync(5000);
  expect(download).toHaveBeenCalledOnce();
});
