import type { ApiResponse } from '@contract/index.ts';
import type { FavouriteKind, MasteryCount } from '@contract/records/plan.ts';
import type { BookWord } from '@contract/records/word.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';

/** A row of a book: a word, a sentence or an article. */
export type BookRow = Partial<BookWord> & { id: string; content?: string; title?: string };

/** The filter of a book. Empty texts match everything. */
export interface BookFilter {
  library: string;
  plan: string;
  text: string;
}

export const pageSize = 25;

export interface BookTab {
  name: string;
  heading: string;
  /** The label before the number of rows. */
  count: string;
  /** The field that a row shows. */
  text: 'spell' | 'word' | 'content' | 'title';
  /** True for a list of words that can still be reviewed. */
  isOpen?: boolean;
  /** The question before a row is removed. */
  question: string;
  load: (
    page: number,
    filter: BookFilter,
  ) => Promise<ApiResponse<{ list: BookRow[]; total: number; count_info?: MasteryCount }>>;
  remove: (row: BookRow) => Promise<ApiResponse<null>>;
}

interface Book {
  title: string;
  tabs: BookTab[];
  removeLabel: string;
  /** A list is loaded again when the pupil swipes to it, and after a row was removed. */
  isFresh?: boolean;
  /** Shows only the lists, without tabs and search. */
  isPlain?: boolean;
}

const words = { heading: '单词清单 | Word List', question: '确认删除该单词吗？', text: 'spell' } as const;
const open = { name: '未掌握', count: '未掌握单词数:', isOpen: true };
const mastered = { name: '已掌握', count: '已掌握单词数：' };

const planWords = (master: '0' | '1'): BookTab => ({
  ...words,
  ...(master === '0' ? open : mastered),
  load: (pageNum, { library, plan, text }) =>
    $http.getErrorZinPlanWordList({
      master,
      pageNum,
      pageSize,
      productFlag: library,
      planId: plan,
      word: text,
    }),
  remove: ({ id }) => $http.delErrWOrdBySpell({ id }),
});

const trainingWords = (master: '2' | '0' | '1'): BookTab => ({
  ...words,
  ...{ 2: { name: '所有词汇', count: '全部单词数：' }, 0: open, 1: mastered }[master],
  load: (page, { text }) => $http.get_train_word_list({ master, page, page_size: pageSize, keyword: text }),
  remove: ({ word = '' }) => $http.delete_user_word({ word }),
});

const favourites = (
  collectType: FavouriteKind,
  texts: Pick<BookTab, 'name' | 'heading' | 'count' | 'text' | 'question'>,
): BookTab => {
  const user_id = () => stored.get('USER_INFO')!.id;
  return {
    ...texts,
    load: (page, { text }) =>
      $http.favoriteList({
        user_id: user_id(),
        page,
        limit: pageSize,
        collectType,
        ...(collectType === 'word' && { master: 0, word: text || undefined }),
      }),
    remove: ({ id }) => $http.unFavoriteItem({ user_id: user_id(), collect_id: id, collectType }),
  };
};

const trainingTabs = [trainingWords('2'), trainingWords('0'), trainingWords('1')];

export const books = {
  plans: { title: '我的生词本', removeLabel: '删除', tabs: [planWords('0'), planWords('1')] },
  training: { title: '训练生词本', removeLabel: '删除', tabs: trainingTabs },
  course: { title: '我的课程', removeLabel: '删除', tabs: trainingTabs, isPlain: true },
  favourites: {
    title: '我的收藏',
    removeLabel: '移除',
    isFresh: true,
    tabs: [
      favourites('word', {
        name: '单词',
        heading: '单词清单 | Word List',
        count: '未掌握单词数:',
        text: 'word',
        question: '确认取消收藏该单词吗？',
      }),
      favourites('sentence', {
        name: '常用短句',
        heading: '短句清单 | Sentences',
        count: '收藏短句总数：',
        text: 'content',
        question: '确认取消收藏该短句吗？',
      }),
      favourites('article', {
        name: '精品文章',
        heading: '文章清单 | Articles',
        count: '收藏文章总数：',
        text: 'title',
        question: '确认取消收藏该文章吗？',
      }),
    ],
  },
} satisfies Record<string, Book>;

export type BookKind = keyof typeof books;
export const bookOf = (kind: BookKind): Book => books[kind];
