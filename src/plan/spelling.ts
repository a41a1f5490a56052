/** The keyboard has small letters only: blanks, hyphens and dots are no matter. */
const lettersOf = (text: string) => text.toLowerCase().replaceAll(/\P{L}/gu, '');

/** Whether a text writes a word, or one of its spellings: "colour/color". The server judges it once more. */
export function isSpelt(spell: string, text: string) {
  const plain = spell.replaceAll(/[à-ü]/g, (letter) => letter.normalize('NFD')[0]!);
  return plain.split('/').some((spelling) => lettersOf(spelling) === lettersOf(text));
}
