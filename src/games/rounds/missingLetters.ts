/** Milliseconds in which nobody can see that a letter is missing and type it again. */
const glance = 300;
/** Milliseconds. A player who pauses for so long has looked at the screen. */
const longPause = 1000;

/**
 * Decides which letters count after a broken connection. Players type on while letters are refused, and the letters after
 * a missing one would count as a mistake. So they are refused, too, until the player begins anew, with the page showing
 * what the server has. Many players never pause for long: they try again and again.
 */
export function missingLetters() {
  let areMissing = false;
  let isTextShown = true;
  let typedAt = -Infinity;
  /** The first letter after the last short pause. A player who tries again begins with the same one. */
  let first = '';

  return {
    /** For each typed letter: whether it counts. */
    accepts(letter: string, isReachable: boolean) {
      const pause = Date.now() - typedAt;
      const isAnew = pause >= longPause || (pause >= glance && letter === first);
      typedAt = Date.now();
      if (pause >= glance) first = letter;
      if (!isReachable) isTextShown = false;
      areMissing = !isReachable || (areMissing && !(isAnew && isTextShown));
      return !areMissing;
    },
    /** The page has a connection again, and shows the letters that the server has. */
    showText: () => void (isTextShown = true),
  };
}
