import { idleRound, type MascotState } from '../clips.ts';
import type { bits } from './bits.ts';
import type { eyes, mouths } from './rig.ts';

/**
 * Everything that the rig can do, at one moment. Angles are in radians, lengths are in cell units, y points down, and 0
 * is the ground.
 */
export interface Pose {
  /** Height above the ground. */
  lift: number;
  /** 1 at rest, less when the bee squats, more when it stretches. */
  squash: number;
  lean: number;
  tilt: number;
  /** How far the head has moved down. */
  nod: number;
  feelers: number;
  /** How far the eyes and the mouth have moved to the side. */
  look: number;
  /** How far the cheeks are puffed out. */
  cheeks: number;
  /** How far the eyelids have closed, at the beginning and at the end of a blink. */
  lids: number;
  blush: number;
  leftX: number;
  leftY: number;
  rightX: number;
  rightY: number;
  /** The size of the costume's object in the left hand. It is 0 when the hand is needed. */
  prop: number;
  /** True when the right hand holds the cup. */
  cup: boolean;
  eyes: keyof typeof eyes;
  mouth: keyof typeof mouths;
}

const rest: Pose = {
  lift: 0,
  squash: 1,
  lean: 0,
  tilt: 0,
  nod: 0,
  feelers: 0,
  look: 0,
  cheeks: 0,
  lids: 0,
  blush: 1,
  leftX: -78,
  leftY: -104,
  rightX: 78,
  rightY: -104,
  prop: 1,
  cup: false,
  eyes: 'open',
  mouth: 'smile',
};

/**
 * One value for the whole act, or values by their moment between 0 and 1. A track without a value at 0 or at 1 begins
 * or ends at rest, so that acts follow one another smoothly.
 */
type Track<T> = T | Record<number, T>;

/** An object that flies around once in an act. */
export interface Bit {
  kind: keyof typeof bits;
  from: readonly [x: number, y: number];
  to: readonly [x: number, y: number];
  at: number;
  life: number;
  size?: number;
  /** Gets faster like a drop. Other objects get slower. */
  falls?: boolean;
  /** How many times it beats, like a heart. */
  throbs?: number;
  behind?: boolean;
}

export interface Act {
  /** How many passes of the clip make one round of the movement. */
  passes: number;
  /** Wing beats in a round. */
  beats: number;
  moves: { [K in keyof Pose]?: Track<Pose[K]> };
  bits?: readonly Bit[];
}

const bothSides = (bits: Bit[]): Bit[] =>
  bits.flatMap((bit) => [bit, { ...bit, from: [-bit.from[0], bit.from[1]], to: [-bit.to[0], bit.to[1]] }]);

/** The eyelids close, the shut eye is shown for a moment, and they open again. */
const blink = (at: number) => ({
  [at]: 0,
  [at + 0.017]: 0.8,
  [at + 0.018]: 0,
  [at + 0.036]: 0,
  [at + 0.037]: 0.8,
  [at + 0.06]: 0,
});
const handsFull = { 0.08: 0, 0.92: 0 };
const sob = { 0.15: -112, 0.3: -106, 0.45: -112, 0.6: -106, 0.75: -112 };
const confetti = Array.from(
  { length: 16 },
  (_, n) => (['red', 'star', 'blue', 'green', 'star'] as const)[n % 5]!,
);

export const acts: Record<MascotState, Act> = {
  donghua_daiji: {
    passes: idleRound,
    beats: 24,
    moves: {
      squash: { 0.17: 1.025, 0.33: 1, 0.5: 1.025, 0.67: 1, 0.83: 1.025 },
      nod: { 0.2: -2, 0.36: 0, 0.53: -2, 0.7: 0, 0.86: -2 },
      tilt: { 0.2: 0.035, 0.35: 0.02, 0.45: -0.05, 0.58: -0.04, 0.74: 0.08, 0.88: 0.07 },
      look: { 0.36: 0, 0.41: -5, 0.55: -5, 0.6: 0 },
      feelers: { 0.2: 0.1, 0.38: -0.06, 0.48: 0.12, 0.66: -0.05, 0.76: 0.2, 0.88: 0.1 },
      leftY: { 0.18: -109, 0.34: -104, 0.51: -109, 0.67: -104, 0.84: -109 },
      rightX: { 0.66: 78, 0.72: 94, 0.76: 104, 0.8: 92, 0.84: 104, 0.88: 92, 0.94: 78 },
      rightY: { 0.18: -109, 0.34: -104, 0.51: -109, 0.66: -104, 0.72: -146, 0.88: -146, 0.95: -104 },
      lids: { ...blink(0.2), ...blink(0.383) },
      eyes: { 0.218: 'shut', 0.237: 'open', 0.401: 'shut', 0.419: 'open', 0.73: 'glad', 0.89: 'open' },
    },
  },
  donghua_shuohua: {
    passes: 1,
    beats: 4,
    moves: {
      squash: { 0.2: 1.02, 0.45: 0.99, 0.7: 1.02 },
      nod: { 0.15: 2, 0.35: -2, 0.6: 2, 0.8: -1 },
      tilt: { 0.3: 0.05, 0.75: -0.03 },
      feelers: { 0.2: 0.12, 0.5: -0.08, 0.75: 0.1 },
      rightX: { 0.3: 84, 0.6: 80 },
      rightY: { 0.3: -126, 0.5: -114, 0.7: -124 },
      mouth: { 0: 'ee', 0.12: 'ah', 0.32: 'oh', 0.46: 'ee', 0.56: 'ah', 0.74: 'oh', 0.88: 'ee' },
    },
  },
  donghua_keai: {
    passes: 1,
    beats: 5,
    moves: {
      lift: { 0.16: 0, 0.36: 22, 0.56: 0, 0.66: 0, 0.76: 9, 0.86: 0 },
      squash: { 0.12: 0.9, 0.24: 1.04, 0.4: 1, 0.54: 1.03, 0.62: 0.92, 0.76: 1.02, 0.88: 0.98 },
      feelers: { 0.12: -0.15, 0.28: 0.35, 0.5: -0.2, 0.65: 0.2 },
      tilt: { 0.36: 0.08, 0.62: -0.05 },
      leftX: { 0.12: -64, 0.3: -92, 0.6: -90 },
      leftY: { 0.12: -98, 0.3: -158, 0.6: -150 },
      rightX: { 0.12: 64, 0.3: 92, 0.6: 90 },
      rightY: { 0.12: -98, 0.3: -158, 0.6: -150 },
      eyes: { 0.1: 'glad', 0.92: 'open' },
      mouth: { 0.1: 'laugh', 0.9: 'smile' },
      blush: { 0.3: 1.25, 0.8: 1.25 },
    },
    bits: [
      { kind: 'sparkle', from: [-104, -212], to: [-136, -258], at: 0.2, life: 0.45, size: 1.3 },
      { kind: 'star', from: [104, -212], to: [136, -262], at: 0.24, life: 0.45, size: 1.3 },
      { kind: 'sparkle', from: [88, -130], to: [134, -150], at: 0.32, life: 0.4 },
      { kind: 'star', from: [-88, -130], to: [-134, -146], at: 0.36, life: 0.4 },
      ...bothSides([{ kind: 'sparkle', from: [96, -200], to: [122, -206], at: 0.62, life: 0.3 }]),
    ],
  },
  donghua_ku: {
    passes: 1,
    beats: 3,
    moves: {
      squash: { 0.15: 0.95, 0.85: 0.95 },
      nod: { 0.15: 5, 0.28: 3, 0.4: 6, 0.52: 3, 0.64: 6, 0.76: 3, 0.88: 5 },
      tilt: { 0.2: -0.05, 0.4: 0.05, 0.6: -0.05, 0.8: 0.05 },
      feelers: { 0.15: 0.75, 0.5: 0.65, 0.85: 0.75 },
      leftX: { 0.15: -50, 0.85: -50 },
      leftY: sob,
      rightX: { 0.15: 50, 0.85: 50 },
      rightY: sob,
      prop: handsFull,
      eyes: { 0.08: 'tight', 0.93: 'open' },
      mouth: { 0.08: 'sob', 0.9: 'pout' },
      blush: { 0.15: 1.3, 0.85: 1.3 },
    },
    bits: [0.08, 0.2, 0.32, 0.44, 0.56, 0.68].flatMap((at, n) =>
      bothSides([
        {
          kind: 'tear',
          from: [60, -158],
          to: [n % 2 ? 98 : 126, -70],
          at,
          life: 0.3,
          size: 1.4,
          falls: true,
        },
      ]),
    ),
  },
  donghua_fanu: {
    passes: 1,
    beats: 10,
    moves: {
      cheeks: { 0.06: 0, 0.2: 1, 0.42: 1, 0.49: 0 },
      lift: { 0.6: 0, 0.68: 12, 0.76: 0, 0.84: 12, 0.92: 0 },
      squash: {
        0.06: 0.96,
        0.22: 1.03,
        0.42: 1.03,
        0.5: 0.93,
        0.6: 0.95,
        0.68: 1.03,
        0.76: 0.95,
        0.84: 1.03,
      },
      tilt: { 0.14: 0, 0.22: 0.04, 0.28: -0.04, 0.34: 0.04, 0.4: 0 },
      nod: { 0.22: -4, 0.42: -4, 0.5: 4, 0.6: 0 },
      feelers: { 0.22: -0.3, 0.42: -0.3, 0.5: 0.35, 0.68: 0.1, 0.76: 0.25, 0.84: 0.1 },
      leftX: { 0.12: -66, 0.46: -66, 0.6: -88, 0.92: -88 },
      leftY: { 0.12: -92, 0.46: -92, 0.6: -124, 0.68: -156, 0.76: -124, 0.84: -156 },
      rightX: { 0.12: 66, 0.46: 66, 0.6: 88, 0.92: 88 },
      rightY: { 0.12: -92, 0.46: -92, 0.6: -124, 0.68: -156, 0.76: -124, 0.84: -156 },
      eyes: { 0.58: 'glad', 0.95: 'open' },
      mouth: { 0.06: 'pout', 0.44: 'oh', 0.58: 'laugh', 0.94: 'smile' },
      blush: { 0.2: 1.35, 0.42: 1.35, 0.6: 1.2, 0.85: 1.2 },
    },
    bits: bothSides([
      { kind: 'puff', from: [20, -138], to: [84, -126], at: 0.45, life: 0.2, size: 1.3 },
      { kind: 'puff', from: [16, -134], to: [62, -104], at: 0.48, life: 0.2 },
      { kind: 'sparkle', from: [102, -186], to: [130, -222], at: 0.66, life: 0.24, size: 1.2 },
      { kind: 'star', from: [98, -196], to: [116, -250], at: 0.8, life: 0.18 },
    ]),
  },
  donghua_bixin: {
    passes: 1,
    beats: 8,
    moves: {
      tilt: { 0.2: 0.07, 0.5: -0.07, 0.8: 0.06 },
      squash: { 0.12: 0.96, 0.25: 1.02, 0.5: 0.99, 0.75: 1.02 },
      feelers: { 0.2: 0.15, 0.5: -0.1, 0.8: 0.15 },
      leftX: { 0.12: -20, 0.2: -34, 0.84: -34, 0.9: -40 },
      leftY: { 0.12: -92, 0.2: -95, 0.5: -92, 0.88: -95 },
      rightX: { 0.12: 20, 0.2: 34, 0.84: 34, 0.9: 40 },
      rightY: { 0.12: -92, 0.2: -95, 0.5: -92, 0.88: -95 },
      prop: handsFull,
      eyes: { 0.12: 'glad', 0.9: 'open' },
      blush: { 0.2: 1.4, 0.8: 1.4 },
    },
    bits: [
      { kind: 'heart', from: [0, -92], to: [0, -96], at: 0.12, life: 0.76, size: 1.9, throbs: 4 },
      { kind: 'heart', from: [-70, -130], to: [-112, -236], at: 0.24, life: 0.45, size: 1.1 },
      { kind: 'heart', from: [70, -130], to: [116, -226], at: 0.34, life: 0.45, size: 1.1 },
      { kind: 'heart', from: [-74, -120], to: [-128, -190], at: 0.48, life: 0.4, size: 0.8 },
      { kind: 'heart', from: [74, -120], to: [130, -180], at: 0.54, life: 0.4, size: 0.8 },
    ],
  },
  donghua_jubei: {
    passes: 1,
    beats: 5,
    moves: {
      lift: { 0.25: 0, 0.45: 10, 0.65: 0 },
      squash: { 0.2: 0.95, 0.42: 1.03, 0.68: 0.96, 0.85: 1.01 },
      tilt: { 0: -0.06, 0.45: -0.12, 1: -0.06 },
      lean: { 0.45: -0.03 },
      feelers: { 0.2: -0.15, 0.5: 0.2, 0.75: -0.1 },
      leftX: { 0.45: -88 },
      leftY: { 0: -112, 0.45: -142, 1: -112 },
      rightX: { 0: 104, 0.45: 108, 1: 104 },
      rightY: { 0: -146, 0.2: -138, 0.45: -176, 0.68: -156, 1: -146 },
      prop: 0,
      cup: true,
      eyes: 'glad',
      mouth: 'laugh',
      blush: 1.25,
    },
    bits: confetti.map((kind, n) => {
      const x = (n % 2 ? 1 : -1) * (70 + ((n * 31) % 80));
      const [from, to] = [[x * 0.85, -300] as const, [x, -90 - ((n * 47) % 60)] as const];
      return {
        kind,
        from,
        to,
        at: ((n * 5) % 16) / 16,
        life: 0.9,
        size: kind === 'star' ? 0.9 : 1.5,
        behind: true,
      };
    }),
  },
};

type Value = Pose[keyof Pose];
type Keys = [at: number, value: Value][];

const sorted = new WeakMap<object, Keys>();

function keysOf(track: Record<number, Value>, atRest: Value): Keys {
  let keys = sorted.get(track);
  if (!keys) {
    keys = Object.entries({ 0: atRest, 1: atRest, ...track }).map(([at, value]) => [Number(at), value]);
    sorted.set(
      track,
      keys.sort(([a], [b]) => a - b),
    );
  }
  return keys;
}

function valueAt(keys: Keys, t: number): Value {
  const next = keys.findIndex(([at]) => at > t);
  const [from, value] = keys.at(next - 1)!;
  const [to, goal] = keys.at(next)!;
  if (typeof value !== 'number' || typeof goal !== 'number' || next < 0) return value;
  const way = (t - from) / (to - from);
  return value + (goal - value) * way * way * (3 - 2 * way);
}

export function poseAt({ moves }: Act, t: number): Pose {
  const pose: Record<string, Value> = { ...rest };
  for (const [name, track] of Object.entries(moves)) {
    pose[name] = typeof track === 'object' ? valueAt(keysOf(track, pose[name]!), t) : track;
  }
  return pose as unknown as Pose;
}
