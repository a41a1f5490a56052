import { isSkin } from '../../contract/skins.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { Refusal } from '../http/handlers.ts';
import { withoutHost } from '../http/hosts.ts';

const text = (longest: number) => new RegExp(`^.{0,${longest}}$`, 'u');
const areaCode = /^(\d{6})?$/;

/**
 * Line breaks, tabs and characters for the direction of text would spoil printed lists. Other invisible characters stay
 * inside a name, because emoji and many scripts need them, but not at its ends.
 */
const inOneLine = (value: string) =>
  value
    .replace(/[\p{Cc}\p{Bidi_Control}\u2028\u2029]+/gu, ' ')
    .replace(/^[\s\u200B-\u200D]+|[\s\u200B-\u200D]+$/g, '');

/** A field that users cannot change with their profile. */
const fixed = undefined;

/** The valid values of each field of a profile. */
const fields: Record<keyof UserInfo, RegExp | undefined> = {
  id: fixed,
  username: fixed, // follows from `user_name`
  phone: fixed,
  accountNo: fixed,
  avatar: fixed,
  one_inch_photo: fixed,
  sign: fixed,
  tavr_teacher: fixed,
  skin: fixed, // checked below
  info_completed: fixed, // follows from the other fields
  review_ios_version: fixed,
  review_android_version: fixed,
  user_name: text(20),
  photo: /^(\/cdn\/uploads\/[\w/-]+\.\w+)?$/,
  grade: /^([1-9]|1[0-2])?$/,
  classes: text(4),
  province: text(20),
  city: text(20),
  area: text(20),
  province_code: areaCode,
  city_code: areaCode,
  area_code: areaCode,
  school_id: text(20),
  school_name: text(40),
  channel_province: text(20),
  channel_city: text(20),
  channel_area: text(20),
  channel_province_code: areaCode,
  channel_city_code: areaCode,
  channel_area_code: areaCode,
  channel_id: text(20),
  channel_name: text(40),
  en_name: text(40),
  email: text(60),
  sex: /^[01]?$/,
  card_type: /^[01]?$/,
  id_card: text(20),
  age: /^\d{0,2}$/,
  education_id: /^\d{0,2}$/,
  school_type_id: /^\d{0,2}$/,
  certificate_id: /^\d{0,2}$/,
};

/** The value for a girl in the questionnaire. */
const girl = 2;

/** The changes of a profile that a page has sent, after checking them. A complete profile stays complete. */
export function changesBy(record: Record<keyof UserInfo, unknown>, info: UserInfo): Partial<UserInfo> {
  const changes: Partial<Record<keyof UserInfo, string>> = {};
  for (const [name, fits] of Object.entries(fields) as [keyof UserInfo, RegExp | undefined][]) {
    if (!fits) continue;
    const sent = name === 'sex' && Number(record.sex) === girl ? '0' : (record[name] ?? info[name]);
    const value = typeof sent === 'object' ? undefined : withoutHost(inOneLine(String(sent)));
    if (value === undefined || !fits.test(value)) throw new Refusal('资料填写有误，请检查后重试');
    changes[name] = value;
  }
  // With another school, the teacher could store a face for any pupil there and then log in as this pupil.
  if (info.tavr_teacher && changes.school_id !== info.school_id)
    throw new Refusal('老师的学校只能由主办方更改');
  if (record.skin && !isSkin(record.skin)) throw new Refusal('没有这款皮肤');
  const { user_name, grade } = changes;
  const isComplete = info.info_completed === 1 || Boolean(user_name && grade && info.phone);
  return {
    ...(changes as Partial<UserInfo>),
    skin: isSkin(record.skin) ? record.skin : info.skin,
    username: user_name || info.username,
    info_completed: isComplete ? 1 : 0,
  };
}
