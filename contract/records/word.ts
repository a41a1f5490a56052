import type { Flag } from './user.ts';

/** A word of the bank as word details, word books, plans and libraries show it. */
export interface WordRecord {
  /** The spelling that everybody knows: the same word has it wherever it turns up. */
  id: string;
  /** Both spellings where there are two: "colour/color". */
  spell: string;
  partofSpeech: string;
  internationalPhoneticAlphabet: string;
  /** Shown where the former is empty. */
  websterPhoneticAlphabet: string;
  chinesemeaning: string;
  /** The definition and the example in English. */
  def: string;
  exp: string;
  /** The clips of the word, its definition and its example; empty when there is none. */
  purl: string;
  durl: string;
  eurl: string;
  /** A picture; empty when there is none. */
  spellImage: string;
  /** 1 marks a core word. */
  kernel: Flag;
}

/** A word that comes from the pupil's word book, and its entry there. */
export interface BookWord extends WordRecord {
  errorWordId?: string;
  isErrorWord?: Flag;
  /** What the book of training words removes it by. */
  word?: string;
}
