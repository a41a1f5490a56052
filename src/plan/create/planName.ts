const longest = 12;

/** Emojis, the characters that join them, and symbols that some fonts draw as emojis. */
const pictures =
  /[\d*#]\uFE0F?\u20E3|[\u203C-\u3299]\uFE0F|[\u{1F000}-\u{1FBFF}\u2122-\u2B55\u3030\u303D\u00A9\u00AE]|\u200D|\uFE0F/gu;

/** The name after a change of the field. If the new name is too long, the old one stays. */
export function planName(text: string, before: string) {
  const plain = text.replaceAll(pictures, '');
  return plain.length > longest ? before : plain;
}
