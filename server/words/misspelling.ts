import { shuffled } from '../random.ts';
import { familiarWords, isEnglish } from './dictionary.ts';

type Slip = [pattern: RegExp, written: string];

/** Common mistakes of pupils. */
const usual: Slip[] = [
  // Silent letters are left out.
  [/^k(?=n)|^w(?=r)|(?<=^w|sc|^r)h|(?<=^c)h(?=r)|g(?=n$)|(?<=m)b$|(?<=s)t(?=en$|le$)|(?<=a)l(?=[kfm])/, ''],
  [/(?<=s)c(?=[ei])|(?<=e)a(?=d|lth|ther|sure|vy|kf)|d(?=ge)|t(?=ch)/, ''],
  [/(?<=[^aeiou][aeiou][^aeiouchglw])e$|(?<=[^aeiou])e(?=ly$|ment$|ful$)/, ''],
  [/(?<=[aeiou][^aeiou]{1,2})(?:e(?=r[aeiy])|o(?=r[iy]))/, ''],
  // Double letters become single, and single letters double.
  [/([a-z])\1/, '$1'],
  [/(?<=(?:^|[^aeiou])[aeiou])([lmnprt])(?=[aou]|y$|i(?!o)|e[dlnr])/, '$1$1'],
  [/(?<=fu|nti)l$/, 'll'],
  // Two letters change places.
  [/ie(?=.)/, 'ei'],
  [/ei/, 'ie'],
  [/ai(?=n)/, 'ia'],
  [/(?<=c)au/, 'ua'],
  [/(?<!q)ui/, 'iu'],
  [/ght/, 'gth'],
  [/(?<=.)ir(?=[^aeiour])/, 'ri'],
  [/(?<=w)or(?=[^aeiour])/, 'ro'],
  [/le$/, 'el'],
  // Letters are replaced by others with the same sound.
  [/ea(?=[mnpfg]|k(?!f)|ch|se|ve|t$)|ie(?=[cfvl])/, 'ee'],
  [/ee(?=.)/, 'ea'],
  [/(?<=..)ow$/, 'o'],
  [/ou(?=[dt]|se$)/, 'ow'],
  [/ou(?=p)/, 'oo'],
  [/ou(?=ntr|ng|si)/, 'o'],
  [/(?<=.)[iu]r(?=[^aeiour])/, 'er'],
  [/(?<=^p|[^aeiou]s)er(?=[^aeiour])/, 'ur'],
  [/[ao]r$/, 'er'],
  [/(?<=[^aeiou]t)er$/, 'or'],
  [/(?<=..)e(?=n$|nt$|nce$|l$)/, 'a'],
  [/(?<=..)a(?=n$|nt$|nce$|l$)|a(?=ny)/, 'e'],
  [/a(?=ble$)/, 'i'],
  [/i(?=ble$)/, 'a'],
  [/ous$/, 'us'],
  [/tion/, 'sion'],
  [/(?<!s)sion/, 'tion'],
  [/ey$/, 'y'],
  [/ph/, 'f'],
  [/(?<=i)c$/, 'ck'],
  [/ck/, 'k'],
  [/c(?=[eiy])/, 's'],
  [/(?<=[nr])s(?=e$)/, 'c'],
  [/g(?=e$|ic|ine)/, 'j'],
  [/(?<!z)z(?!z)/, 's'],
  [/o(?=ther|n[etk])/, 'u'],
];

/** Groups of mistakes, from likely to unlikely. */
const steps: Slip[][] = [
  usual,
  // Short vowels sound alike.
  [
    [/(?<=[^aeiou])[aio](?=[^aeiouwyr](?!g$))/, 'e'],
    [/(?<=[^aeiou])[eou](?=[^aeiouwyr](?:[^aeiou]|$))/, 'a'],
  ],
  // The pupil guesses.
  [
    [/(?<=[^aeiou])y$/, 'ey'],
    [/([aeiou])([aeiou])(?=.)/, '$2$1'],
    [/oo/, 'u'],
    [/oo/, 'ou'],
    [/(?<=[^aeiou])[aeo](?=[^aeiou])/, 'u'],
    [/(?<=[^aeiou])[iou](?=[^aeiou])/, 'a'],
    [/(?<=[^aeiou])[aiu](?=[^aeiou])/, 'o'],
  ],
  // The pupil types two letters in the wrong order.
  [[/(?<=.)([a-z])([a-z])/, '$2$1']],
  // The pupil types a letter twice.
  [[/([a-z])/, '$1$1']],
];

/** A misspelling must not contain these by accident. */
const rude =
  /anus|arse|ass[hk]|cok|crap|crotch|cum|cunt|damn|enema|fag|fart|fuct|fuk|hiv|niger|penis|porn|puss|rape|semen|sex|shet|shit|slut|thong|tits|titt|turd/;
/** A word that contains such letters itself may keep them. These few texts are never allowed. */
const rudeInAll = /^(?:cok|(?:bee)?hiv)$/;
const isRude = (text: string, word: string) => rudeInAll.test(text) || (rude.test(text) && !rude.test(word));

/** All misspellings that these mistakes can produce, one for each place where a pattern matches. */
const made = (slips: Slip[], word: string) =>
  slips.flatMap(([pattern, written]) =>
    [...word.matchAll(new RegExp(pattern, 'g'))].map(({ index }) => {
      const here = new RegExp(pattern, 'y');
      here.lastIndex = index;
      return word.replace(here, written);
    }),
  );

const alphabet = [...'abcdefghijklmnopqrstuvwxyz'];

/** All texts with one letter added, removed or changed, or with two neighbouring letters swapped. */
const near = (text: string) =>
  [...text, ''].flatMap((_, place) => {
    const [before, here, after] = [text.slice(0, place), text.slice(place), text.slice(place + 1)];
    const swapped = after.slice(0, 1) + here.slice(0, 1) + after.slice(1);
    const others = alphabet.flatMap((letter) => [letter + here, letter + after]);
    return [after, swapped, ...others].map((end) => before + end);
  });

/** Different misspellings in random order, with the likely mistakes first. None of them is an English word. */
export const misspellings = (word: string, likely = steps) =>
  [...new Set(likely.flatMap((slips) => shuffled(made(slips, word))))].filter(
    (text) => text !== word && !isEnglish(text) && !isRude(text, word),
  );

/** A likely misspelling other than `but`. */
export const misspelt = (word: string, but?: string) =>
  misspellings(word).find((text) => text !== but) ?? word + word.at(-1);

/**
 * A likely misspelling that is close to no other familiar word: "pust" could mean "post" or "past". Many short words
 * have none.
 */
export const clearlyMisspelt = (word: string) =>
  misspellings(word, steps.slice(0, 2)).find((text) =>
    near(text).every((other) => other === word || !familiarWords.has(other)),
  );
