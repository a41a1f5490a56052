import { doing, pluralOf, wordOf } from '../talk/forms.ts';
import { isEnglish } from '../words/dictionary.ts';
import { small } from '../speech/marks.ts';
import { words } from '../words/index.ts';

/** What pupils get wrong most, as what is written and what would be right; nothing where it was right after all. */
interface Rule {
  wrong: RegExp;
  right: (...parts: string[]) => string | undefined;
}

const third = (verb: string) => ({ have: 'has', do: 'does', go: 'goes' })[verb] ?? pluralOf(verb);
const past = new Set(['put', 'cut', 'hit', 'let', 'read', 'beat', 'shut', 'hurt', 'cost']);
const verbs = words
  .filter(({ partOfSpeech, topic, level }) => partOfSpeech === 'verb' && topic !== 'grammar' && level <= 4)
  .map(({ spelling }) => spelling)
  .filter((verb) => !past.has(verb));
const anyVerb = verbs.join('|');
const anyThird = verbs.map(third).join('|');
const plain = new Map(verbs.map((verb) => [third(verb), verb]));
/** After these "he go" is right: "did he go". */
const helpers =
  "do|does|did|[a-z]+n't|can|could|will|would|shall|should|may|might|must|let|make|makes|made|see|saw|hear|heard|help|helps|helped|watch|watched|hope|what|and|or|to|than";
const soundsOpen = /^(hour|honest|honou?r|heir|x-?ray|mp\d|nba|sms)/;
const soundsClosed = /^(uni|use|usu|eu|ufo|uk|one|once)/;
/** They also say what somebody is like: "the shop is open". */
const describes = new Set(['like', 'open', 'close', 'fit', 'mean', 'live', 'cross', 'cook']);
/** Of these there are never two, so "some paper" is right, and "many homework" is not mended by an s. */
const uncountable = new Set(
  'English math paper homework advice information progress practice knowledge peace chalk ink glue grammar geography history'.split(
    ' ',
  ),
);

/** "They" and so on at the head of their own sentence: "my sister and i are", "the book they gave you is". */
const alone = '(?<!\\b(?:and|or) )';
const begins = '(?<=^\\s*|\\b(?:and|but|because|when|if|so|then|that|think|hope|know) )';

const rules: Rule[] = [
  { wrong: new RegExp(`${alone}\\b(i) (?:is|are)\\b`), right: () => 'I am' },
  { wrong: new RegExp(`\\b(i|we|they|${begins}you) has\\b`), right: (who) => `${who} have` },
  { wrong: new RegExp(`\\b(we|they|${begins}you) (?:is|am)\\b`), right: (who) => `${who} are` },
  { wrong: new RegExp(`\\b(we|they|${begins}you) was\\b`), right: (who) => `${who} were` },
  { wrong: new RegExp(`${alone}\\b(he|she|it) (?:am|are)\\b`), right: (who) => `${who} is` },
  {
    wrong: new RegExp(`(?<!\\b(?:${helpers}) )\\b(he|she|it) (${anyVerb})\\b`),
    right: (who, verb) => `${who} ${third(verb!)}`,
  },
  {
    wrong: new RegExp(`\\b(i|we|they|${begins}you|can|will|must|should|to|doesn't|didn't) (${anyThird})\\b`),
    right: (who, verb) => `${who} ${plain.get(verb!)}`,
  },
  {
    wrong: /\b(i|we|they|you) very (like|love|want|enjoy)\b/,
    right: (who, verb) => `${who} ${verb} … very much`,
  },
  {
    wrong: new RegExp(`\\b(i am|he is|she is|they are|we are|you are) (${anyVerb})\\b`),
    right: (who, verb) => (describes.has(verb!) ? undefined : `${who} ${doing(verb!)}`),
  },
  {
    wrong: /(?<=^\s*|\b(?:but|because) )(my|your|his|her|our|their|the) ([a-z]+) (is|was|has)\b/,
    right(whose, things, verb) {
      const { spelling = '', partOfSpeech } = wordOf(things!) ?? {};
      const areMany =
        partOfSpeech === 'noun' &&
        spelling !== things &&
        !uncountable.has(spelling) &&
        pluralOf(spelling) === things;
      return areMany ? `${whose} ${things} ${{ is: 'are', was: 'were', has: 'have' }[verb!]}` : undefined;
    },
  },
  {
    wrong: /\ba ([aeiou][a-z]+)/,
    right: (thing) => (soundsClosed.test(thing!) || small.has(thing!) ? undefined : `an ${thing}`),
  },
  {
    wrong: /\ban ([^aeiou\s][a-z\d]+)/,
    right: (thing) => (soundsOpen.test(thing!) ? undefined : `a ${thing}`),
  },
  {
    wrong: /\b(two|three|four|five|six|seven|eight|nine|ten|many) ([a-z]+)(?= and| in| on| at|$)/,
    right(count, thing) {
      const word = wordOf(thing!);
      const isOne =
        word?.spelling.toLowerCase() === thing &&
        !uncountable.has(word!.spelling) &&
        ['animals', 'people', 'school'].includes(word!.topic);
      return isOne && word!.partOfSpeech === 'noun' && pluralOf(thing!) !== thing
        ? `${count} ${pluralOf(thing!)}`
        : undefined;
    },
  },
  { wrong: /\b(the|a|an|i|he|she|it|is|are|to|of|in|and|my) \1\b/, right: (word) => word },
];

export interface Slip {
  wrong: string;
  right?: string;
}

/** Words that are none, and what breaks the rules above, as far as that can be told without understanding the text. */
export function slipsIn(text: string): Slip[] {
  const misspelt = [...text.matchAll(/(?<![\w'])[a-z]{2,}(?![\w'])/g)] // names have capitals
    .map(([word]) => word)
    .filter((word) => !isEnglish(word) && !wordOf(word));
  const broken = text
    .toLowerCase()
    .split(/[.?!,;:\n]+/)
    .flatMap((sentence) =>
      rules.flatMap(({ wrong, right }) =>
        [...sentence.matchAll(new RegExp(wrong, 'g'))].flatMap(([found, ...parts]) => {
          const better = right(...parts);
          return better ? { wrong: found, right: better } : [];
        }),
      ),
    );
  const all: Slip[] = [...misspelt.map((wrong) => ({ wrong })), ...broken];
  return all.filter(({ wrong }, index) => all.findIndex((one) => one.wrong === wrong) === index);
}
