import { readFileSync } from 'node:fs';
import { runtime, type Files } from './runtime.ts';

interface Exports {
  memory: WebAssembly.Memory;
  _initialize(): void;
  malloc(size: number): number;
  free(at: number): void;
  start(comparable: number): number;
  expectSentences(name: number, path: number): number;
  expectGrammar(name: number, grammar: number): number;
  hear(name: number, sound: number, samples: number): number;
  learn(ways: number): number;
  weigh(ear: number, sound: number, samples: number): number;
}

const read = (name: string) => readFileSync(new URL(name, import.meta.url));
const modelFiles = [
  'ear',
  'second-ear',
  'feat.params',
  'mdef',
  'means',
  'noisedict',
  'sendump',
  'transition_matrices',
  'variances',
];

/** A word, pause or noise in a recording. Frames are hundredths of a second. */
export interface Part {
  /** Pauses and noises have names in angle brackets: "<sil>". */
  word: string;
  first: number;
  last: number;
  /** How well the sound fits. High values are good. */
  score: number;
}

/**
 * Loads the recogniser with a dictionary, which takes a quarter of a second and 12 MB. `comparable` makes the scores of
 * different searches comparable, but slows the engine down.
 */
export async function startEngine(dictionary: string, { comparable = false } = {}) {
  const files: Files = new Map(modelFiles.map((name) => [`model/${name}`, read(`model/${name}`)]));
  files.set('work/words.dict', Buffer.from(dictionary));

  const system = runtime(files, () => memory());
  const { instance } = await WebAssembly.instantiate(read('recogniser.wasm'), system);
  const engine = instance.exports as unknown as Exports;
  const memory = () => Buffer.from(engine.memory.buffer);

  /** Copies bytes into the engine's memory for the duration of a call. */
  function lend<Result>(bytes: Buffer, use: (at: number) => Result) {
    const at = engine.malloc(bytes.length);
    bytes.copy(memory(), at);
    const result = use(at);
    engine.free(at);
    return result;
  }
  const lendText = <Result>(text: string, use: (at: number) => Result) => lend(Buffer.from(`${text}\0`), use);
  const check = (taken: number, what: string) => {
    if (!taken) throw new Error(`The speech engine did not take its ${what}.`);
  };

  let learnt = 0;
  const { _initialize: wake } = engine;
  wake();
  check(engine.start(Number(comparable)), 'model');

  return {
    /** Sets up a search for sentences with a language model in ARPA format. */
    expectSentences(search: string, model: string) {
      const path = `work/${search}.lm`;
      files.set(path, Buffer.from(model));
      check(
        lendText(search, (name) => lendText(`/${path}`, (at) => engine.expectSentences(name, at))),
        'language model',
      );
    },
    /** Sets up a search for texts that match a rule of a JSGF grammar: "one | two". */
    expectGrammar(search: string, rule: string) {
      const grammar = `#JSGF V1.0; grammar ${search}; public <all> = ${rule};`;
      check(
        lendText(search, (name) => lendText(grammar, (at) => engine.expectGrammar(name, at))),
        'grammar',
      );
    },
    /** Sets up the words that `weigh` compares, each as its sounds: "D AO G". */
    expectWords(ways: string[]) {
      learnt = ways.length;
      check(Number(lendText(ways.join('\n'), engine.learn) === learnt), 'words');
    },
    /** How much better each of these words fits a recording than silence does, according to the first or second ear. */
    weigh(ear: 0 | 1, samples: Int16Array) {
      const bytes = Buffer.from(samples.buffer, samples.byteOffset, samples.byteLength);
      const at = lend(bytes, (sound) => engine.weigh(ear, sound, samples.length));
      return new Int32Array(engine.memory.buffer.slice(at, at + 4 * learnt));
    },
    /** The result of a search in 16-bit samples at 16,000 a second; empty if nothing fits. */
    hear(search: string, samples: Int16Array): Part[] {
      const bytes = Buffer.from(samples.buffer, samples.byteOffset, samples.byteLength);
      const lines = lendText(search, (name) =>
        lend(bytes, (sound) => engine.hear(name, sound, samples.length)),
      );
      const heard = memory();
      return heard
        .toString('latin1', lines, heard.indexOf(0, lines))
        .split('\n')
        .filter(Boolean)
        .map((line) => {
          const [word = '', ...numbers] = line.split(' ');
          const [first = 0, last = 0, score = 0] = numbers.map(Number);
          return { word: word.replace(/\(\d+\)$/, ''), first, last, score };
        });
    },
  };
}

export type Engine = Awaited<ReturnType<typeof startEngine>>;
