import { createThread } from '../thread.ts';
import type { Script } from './studio.ts';

/** Decides who goes first; it may change its mind while an order waits. */
interface Urgency {
  isUrgent: boolean;
}
interface Order {
  urgency: Urgency;
  begin: (studio: Studio) => void;
}
type Studio = (script: Script) => Promise<Uint8Array>;

const free = Array.from({ length: 3 }, () =>
  createThread<Script, Uint8Array>(new URL('./studio.ts', import.meta.url)),
);
const waiting: Order[] = [];

function beginNext() {
  const urgent = waiting.findIndex(({ urgency }) => urgency.isUrgent);
  // One studio is kept for what is urgent.
  if (free.length === 0 || waiting.length === 0 || (urgent < 0 && free.length === 1)) return;
  const [order] = waiting.splice(Math.max(0, urgent), 1);
  order!.begin(free.pop()!);
}

/** Has a script spoken and gives the MP3. */
export async function record(script: Script, urgency: Urgency = { isUrgent: true }): Promise<Buffer> {
  const studio = await new Promise<Studio>((begin) => {
    waiting.push({ urgency, begin });
    beginNext();
  });
  try {
    const { buffer, byteOffset, byteLength } = await studio(script);
    return Buffer.from(buffer, byteOffset, byteLength);
  } finally {
    free.push(studio);
    beginNext();
  }
}

/** Opens all studios, with both voices, before the first game needs them: that takes longer than a word. */
export async function openStudios() {
  const sayInAll = (language: Script['language'], word: string) =>
    Promise.all([...free].map(() => record({ language, phrases: [word], pace: 1 })));
  const hello = await sayInAll('en', 'hello');
  await sayInAll('zh', '你好');
  return hello;
}
