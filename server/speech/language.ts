import { words } from '../words/index.ts';
import { guesses, others, questions } from '../words/questions.ts';
import { soundsOf } from './dictionary.ts';
import { pronunciations, withBritishWays } from './pronunciation.ts';

/** What pupils say in a game. */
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

/** What no game waits for: a letter that sounds like it was meant far more often. */
const asides = ['yes', 'no', 'ok', 'hello', 'thank you'];
const shareOfAside = 0.2;

/** The everyday words that hints are made of. More of them would only make the recogniser slower and less sure. */
const everyday = words
  .filter(({ topic }) => topic !== 'grammar')
  .toSorted((one, two) => one.rank - two.rank)
  .slice(0, 500);

export const wordsOf = (text: string) => text.toLowerCase().match(/[a-z']+/g) ?? [];

/** What is said more often than other things counts as many sentences. */
export const often = (times: number, texts: string[]) =>
  texts.flatMap((text) => Array<string[]>(times).fill(wordsOf(text)));

const letters = [...'abcdefghijklmnopqrstuvwxyz'];

/** The ways of saying a word or the name of a letter. */
const waysOf = (word: string) =>
  word === 'a' ? ['AH', 'EY'] : word === 'z' ? ['Z IY', 'Z EH D'] : pronunciations(word);

/** The ways of saying a text; of several words only the usual one. */
function phrasings(text: string) {
  const words = wordsOf(text).map(waysOf);
  if (words.length === 1) return words[0]!;
  return words.every((ways) => ways.length > 0) ? [words.map((ways) => ways[0]).join(' ')] : [];
}

/** Everything that a recogniser should expect: that, the texts of everyday words, and these words spelled out. */
const sentences = () => [
  ...often(30, [...requests, ...asides, ...questions, ...letters]),
  ...often(2, [...guesses, ...others]),
  ...often(20, ['my word is', 'the word is']), // before it is spelled out
  ...everyday.flatMap(({ spelling, definition, example }) => [spelling, definition, example].map(wordsOf)),
  ...everyday.map(({ spelling }) => [...spelling.toLowerCase()].filter(soundsOf)),
];

const longest = 3;
/** What each seen sequence gives away to those that were never seen. */
const discount = 0.6;

/**
 * How likely one word follows others, as an ARPA file. Sequences are keys with blanks between the words; a sequence
 * that was not seen is judged by its end, at the price of the back-off weight of its beginning.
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
      if (key === '<s>') continue; // nothing comes before the beginning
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

/** What everyday words mean, and how they are used. */
export const everydayTexts = () => everyday.flatMap(({ definition, example }) => [definition, example]);

/** What the games listen for. */
export const describeLanguage = () => ({
  /**
   * What is said in a second or less, in each of its ways: letters, wishes, and the questions that sound like them. The
   * `share` tells how often, beside all others.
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

/** The dictionary and the language model of some sentences, in the forms that the engine reads. */
export function describe(texts: string[][]) {
  const sounds = new Map(texts.flat().map((word) => [word, waysOf(word)]));
  return {
    dictionary: [...sounds]
      .flatMap(([word, ways]) => ways.map((way, index) => `${word}${index ? `(${index + 1})` : ''} ${way}\n`))
      .join(''),
    model: model(texts.map((text) => text.filter((word) => sounds.get(word)!.length > 0))),
  };
}
