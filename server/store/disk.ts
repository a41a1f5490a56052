import { mkdirSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { deserialize, serialize } from 'node:v8';
import { open, type RootDatabase } from 'lmdb';
import { settings } from '../settings.ts';

/** Where a record lies: the name of its map, then whatever tells it from its neighbours. */
export type Path = (string | number)[];

const file = join(settings.data, 'records.mdb');
const end = Buffer.from([0xff]) as unknown as string; // comes after every key

/** What a file gives that is damaged, or that another version of the database has written. */
const unreadable = /MDB_(INVALID|CORRUPTED|VERSION_MISMATCH)/;

function openFile(): RootDatabase<Buffer> {
  mkdirSync(settings.data, { recursive: true });
  try {
    return open({ path: file, encoding: 'binary' });
  } catch (problem) {
    if (!unreadable.test(String(problem))) throw problem;
    const aside = `${file}.${Date.now()}`;
    renameSync(file, aside);
    console.error(`${file} cannot be read (${String(problem)}). It is kept as ${aside}; a new one begins.`);
    return open({ path: file, encoding: 'binary' });
  }
}

/** Two servers would not see each other's changes, and give the same ids to different pupils. */
function refuseCompany() {
  records.readerCheck();
  const processes = records.readerList().match(/^ *\d+/gm) ?? [];
  if (processes.some((id) => Number(id) !== process.pid))
    throw new Error(`Another server uses the data in "${settings.data}". Set DATA to another folder.`);
}

const records = openFile();
refuseCompany();

/** Changes of one turn of the event loop reach the disk together or not at all. */
export const write = (path: Path, record: unknown) => settle(records.put(path, serialize(record)));
export const erase = (path: Path) => settle(records.remove(path));

/** Whoever needs to know that a change was kept asks `saved`. */
const settle = (change: Promise<boolean>) => void change.catch(() => undefined);

/** Completes when all changes so far are on the disk. */
export const saved = async () => void (await records.flushed);

/** All records below a path, in the order of their last keys. What `read` cannot use is set aside. */
export function* recordsBelow<Record>(path: Path, read: (stored: Record) => Record) {
  for (const { key, value } of records.getRange({ start: path, end: [...path, end] })) {
    const whole = key as Path;
    try {
      yield [whole.at(-1)!, read(deserialize(value) as Record)] as const;
    } catch (problem) {
      void records.put(['set aside', Date.now(), ...whole], value);
      erase(whole);
      console.error(`The record ${whole.join('/')} cannot be read and is set aside in ${file}:`, problem);
    }
  }
}
