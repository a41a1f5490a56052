import type { ApiResponse } from '@contract/index.ts';
import { album } from '@/platform/bridges/album.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { readJson } from '@/platform/pages/index.ts';
import { fetchText } from '@/platform/request.ts';
import { $config } from './settings.ts';
import { stored } from './stored.ts';

const timeout = 60_000;

async function send(picture: File, folder: string): Promise<Partial<ApiResponse<string>>> {
  const body = new FormData();
  body.set('file', picture);
  body.set('filePath', folder);
  const headers = { Authorization: stored.get('TOKEN_EN') ?? '', Terminal: 'WECHAT_APP' };
  const address = `${$config.api()[1]}upload/uploadFileAliOss`;
  const reply = await fetchText(address, { method: 'POST', headers, body }, timeout).catch(() => undefined);
  return readJson(reply?.text) ?? { msg: '上传失败，请重试' };
}

/**
 * Lets the user choose a picture and uploads it to a folder of the organiser's server. Resolves to the
 * picture's URL, or to undefined if the user cancels or the upload fails. A failure shows a message.
 */
export async function selectImageData(folder: string) {
  const picture = await album.pick();
  if (!picture) return undefined;
  const { code, msg = '', data } = await loadingWhile(send(picture, folder), '上传中...');
  if (code === 200) return data;
  toast(msg);
  return undefined;
}
