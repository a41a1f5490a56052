import { AsyncLocalStorage } from 'node:async_hooks';
import { mkdirSync, renameSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { setImmediate as nextTurn, setTimeout as pause } from 'node:timers/promises';
import { deserialize, serialize } from 'node:v8';
import { open, type RootDatabase } from 'lmdb';
import { address, settings } from '../settings.ts';
import { StartError } from '../startError.ts';

/** The key of a record: the name of its map, then the keys within the map. */
export type Path = (string | number)[];

const file = join(settings.data, 'records.mdb');
const end = Buffer.from([0xff]) as unknown as string; // sorts after every other key

/** Errors for a damaged file, or for one that another version of the database has written. */
const unreadable = /MDB_(INVALID|CORRUPTED|VERSION_MISMATCH)/;

function openFile(): RootDatabase<Buffer> {
  // `keepTurn` collects the changes of each event-loop turn. `overlappingSync: false` makes a commit wait for the disk.
  const options = {
    path: file,
    encoding: 'binary',
    eventTurnBatching: false,
    overlappingSync: false,
  } as const;
  try {
    mkdirSync(settings.data, { recursive: true });
    return open(options);
  } catch (problem) {
    if (!unreadable.test(String(problem)))
      throw new StartError(
        `The data folder "${resolve(settings.data)}" cannot be used: ${(problem as Error).message}`,
      );
    const aside = `${file}.${Date.now()}`;
    renameSync(file, aside);
    console.error(`${file} cannot be read (${String(problem)}). It is kept as ${aside}; a new one begins.`);
    return open(options);
  }
}

/** The key of the record with the address of the server that uses the file. */
const addressKey: Path = ['address'];

/** Two servers with one file would not see each other's changes, and would use the same ids for different pupils. */
function refuseCompany() {
  // In a transaction, because two servers that start at the same time must not both find an empty list.
  records.transactionSync(() => {
    records.readerCheck(); // removes processes that have ended
    const processes = records.readerList().match(/^ *\d+/gm) ?? [];
    if (processes.every((id) => Number(id) === process.pid)) {
      records.useReadTransaction().done(); // adds this process, until it ends or closes the file
      return;
    }
    const other = records.get(addressKey);
    const remedy = other ? `Open ${deserialize(other)}, or stop` : 'Stop';
    throw new StartError(`Another server uses the data in "${settings.data}". ${remedy} that server first.
For two servers, set DATA to another folder and HOST to another address.`);
  });
}

let records = openFile();
refuseCompany();

interface Change {
  path: Path;
  /** Without a value, the record is deleted. */
  value?: Buffer;
}

/** The changes that are not on the disk yet, by path. Only the latest change of each record is needed. */
let changes = new Map<string, Change>();

/**
 * The latest commit. When it succeeds, all changes up to now are on the disk, because the changes of a failed commit
 * are part of the next one.
 */
let latest = Promise.resolve();
let isWaiting = false;

/** For each call, the commit that contains its latest change. */
const calls = new AsyncLocalStorage<{ kept?: Promise<void> }>();

let trouble: string | undefined;
/** The reason why changes cannot be written at the moment. */
export const troubleOfDisk = () => trouble;

function tell(problem: unknown) {
  const [reason] = problem ? String((problem as Error).message).split(': ') : []; // without paths and sizes
  if (reason === trouble) return;
  trouble = reason;
  if (reason) console.error(`CHANGES CANNOT BE KEPT in ${file}: ${reason}`);
  else {
    calls.disable();
    console.error(`Changes are kept again in ${file}, those that had to wait included.`);
  }
}

const untilNextTry = 5000;

/** Commits run one after the other, so that a later turn is never on the disk without the earlier ones. */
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
    // The database reports the cause in a separate promise.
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
    latest.catch(() => undefined); // already logged, and `saved` rejects for its callers
  }
  return latest;
}

/**
 * Runs `act` as a call of its own: `saved` inside it fails only for changes that `act` makes, and `saved` in a
 * surrounding call ignores these changes. Use it also for changes whose loss must not fail a call. As long as the disk
 * has no problem, `act` runs without this context, which would cost every call some time.
 */
export const apart = <Result>(act: () => Result) => (trouble ? calls.run({}, act) : act());

/**
 * Opens the file again after the start. The areas have then copied their records into memory, and the pages of the file
 * that they have read, several hundred megabytes for a town, would stay in memory as well. Call it only during the
 * start, when nothing else reads the file.
 */
export function leaveReadPages() {
  const before = latest;
  const done = before
    .catch(() => undefined) // already logged
    .then(async () => {
      await records.close();
      records = openFile();
      refuseCompany(); // another server may have opened the file meanwhile
    });
  latest = done.then(() => before);
  latest.catch(() => undefined);
  return done;
}

function change(path: Path, value?: Buffer) {
  const key = JSON.stringify(path);
  // The database refuses such a key, and with it the whole transaction.
  if (Buffer.byteLength(key) > 1500 || path.some((part) => String(part).includes('\0')))
    throw new Error('Such a key cannot be kept.');
  changes.set(key, { path, value });
  const kept = keepSoon();
  const call = calls.getStore();
  if (call) call.kept = kept;
}

/** All changes of one event-loop turn are one transaction. */
export const write = (path: Path, record: unknown) => change(path, serialize(record));
export const erase = (path: Path) => change(path);

write(addressKey, address);

/**
 * Resolves when all changes up to now are on the disk, and rejects when they cannot be written. While the disk is full,
 * it still resolves for calls that have changed nothing.
 */
export async function saved() {
  const call = calls.getStore();
  if (!call) return latest;
  await latest.catch(() => undefined);
  await call.kept;
}

/** All records below a path, in the order of their last keys. Records at which `read` throws are set aside. */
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

/** The longest time, in milliseconds, for which a search may block the event loop. */
const slice = 5;

/**
 * Passes every record to `see` as it is stored in the file, in short steps, so that the server still answers requests.
 * Fails while changes are missing in the file.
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
