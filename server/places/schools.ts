import { areaList } from '@vant/area-data';
import type { Organisation, School } from '../../contract/records/places.ts';
import { organisations } from '../competition/points.ts';

const districts = new Map(Object.entries(areaList.county_list));

const kinds = ['实验小学', '第一小学', '第二小学', '中心小学', '外国语学校', '实验中学', '第一中学'];

/** Schools that are known by names of their own, by their districts. */
const named = new Map([['110105', '向阳小学']]);

/** The schools of a district. Their ids follow from it, and stay the same. */
export function schoolsIn(areaId: string): School[] {
  const district = districts.get(areaId);
  if (!district) return [];
  const own = named.get(areaId);
  const ruled = kinds.map((kind, place) => ({
    id: `${areaId}${place + 1}`,
    schoolName: district + kind,
  }));
  return own ? [{ id: `${areaId}0`, schoolName: own }, ...ruled] : ruled;
}

/** The branches that the organisations have in a district; without one, the organisations themselves. */
export function organisationsIn(areaId: string): Organisation[] {
  const district = districts.get(areaId);
  return organisations.map(({ id, name }) =>
    district ? { id: `${areaId}${id}`, name: `${name}（${district}）` } : { id: String(id), name },
  );
}
