import { startEngine, type Part } from './engine/engine.ts';
import { costOf, type Heard } from './heard.ts';
import { describe } from './language.ts';
import { asIntegers, resample, sampleRate } from './sound.ts';

export interface Stretch {
  sound: Float32Array;
  /** Playback speeds for the engine. If there are several, the best one is chosen. */
  paces: number[];
}

export interface Found {
  heard: Heard[];
  /** The playback speed with the best result. */
  pace: number;
}

/** This many samples are enough to find the best playback speed for a voice. */
const telling = 1.8 * sampleRate;

/** The recognised words without pauses and noises. */
export const wordsIn = (parts: Part[], pace: number): Heard[] =>
  parts
    .filter(({ word }) => /^[a-z']/.test(word))
    .map(({ word, first, last, score }, index, all) => {
      const frames = last - first + 1;
      const silent = first - (all[index - 1]?.last ?? -1) - 1;
      return {
        word,
        length: (frames * pace) / 100,
        cost: -score / 1024 / frames,
        pause: (silent * pace) / 100,
      };
    });

/** Tries the speeds in order and stops at the first one that is worse, because later ones differ even more. */
export function atBestPace<Tried>(
  paces: number[],
  hearAt: (pace: number) => Tried,
  costOf: (tried: Tried) => number,
) {
  let best = hearAt(paces[0]!);
  for (const pace of paces.slice(1)) {
    const next = hearAt(pace);
    if (costOf(next) > costOf(best)) break;
    best = next;
  }
  return best;
}

/** Creates a recogniser for sentences similar to `texts`. */
export async function openHearing(texts: string[][]) {
  const { dictionary, model } = describe(texts);
  const engine = await startEngine(dictionary);
  engine.expectSentences('sentences', model);
  const hearAt = (pace: number, speech: Float32Array): Found => ({
    heard: wordsIn(engine.hear('sentences', asIntegers(resample(speech, pace))), pace),
    pace,
  });

  /** Recognises the speech at the playback speed that suits the voice. */
  function hear(speech: Float32Array, paces: number[]) {
    if (paces.length === 1) return hearAt(paces[0]!, speech);
    const start = speech.subarray(0, telling);
    const best = atBestPace(
      paces,
      (pace) => hearAt(pace, start),
      ({ heard }) => costOf(heard),
    );
    return start.length < speech.length ? hearAt(best.pace, speech) : best;
  }
  return { dictionary, hear };
}
