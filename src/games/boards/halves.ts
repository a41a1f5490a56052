const onTheLeft = new Set('亻冫氵扌讠忄犭纟钅饣礻衤阝');

/** Fonts draw some halves at the side of their square, as in a whole character. Alone, they are moved to the middle. */
export function inMiddle(sign = '') {
  if (onTheLeft.has(sign)) return { textIndent: '0.42em' };
  return sign === '刂' ? { textIndent: '-0.4em' } : undefined;
}
