import type { Flag } from './user.ts';

/** What the pupil's own page tells about him. */
export interface UserCenter {
  /** The address of his level's picture. */
  rank_icon: string;
  points: number;
  /** Money that he has won, in yuan. */
  bonus: number;
  /** The share of training words that he has mastered, in per cent. */
  train_word_master_rate: number;
}

/** What a pupil has won, and when. */
export interface PointRecord {
  id: string;
  name: string;
  point: number;
  create_time: string;
}

/** Where parcels go. */
export interface AddressRecord {
  /** Empty for a new one. */
  id: number | '';
  receiptName: string;
  receiptPhone: string;
  province: string;
  city: string;
  area: string;
  provinceCode: string;
  cityCode: string;
  areaCode: string;
  receiptAddress: string;
  /** At most one of a user's addresses is. */
  isDefault: Flag;
}

/** A class of a teacher's school. */
export interface SchoolClass {
  id: string;
  name: string;
  /** From 1 to 12. */
  grade: number;
}

export interface ClassPupil {
  name: string;
  phone: string;
}

/** What a teacher sees of a pupil whose face he is about to store. */
export interface PupilAccount {
  id: number;
  user_name: string;
  phone: string;
  /** The stored face; empty or "无" when there is none. */
  avatar: string;
}

interface BaseType {
  id: number;
  title: string;
}

/** What new users choose from when they tell about themselves. */
export interface BaseTypes {
  education_list: BaseType[];
  school_type_list: BaseType[];
  certificate_list: BaseType[];
}
