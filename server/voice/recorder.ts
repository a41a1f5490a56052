import { MessageChannel, Worker } from 'node:worker_threads';
import type { Order, Script } from './studio.ts';

let studio: Worker | undefined;

/** The studio works in a thread of its own, so that the server goes on answering while it records. */
function openStudio(): Worker {
  const file = JSON.stringify(new URL('./studio.ts', import.meta.url).href);
  // Threads do not take over the TypeScript loader, so a line of plain JavaScript brings it along.
  const start = `import('tsx/esm/api').then(({ tsImport }) => tsImport(${file}, ${file}))`;
  const worker = new Worker(start, { eval: true });
  worker.unref();
  worker.on('error', (error) => console.error('The speech studio broke down', error));
  worker.on('exit', () => (studio = undefined));
  return worker;
}

/** Has a script spoken and gives the MP3. */
export function record(script: Script): Promise<Buffer> {
  studio ??= openStudio();
  const { port1: answer, port2: reply } = new MessageChannel();
  studio.postMessage({ script, reply } satisfies Order, [reply]);
  return new Promise((resolve, reject) => {
    answer.once('message', (result: Uint8Array | Error) => {
      if (result instanceof Error) reject(result);
      else resolve(Buffer.from(result.buffer, result.byteOffset, result.byteLength));
      answer.close();
    });
    answer.once('close', () => reject(new Error('The speech studio closed before the clip was done')));
  });
}
