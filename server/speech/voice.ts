import { loudnessOf } from './sound.ts';

/** As `loudnessOf` counts: softer is no voice, even where nothing else can be heard. */
const softest = 0.2;
/** How much a voice stands out from the room. */
const contrast = 7;
/** Hundredths of a second in which nobody can have begun to speak. */
const opening = 10;

interface Kind {
  /** Hundredths of a second of voice that it has at the least. */
  shortest: number;
  /** The part of a take in which only the room is heard. */
  rest: number;
}
/** The shortest words have 11 hundredths, said softly ("it", "up"), and a tap on the button has fewer. */
const word: Kind = { shortest: 10, rest: 1 / 4 };
/** Who tells a story pauses only between some sounds. */
const story: Kind = { shortest: 35, rest: 1 / 15 };
const kinds = { word, story };

/** Tells a voice by its loudness. The quietest part of the sound, which is the `rest`, gives an idea of the room. */
export function voiceIn(loudness: number[], rest: number = story.rest) {
  const room = loudness.toSorted((one, other) => one - other)[Math.floor(loudness.length * rest)] ?? 0;
  return (value: number) => value > Math.max(softest, contrast * room);
}

/**
 * Whether somebody speaks in a take, as the recorder made it. A microphone opens with the noise of the room, which the
 * device turns down within half a second: what is loud from the start until the first quiet moment does not count.
 */
export function hasVoice(take: Float32Array, kind: keyof typeof kinds = 'word') {
  const { shortest, rest } = kinds[kind];
  const loudness = loudnessOf(take);
  const isLoud = voiceIn(loudness, rest);
  const start = loudness.findIndex((value, index) => index >= opening && !isLoud(value));
  return start >= 0 && loudness.slice(start).filter(isLoud).length >= shortest;
}
