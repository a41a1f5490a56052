/** The width of a letter, where 1 is the width of most letters. */
const widthOf = (letter: string) => (/[mw]/i.test(letter) ? 1.5 : /[fijlrt]/.test(letter) ? 0.6 : 1);

/** The width of the longest English word in some texts, in letters. It decides the size of the text. */
export const longestWord = (...texts: string[]) =>
  Math.max(
    1,
    ...texts
      .flatMap((text) => text.split(/[^A-Za-z]/))
      .map((word) => [...word].reduce((width, letter) => width + widthOf(letter), 0)),
  );
