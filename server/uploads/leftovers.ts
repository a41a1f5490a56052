import { readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { readAll } from '../store/index.ts';
import { uploadFolder } from './files.ts';

const minute = 60_000;
const day = 24 * 60 * minute;

/** A device may keep a path for some time before the pupil hands in the work with this file. */
const youngest = 30 * day;

/** The file names that `keepFile` creates. */
const fileName = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/g;

async function oldFiles() {
  const files = new Map<string, string>();
  for (const entry of await readdir(uploadFolder(), { recursive: true, withFileTypes: true })) {
    const [name] = entry.name.match(fileName) ?? [];
    const path = join(entry.parentPath, entry.name);
    if (name && entry.isFile() && Date.now() - (await stat(path)).mtimeMs > youngest) files.set(name, path);
  }
  return files;
}

/**
 * Deletes old uploads that no record contains, such as recordings that were never scored and photos that were
 * replaced.
 */
export async function deleteLeftovers() {
  const files = await oldFiles();
  if (files.size === 0) return;
  await readAll((record) => {
    // Text with Chinese characters is stored with two bytes for each character.
    if (!record.includes('uploads/') && !record.includes('uploads/', 0, 'utf16le')) return;
    for (const name of record.toString('latin1').replaceAll('\0', '').match(fileName) ?? [])
      files.delete(name);
  });
  for (const path of files.values()) await rm(path, { force: true });
}

/** Deletes leftovers once a day. The first time is well after the start of the server. */
export function tidyUploads() {
  const tidy = () =>
    deleteLeftovers().catch((problem) => console.error('Old uploads could not be deleted:', problem));
  setTimeout(tidy, 30 * minute).unref();
  setInterval(tidy, day).unref();
}
