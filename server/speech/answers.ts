import { availableParallelism } from 'node:os';
import { setImmediate } from 'node:timers/promises';
import { createThreads } from '../thread.ts';
import { secondsOf, type Heard } from './heard.ts';
import type { Found, Stretch } from './hearing.ts';
import { paces } from './likeness.ts';
import { join, longestTake, loudnessOf, openDecoder, sampleRate } from './sound.ts';

const openEars = (module: string, threads: number) =>
  createThreads<Stretch, Found>(new URL(module, import.meta.url), threads);
const ears = {
  /** Who answers a question. Twelve who finish at once have their scores in time with six threads, and not with three. */
  answer: openEars('./answerListener.ts', Math.max(3, availableParallelism() - 2)),
  /** Who speaks for himself. */
  talk: openEars('./talkListener.ts', 3),
};

/** Seconds that are heard together: more tell the engine more, and fewer leave less to be done after the end. */
const enough = 3;
/** … and after which there is no waiting for a better pause. */
const longest = 9;
/** Bytes that are looked at together: a little over a second. */
const run = 2400;
/** Hundredths of a second of a pause between two sentences, or at least between two words. */
const pause = 20;

/** Where a take is quietest, as soon as it is long enough to be cut there. */
function pauseIn(sound: Float32Array) {
  if (sound.length < (enough + 1) * sampleRate) return undefined;
  const loudness = loudnessOf(sound.subarray(0, longest * sampleRate));
  const average = loudness.reduce((sum, value) => sum + value, 0) / loudness.length;
  let best = { at: 0, loudness: Infinity };
  for (let at = 100 * enough; at + pause <= loudness.length; at++) {
    const own = loudness.slice(at, at + pause).reduce((sum, value) => sum + value, 0) / pause;
    if (own < best.loudness) best = { at: at + pause / 2, loudness: own };
  }
  const isPause = best.loudness < average / 5;
  return isPause || sound.length > longest * sampleRate ? (best.at * sampleRate) / 100 : undefined;
}

/** Seconds from the first sound of a voice to the last one. */
function span(loudness: number[]) {
  const loudest = loudness.toSorted((one, other) => one - other).at(-10) ?? 0; // a word lasts longer than a knock
  const isVoice = (value: number) => value > loudest / 10;
  return (loudness.findLastIndex(isVoice) - loudness.findIndex(isVoice) + 1) / 100;
}

/** Seconds of speech that tell how high somebody's voice is. */
const telling = 1.5;

export interface Answer {
  heard: Heard[];
  /** From the first word to the last one … */
  seconds: number;
  /** … and without the pauses. */
  spoken: number;
}

/** Has somebody ready to listen before it is needed: that takes a second. */
export const wakeListeners = (kind: keyof typeof ears) =>
  ears[kind]({ sound: new Float32Array(sampleRate), paces }, { isUrgent: false });

/** Listens to an answer of some sentences while it still comes in, so that little is left to be heard at its end. */
export async function listen(kind: keyof typeof ears = 'answer') {
  const decoder = await openDecoder();
  /** Who still speaks can wait a little. */
  const urgency = { isUrgent: false, owner: {} };
  const heard: Heard[] = [];
  let last = Promise.resolve();
  /** That of this voice, once it is known. */
  let pace: number | undefined;
  const loudness: number[] = [];
  let rest = new Float32Array();

  const secondsSoFar = () => loudness.length / 100 + rest.length / sampleRate;

  function send(sound: Float32Array) {
    loudness.push(...loudnessOf(sound));
    last = last.then(async () => {
      const found = await ears[kind]({ sound, paces: pace === undefined ? paces : [pace] }, urgency);
      heard.push(...found.heard);
      if (secondsOf(found.heard) > telling) pace = found.pace;
    });
    last.catch(() => undefined); // told at the end
  }

  return {
    /** Calls must not overlap. */
    async add(mp3: Uint8Array) {
      // A whole take, too, is heard in stretches. What comes after the longest take is not heard at all.
      for (let at = 0; at < mp3.length && secondsSoFar() < longestTake; at += run) {
        rest = join(rest, decoder.add(mp3.subarray(at, at + run)));
        do {
          const cut = pauseIn(rest);
          if (cut === undefined) break;
          send(rest.slice(0, cut));
          rest = rest.slice(cut);
        } while (rest.length > longest * sampleRate); // slow sound has many seconds in few bytes
        await setImmediate(); // lets the event loop handle other requests
      }
    },
    /** All words, and how long it took to say them. */
    async end(): Promise<Answer> {
      urgency.isUrgent = true;
      send(rest);
      if (loudness.length === 0) throw new Error('This is no MP3 recording.');
      await last;
      return { heard, seconds: span(loudness), spoken: secondsOf(heard) };
    },
    close: () => decoder.close(),
  };
}
