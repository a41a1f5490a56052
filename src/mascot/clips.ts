import { storage } from '@/platform/storage.ts';

/**
 * The states of the mascot, by the names that pages set. A clip is a row of cells. Its speed is in cells per step, and
 * there are 60 steps per second.
 */
export type MascotState =
  | 'donghua_daiji' // idle
  | 'donghua_shuohua' // speaking
  | 'donghua_keai' // a correct answer
  | 'donghua_ku' // a wrong answer
  | 'donghua_fanu' // puffs its cheeks, and tries again
  | 'donghua_bixin' // shows its heart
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

/** These clips repeat. The others play once and lead back to idle. */
export const loops: readonly MascotState[] = ['donghua_daiji', 'donghua_shuohua', 'donghua_jubei'];

export interface Playing {
  state: MascotState;
  /** The position in the clip, in cells. */
  at: number;
  /** How many times the clip has run through. */
  pass: number;
}

export const idle: Playing = { state: 'donghua_daiji', at: 0, pass: 0 };

/** How many passes of the idle clip make one round of the movement. */
export const idleRound = 6;
/**
 * How many rounds the figure stands still after each round. It is on the screen all day, and constant movement makes
 * phones warm.
 */
export const idleRest = 2;

export const isResting = ({ state, pass }: Playing) => state === idle.state && pass >= idleRound;

/** Starts the state that a page names. An empty name means idle, and an unknown one changes nothing. */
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
