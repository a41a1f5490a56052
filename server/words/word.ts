export type PartOfSpeech =
  'noun' | 'verb' | 'adjective' | 'adverb' | 'pronoun' | 'preposition' | 'conjunction' | 'number';

/**
 * The language that English took the word from: "restaurant" is French, though its root is Latin.
 * "Old English" words have been there from the start; "English" ones were made later out of English parts or
 * names (playground, sandwich). New words of science made of Greek parts count as Greek (telephone).
 */
export type Origin =
  | 'Old English'
  | 'English'
  | 'Old Norse'
  | 'French'
  | 'Latin'
  | 'Greek'
  | 'Italian'
  | 'Spanish'
  | 'Dutch'
  | 'German'
  | 'Arabic'
  | 'Hindi'
  | 'Malay'
  | 'Chinese'
  | 'Japanese';

export type Topic =
  | 'animals'
  | 'food'
  | 'body'
  | 'home'
  | 'people'
  | 'nature'
  | 'weather'
  | 'clothes'
  | 'school'
  | 'play'
  | 'travel'
  | 'city'
  | 'jobs'
  | 'time'
  | 'numbers'
  | 'art'
  | 'science'
  | 'actions'
  | 'describing'
  | 'feelings'
  | 'grammar';

/** From the first words of primary school (1) to lower secondary school (6). */
export type Level = 1 | 2 | 3 | 4 | 5 | 6;

/**
 * A word of the bank. Pupils hear it and write it, so the bank has no word that sounds like another everyday
 * word (sun, son), that is said in two ways (wind), or that British and American spelling write apart (color).
 */
export interface Word {
  spelling: string;
  partOfSpeech: PartOfSpeech;
  /** American, as the spoken clips are: IPA between slashes, with the main stress and any stress before it. */
  phonetics: string;
  chinese: string;
  topic: Topic;
  origin: Origin;
  /** Read aloud as a hint: neither the word nor a relative of it may occur. */
  definition: string;
  /** Read aloud, and shown with a gap: the word occurs once, spelled just so. */
  example: string;
  /** An icon of the set "fluent-emoji-flat", for words that a picture shows beyond doubt. */
  picture?: string;
  level: Level;
}

/** One row of a level's list. */
export type Row = Omit<Word, 'level'>;

export function word(
  spelling: string,
  partOfSpeech: PartOfSpeech,
  phonetics: string,
  chinese: string,
  topic: Topic,
  origin: Origin,
  texts: Pick<Row, 'definition' | 'example' | 'picture'>,
): Row {
  return { spelling, partOfSpeech, phonetics, chinese, topic, origin, ...texts };
}
