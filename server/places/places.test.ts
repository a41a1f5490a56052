import { expect, test } from 'vitest';
import { areaIndex, areaNamed, areas, areaTree } from './areas.ts';
import { fullNameOf, organisationsIn, schoolsIn } from './schools.ts';

test.each([
  ['厦门市', 'X', '福建省'],
  ['长沙市', 'C', '湖南省'],
  ['重庆市', 'C', undefined],
  ['安徽省', 'A', undefined],
  ['遵义市', 'Z', '贵州省'],
  ['亳州市', 'B', '安徽省'],
  ['柳州市', 'L', '广西壮族自治区'],
  ['马鞍山市', 'M', '安徽省'],
  ['日照市', 'R', '山东省'],
  ['三亚市', 'S', '海南省'],
])('%s is found under %s', (name, letter, province) => {
  const found = areaIndex[letter]!.filter((area) => area.name === name);
  expect(found).toEqual([
    expect.objectContaining({ pid: province ? areaNamed(province)!.areaId : '0', initialLetter: letter }),
  ]);
});

test('every area is in the index once', () => {
  expect(Object.values(areaIndex).flat()).toHaveLength(areas.length);
  expect(new Set(areas.map(({ areaId }) => areaId)).size).toBe(areas.length);
  expect(Object.keys(areaIndex).join('')).toBe('ABCDEFGHJKLMNPQRSTWXYZ');
});

test('every district that can be chosen has schools and organisations, each with an id of its own', () => {
  const cities = areaTree.flatMap((province) => province.areas!);
  const districts = cities.flatMap((city) => city.areas!);
  expect(cities.filter((city) => city.areas!.length === 0)).toEqual([]);
  for (const listOf of [schoolsIn, organisationsIn]) {
    const lists = districts.map(({ areaId }) => listOf(areaId));
    expect(Math.min(...lists.map(({ length }) => length))).toBeGreaterThan(2);
    const ids = lists.flat().map(({ id }) => id);
    expect(new Set(ids).size).toBe(ids.length);
  }
  expect(schoolsIn('110105').map(({ schoolName }) => schoolName)).toContain('向阳小学');
  expect(schoolsIn('')).toEqual([]);
  expect(['1101050', '1101059', ''].map(fullNameOf)).toEqual(['北京市朝阳区 向阳小学', undefined, undefined]);
});
