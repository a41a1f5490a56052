const names = ['小豆子', '米粒儿', '圆圆', '乐乐', '朵朵', '阿布', '团子', '小满'];

export const oneOf = <Item>(items: readonly Item[]) => items[Math.floor(Math.random() * items.length)]!;

export function shuffled<Item>(items: readonly Item[]) {
  const left = [...items];
  return items.map(() => left.splice(Math.floor(Math.random() * left.length), 1)[0]!);
}

export const robotName = (taken: string[]) => oneOf(names.filter((name) => !taken.includes(name)));

/**
 * Slips that pupils make: a letter that is not heard, one of two equal letters, neighbours in the wrong order, a vowel
 * that sounds alike, one letter too many.
 */
const slips: ((word: string) => string)[] = [
  (word) => word.replace(/^k(?=n)|^w(?=r)|gh(?=t)/, ''),
  (word) => word.replace(/([a-z])\1/, '$1'),
  (word) => word.replace(/ie|ei|ou|uo|ea|ae|au|ua|le$|el$/, (pair) => pair[1]! + pair[0]!),
  (word) =>
    word.replace(
      /(?<=.)[aeiou](?!.*[aeiou])/,
      (vowel) => ({ a: 'e', e: 'i', i: 'e', o: 'u', u: 'o' })[vowel]!,
    ),
  (word) => word.replace(/(?<=[aeiou])([lmnprst])(?=[aeiou])/, '$1$1'),
];

export const misspelt = (word: string) =>
  shuffled(slips)
    .map((slip) => slip(word))
    .find((text) => text !== word) ?? word.slice(0, -1);

/** What a robot spells. Long words are harder; most of the time it is right. */
export const robotSpelling = (word: string) =>
  Math.random() < 0.95 - word.length * 0.035 ? word : misspelt(word);
