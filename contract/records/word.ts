/** A word of the bank as word details, word books and libraries show it. */
export interface WordRecord {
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
}
