import type { DictItem } from './home.ts';
import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';
import type { WordRecord } from './word.ts';

/**
 * A row of the library lists: an entry of the dictionary, a product, a group or a category. Its name is the first
 * non-empty one of `dictLabel`, `productName` and `name`. Pages pass the whole row on as `wordModel`.
 */
export interface LibraryItem extends Partial<DictItem> {
  productEngName?: string;
  imgUrl?: string;
  subImgUrl?: string;
  /** Only libraries for exams have these two fields. */
  isDelete?: Flag;
  state?: boolean;
}

/** A word as the lists of libraries show it. */
export type ListedWord = Pick<WordRecord, 'id' | 'spell' | 'kernel'>;

/** The filter for a library's word list. Pages are counted from 1. */
export interface WordPageQuery {
  terminal: 'TAVR_APP';
  pageNum: number;
  pageSize: number;
  /** True until the user changes the filter. */
  firstType: boolean;
  /** True for core words only. */
  kernel?: true | null;
  /** A capital letter; empty for all. */
  initial?: string;
  /** A text that the spelling must contain. */
  spell?: string;
}
/** `code` is the `flag` of a library, and `id` below that of a primary school group. */
export type LibraryWordsQuery = WordPageQuery & { code?: string };
export type GroupWordsQuery = WordPageQuery & { id?: string };

/** The query value `wordDict` of the word page. With a `flag`, the page shows the picture and the Chinese meaning. */
export interface WordDictRef {
  wordId: Numeric;
  type: 'normal';
  flag?: string;
}

export interface WordFeedback {
  describe: string;
  /** The faulty parts: the word, its definition or its example. */
  types: ('spell' | 'def' | 'exp')[];
  wordId: Numeric;
}
