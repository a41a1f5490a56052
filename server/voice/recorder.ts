import { createThreads, type Urgency } from '../thread.ts';
import type { Script } from './studio.ts';

const count = 3;
const studios = createThreads<Script, Uint8Array>(new URL('./studio.ts', import.meta.url), count);

/** Has a script spoken and gives the MP3. */
export async function record(script: Script, urgency?: Urgency): Promise<Buffer> {
  const { buffer, byteOffset, byteLength } = await studios(script, urgency);
  return Buffer.from(buffer, byteOffset, byteLength);
}

/** Opens all studios, with both voices, before the first game needs them: that takes longer than a word. */
export async function openStudios() {
  const sayInAll = (language: Script['language'], word: string) =>
    Promise.all(Array.from({ length: count }, () => record({ language, phrases: [word], pace: 1 })));
  const hello = await sayInAll('en', 'hello');
  await sayInAll('zh', '你好');
  return hello;
}
