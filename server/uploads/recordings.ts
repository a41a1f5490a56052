import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { Refusal, type Area } from '../http/handlers.ts';
import { keptMaps } from '../store/index.ts';
import { keepFile, uploadAddress, uploadFolder } from './files.ts';
import { largestTake } from './largestTake.ts';
import { takeRoom } from './measure.ts';

/** The start of an MP3 frame, or of the tag that may come before the first frame. */
const beginning = /^(\xff[\xe2\xe3\xf2\xf3\xfa\xfb]|ID3)/;

/** Each user's recordings are in a separate folder. */
const folderOf = (owner: number) => `recordings/${owner}/`;

export const keepRecording = (owner: number, mp3: Buffer) => keepFile(folderOf(owner), mp3, 'mp3');

/** One of the user's own recordings by its path. Undefined for any other path. */
export async function recordingOf(owner: number, address: string): Promise<Buffer | undefined> {
  const folder = folderOf(owner);
  const [start, name = ''] = address.split(folder);
  if (start !== uploadAddress || !/^[\w-]+\.mp3$/.test(name)) return undefined;
  return readFile(resolve(uploadFolder(), folder, name)).catch(() => undefined);
}

/** The recordings of test sheets that are not handed in yet, by the ids of the sheets. */
const takes = keptMaps<number, string[]>('takes');
const mostTakes = 20;

export const takesOf = (owner: number, sheet: number) => takes(owner).get(sheet) ?? [];
export const forgetTakes = (owner: number, sheet: number) => takes(owner).delete(sheet);

export const recordingArea: Area = {
  users: {
    async ajax_save_mp3({ base64, test_user_id }, { info }) {
      const bytes = Buffer.from(String(base64), 'base64');
      if (bytes.length > largestTake) throw new Refusal('录音太长，请控制在一分钟以内');
      if (!beginning.test(bytes.toString('latin1', 0, 3))) throw new Refusal('没有录到声音，请重试');
      takeRoom(info.id, bytes.length);
      const address = await keepRecording(info.id, bytes);
      const sheet = Number(test_user_id);
      if (sheet > 0) takes(info.id).set(sheet, [...takesOf(info.id, sheet), address].slice(-mostTakes));
      return address;
    },
  },
};
