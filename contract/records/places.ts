/** A province or a city. */
export interface AreaInfo {
  areaId: string;
  name: string;
  /** The province of a city; "0" for a province. */
  pid: string;
  /** A capital letter. */
  initialLetter: string;
}

/** A province with its cities, one of these with its districts, or a district. */
export interface AreaNode {
  areaId: string;
  name: string;
  areas?: AreaNode[];
}

export interface School {
  id: string;
  schoolName: string;
}

/** An organisation that sends pupils to competitions. */
export interface Organisation {
  id: string;
  name: string;
  description?: string;
}

/** All areas by their first letters. */
export type AreaIndex = Record<string, AreaInfo[]>;

/** What points and organisations are searched by. Either the province or the city is empty, perhaps both. */
export interface PlaceQuery {
  name: string;
  pageNum: number;
  pageSize: number;
  provinceCode: string;
  cityCode: string;
  areaCode: string;
}

/** The list that is searched: organisations of the whole country, or the points of an area. */
export interface FinderQuery extends PlaceQuery {
  order: '';
  type: 'country' | 'area';
}

/** An organisation that runs competition points. */
export interface MechanismInfo {
  id: number;
  code: string;
  name: string;
  logo: string;
}

/** A competition point. Its code names it; joining it takes another one that its organiser gives out. */
export interface PointInfo {
  code: string;
  name: string;
  logo: string;
  liablePhone: string;
  mechanismCode: string;
}
