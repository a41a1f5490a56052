import { AsyncLocalStorage } from 'node:async_hooks';
import { mkdirSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { setImmediate as nextTurn, setTimeout as pause } from 'node:timers/promises';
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

let records = openFile();
refuseCompany();

interface Change {
  path: Path;
  /** Without one the record is deleted. */
  value?: Buffer;
}

/** What still has to reach the disk, by path: the latest change of each record is enough. */
let changes = new Map<string, Change>();

/** The latest commit. If it succeeds, all changes so far are on the disk: what one cannot keep goes with the next. */
let latest = Promise.resolve();
let isWaiting = false;

/** What each call has changed. */
const calls = new AsyncLocalStorage<{ kept?: Promise<void> }>();

let trouble: string | undefined;
/** Why nothing can be kept at the moment. */
export const troubleOfDisk = () => trouble;

function tell(problem: unknown) {
  const [reason] = problem ? String((problem as Error).message).split(': ') : []; // without places and sizes
  if (reason === trouble) return;
  trouble = reason;
  if (reason) console.error(`CHANGES CANNOT BE KEPT in ${file}: ${reason}`);
  else {
    calls.disable();
    console.error(`Changes are kept again in ${file}, those that had to wait included.`);
  }
}

const untilNextTry = 5000;

/** Turns go one after the other, so that a later one cannot be on the disk without those before it. */
async function keepTurn(before: Promise<void>) {
  await before.catch(() => undefined);
  await nextTurn();
  isWaiting = false;
  const turn = changes;
  changes = new Map();
  try {
    await records.batch(() => {
      for (const { path, value } of turn.values())
        void (value ? records.put(path, value) : records.remove(path));
    });
    tell(undefined);
  } catch (problem) {
    changes = new Map([...turn, ...changes]);
    setTimeout(keepSoon, untilNextTry).unref();
    // The database tells the reason in a promise of its own.
    const { commitError } = problem as { commitError?: Promise<never> };
    const reason = (await commitError?.catch((cause: unknown) => cause)) ?? problem;
    tell(reason);
    throw reason;
  }
}

function keepSoon() {
  if (!isWaiting && changes.size > 0) {
    isWaiting = true;
    latest = keepTurn(latest);
    latest.catch(() => undefined); // told already, and to whoever waits for it
  }
  return latest;
}

/**
 * Takes what follows as a call of its own: `saved` fails there only for its own changes, and elsewhere not for these.
 * Nobody is promised what is changed apart and not waited for. As long as all is kept nobody needs to be told from
 * others, which would cost every call some time.
 */
export const apart = <Result>(act: () => Result) => (trouble ? calls.run({}, act) : act());

/**
 * Opens the file anew once the areas have read what they keep in memory: its pages, several hundred megabytes for a
 * town, would go on lying there too. Only for the start, when nobody reads meanwhile.
 */
export function leaveReadPages() {
  const before = latest;
  const done = before
    .catch(() => undefined) // told already
    .then(async () => {
      await records.close();
      records = openFile();
    });
  latest = done.then(() => before);
  latest.catch(() => undefined);
  return done;
}

function change(path: Path, value?: Buffer) {
  const key = JSON.stringify(path);
  // It would keep all others from the disk.
  if (Buffer.byteLength(key) > 1500 || path.some((part) => String(part).includes('\0')))
    throw new Error('Such a key cannot be kept.');
  changes.set(key, { path, value });
  const kept = keepSoon();
  const call = calls.getStore();
  if (call) call.kept = kept;
}

/** Changes of one turn of the event loop reach the disk together or not at all. */
export const write = (path: Path, record: unknown) => change(path, serialize(record));
export const erase = (path: Path) => change(path);

/**
 * Completes when all changes so far are on the disk, and fails when they cannot be kept. While the disk is full, calls
 * that change nothing go on.
 */
export async function saved() {
  const call = calls.getStore();
  if (!call) return latest;
  await latest.catch(() => undefined);
  await call.kept;
}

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

/** So many milliseconds at a time, a search may keep others waiting. */
const slice = 5;

/**
 * Shows every record as it lies in the file, a few at a time, so that the server goes on answering. Fails while changes
 * are missing there.
 */
export async function readAll(see: (record: Buffer) => void) {
  let last: Path | undefined;
  for (let isDone = false; !isDone; await pause(10)) {
    await latest;
    const until = performance.now() + slice;
    isDone = true;
    for (const { key, value } of records.getRange({ start: last, exclusiveStart: last !== undefined })) {
      see(value);
      last = key as Path;
      isDone = false;
      if (performance.now() > until) break;
    }
  }
}
