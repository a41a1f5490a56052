import type { MascotState } from '../clips.ts';
import type { bits } from './bits.ts';
import type { eyes, mouths } from './rig.ts';

/** What the rig can do, at one moment. Angles are in radians, lengths in cell units, y down, 0 the ground. */
export interface Pose {
  /** Height above the ground. */
  lift: number;
  /** 1 at rest, below it squat, above it stretched. */
  squash: number;
  lean: number;
  tilt: number;
  /** How far the head has sunk. */
  nod: number;
  feelers: number;
  /** How far the lids are down, on the way into a blink and out of it. */
  lids: number;
  blush: number;
  leftX: number;
  leftY: number;
  rightX: number;
  rightY: number;
  /** The right hand holds the cup. */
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
  lids: 0,
  blush: 1,
  leftX: -78,
  leftY: -104,
  rightX: 78,
  rightY: -104,
  cup: false,
  eyes: 'open',
  mouth: 'smile',
};

/**
 * One value for the whole act, or values by their moment between 0 and 1. Where a track names no beginning or no
 * end, it starts from rest and comes back to it, so that acts follow one another without a jerk.
 */
type Track<T> = T | Record<number, T>;

/** Something that flies about, once in an act. */
export interface Bit {
  kind: keyof typeof bits;
  from: readonly [x: number, y: number];
  to: readonly [x: number, y: number];
  at: number;
  life: number;
  size?: number;
  /** Gathers speed like a drop instead of losing it. */
  falls?: boolean;
  behind?: boolean;
}

export interface Act {
  /** So many passes of the clip make one round of the movement. */
  passes: number;
  /** Wing beats in a round. */
  beats: number;
  moves: { [K in keyof Pose]?: Track<Pose[K]> };
  bits?: readonly Bit[];
}

const bothSides = (bits: Bit[]): Bit[] =>
  bits.flatMap((bit) => [bit, { ...bit, from: [-bit.from[0], bit.from[1]], to: [-bit.to[0], bit.to[1]] }]);

const breath = { 0.27: -109, 0.52: -104, 0.77: -109 };
const sob = { 0.15: -112, 0.3: -106, 0.45: -112, 0.6: -106, 0.75: -112 };
const confetti = Array.from(
  { length: 16 },
  (_, n) => (['red', 'star', 'blue', 'green', 'star'] as const)[n % 5]!,
);

export const acts: Record<MascotState, Act> = {
  donghua_daiji: {
    passes: 4,
    beats: 16,
    moves: {
      squash: { 0.25: 1.025, 0.5: 1, 0.75: 1.025 },
      nod: { 0.3: -2, 0.55: 0, 0.8: -2 },
      tilt: { 0.3: 0.035, 0.5: 0.03, 0.8: -0.035 },
      feelers: { 0.2: 0.1, 0.45: -0.06, 0.7: 0.1 },
      leftY: breath,
      rightY: breath,
      lids: { 0.55: 0, 0.575: 0.8, 0.576: 0, 0.605: 0, 0.606: 0.8, 0.64: 0 },
      eyes: { 0.576: 'shut', 0.606: 'open' },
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
      lift: { 0.16: 0, 0.36: 26, 0.56: 0, 0.66: 0, 0.76: 9, 0.86: 0 },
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
      { kind: 'sparkle', from: [-84, -196], to: [-124, -236], at: 0.2, life: 0.45, size: 1.3 },
      { kind: 'star', from: [84, -196], to: [122, -240], at: 0.24, life: 0.45, size: 1.3 },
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
      eyes: { 0.08: 'tight', 0.93: 'open' },
      mouth: { 0.08: 'sob', 0.9: 'pout' },
      blush: { 0.15: 1.3, 0.85: 1.3 },
    },
    bits: [0.1, 0.25, 0.4, 0.55, 0.7].flatMap((at): Bit[] => [
      { kind: 'tear', from: [-52, -156], to: [-86, -88], at, life: 0.24, size: 1.2, falls: true },
      { kind: 'tear', from: [52, -156], to: [86, -88], at: at + 0.06, life: 0.22, size: 1.2, falls: true },
    ]),
  },
  donghua_fanu: {
    passes: 1,
    beats: 12,
    moves: {
      squash: { 0.15: 0.94, 0.25: 1.04, 0.35: 0.95, 0.45: 1.03, 0.55: 0.95, 0.7: 1.02, 0.85: 0.97 },
      lean: { 0.2: -0.04, 0.3: 0.04, 0.4: -0.04, 0.5: 0.04, 0.6: -0.04, 0.75: 0.03 },
      feelers: { 0.12: -0.4, 0.85: -0.4 },
      leftY: { 0.15: -98, 0.25: -128, 0.35: -98, 0.45: -128, 0.55: -98, 0.7: -116 },
      rightY: { 0.15: -128, 0.25: -98, 0.35: -128, 0.45: -98, 0.55: -128, 0.7: -98 },
      eyes: { 0.06: 'cross', 0.94: 'open' },
      mouth: { 0.06: 'pout', 0.94: 'smile' },
      blush: { 0.2: 1.7, 0.8: 1.7 },
    },
    bits: bothSides(
      [0.14, 0.34, 0.54].map((at) => ({
        kind: 'puff',
        from: [78, -214],
        to: [122, -244],
        at,
        life: 0.3,
        size: 1.2,
      })),
    ),
  },
  donghua_bixin: {
    passes: 1,
    beats: 8,
    moves: {
      tilt: { 0.2: 0.07, 0.5: -0.07, 0.8: 0.06 },
      squash: { 0.12: 0.96, 0.25: 1.02, 0.5: 0.99, 0.75: 1.02 },
      feelers: { 0.2: 0.15, 0.5: -0.1, 0.8: 0.15 },
      leftX: { 0.12: -17, 0.88: -17 },
      leftY: { 0.12: -92, 0.2: -97, 0.5: -94, 0.88: -97 },
      rightX: { 0.12: 17, 0.88: 17 },
      rightY: { 0.12: -92, 0.2: -97, 0.5: -94, 0.88: -97 },
      eyes: { 0.12: 'glad', 0.9: 'open' },
      blush: { 0.2: 1.4, 0.8: 1.4 },
    },
    bits: [
      { kind: 'heart', from: [0, -92], to: [0, -98], at: 0.14, life: 0.74, size: 1.7 },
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
      rightX: { 0: 92, 0.45: 98, 1: 92 },
      rightY: { 0: -136, 0.2: -128, 0.45: -176, 0.68: -150, 1: -136 },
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
