import { doing, pluralOf, withArticle, wordOf } from '../talk/forms.ts';
import { isEnglish } from '../words/dictionary.ts';
import { small } from '../speech/wording.ts';
import { findWord, words } from '../words/index.ts';
import { capital } from '../words/names.ts';
import { unlisted } from './unlisted.ts';

/** A common mistake. `right` returns the possible corrections, or undefined if the text is correct after all. */
interface Rule {
  wrong: RegExp;
  right: (...parts: string[]) => string | string[] | undefined;
}

const third = (verb: string) => ({ have: 'has', do: 'does', go: 'goes' })[verb] ?? pluralOf(verb);
const past = new Set(['put', 'cut', 'hit', 'let', 'read', 'beat', 'shut', 'hurt', 'cost', 'fit']);
const verbs = words
  .filter(({ partOfSpeech, topic, level }) => partOfSpeech === 'verb' && topic !== 'grammar' && level <= 4)
  .map(({ spelling }) => spelling)
  .filter((verb) => !past.has(verb));
const anyVerb = verbs.join('|');
const anyThird = verbs.map(third).join('|');
const plain = new Map(verbs.map((verb) => [third(verb), verb]));
/** After these words "he go" is correct: "did he go". */
const helpers =
  "do|does|did|[a-z]+n't|can|could|will|would|shall|should|may|might|must|let|make|makes|made|see|saw|hear|heard|help|helps|helped|watch|watched|hope|what|and|or|to|than|suggest(?:s|ed)? that";
/** Words that take "an" although they start with a consonant: also numbers ("an 11-year-old") and "an mp3 player". */
const soundsOpen = /^(hour|honest|honou?r|heir|x-?ray|8|1[18](?!\d)|[fhlmnrsx][^aeiouy]*$)/;
/** Words that take "a" although they start with a vowel. */
const soundsClosed = /^(eu|one\b|once\b|u([iky-]|fo|nanim|ni(?![dmn])|r[ai]|s[aeu]|t[eio]))/i;
/** These verbs can also be adjectives: "the shop is open". */
const describes = new Set(['like', 'open', 'close', 'mean', 'live', 'cross', 'cook']);
/** These are hardly used as "-ing" forms after "am": "I am know" should be "I know". */
const states = new Set(
  'have love want need know think see hear hope wish agree believe understand remember forget hate seem trust'.split(
    ' ',
  ),
);
/** These have no plural, so "some paper" is correct, and an added "s" does not correct "many homework". */
const uncountable = new Set(
  'English math paper homework advice information progress practice knowledge peace chalk ink glue grammar geography history'.split(
    ' ',
  ),
);

/**
 * A pronoun is the subject only without "and" in front or at the start of a clause: "my sister and i are" and "the book
 * they gave you is" are correct.
 */
const alone = '(?<!\\b(?:and|or) )';
const begins = '(?<=^\\s*|\\b(?:and|but|because|when|if|so|then|that|think|hope|know) )';

/** In the middle of a sentence "it" is usually not the subject: "the books in it are", "people who like it buy". */
const one = `(?:he|she|${begins}it)`;
const often = '(?: (?:often|always|usually|sometimes|also))?';

/** Verbs that cannot be nouns. Other words can: "i like fish" is correct. */
const neverThings =
  'go|eat|buy|see|be|become|have|make|take|give|get|learn|write|read|sing|listen|speak|bring|play(?= (?!and\\b|or\\b|time\\b))';

/** "To" and a verb follow these. */
const wishes =
  'wants?|wanted|likes?|liked|loves?|needs?|needed|hopes?|has|have|had|try|tries|tried|how|able|(?:am|is|are) going';

/** Words for one person, the usual subjects of a composition. */
const family =
  'father|dad|mother|mum|mom|brother|sister|grandpa|grandma|grandfather|grandmother|uncle|aunt|cousin|friend|teacher';
const pasts: Record<string, string> = {
  went: 'go',
  saw: 'see',
  ate: 'eat',
  bought: 'buy',
  had: 'have',
  came: 'come',
  took: 'take',
  got: 'get',
  made: 'make',
  found: 'find',
  knew: 'know',
  told: 'tell',
  gave: 'give',
};

const infinitives = new Map(verbs.map((verb) => [doing(verb), verb]));
const beOf: Record<string, string> = { i: 'am', he: 'is', she: 'is' };
const objects: Record<string, string> = { i: 'me', he: 'him', she: 'her', we: 'us', they: 'them' };
const owners: Record<string, string> = { i: 'my', he: 'his', she: 'her', we: 'our', they: 'their' };
const neverMany: Record<string, string> = {
  homeworks: 'homework',
  peoples: 'people',
  informations: 'information',
  advices: 'advice',
  childs: 'children',
  childrens: 'children',
  mans: 'men',
  womans: 'women',
  foots: 'feet',
  tooths: 'teeth',
  sheeps: 'sheep',
};

/** The adjective of a comparative or superlative: "taller" gives "tall". */
function withoutEr(word: string) {
  const base = word.replace(/(er|est)$/, '');
  const forms = [base, `${base}e`, base.replace(/i$/, 'y'), base.replace(/(.)\1$/, '$1')];
  return forms.find((form) => findWord(form)?.partOfSpeech === 'adjective');
}

/** The singular of a plural noun; undefined for other words. */
function oneOf(things: string) {
  const { spelling = '', partOfSpeech } = wordOf(things) ?? {};
  const areMany = partOfSpeech === 'noun' && spelling !== things && !uncountable.has(spelling);
  return areMany && pluralOf(spelling) === things ? spelling : undefined;
}

/** Regular forms are words, too. Forms with "-ed" must be listed, because "goed" is also regular. */
const isWord = (word: string) =>
  isEnglish(word) ||
  unlisted.has(word) ||
  (word.endsWith('ed') ? findWord(word) !== undefined : wordOf(word) !== undefined);

const rules: Rule[] = [
  { wrong: new RegExp(`${alone}\\b(i) (?:is|are)\\b`), right: () => 'I am' },
  { wrong: new RegExp(`\\b(i|we|they|${begins}you) has\\b`), right: (who) => `${who} have` },
  { wrong: new RegExp(`\\b(we|they|${begins}you) (?:is|am)\\b`), right: (who) => `${who} are` },
  { wrong: new RegExp(`\\b(we|they|${begins}you) was\\b`), right: (who) => `${who} were` },
  { wrong: new RegExp(`${alone}\\b(${one}) (?:am|are)\\b`), right: (who) => `${who} is` },
  { wrong: new RegExp(`${alone}\\b(${one}) (?:don't|do not)\\b`), right: (who) => `${who} doesn't` },
  {
    wrong: new RegExp(`(?<!\\b(?:${helpers}) )\\b(${one}${often}) (${anyVerb})\\b`),
    right: (who, verb) => `${who} ${third(verb!)}`,
  },
  {
    wrong: new RegExp(
      `\\b((?:i|we|they|${begins}you)${often}|can|will|must|should|doesn't|didn't) (${anyThird})\\b`,
    ),
    right: (who, verb) => `${who} ${plain.get(verb!)}`,
  },
  {
    // "My mother cook is" may be a misspelt "my mother's cook is".
    wrong: new RegExp(
      `(?<=^\\s*|\\b(?:but|because) )(my (?:best |little |big )?(?:${family})${often}) (are|${anyVerb})\\b(?! (?:is|was)\\b)`,
    ),
    right: (who, verb) => `${who} ${verb === 'are' ? 'is' : third(verb!)}`,
  },
  {
    wrong: new RegExp(`\\b(didn't|did not|don't|doesn't) (${Object.keys(pasts).join('|')})\\b`),
    right: (not, verb) => `${not} ${pasts[verb!]}`,
  },
  { wrong: /\bthere (?:have|has) (an?)\b(?! (?:lot|few)\b)/, right: (article) => `there is ${article}` },
  {
    wrong: /\b(likes?|loves?|wants?) to ([a-z]+ing)\b/,
    right: (wish, verb) => (infinitives.has(verb!) ? `${wish} to ${infinitives.get(verb!)}` : undefined),
  },
  {
    // "We listened to talks" is correct, so a word before or after the verb has to show that it is a verb.
    wrong: new RegExp(
      `\\bto (${anyThird})\\b(?:(?<=\\b(?:${wishes}) to \\w+)|(?= (?:the|an?|my|your|his|her|our|their|me|him|them|us|it)\\b))`,
    ),
    right: (verb) => `to ${plain.get(verb!)}`,
  },
  {
    wrong: /\b(i|we|they|you)(?: am| are)? very (like|love|want|enjoy)\b/,
    right: (who, verb) => `${who} ${verb} … very much`,
  },
  {
    wrong: new RegExp(`\\b(i am|he is|she is|they are|we are|you are) (${anyVerb})\\b`),
    right(who, verb) {
      if (describes.has(verb!)) return undefined;
      const [one = ''] = who!.split(' ');
      const usually = `${one} ${/^s?he$/.test(one) ? third(verb!) : verb}`;
      return states.has(verb!) ? usually : [usually, `${who} ${doing(verb!)}`];
    },
  },
  {
    wrong: /(?<=^\s*|\b(?:but|because) )(my|your|his|her|our|their|the) ([a-z]+) (is|was|has)\b/,
    right: (whose, things, verb) =>
      oneOf(things!) && `${whose} ${things} ${{ is: 'are', was: 'were', has: 'have' }[verb!]}`,
  },
  {
    wrong: /\ban? ([a-z]+s)(?= in\b| on\b| at\b| of\b| with\b|$)/,
    right(things) {
      const thing = oneOf(things!);
      return thing && withArticle(thing);
    },
  },
  {
    wrong:
      /\bthere (is|was) (many|two|three|four|five|six|seven|eight|nine|ten)\b(?! (?:yuan|minutes|hours|metres|homework|information|advice))/,
    right: (verb, count) => `there ${verb === 'is' ? 'are' : 'were'} ${count}`,
  },
  {
    // "We do all we can to help" is correct, so the pronoun has to start the clause.
    wrong: new RegExp(`${begins}(i|you|he|she|it|we|they) (can|must|will|should|could|may) to ([a-z]+)\\b`),
    right: (who, helper, verb) =>
      findWord(verb!)?.partOfSpeech === 'verb' ? `${who} ${helper} ${verb}` : undefined,
  },
  {
    wrong: new RegExp(`${begins}(i|you|he|she|it|we|they) (can|must|will|should) ([a-z]+ing)\\b`),
    right: (who, helper, verb) =>
      infinitives.has(verb!) ? `${who} ${helper} ${infinitives.get(verb!)}` : undefined,
  },
  {
    // "I very much like it" is correct.
    wrong: new RegExp(`${begins}(i|you|he|she|we|they) very (?!much|little|few|early|hard|fast)([a-z]+)\\b`),
    right: (who, word) =>
      findWord(word!)?.partOfSpeech === 'adjective'
        ? `${who} ${beOf[who!] ?? 'are'} very ${word}`
        : undefined,
  },
  {
    // "For he is kind" is correct, so only some words may follow.
    wrong: /\b(for|with|like|likes|love|loves|help|helps) (i|he|she|we|they)(?= very\b| and\b|$)/,
    right: (before, who) => `${before} ${objects[who!]}`,
  },
  {
    wrong:
      /(?<=^\s*|\band )(i|he|she|we|they) (name|names|father|mother|hair|eyes|birthday|job) (?:is|are)\b/,
    right: (who, thing) => `${owners[who!]} ${thing} ${/^(names|eyes)$/.test(thing!) ? 'are' : 'is'}`,
  },
  {
    // not "in morning exercises"
    wrong: /\bin (morning|afternoon|evening)(?= (?:i|he|she|we|they|my|and|but|because|on|at)\b|$)/,
    right: (time) => `in the ${time}`,
  },
  { wrong: /\bmany (homework|information|advice)s?\b/, right: (thing) => `much ${thing}` },
  { wrong: new RegExp(`\\b(${Object.keys(neverMany).join('|')})\\b`), right: (things) => neverMany[things!] },
  {
    wrong: new RegExp(`${begins}(i|you|we|they|he|she) (wants?|likes?|loves?) (${neverThings})\\b(?!-)`),
    right: (who, wish, verb) =>
      `${who} ${/^s?he$/.test(who!) ? third(wish!.replace(/s$/, '')) : wish} to ${verb}`,
  },
  {
    // not "most older people", "more and more older people"
    wrong: /\b(more(?= \w+er\b(?! people\b| [a-z]{3,}s\b))|most(?= \w+est\b)) ([a-z]+)\b/,
    right(more, word) {
      if (/^(better|best)$/.test(word!)) return word;
      const base = withoutEr(word!);
      return base && (isWord(word!) ? word : `${more} ${base}`);
    },
  },
  {
    // "My teacher he met" is not complete, so a verb has to follow.
    wrong: new RegExp(
      `(?<=^\\s*)(my (?:best |little |big )?[a-z]+) (?:he|she)(?= (?:is|was|has|can|will|often|always|${anyVerb}|${anyThird})\\b)`,
    ),
    right(who) {
      const word = wordOf(who!.split(' ').at(-1)!);
      return word && ['people', 'jobs', 'animals'].includes(word.topic) && word.partOfSpeech === 'noun'
        ? who
        : undefined;
    },
  },
  {
    wrong: /\ban? (advice|information|homework)(?= (?:about|on|for|to|from|and)\b|$)/,
    right: (thing) => `some ${thing}`,
  },
  {
    // not "Xi'an with"; both "a herb" and "an herb" are correct
    wrong: /(?<!')\b(an?) (?!herb|histor)((?:[AEIOU]?[a-z]|\d)[\w-]+)/,
    right(article, thing) {
      const isOpen = soundsOpen.test(thing!) || (/^[aeiou]/i.test(thing!) && !soundsClosed.test(thing!));
      const better = isOpen ? 'an' : 'a';
      return better === article || small.has(thing!) ? undefined : `${better} ${thing}`;
    },
  },
  {
    wrong:
      /(?<!\b(?:class|grade) )\b(two|three|four|five|six|seven|eight|nine|ten|many) ([a-z]+)(?= and| in| on| at|$)/,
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
  /** The possible corrections. A misspelt word has none. */
  right: string[];
}

/** Names and abbreviations inside a sentence keep their capitals, so that no rule reads "Vitamin A is" or "An Ming". */
const lowered = (sentence: string) => sentence.replace(/^\W*\w+|\bI\b/g, (word) => word.toLowerCase());

/** Finds unknown words and violations of the rules above, as far as this is possible without understanding the text. */
export function slipsIn(written: string): Slip[] {
  // Without the check for the start of a word, a composition of one endless word would need a second.
  const text = written.replace(/(?<!\S)\S+@\S+|\bwww\.\S+/g, '');
  const misspelt = [...text.matchAll(/(?<![\w'])[a-z]{2,}(?![\w'])/g)] // names start with a capital letter
    .map(([word]) => word)
    .filter((word) => !isWord(word));
  const broken = text.split(/[.?!,;:\n"()]+/).flatMap((sentence) => {
    const read = lowered(sentence);
    return rules.flatMap(({ wrong, right }) =>
      [...read.matchAll(new RegExp(wrong, 'g'))].flatMap((match) => {
        const found = sentence.slice(match.index, match.index + match[0].length);
        const better = [right(...match.slice(1)) ?? []].flat().map((one) => one.replace(/\bi\b/g, 'I'));
        if (better.length === 0) return [];
        return [{ wrong: found, right: /^[A-Z]/.test(found) ? better.map(capital) : better }];
      }),
    );
  });
  const all: Slip[] = [...broken, ...misspelt.map((wrong) => ({ wrong, right: [] }))];
  return all
    .filter(
      ({ wrong }, index) =>
        !all.some((one, other) => one.wrong.includes(wrong) && (one.wrong !== wrong || other < index)),
    )
    .toSorted((one, other) => text.indexOf(one.wrong) - text.indexOf(other.wrong));
}
