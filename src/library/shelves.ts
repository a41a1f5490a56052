/*
 * Describes the lists of the word library by a title, a request and the page to which a row leads.
 * A row's target carries the row itself as `wordModel` or a product code, and the function for the
 * next list reads it from its query to choose title and request. So the pupil moves from list to
 * list until a target opens a page of words. `hubShelf` and `loadPackages` are the parts offered
 * to other features.
 */
import type { ApiResponse } from '@contract/index.ts';
import type { LibraryItem } from '@contract/records/library.ts';
import { $http } from '@/core/http.ts';
import { changed } from '@/core/reply.ts';
import { $statusCode } from '@/core/settings.ts';
import { readJson, type Address, type Params, type Query } from '@/platform/pages/index.ts';

type Target = [address: Address, params?: Params];

/** A list of libraries, or of the parts of a library. */
export interface Shelf {
  title: string;
  /**
   * Resolves to the whole reply with its code, so a caller can tell a failure from an empty list.
   */
  load: () => Promise<ApiResponse<LibraryItem[]>>;
  /** Where a row leads to. */
  target: (item: LibraryItem) => Target;
  /** Shows rows of plain text under this heading, for categories without pictures. */
  heading?: [name: string, enName: string];
}

const dictionary = (dictType: string) => $http.getSysDictDataList({ dictType });
/**
 * The default also applies when undefined is passed, which `champions` relies on for a library
 * without an entry in its table.
 */
const products = (subTypeCategory: string, activityType = $statusCode.activityType) =>
  $http.getAppletsProductList({ activityType, subTypeCategory });

const openWords = (wordModel: LibraryItem, wordType: 'product' | 'lexicon' = 'product'): Target => [
  '/pages/lexicon/lexWordList',
  { wordModel, wordType },
];
const openOtherWords = (wordModel: LibraryItem): Target => ['/pages/lexicon/nineWordList', { wordModel }];

/**
 * The activity type with which a library's products are requested. The keys also decide what the
 * official home list shows: a library without an entry here does not appear there.
 */
const champions: Record<string, number> = {
  individual_champion_thesaurus: $statusCode.activityType,
  morv_champion_thesaurus: $statusCode.activityMorvType,
};

/** The libraries that the hub shows to pupils. */
export const hubShelf = {
  async load() {
    const entries = await dictionary('lexIconList');
    // A failed first reply is returned as it is, and the exams are not requested at all.
    if (entries.code !== 200) return entries;
    return changed($http.getWordNineList(), (exams) => [...entries.data, ...exams]);
  },
  target(item: LibraryItem): Target {
    // The flag decides before the dictValue, so an item with 'gre' and 'orlent' opens its words
    // and not the home list.
    if (item.flag === 'gre' || item.flag === 'postgraduate') return openOtherWords(item);
    return item.dictValue === 'orlent' || item.dictValue === 'third'
      ? ['/pages/lexicon/lexIconHome', { productCode: item.dictValue }]
      : ['/pages/lexicon/lexiconList_nine', { wordModel: item }];
  },
};

/** The packages that the organiser has put together for his competitions. */
export const loadPackages = () =>
  changed(products('reserve_package'), (packages) =>
    packages.map((one) => ({ ...one, dictName: one.productEngName })),
  );

/**
 * Fixed rows that stand before the exams from the server. `index` recognises them by `flag` and
 * passes it on as productCode, so 'quav' must stay the same as in the check of `home`.
 */
const officialEntries: LibraryItem[] = [
  { flag: 'orlent', name: 'Orlent官方备赛词库', id: '001', isDelete: 0, state: true },
  { flag: 'quav', name: 'Quav官方词库', id: '002', isDelete: 0, state: true },
];

/** The lists of the library pages. Each function gets the query of its page. */
export const shelves = {
  index: () => ({
    title: '英语词库',
    load: () => changed($http.getWordNineList(), (exams) => [...officialEntries, ...exams]),
    // A row with the flag of a fixed entry opens a list of libraries; other rows are exams and
    // open their words directly.
    target: (item) =>
      officialEntries.some(({ flag }) => flag === item.flag)
        ? ['/pages/lexicon/lexIconHome', { productCode: item.flag }]
        : openOtherWords(item),
  }),

  /** The organiser's libraries, or those of others, such as the partner "quav". */
  home: ({ productCode = '' }) =>
    ['third', 'quav'].includes(productCode)
      ? {
          title: '英语词库',
          load: () => dictionary('third'),
          target: (wordModel) => ['/pages/lexicon/lexiconList_nine', { wordModel }],
        }
      : {
          title: '英语词库',
          // Of 'baby_thesaurus', 'morv_champion_thesaurus' and 'individual_champion_thesaurus' the
          // last two stay. An entry without a dictValue counts as '' and is dropped.
          load: () =>
            changed(dictionary('tavr_champion_thesaurus'), (all) =>
              all.filter(({ dictValue = '' }) => dictValue in champions),
            ),
          target: (wordModel) => ['/pages/lexicon/lexiconList', { wordModel }],
        },

  champions({ wordModel }) {
    // The row that was tapped in the list before, as JSON text. If it yields nothing, the title
    // falls back to the general one and the dictValue is empty.
    const { dictLabel, dictValue = '' } = readJson<LibraryItem>(wordModel) ?? {};
    return {
      title: dictLabel ?? '英语词库',
      load: () => products(dictValue, champions[dictValue]),
      target(item) {
        // Two kinds of rows lead to a further list instead of words. The origins need no
        // parameters, as their list does not depend on the row; the primary school groups take
        // their title from it.
        if (item.flag === 'LANGUAGE_ORIGIN') return ['/pages/lexicon/wordCategoryList'];
        return item.flag === 'Morv_Primary_School'
          ? ['/pages/lexicon/thesaurusPrimaryGroupList', { wordModel: item }]
          : openWords(item);
      },
    };
  },

  others({ wordModel }) {
    const { dictLabel, dictValue = '', remark } = readJson<LibraryItem>(wordModel) ?? {};
    return {
      title: dictLabel ?? '英语词库',
      // Free libraries come from an operation of their own, which takes the dictValue as `codes`.
      // For the rest the default activity type applies, even for a library in the `champions`
      // table.
      load: () =>
        remark === 'free' ? $http.quavRatingListByFlag({ codes: dictValue }) : products(dictValue),
      target: openOtherWords,
    };
  },

  primaryGroups: ({ wordModel }) => ({
    title: readJson<LibraryItem>(wordModel)?.productName ?? '英语词库',
    load: () => $http.primarySchoolList(),
    // The groups are passed with the word type 'lexicon', unlike the product rows of the other
    // lists.
    target: (group) => openWords(group, 'lexicon'),
  }),

  origins: () => ({
    title: '词源词库',
    heading: ['词源分类', 'Etymology classification'],
    load: () => $http.languageOriginList(),
    target: (origin) => openWords(origin),
  }),

  pictureBooks: () => ({
    title: 'BABY词库',
    // Set after the spread, so the English product name replaces a dictName that the book may
    // already have.
    load: () =>
      changed($http.babyList(), (books) => books.map((book) => ({ ...book, dictName: book.productEngName }))),
    // Picture books have a landscape page of their own, so they do not go through `openWords`.
    target: (wordModel) => ['/pages/lexicon/babyVocabularyMapDetail', { wordModel, wordType: 'product' }],
  }),
} satisfies Record<string, (query: Query) => Shelf>;
