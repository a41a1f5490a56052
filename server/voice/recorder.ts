import { createThread } from '../thread.ts';
import type { Script } from './studio.ts';

const studio = createThread<Script, Uint8Array>(new URL('./studio.ts', import.meta.url));

/** Has a script spoken and gives the MP3. */
export async function record(script: Script): Promise<Buffer> {
  const { buffer, byteOffset, byteLength } = await studio(script);
  return Buffer.from(buffer, byteOffset, byteLength);
}
