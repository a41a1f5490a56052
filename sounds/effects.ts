import { blown, struck } from './instruments.ts';
import type { Piece } from './synth.ts';

const bell = struck([1, 1, 5], [2, 0.3, 7], [3, 0.12, 10], [5.4, 0.08, 18]);
const softBar = struck([1, 1, 9], [2, 0.25, 13], [4, 0.05, 25]);
const wood = struck([1, 1, 60], [2.4, 0.5, 90], [4.1, 0.2, 130]);
const trumpet = blown([1, 0.6, 0.4, 0.22, 0.12, 0.06], 0.03);

const chime = (notes: string): Piece => ({
  step: 0.09,
  room: 0.25,
  peak: 0.6,
  parts: [{ instrument: bell, volume: 1, notes }],
});

export const effects: Record<string, Piece> = {
  keydown: { step: 0.05, room: 0, peak: 0.3, parts: [{ instrument: wood, volume: 1, notes: 'd5' }] },

  // Right answers.
  correct: chime('g5 . c6+e6'),
  success: chime('c5 e5 g5 c6+e6'),
  // One for each right answer in a row. Together they form a cadence that ends with a small fanfare.
  'game/success_01': chime('c5 e5 g5+c6'),
  'game/success_02': chime('f5 a5 c6+f6'),
  'game/success_03': chime('g5 b5 d6+g6'),
  'game/success_04': chime('c6 g5 c6 e6 g6+c7'),
  'game/success_05': {
    step: 0.09,
    room: 0.3,
    peak: 0.7,
    parts: [
      { instrument: bell, volume: 1, notes: 'c5 e5 g5 c6 e6 g6 . c6+e6+g6+c7' },
      { instrument: trumpet, volume: 0.25, notes: '. . . . . . . g4+c5+e5+g5:9' },
    ],
  },
  'train/perfect': {
    step: 0.1,
    room: 0.3,
    peak: 0.7,
    parts: [
      { instrument: trumpet, volume: 0.3, notes: 'g4+c5 . g4+c5 g4+c5 c5+e5:2 . e5+g5:5' },
      { instrument: bell, volume: 0.6, notes: '. . . . . . . c6 e6 g6' },
    ],
  },

  // Wrong answers: two falling notes. Where the pupil may try again, the melody rises again at the end.
  error: { step: 0.17, room: 0.1, peak: 0.5, parts: [{ instrument: softBar, volume: 1, notes: 'g4 e4' }] },
  'train/error': {
    step: 0.16,
    room: 0.2,
    peak: 0.5,
    parts: [{ instrument: softBar, volume: 1, notes: 'g4 e4 . d4 g4' }],
  },

  // The clock: one tick for each second, and the countdown of the last three seconds.
  'game/daojishi2': {
    step: 0.1,
    room: 0.1,
    peak: 0.6,
    parts: [{ instrument: wood, volume: 1, notes: 'a5' }],
  },
  'game/sanmiaodaojishi': {
    step: 1,
    room: 0.15,
    peak: 0.6,
    parts: [
      { instrument: wood, volume: 1, notes: 'a5' },
      { instrument: softBar, volume: 1, notes: '. c5 e5 g5' },
    ],
  },
};
