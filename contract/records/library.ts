import type { DictItem } from './home.ts';
import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';
import type { WordRecord } from './word.ts';

/**
 * A row of the library lists: an entry of the dictionary, a product, a group or a category. Its name is the first
 * there is of `dictLabel`, `productName` and `name`. Pages hand it on whole, as `wordModel`.
 */
export interface LibraryItem extends Partial<DictItem> {
  productEngName?: string;
  imgUrl?: string;
  subImgUrl?: string;
  /** Only the libraries of exams have these two. */
  isDelete?: Flag;
  state?: boolean;
}

/** A word as the lists of libraries show it. */
export type ListedWord = Pick<WordRecord, 'id' | 'spell' | 'kernel'>;

/** Which words of a library to list. Pages are counted from 1. */
export interface WordPageQuery {
  terminal: 'TAVR_APP';
  pageNum: number;
  pageSize: number;
  /** True until the user changes anything. */
  firstType: boolean;
  /** True for core words only. */
  kernel?: true | null;
  /** A capital letter; empty for all. */
  initial?: string;
  /** What the spelling has to hold. */
  spell?: string;
}
/** Libraries are asked for by their `flag`, the groups of the primary school by their `id`. */
export type LibraryWordsQuery = WordPageQuery & { code?: string };
export type GroupWordsQuery = WordPageQuery & { id?: string };

/** Opens a word's details, as `wordDict`. With a `flag` they show its picture and what it means in Chinese. */
export interface WordDictRef {
  wordId: Numeric;
  type: 'normal';
  flag?: string;
}

export interface WordFeedback {
  describe: string;
  /** What is wrong: the word, its definition or its example. */
  types: ('spell' | 'def' | 'exp')[];
  wordId: Numeric;
}
