import { SAMPLE_RATE, dice, type Instrument } from './instruments.ts';

const semitones: Record<string, number> = { c: -9, d: -7, e: -5, f: -4, g: -2, a: 0, b: 2 };

function frequencyOf(note: string): number {
  const [letter = '', octave = '', sharp] = [note[0], note.at(-1), note[1] === '#'];
  return 440 * 2 ** ((semitones[letter]! + (sharp ? 1 : 0)) / 12 + Number(octave) - 4);
}

export interface Part {
  instrument: Instrument;
  volume: number;
  /**
   * Notes as text. "c5 e5:2 . c4+e4+g4" is a note of one step, a note of two steps, a rest and a chord. All bars,
   * separated by "|", must be as long as the first.
   */
  notes: string;
}

export interface Piece {
  parts: Part[];
  /** The length of one step in seconds. */
  step: number;
  /** The amount of reverberation, from 0 to 1. */
  room: number;
  /** True for music that repeats without a pause. Such a piece must fade in its last bar. */
  loops?: boolean;
  /** The highest sample value in the file, up to 1. */
  peak: number;
}

interface Note {
  frequency: number;
  start: number;
  length: number;
  /** The index within the chord. The notes of a chord start one shortly after the other. */
  order: number;
}

function read(notes: string): { notes: Note[]; steps: number } {
  const bars = notes.split('|').map((bar) => bar.trim().split(/\s+/));
  const found: Note[] = [];
  let [steps, barLength] = [0, 0];
  for (const bar of bars) {
    const barStart = steps;
    for (const token of bar) {
      const [chord = '', length = '1'] = token.split(':');
      const names = chord === '.' ? [] : chord.split('+');
      found.push(
        ...names.map((name, order) => ({
          frequency: frequencyOf(name),
          start: steps,
          length: Number(length),
          order,
        })),
      );
      steps += Number(length);
    }
    barLength ||= steps;
    if (steps - barStart !== barLength) throw new Error(`This bar does not add up: ${bar.join(' ')}`);
  }
  return { notes: found, steps };
}

/** Mixes all parts of a piece into one sound. */
export function render({ parts, step, room, loops = false, peak }: Piece): Float32Array {
  const scores = parts.map((part) => ({ ...part, ...read(part.notes) }));
  const seconds = Math.max(...scores.map(({ steps }) => steps)) * step;
  const tape = new Float32Array(Math.round((loops ? seconds : seconds + 2) * SAMPLE_RATE));
  const next = dice();

  for (const { instrument, volume, notes } of scores) {
    const known = new Map<string, Float32Array>();
    for (const { frequency, start, length, order } of notes) {
      const key = `${frequency} ${length}`;
      const tone = known.get(key) ?? instrument(frequency, length * step);
      known.set(key, tone);
      // Small differences in time and loudness make the music sound less mechanical.
      const delay = order * 0.012 + (start > 0 ? next() * 0.008 : 0);
      const touch = volume * (0.85 + 0.15 * next()) * (start % 4 === 0 ? 1 : 0.85);
      const at = Math.round((start * step + delay) * SAMPLE_RATE);
      const end = Math.min(tone.length, tape.length - at);
      for (let index = 0; index < end; index++) tape[at + index]! += touch * tone[index]!;
    }
  }

  const sound = inRoom(tape, room);
  const highest = sound.reduce((high, value) => Math.max(high, Math.abs(value)), 0);
  const end = loops ? sound.length : sound.findLastIndex((value) => Math.abs(value) > 0.002 * highest);
  const fading = 0.02 * SAMPLE_RATE;
  return sound
    .subarray(0, end)
    .map((value, at) => (value / highest) * peak * Math.min(1, (end - at) / fading));
}

/** Adds reverberation: four echoes, which are then blurred so that none of them can be heard separately. */
function inRoom(sound: Float32Array, amount: number): Float32Array {
  let echoes = new Float32Array(sound.length);
  for (const seconds of [0.0297, 0.0371, 0.0411, 0.0437]) {
    const delay = Math.round(seconds * SAMPLE_RATE);
    const wall = new Float32Array(sound.length);
    let reflected = 0;
    for (let at = delay; at < sound.length; at++) {
      reflected += 0.5 * (wall[at - delay]! - reflected);
      wall[at] = sound[at - delay]! + 0.78 * reflected;
      echoes[at]! += 0.25 * wall[at]!;
    }
  }
  for (const seconds of [0.005, 0.0017]) {
    const delay = Math.round(seconds * SAMPLE_RATE);
    const blurred = new Float32Array(sound.length);
    for (let at = delay; at < sound.length; at++) {
      blurred[at] = echoes[at - delay]! - 0.7 * echoes[at]! + 0.7 * blurred[at - delay]!;
    }
    echoes = blurred;
  }
  return sound.map((value, at) => value + amount * echoes[at]!);
}
