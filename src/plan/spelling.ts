/** The keyboard has only small letters, so spaces, hyphens and dots do not matter. */
const lettersOf = (text: string) => text.toLowerCase().replaceAll(/\P{L}/gu, '');

/**
 * Whether a text is a right spelling of the word, which may have several: "colour/color". The server judges it again.
 */
export function isSpelt(spell: string, text: string) {
  const plain = spell.replaceAll(/[à-ü]/g, (letter) => letter.normalize('NFD')[0]!);
  return plain.split('/').some((spelling) => lettersOf(spelling) === lettersOf(text));
}
