/** Milliseconds in which nobody can see that a letter is missing and type it again. */
const glance = 300;
/** Milliseconds. A player who pauses for so long has looked at the screen, and may have thought of another letter. */
const longPause = 1400;

/**
 * Decides which letters count after a broken connection, in games that judge each letter at once. Players type on while
 * letters get lost, and the letters after a lost one would count as a mistake. So they are refused until the page shows
 * what the server has, and the player types the lost letter again.
 */
export function missingLetters() {
  /** The letters of this turn up to the first lost one. Without a loss, the server has them all. */
  let typed = '';
  /** The first lost letter, which is the last one of `typed`, or empty. */
  let missing = '';
  let typedAt = -Infinity;

  return {
    /** For each typed letter: whether it counts. `isCurrent`: the page shows the letters that the server has. */
    accepts(letter: string, word: string, isCurrent: boolean) {
      const pause = Date.now() - typedAt;
      typedAt = Date.now();
      const isAgain = pause >= longPause || (pause >= glance && letter === missing);
      if (missing && isCurrent && isAgain) {
        typed = typed.slice(0, -1);
        missing = '';
      }
      // The server ignores the second press of a letter that is wanted only once.
      const isDouble = letter === typed.at(-1) && letter !== word[typed.length];
      if (!missing && !isDouble) typed += letter;
      return isCurrent && !missing;
    },
    /** After a reconnect, the page shows the letters that the server has. */
    showText(text: string) {
      missing = typed[text.length] ?? '';
      typed = text + missing;
    },
    beginTurn: () => void (typed = missing = ''),
  };
}
