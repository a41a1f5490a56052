import { readFileSync } from 'node:fs';
import { runtime, type Files } from './runtime.ts';

interface Exports {
  memory: WebAssembly.Memory;
  _initialize(): void;
  malloc(size: number): number;
  free(at: number): void;
  start(): number;
  expectSentences(name: number, path: number): number;
  hear(name: number, sound: number, samples: number): number;
}

const read = (name: string) => readFileSync(new URL(name, import.meta.url));
const modelFiles = [
  'feat.params',
  'mdef',
  'means',
  'noisedict',
  'sendump',
  'transition_matrices',
  'variances',
];

/** Loads the recogniser with a dictionary and a language model. Takes a quarter of a second and 12 MB. */
export async function startEngine(language: { dictionary: string; model: string }) {
  const files: Files = new Map(modelFiles.map((name) => [`model/${name}`, read(`model/${name}`)]));
  files.set('work/words.dict', Buffer.from(language.dictionary));
  files.set('work/words.lm', Buffer.from(language.model));

  const system = runtime(files, () => memory());
  const { instance } = await WebAssembly.instantiate(read('recogniser.wasm'), system);
  const engine = instance.exports as unknown as Exports;
  const memory = () => Buffer.from(engine.memory.buffer);

  /** Lends the engine a copy of some bytes. */
  function lend<Result>(bytes: Buffer, use: (at: number) => Result) {
    const at = engine.malloc(bytes.length);
    bytes.copy(memory(), at);
    const result = use(at);
    engine.free(at);
    return result;
  }
  const lendText = <Result>(text: string, use: (at: number) => Result) => lend(Buffer.from(`${text}\0`), use);

  const { _initialize: wake } = engine;
  wake();
  const ready =
    engine.start() &&
    lendText('sentences', (name) => lendText('/work/words.lm', (path) => engine.expectSentences(name, path)));
  if (!ready) throw new Error('The speech engine did not take its model.');

  /** The words in a take of 16-bit samples, 16,000 a second. */
  return (samples: Int16Array) => {
    const bytes = Buffer.from(samples.buffer, samples.byteOffset, samples.byteLength);
    const lines = lendText('sentences', (name) =>
      lend(bytes, (sound) => engine.hear(name, sound, samples.length)),
    );
    const heard = memory();
    return heard
      .toString('latin1', lines, heard.indexOf(0, lines))
      .split('\n')
      .map((line) => line.split(' ')[0]!.replace(/\(\d\)$/, ''))
      .filter((word) => /^[a-z']/.test(word)); // without pauses and noises
  };
}
