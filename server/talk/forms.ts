import { words, type Word } from '../words/index.ts';

const irregular: Record<string, string> = {
  child: 'children',
  foot: 'feet',
  goose: 'geese',
  half: 'halves',
  knife: 'knives',
  leaf: 'leaves',
  life: 'lives',
  man: 'men',
  mouse: 'mice',
  ox: 'oxen',
  person: 'people',
  quiz: 'quizzes',
  scarf: 'scarves',
  shelf: 'shelves',
  stomach: 'stomachs',
  thief: 'thieves',
  tooth: 'teeth',
  wife: 'wives',
  wolf: 'wolves',
  woman: 'women',
};
/** Nouns whose plural is the same as the singular. */
const unchanging = new Set(['fish', 'sheep', 'deer', 'reindeer', 'cattle', 'aircraft', 'people', 'clothes']);

/** The plural of a noun: dogs, boxes, cities. */
export function pluralOf(thing: string) {
  const [, start = '', last = thing] =
    /^(.* |police|fire|snow|post|business|fisher|gentle|sales|weather|chair|French|grand|house|book|gold|super)?(\w+)$/.exec(
      thing,
    ) ?? [];
  if (unchanging.has(last) || /[^s]s$/.test(last)) return thing;
  if (irregular[last]) return start + irregular[last];
  if (/[^aeiou]y$/.test(thing)) return `${thing.slice(0, -1)}ies`;
  return (
    thing +
    (/(s|x|z|ch|sh|[^aeiou]o)$/.test(thing) &&
    !/(photo|piano|kilo|kimono|avocado|taco|burrito|armadillo|gecko|judo)$/.test(thing)
      ? 'es'
      : 's')
  );
}

/** The "-ing" form of a verb: swimming, dancing, reading. */
export function doing(verb: string) {
  if (verb.endsWith('ie')) return `${verb.slice(0, -2)}ying`;
  if (/.[^aeiou]e$|ue$/.test(verb)) return `${verb.slice(0, -1)}ing`;
  const doubles =
    /^[^aeiou]*[aeiou][^aeiouwxy]$|^(begin|forbid|forget|quit|equip|admit|permit|commit|submit|refer|prefer|occur|regret|control)$/.test(
      verb,
    );
  return `${verb}${doubles ? verb.at(-1) : ''}ing`;
}

export const withArticle = (thing: string) => `${/^[aeiou]/i.test(thing) ? 'an' : 'a'} ${thing}`;

/** All forms of a word that a pupil may use. */
function formsOf({ spelling, partOfSpeech, topic }: Word) {
  const form = spelling.toLowerCase();
  if (topic === 'weather') return [form, `${form}s`, doing(form)]; // it is raining
  if (partOfSpeech === 'noun') return [form, pluralOf(form)];
  return partOfSpeech === 'verb' ? [form, doing(form), `${form}s`, `${form}ed`] : [form];
}

let byForm: Map<string, Word> | undefined;

/**
 * Finds the word of the bank for "dogs" or "swimming". If the form is also a word of its own, that word is returned.
 */
export function wordOf(form: string) {
  byForm ??= new Map([
    ...words.flatMap((word) => formsOf(word).map((one) => [one, word] as const)),
    ...words.flatMap((word) =>
      [word.otherSpelling ?? word.spelling, word.spelling].map((one) => [one.toLowerCase(), word] as const),
    ),
  ]);
  return byForm.get(form);
}
