import { wordsOf } from './language.ts';

const long: [short: RegExp, long: string][] = [
  [/\bcan(no|')t\b/g, 'can not'],
  [/\bwon't\b/g, 'will not'],
  [/n't\b/g, ' not'],
  [/'m\b/g, ' am'],
  [/'re\b/g, ' are'],
  [/'ll\b/g, ' will'],
  [/'ve\b/g, ' have'],
  [/'d\b/g, ' would'],
  [/\b(he|she|it|that|there|here|what|where|who|how)'s\b/g, '$1 is'],
];
const short: [long: RegExp, short: string][] = [
  [/\b(is|are|was|were|do|does|did|would|should) not\b/g, "$1n't"],
  [/\bcan ?not\b/g, "can't"],
  [/\bi am\b/g, "i'm"],
  [/\b(he|she|it|that|there) is\b/g, "$1's"],
  [/\b(we|they|you) are\b/g, "$1're"],
  [/\b(i|we|you|he|she|they) will\b/g, "$1'll"],
  [/\b(i|we) would\b/g, "$1'd"],
];

const change = (text: string, forms: [RegExp, string][]) =>
  forms.reduce((whole, [from, to]) => whole.replace(from, to), text.toLowerCase());

/** The words of a text without short forms: "I'm" becomes "i am". */
export const fullWordsOf = (text: string) => wordsOf(change(text, long));

/** The texts with the short forms of spoken English: "I am" becomes "i'm". Texts without such forms are left out. */
export const spoken = (texts: string[]) =>
  texts.map((text) => change(text, short)).filter((text, index) => text !== texts[index]!.toLowerCase());
