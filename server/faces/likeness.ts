import { decode } from 'jpeg-js';

const cells = 12;
const leastAlike = 0.8;

/** For each cell of a coarse grid over the picture: whether it is brighter than the cell to its left. */
export type Pattern = boolean[];

/** Fails when the bytes are not a JPEG. */
export function patternOf(jpeg: Uint8Array): Pattern {
  const { data, width, height } = decode(jpeg, { maxResolutionInMP: 2, maxMemoryUsageInMB: 64 });
  const sums = Array.from({ length: cells * cells }, () => 0);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const at = 4 * (y * width + x);
      const cell = Math.floor((y * cells) / height) * cells + Math.floor((x * cells) / width);
      sums[cell]! += 0.3 * data[at]! + 0.59 * data[at + 1]! + 0.11 * data[at + 2]!;
    }
  }
  return sums.map((sum, cell) => cell % cells > 0 && sum > sums[cell - 1]!);
}

/**
 * A simple substitute for a face recognition service. It compares only the distribution of light and dark, which can
 * refuse another face in front of the same camera, but does not identify a person.
 */
export const areAlike = (one: Pattern, other: Pattern) =>
  one.filter((brighter, cell) => brighter === other[cell]).length >= leastAlike * one.length;
