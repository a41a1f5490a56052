import { mkdirSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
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
  // Turns are gathered below, and a commit is on the disk.
  const options = {
    path: file,
    encoding: 'binary',
    eventTurnBatching: false,
    overlappingSync: false,
  } as const;
  try {
    return open(options);
  } catch (problem) {
    if (!unreadable.test(String(problem))) throw problem;
    const aside = `${file}.${Date.now()}`;
    renameSync(file, aside);
    console.error(`${file} cannot be read (${String(problem)}). It is kept as ${aside}; a new one begins.`);
    return open(options);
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

/** What has been changed in this turn of the event loop; without a value the record is deleted. */
let changes: [path: Path, value?: Buffer][] = [];

/** Turns whose changes are on their way. */
const underWay = new Set<Promise<unknown>>();

async function keepTurn() {
  await nextTurn();
  const turn = changes;
  changes = [];
  try {
    await records.batch(() => {
      for (const [path, value] of turn) void (value ? records.put(path, value) : records.remove(path));
    });
  } catch (problem) {
    // The database tells the reason in a promise of its own.
    throw (
      (await (problem as { commitError?: Promise<never> }).commitError?.catch((reason: unknown) => reason)) ??
      problem
    );
  }
}

function change(path: Path, value?: Buffer) {
  if (path.some((key) => String(key).length > 500 || String(key).includes('\0')))
    throw new Error('Such a key cannot be kept.'); // it would take the whole turn with it
  if (changes.length === 0) {
    const kept = keepTurn().finally(() => underWay.delete(kept));
    kept.catch((problem) => console.error('Changes could not be kept:', problem));
    underWay.add(kept);
  }
  changes.push([path, value]);
}

/** Changes of one turn of the event loop reach the disk together or not at all. */
export const write = (path: Path, record: unknown) => change(path, serialize(record));
export const erase = (path: Path) => change(path);

/** Completes when all changes so far are on the disk, and fails when one of them cannot be kept. */
export const saved = async () => void (await Promise.all(underWay));

/** All records below a path, in the order of their last keys. What `read` cannot use is set aside. */
export function* recordsBelow<Record>(path: Path, read: (stored: Record) => Record = (stored) => stored) {
  for (const { key, value } of records.getRange({ start: path, end: [...path, end] })) {
    const whole = key as Path;
    try {
      yield [whole.at(-1)!, read(deserialize(value) as Record)] as const;
    } catch (problem) {
      change(['set aside', Date.now(), ...whole], value);
      erase(whole);
      console.error(`The record ${whole.join('/')} cannot be read and is set aside in ${file}:`, problem);
    }
  }
}
