import { loudnessOf } from './sound.ts';

/** The lowest loudness of a voice, in the units of `loudnessOf`. */
const softest = 0.2;
/** A voice is at least this many times as loud as the room. */
const contrast = 7;
/** Hundredths of a second at the start in which nobody can have begun to speak. */
const opening = 10;

interface Kind {
  /** The minimum length of the voice, in hundredths of a second. */
  shortest: number;
  /** The share of a recording that contains only the noise of the room. */
  rest: number;
}
/** The shortest words ("it", "up") have 11 hundredths of a second, spoken softly. A tap on the button has fewer. */
const word: Kind = { shortest: 10, rest: 1 / 4 };
/** An answer has few and short pauses. The shortest answers ("Thanks.") have 21 hundredths of a second. */
const answer: Kind = { shortest: 20, rest: 1 / 15 };
const kinds = { word, answer };

/**
 * Detects a voice by its loudness. The noise of the room is estimated from the quietest part of the sound, whose share
 * is `rest`.
 */
export function voiceIn(loudness: number[], rest: number = answer.rest) {
  const room = loudness.toSorted((one, other) => one - other)[Math.floor(loudness.length * rest)] ?? 0;
  return (value: number) => value > Math.max(softest, contrast * room);
}

/**
 * Whether a recording contains a voice. A recording starts with the noise of the room, which the device reduces within
 * half a second. So loud sound at the start is ignored until the first quiet moment.
 */
export function hasVoice(take: Float32Array, kind: keyof typeof kinds = 'word') {
  const { shortest, rest } = kinds[kind];
  const loudness = loudnessOf(take);
  const isLoud = voiceIn(loudness, rest);
  const start = loudness.findIndex((value, index) => index >= opening && !isLoud(value));
  return start >= 0 && loudness.slice(start).filter(isLoud).length >= shortest;
}
