import { randomUUID } from 'node:crypto';
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { settings } from '../settings.ts';

/** The folder of uploaded files, and the path of their URLs. */
export const uploadFolder = () => resolve(settings.data, 'uploads');
export const uploadAddress = '/cdn/uploads/';

/** Stores a file in a folder, whose name ends with "/", and returns its path. The path cannot be guessed. */
export async function keepFile(folder: string, bytes: Buffer, type: string) {
  const name = `${randomUUID()}.${type}`;
  await mkdir(resolve(uploadFolder(), folder), { recursive: true });
  const path = resolve(uploadFolder(), folder, name);
  await writeFile(path, bytes, { flush: true }).catch(async (problem) => {
    await rm(path, { force: true }); // an incomplete file would waste disk space
    throw problem;
  });
  return uploadAddress + folder + name;
}
