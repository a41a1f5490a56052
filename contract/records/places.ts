/** A province or a city. */
export interface AreaInfo {
  areaId: string;
  name: string;
  /** The province of a city; "0" for a province. */
  pid: string;
  /** A capital letter. */
  initialLetter: string;
}

/** A province with its cities, a city with its districts, or a district. */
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

/** The filter for points and organisations. The province, the city or both are empty. */
export interface PlaceQuery {
  name: string;
  pageNum: number;
  pageSize: number;
  provinceCode: string;
  cityCode: string;
  areaCode: string;
}

/** The filter with the list to search: the organisations of the whole country, or the points of an area. */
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

/** A competition point. Its `code` identifies it. Joining it takes another code, which its organiser gives out. */
export interface PointInfo {
  code: string;
  name: string;
  logo: string;
  liablePhone: string;
  mechanismCode: string;
}
