/** Five stars for a score of 100: each full, half or empty. */
export const starsOf = (score: number) =>
  [0, 1, 2, 3, 4].map((star) => {
    if (score >= 20 * (star + 1)) return 'full';
    return score > 20 * star ? 'half' : 'empty';
  });
