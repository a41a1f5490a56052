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
  /** The letters that the player believes to have typed in this turn, including those that the server does not have. */
  let typed = '';
  /** True from a reconnect until the player has typed the first lost letter again. */
  let hasGap = false;
  let typedAt = -Infinity;

  return {
    /** For each typed letter: whether it counts. `isCurrent`: the server has exactly the letters of `text`. */
    accepts(letter: string, { word, text, isCurrent }: { word: string; text: string; isCurrent: boolean }) {
      const pause = Date.now() - typedAt;
      typedAt = Date.now();
      const isWanted = letter === word[text.length];
      // Slow players pause, too. The next letter of the word shows that the player may type on without looking.
      const typesOn = letter === word[typed.length];
      const hasLooked = !typesOn && pause >= (isWanted ? glance : longPause);
      // The old connection may also have delivered the letters after all.
      if (hasLooked || text.length >= typed.length) {
        typed = text;
        hasGap = false;
      }
      // The server ignores the second press of a letter that is wanted only once.
      const isDouble = letter === typed.at(-1) && letter !== word[typed.length];
      if (!isDouble) typed += letter;
      // In "book", an "o" after a lost "o" is right, whether the player has looked or not.
      return isCurrent && (!hasGap || (isWanted && typesOn));
    },
    /** After a reconnect, the page shows the letters that the server has. */
    showText: (text: string) => void (hasGap = typed.length > text.length),
    beginTurn() {
      typed = '';
      hasGap = false;
    },
  };
}
