import { erase, recordsBelow, saved, troubleOfDisk, write, type Path } from './disk.ts';

export { apart, leaveReadPages, readAll, recordsBelow, saved, troubleOfDisk } from './disk.ts';

type Key = string | number;

const names = new Set<string>();

/** Two maps under one name would overwrite each other's entries. */
function claim(name: string) {
  if (names.has(name)) throw new Error(`There are already records named "${name}".`);
  names.add(name);
  return name;
}

/**
 * A map that outlives the server. Reading costs nothing, since all entries are in memory; each one is written by
 * itself when it is set, so set it again after changing it. Entries are plain data. After a restart they come in the
 * order of their keys.
 */
export class KeptMap<K extends Key, Value> extends Map<K, Value> {
  private readonly path: Path;

  /** `read` brings entries of earlier versions up to date; those at which it throws are set aside. */
  constructor(name: string | Path, read: (stored: Value) => Value = (stored) => stored) {
    super();
    this.path = typeof name === 'string' ? [claim(name)] : name;
    for (const [key, value] of recordsBelow(this.path, read)) super.set(key as K, value);
  }

  override set(key: K, value: Value) {
    write([...this.path, key], value);
    return super.set(key, value);
  }

  override delete(key: K) {
    if (this.has(key)) erase([...this.path, key]);
    return super.delete(key);
  }

  override clear() {
    for (const key of this.keys()) this.delete(key);
  }
}

const minute = 60_000;

/**
 * Kept maps that each belong to somebody or something, for records that are too many to be all in memory: a map is
 * read when it is asked for, and let go when nobody has done so for ten minutes. Ask anew in every call.
 *
 *     const plays = keptMaps<number, Play>('plays');
 *     plays(user.info.id).set(play.id, play);
 */
export function keptMaps<K extends Key, Value>(name: string, read?: (stored: Value) => Value) {
  claim(name);
  const inUse = new Map<Key, { map: KeptMap<K, Value>; usedAt: number }>();

  setInterval(() => {
    if (troubleOfDisk()) return; // what could not be written yet is only here
    const now = Date.now();
    // Whoever asks for owners that he has invented must not fill the memory.
    for (const [owner, { map, usedAt }] of inUse)
      if (now - usedAt > (map.size > 0 ? 10 * minute : minute)) inUse.delete(owner);
  }, minute).unref();

  return (owner: Key) => {
    const known = inUse.get(owner);
    if (known) {
      known.usedAt = Date.now();
      return known.map;
    }
    const map = new KeptMap<K, Value>([name, owner], read);
    inUse.set(owner, { map, usedAt: Date.now() });
    return map;
  };
}

/** A small value for each of very many numbers, such as the sums of pupils. */
export interface Table<Value> extends Iterable<[id: number, value: Value]> {
  get: (id: number) => Value | undefined;
  set: (id: number, value: Value) => void;
}

const neighbours = 32;

/** The same as `keptMaps`, for tables that are read as a whole: neighbours share a record, so this takes a moment only. */
export function keptTables<Value>(name: string): (owner: Key) => Table<Value> {
  const blocksOf = keptMaps<number, Map<number, Value>>(name);
  const placeOf = (id: number) => Math.floor(id / neighbours);
  return (owner) => ({
    get: (id) => blocksOf(owner).get(placeOf(id))?.get(id),
    set(id, value) {
      const blocks = blocksOf(owner);
      blocks.set(placeOf(id), (blocks.get(placeOf(id)) ?? new Map<number, Value>()).set(id, value));
    },
    *[Symbol.iterator]() {
      for (const block of blocksOf(owner).values()) yield* block;
    },
  });
}

const atOnce = 5000;

/**
 * Hands over what earlier versions have kept under a name, and forgets it there. This happens part by part, each one
 * altogether or not at all.
 */
export async function moveRecords<K extends Key, Value>(name: string, move: (key: K, value: Value) => void) {
  for (;;) {
    let moved = 0;
    for (const [key, value] of recordsBelow<Value>([name])) {
      move(key as K, value);
      erase([name, key]);
      if (++moved === atOnce) break;
    }
    if (moved === 0) return;
    if (moved === atOnce) console.log(`Bringing what an earlier version has kept up to date: ${name} …`);
    await saved();
  }
}

const changed = new KeptMap<string, object>('single records');

/** One record that outlives the server, such as the switches of an area: a member is written when it is set. */
export function keptRecord<Record extends object>(name: string, first: Record): Record {
  const changes = { ...changed.get(name) };
  return new Proxy(
    { ...first, ...changes },
    {
      set(record, member, value) {
        changed.set(name, Object.assign(changes, { [member]: value }));
        return Reflect.set(record, member, value);
      },
    },
  );
}

const lastIds = new KeptMap<string, number>('last ids');

/** The next number of a kind. None is given twice, not even that of something which is gone. */
export function newId(kind: string, first = 1) {
  const id = (lastIds.get(kind) ?? first - 1) + 1;
  lastIds.set(kind, id);
  return id;
}
