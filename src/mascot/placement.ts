import type { DeviceType } from '@/platform/device.ts';

/**
 * `skin` is the bee in the user's costume. `basic` and `champion` are the plain bee of the talk and assessment pages.
 */
export type Kind = 'skin' | 'basic' | 'champion';

export interface Size {
  width: number;
  height: number;
}
export interface Area extends Size {
  left: number;
  top: number;
}

export const CELL: Size = { width: 312, height: 324 };
const SCALE = 0.7;

/** The size of the figure, and the distance of its feet from the middle of the box. */
type Stand = readonly [size: number, depth: number];
const stand = (size: number, lift: number): Stand => [size, (CELL.width * size) / lift];

/** The values by the exact ratio of the screen's width to its height. The last row is for all other screens. */
type Stands = readonly (readonly [ratio: number | 'other', stand: Stand])[];
const anywhere = (size: number, depth: number): Stands => [['other', [size, depth]]];

const skinOnPads: Stands = [
  [1024 / 1366, stand(2.593984375, 1.6)],
  [641 / 1067, stand(1067 / 641, 1.6)],
  [686 / 1098, stand(1098 / 686, 1.65)],
  [0.75, stand(1024 / 768, 1.7)],
  [820 / 1180, stand(1180 / 820, 1.8)],
  ['other', stand(1098 / 686, 1.8)],
];

const championOnPads: Stands = [
  [820 / 1180, stand(1180 / 820 + 0.5, 1.5)],
  [0.75, stand(1024 / 768 + 0.6, 1.85)],
  [641 / 1067, stand(1067 / 641 + 0.2, 1.5)],
  [686 / 1098, stand(1098 / 686 + 0.2, 1.85)],
  ['other', stand(2.593984375, 1.78)],
];

const stands: Record<Kind, Record<DeviceType, Stands>> = {
  skin: { phone: anywhere(1, 140), pad: skinOnPads },
  basic: { phone: anywhere(1, 160), pad: anywhere(1, 160) },
  champion: { phone: [['other', stand(1.16, 1.98)]], pad: championOnPads },
};

/** The part of the figure that must be visible for the whole face to be visible. */
const faceShare = 0.6;

/**
 * The position of the figure's cell in the mascot's box. Everything outside the box is hidden. If this would hide the
 * mouth of a tablet's large figure, the figure is as small as on phones.
 */
export function place(kind: Kind, device: DeviceType, screen: Size, box: Size, shift = 0): Area {
  const ratio = screen.width / screen.height;
  const [size, depth] = stands[kind][device].find(([of]) => of === ratio || of === 'other')![1];
  const width = CELL.width * size * SCALE;
  const height = CELL.height * size * SCALE;
  const top = box.height / 2 + depth - height;
  if (device === 'pad' && box.height - top < faceShare * height)
    return place(kind, 'phone', screen, box, shift);
  return { left: box.width / 2 + shift - width / 2, top, width, height };
}
