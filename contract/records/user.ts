/** A boolean that the servers write as 0 or 1. */
export type Flag = 0 | 1;

/** The record of an account. The device stores the user's own one until he logs out. */
export interface UserInfo {
  id: number;
  /** The display name for greetings, seats and rankings. */
  username: string;
  /** The person's real name. */
  user_name: string;
  phone: string;
  accountNo?: string;
  /** The face stored for face login; "无" when there is none. */
  avatar: string;
  /** The profile picture; empty shows the default one. */
  photo: string;
  one_inch_photo?: string;
  sex: '0' | '1' | '';
  grade: string;
  school_id: string;
  school_name: string;
  classes: string;
  en_name: string;
  email: string;
  sign: string;
  card_type: string;
  id_card: string;
  province: string;
  city: string;
  area: string;
  province_code: string;
  city_code: string;
  area_code: string;
  channel_id: string;
  channel_name: string;
  channel_province: string;
  channel_city: string;
  channel_area: string;
  channel_province_code: string;
  channel_city_code: string;
  channel_area_code: string;
  /** 1 is a teacher. */
  tavr_teacher: Flag;
  /** The mascot's costume; empty for the first one. */
  skin: string;
  /** From the questionnaire for new users: the age, and ids of `BaseTypes`. */
  age: string;
  education_id: string;
  school_type_id: string;
  certificate_id: string;
  info_completed: Flag;
  review_ios_version?: string;
  review_android_version?: string;
}

/** The answers of the questionnaire for new users, which have other types than the fields of `UserInfo`. */
export interface QuestionnaireAnswers {
  age: number;
  /** 1 is a boy, 2 a girl. */
  sex: 1 | 2;
  education_id: number;
  school_type_id: number;
  certificate_id: number;
}

export interface LoginReply {
  token?: string;
  token_en?: string;
  token_ench?: string;
}

export type LoginRequest =
  | { phone: string; login_type: 'code'; sms_code: string }
  | { phone: string; login_type: 'password'; password: string }
  | ({ phone: string; login_type: 'face'; sms_code: 'face' } & FaceTicket);

/** A JPEG as Base64 text, with or without the beginning of a data address. */
export interface FacePhoto {
  base64: string;
}

/** Issued for a recognised face. The ticket allows one login. */
export interface FaceTicket {
  ticket: string;
}

/** The server's switches for the app. */
export interface ConfigInfo {
  saoyisao_login: Flag;
  face_login: Flag;
  /** Whether the app warns the player about a slow network when a heartbeat is late, and after how many seconds. */
  internet_speed_tip_status: Flag;
  internet_speed_tip_interval: number;
}
