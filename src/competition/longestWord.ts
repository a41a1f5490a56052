/** The letters of the longest English word in some texts: it tells how large they can be written without breaking it. */
export const longestWord = (...texts: string[]) =>
  Math.max(1, ...texts.flatMap((text) => text.split(/[^A-Za-z]/)).map(({ length }) => length));
