import { shallowReactive } from 'vue';

/**
 * The device's synchronous key-value storage. Plain values keep their types. If the browser refuses to store a
 * value (the disk is full, or the user allows no site data), the value is kept until the app closes.
 */
const unsaved = new Map<string, string>();
const disk = openDisk();

function openDisk(): Storage | undefined {
  try {
    return localStorage;
  } catch {
    return undefined;
  }
}

/** The number of the last write to each key. It is reactive, so computed values follow the stored ones. */
const writes = shallowReactive(new Map<string, number>());
let count = 0;
const changed = (key: string) => writes.set(key, ++count);

export const storage = {
  read(key: string): unknown {
    writes.get(key);
    const text = unsaved.get(key) ?? disk?.getItem(key);
    if (typeof text !== 'string') return undefined;
    try {
      return JSON.parse(text);
    } catch {
      return text;
    }
  },
  write(key: string, value: unknown) {
    if (value === undefined) return storage.remove(key);
    const text = JSON.stringify(value);
    try {
      disk!.setItem(key, text); // if there is no storage, this throws, as with a full disk
      unsaved.delete(key);
    } catch {
      unsaved.set(key, text);
    }
    changed(key);
  },
  remove(key: string) {
    unsaved.delete(key);
    disk?.removeItem(key);
    changed(key);
  },
  keys: () => [...new Set([...unsaved.keys(), ...Object.keys(disk ?? {})])],
  /** Reacts when other tabs of the browser write to these keys. */
  follow: (keys: string[]) =>
    addEventListener('storage', ({ key }) => void (key && keys.includes(key) && changed(key))),
};
