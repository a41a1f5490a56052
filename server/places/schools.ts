import { areaList } from '@vant/area-data';
import type { Organisation, School } from '../../contract/records/places.ts';
import { organisations } from '../competition/points.ts';

const districts = new Map(Object.entries(areaList.county_list));

const kinds = ['实验小学', '第一小学', '第二小学', '中心小学', '外国语学校', '实验中学', '第一中学'];

/**
 * Add a school here. Its id is the code of its district, the first six digits of a local identity card, and a number
 * from 10 on that no other school of the district has. Users keep the id in their profiles, so it must never change.
 */
const named: School[] = [{ id: '1101050', schoolName: '向阳小学' }];

const districtOf = (schoolId: string) => schoolId.slice(0, 6);

/** The schools of a district. Those from `named` come first. */
export function schoolsIn(areaId: string): School[] {
  const district = districts.get(areaId);
  if (!district) return [];
  return [
    ...named.filter(({ id }) => districtOf(id) === areaId),
    ...kinds.map((kind, place) => ({ id: `${areaId}${place + 1}`, schoolName: district + kind })),
  ];
}

/** The name of a school with its city, since districts of several cities share a name. */
export function fullNameOf(schoolId: string) {
  const areaId = districtOf(schoolId);
  const school = schoolsIn(areaId).find(({ id }) => id === schoolId);
  return (
    school &&
    `${areaList.city_list[`${areaId.slice(0, 4)}00`] ?? ''}${districts.get(areaId)} ${school.schoolName}`
  );
}

/** The organisations' branches in a district; without a district, the organisations themselves. */
export function organisationsIn(areaId: string): Organisation[] {
  const district = districts.get(areaId);
  return organisations.map(({ id, name }) =>
    district ? { id: `${areaId}${id}`, name: `${name}（${district}）` } : { id: String(id), name },
  );
}
