/** Adds a tile to the end of an answer, or removes it from any position. */
export const layTile = (laid: number[], tile: number) =>
  laid.includes(tile) ? laid.filter((other) => other !== tile) : [...laid, tile];

export const textOf = (laid: number[], pieces: string[]) => laid.map((place) => pieces[place]).join('');

/** The positions of the tiles that form an answer. Undefined if these pieces cannot form it. */
export function tilesOf(text: string, pieces: string[], laid: number[] = []): number[] | undefined {
  if (!text) return laid;
  for (const [place, piece] of pieces.entries()) {
    const rest = !laid.includes(place) && text.startsWith(piece) ? text.slice(piece.length) : undefined;
    const all = rest === undefined ? undefined : tilesOf(rest, pieces, [...laid, place]);
    if (all) return all;
  }
  return undefined;
}
