import { expect, test } from 'vitest';
import type { LibraryItem, LibraryWordsQuery, WordPageQuery } from '../../contract/records/library.ts';
import { tryAreas } from '../http/testing.ts';
import { lettersPanel } from '../web/letters.ts';
import { words } from '../words/index.ts';
import { libraryArea } from './handlers.ts';
import { categories, morvLibraries, officialLibraries } from './libraries.ts';

const { pupil } = tryAreas(libraryArea);
const { ask, send } = pupil('13900000001');

const query: WordPageQuery = { terminal: 'TAVR_APP', pageNum: 1, pageSize: 200_000, firstType: true };
const look = async (asked: Partial<LibraryWordsQuery>) =>
  (await ask('orlentInfoByPage', { ...query, code: 'pep', ...asked })).spells;

const products = (subTypeCategory: string, activityType = 1) =>
  ask('getAppletsProductList', { subTypeCategory, activityType });

test('every listed library has words', async () => {
  const hub = [
    ...(await ask('getSysDictDataList', { dictType: 'lexIconList' })),
    ...(await ask('getWordNineList')),
  ];
  const others = await ask('getSysDictDataList', { dictType: 'third' });
  const shelves = [...hub, ...others].filter(({ dictValue }) => !['orlent', 'third'].includes(dictValue!));
  const found: LibraryItem[] = [...(await ask('languageOriginList')), ...(await products('pep'))];
  for (const { dictValue, remark } of shelves) {
    const held =
      remark === 'free'
        ? await ask('quavRatingListByFlag', { codes: dictValue! })
        : await products(dictValue!);
    expect(held.length, dictValue).toBeGreaterThan(1);
    found.push(...held);
  }
  const champions = [
    ...(await products('individual_champion_thesaurus')),
    ...(await products('morv_champion_thesaurus', 2)),
  ];
  expect(champions.map(({ flag }) => flag)).toEqual(
    expect.arrayContaining(['LANGUAGE_ORIGIN', 'Morv_Primary_School']),
  );
  for (const { flag } of [...found, ...champions]) {
    if (flag !== 'LANGUAGE_ORIGIN') expect((await look({ code: flag })).length, flag).toBeGreaterThan(3);
  }
  for (const { id } of await ask('primarySchoolList'))
    expect((await ask('orlentInfoByIdPage', { ...query, id })).spells.length).toBeGreaterThan(3);
});

test('no two libraries have the same words', () => {
  const all = [...officialLibraries, ...morvLibraries, ...categories.flatMap(({ libraries }) => libraries)];
  const contents = all.map(({ fits }) =>
    words
      .filter(fits)
      .map(({ spelling }) => spelling)
      .join(),
  );
  expect(new Set(contents).size).toBe(all.length);
});

test('a list can be filtered by letter, text and core words, and comes in pages', async () => {
  const all = await look({});
  const spellings = all.map(({ spell }) => spell.toLowerCase());
  expect(spellings).toEqual(spellings.toSorted((one, other) => one.localeCompare(other, 'en')));

  const onlyC = await look({ initial: 'C' });
  expect(onlyC).toEqual(all.filter(({ spell }) => /^c/i.test(spell)));
  const core = await look({ initial: 'C', kernel: true });
  expect(core).toEqual(onlyC.filter(({ kernel }) => kernel === 1));
  expect(core.length).toBeLessThan(onlyC.length);
  const other = (await ask('nineWordListByIdPage', { ...query, code: 'pep', initial: 'C', kernel: true }))
    .spells;
  expect(other).toEqual(onlyC);

  const found = (await look({ spell: 'Ear' })).map(({ spell }) => spell);
  const later = found.findIndex((spell) => !spell.startsWith('ear'));
  expect(later).toBeGreaterThan(0);
  expect(found.slice(later).filter((spell) => spell.startsWith('ear') || !spell.includes('ear'))).toEqual([]);

  expect(await look({ pageNum: 2, pageSize: 20 })).toEqual(all.slice(20, 40));
  expect(await look({ pageNum: 99, pageSize: 20 })).toEqual([]);
});

test('a word is found by its id and by both spellings, and the desk shows a reported fault', async () => {
  const [colour] = await look({ code: 'orlent', spell: 'color' });
  expect(colour, 'only what lists show').toEqual({ id: 'colour', spell: 'colour/color', kernel: 0 });
  const whole = await ask('getWordInfo', { id: colour!.id });
  expect(whole).toMatchObject({ ...colour!, chinesemeaning: '颜色' });
  expect(await ask('getWordInfo', { id: colour!.spell })).toEqual(whole);
  expect(await send('getWordInfo', { id: 'zzz' })).toMatchObject({ code: 400 });

  await ask('wordFeedback', { wordId: 'colour', types: ['def', 'exp'], describe: '例句里的单词看不懂' });
  expect(lettersPanel.lines!()[0]).toBe('colour (definition, example): 例句里的单词看不懂 (林小雨)');
  const other = pupil('13900000002');
  for (let count = 0; count < 60; count++)
    await other.ask('wordFeedback', { wordId: 'colour', types: [], describe: String(count) });
  expect(lettersPanel.lines!(), 'one user cannot push out the letters of others').toHaveLength(50);
  expect(lettersPanel.lines!().at(-1)).toContain('林小雨');
  const odd = { wordId: 'colour', types: null as never, describe: '' };
  expect(await send('wordFeedback', odd)).toMatchObject({ code: 400 });
});
