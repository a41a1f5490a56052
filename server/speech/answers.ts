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
  /**
   * For answers to test questions. If twelve pupils finish together, six threads score them in time, but three do not.
   */
  answer: openEars('./answerListener.ts', Math.max(3, availableParallelism() - 2)),
  /** For free speech: the talk with the bee, and dictation. */
  talk: openEars('./talkListener.ts', 3),
};

/**
 * The minimum length of a part in seconds. Longer parts give the engine more context; shorter parts leave less work for
 * the end.
 */
const enough = 3;
/** After this many seconds the part ends, even without a good pause. */
const longest = 9;
/** Bytes that are decoded at a time: a little more than a second. */
const run = 2400;
/** The length of the pause at which a part may end, in hundredths of a second. */
const pause = 20;

/** The quietest place in the sound, where the part can end; undefined while the sound is too short. */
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

/** Seconds from the first to the last sound of a voice. */
function span(loudness: number[]) {
  const loudest = loudness.toSorted((one, other) => one - other).at(-10) ?? 0; // a word lasts longer than a knock
  const isVoice = (value: number) => value > loudest / 10;
  return (loudness.findLastIndex(isVoice) - loudness.findIndex(isVoice) + 1) / 100;
}

/** After this many seconds of speech, the best playback speed for the voice is known. */
const telling = 1.5;

export interface Answer {
  heard: Heard[];
  /** Seconds from the first to the last word. */
  seconds: number;
  /** Seconds without the pauses. */
  spoken: number;
}

/** Starts a thread before it is needed, because that takes about a second. */
export const wakeListeners = (kind: keyof typeof ears) =>
  ears[kind]({ sound: new Float32Array(sampleRate), paces }, { isUrgent: false });

/** Recognises an answer while the pupil is still speaking, so that little work is left at the end. */
export async function listen(kind: keyof typeof ears = 'answer') {
  const decoder = await openDecoder();
  /** The end of an answer is urgent; earlier parts can wait for other pupils. */
  const urgency = { isUrgent: false, owner: {} };
  const heard: Heard[] = [];
  let last = Promise.resolve();
  /** The best playback speed for this voice, once it is known. */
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
    last.catch(() => undefined); // `end` reports the error
  }

  return {
    /** Calls must not overlap. */
    async add(mp3: Uint8Array) {
      // A complete recording is also processed in parts. Sound after `longestTake` is ignored.
      for (let at = 0; at < mp3.length && secondsSoFar() < longestTake; at += run) {
        rest = join(rest, decoder.add(mp3.subarray(at, at + run)));
        do {
          const cut = pauseIn(rest);
          if (cut === undefined) break;
          send(rest.slice(0, cut));
          rest = rest.slice(cut);
        } while (rest.length > longest * sampleRate); // low-bitrate sound has many seconds in few bytes
        await setImmediate(); // lets the event loop handle other requests
      }
    },
    /** Returns all words and the duration. */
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
