/** Some letters need half as much room again, some little more than half. */
const widthOf = (letter: string) => (/[mw]/i.test(letter) ? 1.5 : /[fijlrt]/.test(letter) ? 0.6 : 1);

/** The usual letters that fill as much room as the longest English word in some texts: it tells how large they can be. */
export const longestWord = (...texts: string[]) =>
  Math.max(
    1,
    ...texts
      .flatMap((text) => text.split(/[^A-Za-z]/))
      .map((word) => [...word].reduce((width, letter) => width + widthOf(letter), 0)),
  );
