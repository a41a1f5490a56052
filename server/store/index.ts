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
 * A map whose entries survive a restart. All entries are in memory, so reading is fast. `set` writes only its own
 * entry: call it again after you have changed an entry. Entries are plain data. After a restart they are sorted by
 * their keys.
 */
export class KeptMap<K extends Key, Value> extends Map<K, Value> {
  private readonly path: Path;

  /** `read` converts entries that earlier versions have written. Entries at which it throws are set aside. */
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
 * One `KeptMap` for each owner, such as a pupil, for records that are too many to be all in memory. A map is loaded
 * when it is used, and leaves the memory after ten minutes without use. Do not store the map in a variable: call the
 * function again in every request.
 *
 *     const plays = keptMaps<number, Play>('plays');
 *     plays(user.info.id).set(play.id, play);
 */
export function keptMaps<K extends Key, Value>(name: string, read?: (stored: Value) => Value) {
  claim(name);
  const inUse = new Map<Key, { map: KeptMap<K, Value>; usedAt: number }>();

  setInterval(() => {
    if (troubleOfDisk()) return; // changes that are not written yet exist only in these maps
    const now = Date.now();
    // Empty maps leave earlier, so that requests with invented owner ids cannot fill the memory.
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

/** A small value for each of very many ids, such as the points of each pupil. */
export interface Table<Value> extends Iterable<[id: number, value: Value]> {
  get: (id: number) => Value | undefined;
  set: (id: number, value: Value) => void;
}

const neighbours = 32;

/** Like `keptMaps`, for tables that are read as a whole. This is fast, because neighbouring ids share one record. */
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
 * Passes the records that earlier versions have stored under a name to `move`, and deletes them there. Each batch of
 * records is one transaction.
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
    if (moved === atOnce) console.log(`Converting the records of an earlier version: ${name} …`);
    await saved();
  }
}

const changed = new KeptMap<string, object>('single records');

/** One record that survives a restart, such as the switches of an area. Setting a member writes it. */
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

/** The next id of a kind. No id is used twice, not even after its record was deleted. */
export function newId(kind: string, first = 1) {
  const id = (lastIds.get(kind) ?? first - 1) + 1;
  lastIds.set(kind, id);
  return id;
}
