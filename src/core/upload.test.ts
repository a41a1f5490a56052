/*
 * Runs `selectImageData` with a mocked album and network, and checks the returned address, the
 * toast and the request. A failed upload resolves to undefined with a message, while choosing no
 * picture gives neither message nor request.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { album } from '@/platform/bridges/album.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { selectImageData } from './upload.ts';

afterEach(() => vi.unstubAllGlobals());

const picture = new File(['picture'], 'me.png');

test.each([
  ['is stored', picture, '{"code":200,"msg":"","data":"/me.png"}', '/me.png', undefined],
  ['is refused', picture, '{"code":401,"msg":"请先登录","data":null}', undefined, '请先登录'],
  ['gets an invalid response', picture, '<html>', undefined, '上传失败，请重试'],
  ['gets no response', picture, undefined, undefined, '上传失败，请重试'],
  ['was not chosen', undefined, '', undefined, undefined],
])('a picture that %s', async (_, chosen, reply, address, message) => {
  toastMessage.value = undefined;
  vi.spyOn(album, 'pick').mockResolvedValueOnce(chosen);
  const fetch = vi.fn(async (_address: string, _request: RequestInit) => {
    // An undefined reply stands for a lost connection; '<html>' in the table is a response that is
    // not valid JSON.
    if (reply === undefined) throw new Error('offline');
    return new Response(reply);
  });
  vi.stubGlobal('fetch', fetch);

  expect(await selectImageData('covers/')).toBe(address);
  // The assignment at the start narrows the type to undefined, so the cast is needed to read
  // `text`.
  expect((toastMessage.value as { text: string } | undefined)?.text).toBe(message);
  expect(fetch).toHaveBeenCalledTimes(chosen ? 1 : 0);
  if (!chosen) return;
  const { headers, body } = fetch.mock.calls[0]![1];
  expect(headers).toEqual({ Authorization: '', Terminal: 'WECHAT_APP' });
  expect((body as FormData).get('filePath')).toBe('covers/');
});
