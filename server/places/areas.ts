import { areaList, useCascaderAreaData } from '@vant/area-data';
import type { AreaIndex, AreaInfo, AreaNode } from '../../contract/records/places.ts';

/** For each letter, the first character in the order of pronunciation. No syllable begins with I, U or V. */
const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ'];
const firsts = [...'阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七然撒它穵夕丫帀'];
const { compare } = new Intl.Collator('zh-CN');

/** Characters with two pronunciations, where place names have the less common one. */
const exceptions: Record<string, string> = { 厦: 'X', 长: 'C' };

const initialOf = (name: string) =>
  exceptions[name[0]!] ?? letters[firsts.findLastIndex((first) => compare(first, name) <= 0)]!;

const { province_list: provinces, city_list: cities } = areaList;
const area = (areaId: string, name: string, pid: string): AreaInfo => ({
  areaId,
  name,
  pid,
  initialLetter: initialOf(name),
});
const provinceIdOf = (id: string) => `${id.slice(0, 2)}0000`;

/** All provinces and their cities. A city that is also a province appears only once. */
export const areas: AreaInfo[] = [
  ...Object.entries(provinces).map(([id, name]) => area(id, name, '0')),
  ...Object.entries(cities)
    .filter(([id, name]) => provinces[provinceIdOf(id)] !== name && !/^县$|直辖/.test(name))
    .map(([id, name]) => area(id, name, provinceIdOf(id))),
].toSorted((one, two) => compare(one.initialLetter, two.initialLetter) || compare(one.name, two.name));

export const areaIndex: AreaIndex = Object.fromEntries(
  letters
    .map((letter) => [letter, areas.filter(({ initialLetter }) => initialLetter === letter)] as const)
    .filter(([, list]) => list.length > 0),
);

const nodeOf = ({ value, text, children }: ReturnType<typeof useCascaderAreaData>[number]): AreaNode => ({
  areaId: value,
  name: text,
  areas: children?.map(nodeOf),
});

/** All provinces with their cities and districts. */
export const areaTree = useCascaderAreaData().map(nodeOf);

export const areaNamed = (name: string) => areas.find((one) => one.name === name);

export const popularCities = '北京市 上海市 广州市 深圳市 成都市 杭州市 南京市 武汉市 西安市 重庆市'
  .split(' ')
  .map((name) => areaNamed(name)!);
