import { onScopeDispose } from 'vue';
import { fetchFile } from './request.ts';

/**
 * Files stored on the device, by paths such as "7/pictures/3". They are in IndexedDB, which pages over plain
 * http have too.
 */
const finished = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error));
  });

async function inStore<Result>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<Result>) {
  const opening = indexedDB.open('saved files');
  opening.addEventListener('upgradeneeded', () => opening.result.createObjectStore('files'));
  const database = await finished(opening);
  try {
    return await finished(act(database.transaction('files', mode).objectStore('files')));
  } finally {
    database.close();
  }
}

const within = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`);

interface SavedFile {
  bytes: ArrayBuffer;
  type: string;
}

export const savedFiles = {
  async save(path: string, file: Blob) {
    const saved: SavedFile = { bytes: await file.arrayBuffer(), type: file.type };
    await inStore('readwrite', (store) => store.put(saved, path));
  },
  removeAll: (folder: string) => inStore('readwrite', (store) => store.delete(within(folder))),
};

/** Downloads a file, unless the signal cancels it. Rejects for every status code except 200. */
export async function download(url: string, signal: AbortSignal) {
  const { status, body } = await fetchFile(url, { signal }, 20_000);
  if (status !== 200) throw new Error(`${url}: ${status}`);
  return body;
}

/** Object URLs for the files of a folder, by their paths. They are valid until the component is unmounted. */
export function useSavedFiles() {
  const addresses = new Map<string, string>();
  let isOver = false;
  onScopeDispose(() => {
    isOver = true;
    for (const address of addresses.values()) URL.revokeObjectURL(address);
  });
  return {
    addresses,
    async open(folder: string) {
      const paths = await inStore('readonly', (store) => store.getAllKeys(within(folder)));
      const files: SavedFile[] = await inStore('readonly', (store) => store.getAll(within(folder)));
      if (isOver) return;
      for (const [place, { bytes, type }] of files.entries()) {
        const path = String(paths[place]);
        if (!addresses.has(path)) addresses.set(path, URL.createObjectURL(new Blob([bytes], { type })));
      }
    },
  };
}
