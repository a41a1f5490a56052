/*
 * Maps the addresses of the word library to their pages. Several addresses share one page and
 * differ in the `shelf` they pass, whose values are the keys of `shelves` in shelves.ts; two more
 * share the page for word lists.
 */
import type { Route } from '@/platform/pages/index.ts';

/**
 * The import runs when a route calls the function, so the page's code is not loaded together with
 * this table.
 */
const libraryPage = () => import('./LibraryPage.vue');
const wordListPage = () => import('./WordListPage.vue');

/**
 * The targets in shelves.ts repeat these paths with a leading slash, so a path changed here must
 * change there too.
 */
export const libraryRoutes: Route[] = [
  { path: 'pages/lexicon/lexiconIndex', view: libraryPage, props: { shelf: 'index' } },
  { path: 'pages/lexicon/lexIconHome', view: libraryPage, props: { shelf: 'home' } },
  { path: 'pages/lexicon/lexiconList', view: libraryPage, props: { shelf: 'champions' } },
  { path: 'pages/lexicon/lexiconList_nine', view: libraryPage, props: { shelf: 'others' } },
  { path: 'pages/lexicon/thesaurusPrimaryGroupList', view: libraryPage, props: { shelf: 'primaryGroups' } },
  { path: 'pages/lexicon/wordCategoryList', view: libraryPage, props: { shelf: 'origins' } },
  { path: 'pages/lexicon/babyLexIcon', view: libraryPage, props: { shelf: 'pictureBooks' } },
  {
    path: 'pages/lexicon/babyVocabularyMapDetail',
    view: () => import('./PictureBookPage.vue'),
    landscape: true,
    noScroll: true,
  },
  { path: 'pages/lexicon/lexWordList', view: wordListPage, props: { isOfficial: true }, noScroll: true },
  { path: 'pages/lexicon/nineWordList', view: wordListPage, noScroll: true },
  {
    path: 'pages/lexicon/lexWordDetails',
    view: () => import('./WordPage.vue'),
    noScroll: true,
    standsAlone: true,
  },
  { path: 'pages/lexicon/lexFeedback', view: () => import('./FeedbackPage.vue') },
];
