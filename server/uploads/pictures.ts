import { randomUUID } from 'node:crypto';
import { mkdir, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { settings } from '../settings.ts';

const beginnings = {
  jpg: /^\xff\xd8\xff/,
  png: /^\x89PNG/,
  gif: /^GIF8[79]a/,
  webp: /^RIFF[^]{4}WEBP/,
};

export type PictureType = keyof typeof beginnings;

/** What a file is by its content. Its name and its declared type are the sender's word only. */
export function pictureType(bytes: Buffer) {
  const start = bytes.toString('latin1', 0, 12);
  return (Object.keys(beginnings) as PictureType[]).find((type) => beginnings[type].test(start));
}

/** Where kept pictures are found: on disk, and by their addresses. */
export const pictureFolder = () => resolve(settings.data, 'uploads');
export const pictureAddress = '/cdn/uploads/';

/** Keeps a picture in a folder, which ends with "/", and gives its address. Nobody can guess it. */
export async function keepPicture(folder: string, bytes: Buffer, type: PictureType) {
  const name = `${randomUUID()}.${type}`;
  await mkdir(resolve(pictureFolder(), folder), { recursive: true });
  await writeFile(resolve(pictureFolder(), folder, name), bytes, { flush: true });
  return pictureAddress + folder + name;
}
