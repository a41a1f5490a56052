import { randomUUID } from 'node:crypto';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { settings } from '../settings.ts';

/** Where kept files are found: on disk, and by their addresses. */
export const uploadFolder = () => resolve(settings.data, 'uploads');
export const uploadAddress = '/cdn/uploads/';

/** Keeps a file in a folder, which ends with "/", and gives its address. Nobody can guess it. */
export async function keepFile(folder: string, bytes: Buffer, type: string) {
  const name = `${randomUUID()}.${type}`;
  await mkdir(resolve(uploadFolder(), folder), { recursive: true });
  const path = resolve(uploadFolder(), folder, name);
  await writeFile(path, bytes, { flush: true }).catch(async (problem) => {
    await rm(path, { force: true }); // half a file takes room that others need
    throw problem;
  });
  return uploadAddress + folder + name;
}
