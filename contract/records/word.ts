import type { Flag } from './user.ts';

/** A word of the bank as word details, word books, plans and libraries show it. */
export interface WordRecord {
  /** The spelling with which the word bank identifies the word, equal in all records of the word. */
  id: string;
  /** All spellings, such as "colour/color". */
  spell: string;
  partofSpeech: string;
  internationalPhoneticAlphabet: string;
  /** Shown when `internationalPhoneticAlphabet` is empty. */
  websterPhoneticAlphabet: string;
  chinesemeaning: string;
  /** The definition and the example in English. */
  def: string;
  exp: string;
  /** The clips of the word, its definition and its example; empty when there is none. */
  purl: string;
  durl: string;
  eurl: string;
  /** The address of a picture; empty when there is none. */
  spellImage: string;
  /** 1 marks a core word. */
  kernel: Flag;
}

/** A word that may come from the pupil's word book, with its entry there. */
export interface BookWord extends WordRecord {
  errorWordId?: string;
  isErrorWord?: Flag;
  /** The key with which the training word book removes the word. */
  word?: string;
}
