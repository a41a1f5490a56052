/*
 * Checks where `place` puts the figure by kind, device and screen, and its fallback to the phone's
 * size in a low box. Only the exact ratio of a tablet's screen picks its row, so 1024 by 1366 and
 * 2048 by 2732 agree.
 */
import { expect, test } from 'vitest';
import type { DeviceType } from '@/platform/device.ts';
import { place, type Kind } from './placement.ts';

/** Sizes before the common scale of 0.7. `depth` is the distance of the feet from the middle of the box. */
test.each<[Kind, DeviceType, screen: [number, number], width: number, height: number, depth: number]>([
  ['skin', 'phone', [375, 667], 312, 324, 140],
  ['skin', 'pad', [1024, 1366], 809.32, 840.45, 505.83],
  ['skin', 'pad', [2048, 2732], 809.32, 840.45, 505.83],
  ['skin', 'pad', [641, 1067], 519.35, 539.33, 324.59],
  ['skin', 'pad', [686, 1098], 499.38, 518.59, 302.66],
  ['skin', 'pad', [768, 1024], 416, 432, 244.71],
  ['skin', 'pad', [820, 1180], 448.98, 466.24, 249.43],
  ['skin', 'pad', [800, 1280], 499.38, 518.59, 277.43],
  ['skin', 'pad', [1024, 768], 499.38, 518.59, 277.43],
  ['basic', 'phone', [375, 667], 312, 324, 160],
  ['basic', 'pad', [768, 1024], 312, 324, 160],
  ['champion', 'phone', [390, 844], 361.92, 375.84, 182.79],
  ['champion', 'pad', [1024, 1366], 809.32, 840.45, 454.68],
  ['champion', 'pad', [820, 1180], 604.98, 628.24, 403.32],
  ['champion', 'pad', [768, 1024], 603.2, 626.4, 326.05],
  ['champion', 'pad', [641, 1067], 581.75, 604.13, 387.83],
  ['champion', 'pad', [686, 1098], 561.78, 583.39, 303.67],
  ['champion', 'pad', [800, 1280], 809.32, 840.45, 454.68],
])('%s on a %s of %j', (kind, device, [w, h], width, height, depth) => {
  // High enough that no tablet row falls back to the phone's size.
  const box = { width: 400, height: 600 };
  const area = place(kind, device, { width: w, height: h }, box, 10);
  expect(area.width / 0.7).toBeCloseTo(width, 1);
  expect(area.height / 0.7).toBeCloseTo(height, 1);
  // The feet are at the bottom of the cell, `depth` below the middle at 600 / 2.
  expect(area.top + area.height).toBeCloseTo(300 + depth, 1);
  expect(area.left + area.width / 2).toBeCloseTo(210);
});

test('a tablet shows the face in a low box, too', () => {
  // The tablet's figure would be about 363 high with its top at -11, so the box would show 161 of
  // it, less than the 218 that the face needs.
  const [screen, box] = [
    { width: 1024, height: 768 },
    { width: 768, height: 150 },
  ];
  expect(place('skin', 'pad', screen, box)).toEqual(place('skin', 'phone', screen, box));
});
