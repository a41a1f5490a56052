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
 * The language from which English has taken the word: "restaurant" is French, though its root is Latin. "Old English"
 * words have always been in the language. "English" words were formed later from English parts or names (playground,
 * sandwich). Scientific words made of Greek parts count as Greek (telephone).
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

/** The exams that require the word, at the end of lower (zk) and upper (gk) secondary school. */
export const exams = ['zk', 'gk'] as const;
export type Exam = (typeof exams)[number];

/**
 * From the start of primary school (1) to the last year of upper secondary school (8). Lower secondary school has 5 and
 * 6.
 */
export const levels = [1, 2, 3, 4, 5, 6, 7, 8] as const;
export type Level = (typeof levels)[number];

/** A word of the bank. If the word has several meanings, all fields are about the same one. */
export interface Word {
  spelling: string;
  /** Another spelling of the same word: "color" for "colour". */
  otherSpelling?: string;
  /** Another word of the bank that sounds the same. */
  soundsLike?: string;
  /**
   * Whether a pupil who only hears the word can know its spelling. This is false if another word sounds the same (sun,
   * son), if there are two spellings, or if the word needs more than small letters (Monday, ice cream).
   */
  byEar: boolean;
  partOfSpeech: PartOfSpeech;
  /** American IPA between slashes, like the recordings, with the main stress and any stress before it. */
  phonetics: string;
  chinese: string;
  topic: Topic;
  /** Set only if it is certain. */
  origin?: Origin;
  exams: Exam[];
  /** The approximate position among all words by frequency. Common words have small numbers. */
  rank: number;
  /** Read aloud as a hint, so it must contain neither the word nor a related one. */
  definition: string;
  definitionChinese: string;
  /** Read aloud, and shown with a gap, so it contains the word exactly once with the same spelling. */
  example: string;
  exampleChinese: string;
  /** An icon of the set "fluent-emoji-flat", for words that a picture shows clearly. */
  picture?: string;
  level: Level;
}
