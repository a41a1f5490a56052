import { expect, test } from 'vitest';
import type { RoomRequest } from '../../contract/records/room.ts';
import { findAccount } from '../accounts/accounts.ts';
import { openDemoAccounts } from '../accounts/demo.ts';
import { layDemoPlans } from '../plans/demo.ts';
import { createPlan } from '../plans/plans.ts';
import { words, type Word } from '../words/index.ts';
import { originsOf } from '../library/groups.ts';
import { libraryCategories } from '../library/libraries.ts';
import { plansOf, sourceFor } from './sources.ts';

await openDemoAccounts();
layDemoPlans();
const { info } = findAccount('13900000001')!;
const source = (request: Partial<RoomRequest>) => sourceFor(request, info);

test.each<[string, Partial<RoomRequest>, string, (word: Word) => boolean]>([
  ['a group', { type_id: '3171' }, '小学低年级组', ({ level }) => level < 3],
  [
    'a group, made harder',
    { type_id: 3171, pcjj_level: '全国级' },
    '小学低年级组',
    ({ level }) => level === 4 || level === 5,
  ],
  [
    'ratings of a library',
    { ciku_type: 'other', ciku_ids: 'topic-food', ciku_ratings: '二级,三级' },
    '美食',
    ({ topic, level }) => topic === 'food' && (level === 2 || level === 3),
  ],
  ['a study plan', { type_id: 3171, plan_id: 11 }, '每天十个新单词', ({ level }) => level < 5],
])('a room plays the words of %s', (_, request, name, fits) => {
  const { name: shown, pick } = source(request);
  expect(shown).toBe(name);
  const picked = pick(12);
  expect(new Set(picked).size).toBe(12);
  expect(picked.filter((word) => !fits(word))).toEqual([]);
});

test.each<[string, type_id: number, grades: string[], ...levels: number[]]>([
  ['a small pupil', 4001, ['2'], 1, 2],
  ['a small pupil in a group above his own', 3172, ['2'], 2],
  ['pupils of different ages', 4001, ['1', '6'], 1, 2, 3, 4],
  ['a pupil in a harder group', 4002, ['3'], 5, 6],
  ['a teacher', 4001, [''], 1, 2, 3, 4],
  ['a pupil who plays with characters', 9004, ['8'], 4],
  ['pupils who play with characters', 9002, ['2', '3'], 1, 2],
])('from a group for many school years, %s gets words near his own year', (_, type_id, grades, ...levels) => {
  const suited = source({ type_id }).suitedTo!(grades);
  expect(suited.levels).toEqual(levels);
  expect(new Set(suited.pick().map(({ level }) => level))).toEqual(new Set(levels));
});

test.each([0, 1, 3])("the pupil's own words come first, %i levels harder too", (harder) => {
  const { isOwn, pick } = source({ plan_id: 11 });
  const all = pick(Infinity, harder);
  const own = all.filter(isOwn);
  expect(own.length).toBeGreaterThan(12);
  expect(new Set(all.slice(0, own.length))).toEqual(new Set(own));
  expect(new Set(all).size).toBe(words.filter(({ byEar }) => byEar).length);
});

test.each<[Partial<RoomRequest>, string]>([
  [{}, '请选择组别'],
  [{ ciku_type: 'other', ciku_ids: 'nothing', ciku_ratings: '一级' }, '请选择组别'],
  [{ ciku_type: 'other', ciku_ids: 'topic-food' }, '请至少选择一个词库等级'],
  [{ plan_id: 12 }, '请选择计划'], // the plan of another pupil
])('no room without words: %j', (request, message) => {
  expect(() => source(request)).toThrow(message);
});

test('a match of word origins has words from one language, chosen or random', () => {
  const offered = originsOf('primary_origin').map(({ dictValue }) => dictValue);
  expect(offered).toContain('French');
  for (const origins of ['French', '']) {
    const picked = source({ matchType: 'cytz', type_id: 4001, origins }).pick(10);
    const found = [...new Set(picked.map(({ origin }) => origin!))];
    expect(found).toHaveLength(1);
    expect(origins ? [origins] : offered).toContain(found[0]);
  }
});

test('every library can be played', () => {
  const libraries = libraryCategories.flatMap(({ value }) => value);
  expect(libraries.filter(({ ratings }) => ratings.length === 0)).toEqual([]);
});

test('the list of plans begins with the newest one', () => {
  const request = { thesaurusId: 'topic-food', rating: [], needClockWordCount: 7, imgUrl: '' };
  createPlan(info.id, { ...request, name: '新计划', wordSort: 'asc' });
  expect(plansOf(info).map(({ name }) => name)).toEqual(['新计划', '每天十个新单词']);
});
