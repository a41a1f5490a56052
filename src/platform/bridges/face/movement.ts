import type { FaceAction } from './faceCapture.ts';

/**
 * For each action, the part of the oval that has to change (from top to bottom), and the smallest average
 * change. The browser cannot tell a blink from a frown, but a still photograph shows neither.
 */
const places: Record<FaceAction, { from: number; to: number; least: number }> = {
  Eye: { from: 0.25, to: 0.5, least: 5 },
  Mouth: { from: 0.6, to: 0.9, least: 7 },
  HeadLeft: { from: 0, to: 1, least: 14 },
  HeadRight: { from: 0, to: 1, least: 14 },
};

const brightness = (data: Uint8ClampedArray, at: number) =>
  0.3 * data[at]! + 0.59 * data[at + 1]! + 0.11 * data[at + 2]!;

export function hasMoved(action: FaceAction, before: ImageData, now: ImageData) {
  const { from, to, least } = places[action];
  const row = 4 * now.width;
  const start = row * Math.floor(from * now.height);
  const end = row * Math.floor(to * now.height);
  let sum = 0;
  for (let at = start; at < end; at += 4)
    sum += Math.abs(brightness(now.data, at) - brightness(before.data, at));
  return (sum * 4) / (end - start) >= least;
}

/** Too dark to recognise a face. */
export function isDark({ data }: ImageData) {
  let sum = 0;
  for (let at = 0; at < data.length; at += 4) sum += brightness(data, at);
  return (sum * 4) / data.length < 45;
}
