/*
 * Checks which request a library list sends and which page its rows open. A proxy takes the place
 * of `$http`: it records the name and data of an operation and answers with the same three
 * libraries, so the tests compare `asked` with the expected request.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { LibraryItem } from '@contract/records/library.ts';
import { hubShelf, shelves } from './shelves.ts';

/** The requests that were sent. */
const asked = vi.hoisted(() => [] as unknown[][]);
/**
 * The first has no activity type in shelves.ts, so the official home list must drop it and keep
 * slice(1).
 */
const champions = ['baby_thesaurus', 'morv_champion_thesaurus', 'individual_champion_thesaurus'];
// Vitest moves this call above the imports, which is why `asked` is made with vi.hoisted.
// `champions` needs no such care, as it is read only when a request runs.
vi.mock('@/core/http.ts', () => ({
  $http: new Proxy(
    {},
    {
      get: (_, name) => async (data: unknown) => {
        asked.push([name, data]);
        return { code: 200, data: champions.map((dictValue) => ({ dictValue })) };
      },
    },
  ),
}));
// Emptied in place, because the mock keeps pushing to this same array.
beforeEach(() => void (asked.length = 0));

const leadsTo = (target: unknown[]) => (target[0] as string).replace('/pages/lexicon/', '');

// The first row has both a flag and a dictValue that lead somewhere; the flag must win.
test.each<[LibraryItem, string]>([
  [{ flag: 'gre', dictValue: 'orlent' }, 'nineWordList'],
  [{ flag: 'postgraduate' }, 'nineWordList'],
  [{ dictValue: 'orlent' }, 'lexIconHome'],
  [{ dictValue: 'third' }, 'lexIconHome'],
  [{ dictValue: 'CET', flag: 'exam-zk' }, 'lexiconList_nine'],
])('the hub opens %o in %s', (item, page) => expect(leadsTo(hubShelf.target(item))).toBe(page));

// Without a product code the official libraries appear, and 'quav' shares the list of 'third'.
test.each([
  ['orlent', 'tavr_champion_thesaurus', champions.slice(1), 'lexiconList'],
  [undefined, 'tavr_champion_thesaurus', champions.slice(1), 'lexiconList'],
  ['third', 'third', champions, 'lexiconList_nine'],
  ['quav', 'third', champions, 'lexiconList_nine'],
])('the libraries of %s are those of %s', async (productCode, dictType, values, page) => {
  const { load, target } = shelves.home({ productCode });
  const { data: found } = await load();
  expect(asked).toEqual([['getSysDictDataList', { dictType }]]);
  expect(found.map(({ dictValue }) => dictValue)).toEqual(values);
  expect(leadsTo(target(found[0]!))).toBe(page);
});

// The last column is the expected activity type; undefined stands for the request by codes. The
// same library is asked for with 2 among the champions, but with the default 1 among the others.
test.each([
  ['champions', { dictValue: 'morv_champion_thesaurus' }, 'getAppletsProductList', 2],
  ['champions', { dictValue: 'individual_champion_thesaurus' }, 'getAppletsProductList', 1],
  ['others', { dictValue: 'morv_champion_thesaurus' }, 'getAppletsProductList', 1],
  ['others', { dictValue: 'quav', remark: 'free' }, 'quavRatingListByFlag', undefined],
] as const)('%s of %o come from %s', async (shelf, library, operation, activityType) => {
  await shelves[shelf]({ wordModel: JSON.stringify(library) }).load();
  const { dictValue } = library;
  const request = activityType ? { activityType, subTypeCategory: dictValue } : { codes: dictValue };
  expect(asked).toEqual([[operation, request]]);
});
