import { readdir, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { readAll } from '../store/index.ts';
import { uploadFolder } from './files.ts';

const minute = 60_000;
const day = 24 * 60 * minute;

/** A device may keep an address for some time before the pupil hands in what it belongs to. */
const youngest = 30 * day;

/** The names that `keepFile` gives. */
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

/** Deletes old uploads that no record names: takes that were never scored, photos that others have replaced. */
export async function deleteLeftovers() {
  const files = await oldFiles();
  if (files.size === 0) return;
  await readAll((record) => {
    // Text with Chinese in it is stored with two bytes for each letter.
    if (!record.includes('uploads/') && !record.includes('uploads/', 0, 'utf16le')) return;
    for (const name of record.toString('latin1').replaceAll('\0', '').match(fileName) ?? [])
      files.delete(name);
  });
  for (const path of files.values()) await rm(path, { force: true });
}

/** Every day, beginning when the server has long been started. */
export function tidyUploads() {
  const tidy = () =>
    deleteLeftovers().catch((problem) => console.error('Old uploads could not be deleted:', problem));
  setTimeout(tidy, 30 * minute).unref();
  setInterval(tidy, day).unref();
}
