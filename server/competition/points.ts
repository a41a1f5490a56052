import type { MechanismInfo, PlaceQuery, PointInfo } from '../../contract/records/places.ts';
import { findWord } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';

/** A place for events, such as a school, with the organisation that runs it. */
export interface Point {
  code: string;
  /** The code for joining this point, which the organiser gives out. */
  joinCode: string;
  name: string;
  phone: string;
  organisation: MechanismInfo;
  /** Areas by their ids and names. */
  province: readonly [id: string, name: string];
  city: readonly [id: string, name: string];
  area: string;
  address: string;
}

const organisation = (id: number, name: string, picture: string): MechanismInfo => ({
  id,
  code: `JG${id}`,
  name,
  logo: pictureOf(findWord(picture)!)!,
});

const sun = organisation(11, '向阳教育集团', 'sun');
const hive = organisation(12, '蜂巢少儿英语', 'bee');
const star = organisation(13, '星河少年宫', 'star');
export const organisations = [sun, hive, star];

const beijing = { province: ['110000', '北京市'], city: ['110100', '北京市'] } as const;
const shanghai = { province: ['310000', '上海市'], city: ['310100', '上海市'] } as const;
const shenzhen = { province: ['440000', '广东省'], city: ['440300', '深圳市'] } as const;
const chengdu = { province: ['510000', '四川省'], city: ['510100', '成都市'] } as const;

const point = (
  number: number,
  place: Pick<Point, 'province' | 'city'>,
  area: string,
  name: string,
  run: MechanismInfo,
): Point => ({
  code: `SD${number}`,
  joinCode: `KELT${number}`,
  name,
  phone: `400-800-0${number}`,
  organisation: run,
  ...place,
  area,
  address: name,
});

export const points = {
  school: point(201, beijing, '朝阳区', '向阳小学礼堂', sun),
  palace: point(202, beijing, '海淀区', '海淀少年宫', star),
  library: point(203, shanghai, '徐汇区', '徐汇少儿图书馆', hive),
  riverside: point(204, shanghai, '浦东新区', '浦东学习中心', sun),
  bookCity: point(205, shenzhen, '南山区', '南山书城', hive),
  garden: point(206, chengdu, '锦江区', '锦江小学', star),
};

/** The points of an area, or all points. */
export function findPoints(
  { name, provinceCode, cityCode }: Pick<PlaceQuery, 'name' | 'provinceCode' | 'cityCode'>,
  isMeant: (point: Point) => boolean = () => true,
): PointInfo[] {
  return Object.values(points)
    .filter(
      (point) =>
        isMeant(point) &&
        point.name.includes(name.trim()) &&
        (!provinceCode || point.province[0] === provinceCode) &&
        (!cityCode || point.city[0] === cityCode),
    )
    .map(({ code, name: title, phone, organisation }) => ({
      code,
      name: title,
      logo: organisation.logo,
      liablePhone: phone,
      mechanismCode: organisation.code,
    }));
}
