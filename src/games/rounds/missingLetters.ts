/** Milliseconds in which nobody can see that a letter is missing and type it again. */
const glance = 300;
/** Milliseconds. A player who pauses for so long has looked at the screen, and may have thought of another letter. */
const longPause = 1400;

/**
 * Decides which letters count after a broken connection. Players type on while letters are refused, and the letters after
 * a missing one would count as a mistake. So they are refused, too, until the page shows what the server has and the
 * player types the missing letter again.
 */
export function missingLetters() {
  /** The first refused letter, or empty. */
  let missing = '';
  let isTextShown = true;
  let typedAt = -Infinity;

  return {
    /** For each typed letter: whether it counts. */
    accepts(letter: string, isReachable: boolean) {
      const pause = Date.now() - typedAt;
      typedAt = Date.now();
      if (!isReachable) isTextShown = false;
      const isAgain = isTextShown && (pause >= longPause || (pause >= glance && letter === missing));
      if (isAgain) missing = '';
      else if (!isReachable) missing ||= letter;
      return !missing;
    },
    /** The page has a connection again, and shows the letters that the server has. */
    showText: () => void (isTextShown = true),
    beginTurn: () => void (missing = ''),
  };
}
