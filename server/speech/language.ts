import { words } from '../words/index.ts';
import { guesses, others, questions } from '../words/questions.ts';
import { soundsOf } from './dictionary.ts';
import { pronunciations, withBritishWays } from './pronunciation.ts';

/** Requests that pupils make in a game. */
const requests = [
  'pardon',
  'repeat',
  'repeat please',
  'repeat the word please',
  'say it again please',
  'one more time please',
  'word',
  'what is the word',
  'pronunciation',
  'definition',
  'definition please',
  'what is the definition',
  'can i have the definition',
  'what does it mean',
  'sentence',
  'sentence please',
  'use it in a sentence please',
  'can you use it in a sentence',
  'origin',
  'language of origin',
  'what is the language of origin',
  'where does it come from',
  'part of speech',
  'what part of speech is it',
];

/** Words that no game expects. They get a low weight, because a letter with a similar sound is much more likely. */
const asides = ['yes', 'no', 'ok', 'hello', 'thank you'];
const shareOfAside = 0.2;

/** The common words, whose texts cover most hints. More words would make the recogniser slower and less accurate. */
const everyday = words
  .filter(({ topic }) => topic !== 'grammar')
  .toSorted((one, two) => one.rank - two.rank)
  .slice(0, 500);

export const wordsOf = (text: string) => text.toLowerCase().match(/[a-z']+/g) ?? [];

/** Repeats frequent texts, so that the language model gives them more weight. */
export const often = (times: number, texts: string[]) =>
  texts.flatMap((text) => Array<string[]>(times).fill(wordsOf(text)));

const letters = [...'abcdefghijklmnopqrstuvwxyz'];

/** The pronunciations of a word or of a letter's name. */
const waysOf = (word: string) =>
  word === 'a' ? ['AH', 'EY'] : word === 'z' ? ['Z IY', 'Z EH D'] : pronunciations(word);

/** The pronunciations of a text. For several words it is only the usual one. */
function phrasings(text: string) {
  const words = wordsOf(text).map(waysOf);
  if (words.length === 1) return words[0]!;
  return words.every((ways) => ways.length > 0) ? [words.map((ways) => ways[0]).join(' ')] : [];
}

/**
 * All sentences that the games' recogniser expects: requests, questions, the texts of common words, and these words
 * spelled out.
 */
const sentences = () => [
  ...often(30, [...requests, ...asides, ...questions, ...letters]),
  ...often(2, [...guesses, ...others]),
  ...often(20, ['my word is', 'the word is']), // said before the spelling
  ...everyday.flatMap(({ spelling, definition, example }) => [spelling, definition, example].map(wordsOf)),
  ...everyday.map(({ spelling }) => [...spelling.toLowerCase()].filter(soundsOf)),
];

const longest = 3;
/** The amount that each known sequence gives to unknown sequences. */
const discount = 0.6;

/**
 * Builds a language model as an ARPA file: how likely each word is after the words before it. Keys are sequences of
 * words, joined by spaces. For an unknown sequence, the likelihood of its shorter end is used, multiplied by the
 * back-off weight of its beginning.
 */
function model(texts: string[][]) {
  const counts = Array.from({ length: longest }, () => new Map<string, number>());
  for (const text of texts) {
    const all = ['<s>', ...text, '</s>'];
    counts.forEach((seen, index) => {
      for (let end = index + 1; end <= all.length; end++) {
        const key = all.slice(end - index - 1, end).join(' ');
        seen.set(key, (seen.get(key) ?? 0) + 1);
      }
    });
  }

  const followers = new Map<string, { times: number; kinds: number }>();
  for (const seen of counts) {
    for (const [key, times] of seen) {
      if (key === '<s>') continue; // the start of a sentence follows no other word
      const start = key.slice(0, Math.max(0, key.lastIndexOf(' ')));
      const soFar = followers.get(start) ?? { times: 0, kinds: 0 };
      followers.set(start, { times: soFar.times + times, kinds: soFar.kinds + 1 });
    }
  }

  const backOff = (start: string) => {
    const after = followers.get(start);
    return after ? (discount * after.kinds) / after.times : 1;
  };
  function likelihood(key: string): number {
    const cut = key.lastIndexOf(' ');
    const times = counts[key.split(' ').length - 1]!.get(key) ?? 0;
    if (cut < 0) return times / followers.get('')!.times;
    const start = key.slice(0, cut);
    const seen = Math.max(0, times - discount) / (followers.get(start)?.times ?? 1);
    return seen + backOff(start) * likelihood(key.slice(key.indexOf(' ') + 1));
  }

  const log = (value: number) => Math.log10(Math.max(value, 1e-9)).toFixed(4);
  const rows = counts.map((seen, index) => [
    `\\${index + 1}-grams:`,
    ...[...seen.keys()].map((key) =>
      [
        key === '<s>' ? '-99' : log(likelihood(key)),
        key,
        ...(index + 1 < longest ? [log(backOff(key))] : []),
      ].join('\t'),
    ),
    '',
  ]);
  const sizes = counts.map((seen, index) => `ngram ${index + 1}=${seen.size}`);
  return ['\\data\\', ...sizes, '', ...rows.flat(), '\\end\\', ''].join('\n');
}

/** The definitions and examples of common words. */
export const everydayTexts = () => everyday.flatMap(({ definition, example }) => [definition, example]);

/** The expectations of the games' recogniser. */
export const describeLanguage = () => ({
  /**
   * Texts of a second or less, with each pronunciation: letters, requests, and the questions that sound similar.
   * `share` is the weight compared with the other texts.
   */
  short: [...letters, ...requests, ...asides, ...questions, ...guesses].flatMap((text) => {
    const share = asides.includes(text) ? shareOfAside : 1;
    return text === 'a'
      ? { text, way: 'EY', share }
      : withBritishWays(phrasings(text)).map((way) => ({ text, way, share }));
  }),
  requests: new Set([...requests, ...asides]),
  questions: new Set([...questions, ...guesses, ...others]),
  ...describe(sentences()),
});

/** The dictionary and the language model for some sentences, in the file formats of the engine. */
export function describe(texts: string[][]) {
  const sounds = new Map(texts.flat().map((word) => [word, waysOf(word)]));
  return {
    dictionary: [...sounds]
      .flatMap(([word, ways]) => ways.map((way, index) => `${word}${index ? `(${index + 1})` : ''} ${way}\n`))
      .join(''),
    model: model(texts.map((text) => text.filter((word) => sounds.get(word)!.length > 0))),
  };
}
