/** In bytes. This is a little over a minute, the longest recording. */
export const largestTake = 160_000;
