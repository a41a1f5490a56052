import { shallowReactive } from 'vue';

/**
 * The device's key-value storage: synchronous, and every plain value comes back as what it was. Where the browser
 * refuses to store (a full disk, or a user who allows no site data), values live as long as the app does.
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

/** The number of the last write to each key: whatever is computed from a value follows it. */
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
      disk!.setItem(key, text); // without a disk this fails like a full one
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
  /** Notices what other tabs of the browser write to these keys. */
  follow: (keys: string[]) =>
    addEventListener('storage', ({ key }) => void (key && keys.includes(key) && changed(key))),
};
