export const partsOfSpeech = [
  'noun',
  'verb',
  'adjective',
  'adverb',
  'pronoun',
  'preposition',
  'conjunction',
  'number',
  'exclamation',
  'article',
] as const;
export type PartOfSpeech = (typeof partsOfSpeech)[number];

/**
 * The language that English took the word from: "restaurant" is French, though its root is Latin.
 * "Old English" words have been there from the start; "English" ones were made later out of English parts or
 * names (playground, sandwich). New words of science made of Greek parts count as Greek (telephone).
 */
export const origins = [
  'Old English',
  'English',
  'Old Norse',
  'French',
  'Latin',
  'Greek',
  'Italian',
  'Spanish',
  'Dutch',
  'German',
  'Arabic',
  'Hindi',
  'Malay',
  'Chinese',
  'Japanese',
] as const;
export type Origin = (typeof origins)[number];

export const topics = [
  'animals',
  'food',
  'body',
  'home',
  'people',
  'nature',
  'weather',
  'clothes',
  'school',
  'play',
  'travel',
  'city',
  'jobs',
  'time',
  'numbers',
  'art',
  'science',
  'actions',
  'describing',
  'feelings',
  'grammar',
] as const;
export type Topic = (typeof topics)[number];

/** The exams at the end of lower (zk) and of upper secondary school (gk) that ask for the word. */
export const exams = ['zk', 'gk'] as const;
export type Exam = (typeof exams)[number];

/** From the first words of primary school (1) over lower secondary school (5, 6) to the last year of all (8). */
export const levels = [1, 2, 3, 4, 5, 6, 7, 8] as const;
export type Level = (typeof levels)[number];

/** A word of the bank. Where it has several meanings, all that is said here is about one of them. */
export interface Word {
  spelling: string;
  /** How others write the same word: "color" for "colour". */
  otherSpelling?: string;
  /** Another word of the bank that cannot be told from it by ear. */
  soundsLike?: string;
  /**
   * Whether a pupil who only hears the word can know how to write it. He cannot if another one sounds like it (sun,
   * son), if there are two spellings, or if it takes more than small letters (Monday, ice cream).
   */
  byEar: boolean;
  partOfSpeech: PartOfSpeech;
  /** American, as the spoken clips are: IPA between slashes, with the main stress and any stress before it. */
  phonetics: string;
  chinese: string;
  topic: Topic;
  /** Only where it is certain. */
  origin?: Origin;
  exams: Exam[];
  /** The word's place among all words by how often they are used, more or less: small numbers are common words. */
  rank: number;
  /** Read aloud as a hint: neither the word nor a relative of it may occur. */
  definition: string;
  definitionChinese: string;
  /** Read aloud, and shown with a gap: the word occurs once, spelled just so. */
  example: string;
  exampleChinese: string;
  /** An icon of the set "fluent-emoji-flat", for words that a picture shows beyond doubt. */
  picture?: string;
  level: Level;
}
