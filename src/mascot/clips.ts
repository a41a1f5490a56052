import { storage } from '@/platform/storage.ts';

/**
 * What the mascot can do. Pages set these names. A clip is a row of cells; its speed is in cells a step, and there
 * are sixty steps a second.
 */
export type MascotState =
  | 'donghua_daiji' // idle
  | 'donghua_shuohua' // speaking
  | 'donghua_keai' // a correct answer
  | 'donghua_ku' // a wrong answer
  | 'donghua_fanu' // puffs its cheeks, and tries again
  | 'donghua_bixin' // gives its heart
  | 'donghua_jubei'; // champion

export interface Clip {
  cells: number;
  speed: number;
}
export type Clips = Record<MascotState, Clip>;

export const costumeClips: Clips = {
  donghua_daiji: { cells: 15, speed: 0.28 },
  donghua_shuohua: { cells: 11, speed: 0.2 },
  donghua_keai: { cells: 10, speed: 0.2 },
  donghua_ku: { cells: 14, speed: 0.2 },
  donghua_fanu: { cells: 16, speed: 0.16 },
  donghua_bixin: { cells: 10, speed: 0.1 },
  donghua_jubei: { cells: 13, speed: 0.2 },
};

export const plainClips: Clips = {
  donghua_daiji: { cells: 11, speed: 0.28 },
  donghua_shuohua: { cells: 12, speed: 0.23 },
  donghua_keai: { cells: 11, speed: 0.34 },
  donghua_ku: { cells: 15, speed: 0.23 },
  donghua_fanu: { cells: 16, speed: 0.16 },
  donghua_bixin: { cells: 10, speed: 0.06 },
  donghua_jubei: { cells: 25, speed: 0.18 },
};

/** The others play once and lead back to idle. */
export const loops: readonly MascotState[] = ['donghua_daiji', 'donghua_shuohua', 'donghua_jubei'];

export interface Playing {
  state: MascotState;
  /** How far the clip has come, in cells. */
  at: number;
  /** How often it has run through. */
  pass: number;
}

export const idle: Playing = { state: 'donghua_daiji', at: 0, pass: 0 };

/** So many passes of the idle clip make one round of the movement. */
export const idleRound = 6;
/** After a round the figure stands still for so many rounds: it is on the screen all day, and phones get warm. */
export const idleRest = 2;

export const isResting = ({ state, pass }: Playing) => state === idle.state && pass >= idleRound;

/** A page names a state: it starts at once. An empty name means idle, an unknown one changes nothing. */
export function follow(playing: Playing, name: string): Playing {
  if (!name) return idle;
  return Object.hasOwn(costumeClips, name) ? { state: name as MascotState, at: 0, pass: 0 } : playing;
}

export function step({ state, at, pass }: Playing, clips: Clips): Playing {
  const { cells, speed } = clips[state];
  if (at + speed < cells) return { state, at: at + speed, pass };
  return loops.includes(state) ? { state, at: 0, pass: pass + 1 } : idle;
}

/** Speeds can be tuned on a device: a number stored under `speed_daiji` and so on replaces the one above. */
export function tunedClips(): Clips {
  const tuned = Object.entries(plainClips).map(([state, clip]) => {
    const speed = Number(storage.read(state.replace('donghua', 'speed')));
    return [state, speed > 0 ? { ...clip, speed } : clip];
  });
  return Object.fromEntries(tuned) as Clips;
}
