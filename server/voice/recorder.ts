/*
 * Has studio threads speak scripts, and wraps the bytes they return in a Buffer over the same
 * memory, without a copy.
 */
import { createThreads, type Urgency } from '../thread.ts';
import type { Script } from './studio.ts';

const studios = createThreads<Script, Uint8Array>(new URL('./studio.ts', import.meta.url), 3);

/** Speaks a script and returns the MP3. */
export async function record(script: Script, urgency?: Urgency): Promise<Buffer> {
  const { buffer, byteOffset, byteLength } = await studios(script, urgency);
  return Buffer.from(buffer, byteOffset, byteLength);
}
