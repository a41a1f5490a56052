import type { Flag } from './user.ts';

/** The figures on the pupil's own page. */
export interface UserCenter {
  /** The address of the picture of the pupil's level. */
  rank_icon: string;
  points: number;
  /** Prize money, in yuan. */
  bonus: number;
  /** The share of training words that the pupil has mastered, in per cent. */
  train_word_master_rate: number;
}

/** One gain of points. */
export interface PointRecord {
  id: string;
  name: string;
  point: number;
  create_time: string;
}

/** A delivery address. */
export interface AddressRecord {
  /** Empty for a new address. */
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
  /** 1 for at most one of a user's addresses. */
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

/** The pupil whose face a teacher is about to store, as the teacher sees him. */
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

/** The options of the questionnaire for new users. */
export interface BaseTypes {
  education_list: BaseType[];
  school_type_list: BaseType[];
  certificate_list: BaseType[];
}
