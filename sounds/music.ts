import { blown, drum, shaker, struck } from './instruments.ts';
import type { Piece } from './synth.ts';

const ukulele = struck([1, 1, 4.5], [2, 0.6, 6], [3, 0.4, 8], [4, 0.15, 11], [5, 0.12, 14], [7, 0.05, 20]);
const marimba = struck([1, 1, 5], [4, 0.28, 14], [10, 0.06, 40]);
const kalimba = struck([1, 1, 3], [2, 0.08, 5], [5.4, 0.1, 25]);
const musicBox = struck([1, 1, 2.5], [3, 0.12, 6], [5.2, 0.04, 12]);
const bass = struck([1, 1, 6], [2, 0.7, 8], [3, 0.35, 11], [4, 0.15, 14]);
const choir = blown([1, 0.3, 0.1], 0.5);
const brass = blown([1, 0.6, 0.4, 0.22, 0.12, 0.06], 0.05);

/** The notes of each chord: two for the bass (u, v) and four for the other instruments (w, x, y, z). */
const chords: Record<string, string[]> = {
  C: ['c3', 'g2', 'c4', 'e4', 'g4', 'c5'],
  Dm: ['d3', 'a2', 'd4', 'f4', 'a4', 'd5'],
  D: ['d3', 'a2', 'd4', 'f#4', 'a4', 'd5'],
  Em: ['e3', 'b2', 'b3', 'e4', 'g4', 'b4'],
  F: ['f3', 'c3', 'c4', 'f4', 'a4', 'c5'],
  G: ['g2', 'd3', 'b3', 'd4', 'g4', 'b4'],
  Am: ['a2', 'e3', 'c4', 'e4', 'a4', 'c5'],
  A: ['a2', 'e3', 'c#4', 'e4', 'a4', 'c#5'],
  Bm: ['b2', 'f#3', 'b3', 'd4', 'f#4', 'b4'],
};

/**
 * Writes an accompaniment that repeats one rhythm in every bar with the notes of its chord. "F,G" is a bar with two
 * chords. The last bar has only its first beat, so that the sound can fade.
 */
function accompany(progression: string, rhythm: string): string {
  const beats = rhythm.split(' ');
  const bars = progression.split(' ').map((bar) => {
    const names = bar.split(',');
    return beats.map((beat, index) => {
      const chord = chords[names[Math.floor((index * names.length) / beats.length)]!]!;
      return beat.replace(/[u-z]/g, (letter) => chord['uvwxyz'.indexOf(letter)]!);
    });
  });
  const [ending = []] = bars.splice(-1);
  bars.push(ending.map((beat, index) => (index === 0 ? beat : '.')));
  return bars.map((bar) => bar.join(' ')).join(' | ');
}

const tune = `e5:2 g5 e5 c5:2 . g4 | a4:2 c5 a4 e5:2 . . | f5:2 e5 d5 c5:2 a4 c5 | d5:3 b4 g4:2 . . |
              e5:2 g5 e5 c5:2 . g4 | a4:2 c5 a4 e5:2 . e5 | f5 e5 d5 c5 b4:2 d5:2 | c5:4 . . . .`;
const tuneChords = 'C Am F G C Am F,G C';

const strum = 'w+x+y+z . w+x+y+z z+y+x . z+y+x w+x+y+z .';

/** Music for the menus, with a ukulele that plays alone in the last four bars. */
function menu(): Piece {
  const progression = `${tuneChords} F C Dm G C Am F,G C C F C G`;
  return {
    step: 60 / 108 / 2,
    room: 0.25,
    loops: true,
    peak: 0.8,
    parts: [
      {
        instrument: marimba,
        volume: 0.5,
        notes: `${tune} |
          a5:2 f5 a5 g5 f5 . c5 | g5:2 e5 g5 f5 e5 . c5 | f5:2 d5 f5 e5 d5 . a4 | g4 a4 b4 c5 d5:2 . . |
          e5:2 g5 e5 c5:2 . g4 | a4:2 c5 e5 a5:2 . g5 | f5 e5 d5 f5 e5 d5 b4 d5 | c5:4 . . . .`,
      },
      { instrument: ukulele, volume: 0.13, notes: accompany(progression, strum) },
      { instrument: bass, volume: 0.28, notes: accompany(progression, 'u . . v v . . .') },
      { instrument: shaker(60), volume: 0.3, notes: accompany(progression, '. . u . . . u .') },
    ],
  };
}

/** Music during games: slow and quiet, so that it does not distract. */
function game(): Piece {
  const progression = 'G Em C D G Bm C D Em C G D C D G G';
  return {
    step: 60 / 92 / 2,
    room: 0.5,
    loops: true,
    peak: 0.8,
    parts: [
      {
        instrument: musicBox,
        volume: 0.16,
        notes: `b5:6 a5:2 | g5:8 | e5:4 g5:4 | a5:8 | b5:6 d6:2 | b5:8 | e5:2 g5:2 c6:4 | a5:8 |
          g5:4 b5:4 | g5:4 e5:4 | d5:4 g5:4 | f#5:8 | e5:4 g5:4 | a5:4 f#5:4 | g5:8 | .:8`,
      },
      { instrument: kalimba, volume: 0.3, notes: accompany(progression, 'w . y . z . y x') },
      { instrument: choir, volume: 0.05, notes: accompany(progression, 'w+x+y:6 . .') },
      { instrument: bass, volume: 0.18, notes: accompany(progression, 'u . . . . . . .') },
    ],
  };
}

/** Music for the ranking lists: a small march. */
function rank(): Piece {
  const progression = 'D G A D D Bm Em,A D G D Em A D G A D';
  return {
    step: 60 / 112 / 2,
    room: 0.35,
    loops: true,
    peak: 0.8,
    parts: [
      {
        instrument: brass,
        volume: 0.22,
        notes: `a4:2 d5:3 e5 f#5:2 | g5:3 f#5 e5:2 d5:2 | e5:3 f#5 e5:2 c#5:2 | d5:4 . . a4 a4 |
          a4:2 d5:3 e5 f#5:2 | b5:3 a5 f#5:2 d5:2 | g5:2 e5:2 c#5:2 e5:2 | d5:6 . . |
          b4:2 d5:2 g5:3 f#5 | f#5:3 e5 d5:4 | e5:2 g5:2 b5:3 a5 | a5:6 . . |
          a5:3 f#5 d5:2 a4:2 | b4:2 d5:2 g5:4 | a5:2 g5:2 e5:2 c#5:2 | d5:5 . . .`,
      },
      { instrument: ukulele, volume: 0.16, notes: accompany(progression, '. . w+x+y+z . . . w+x+y+z .') },
      { instrument: bass, volume: 0.28, notes: accompany(progression, 'u . . . v . . .') },
      { instrument: drum(9), volume: 0.4, notes: accompany(progression, 'u . . . u . . .') },
      { instrument: shaker(45), volume: 0.25, notes: accompany(progression, '. . u . . u u .') },
    ],
  };
}

/** Music after a game: a fanfare, then the tune of the menus on a music box. The whole piece repeats. */
function finish(): Piece {
  const progression = `C C F,G C ${tuneChords}`;
  return {
    step: 60 / 116 / 2,
    room: 0.35,
    loops: true,
    peak: 0.8,
    parts: [
      {
        instrument: brass,
        volume: 0.2,
        notes: 'g4 g4 c5:2 c5 c5 e5:2 | g5:3 e5 g5:4 | a5:2 f5:2 g5:2 b5:2 | c6:6 . .',
      },
      {
        instrument: brass,
        volume: 0.16,
        notes: 'e4 e4 g4:2 g4 g4 c5:2 | e5:3 c5 e5:4 | f5:2 c5:2 d5:2 g5:2 | e5:6 . .',
      },
      { instrument: musicBox, volume: 0.3, notes: `.:8 | .:8 | .:8 | .:8 | ${tune}` },
      { instrument: ukulele, volume: 0.12, notes: accompany(progression, 'w+x+y+z . . . w+x+y+z . z+y+x .') },
      { instrument: bass, volume: 0.25, notes: accompany(progression, 'u . . . v . . .') },
    ],
  };
}

export const music = {
  'menu/1': menu(),
  'game/1': game(),
  'rank/1': rank(),
  'finish/finished': finish(),
};
