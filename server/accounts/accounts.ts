import { createHash, randomBytes } from 'node:crypto';
import type { LoginReply, UserInfo } from '../../contract/records/user.ts';
import { Refusal } from '../http/handlers.ts';
import { apart, KeptMap, newId } from '../store/index.ts';
import type { PasswordHash } from './passwords.ts';

export interface Account {
  info: UserInfo;
  /** Undefined for accounts that were created by a login with an SMS code. */
  password?: PasswordHash;
}

/** The values of a profile that the user has not filled in yet. */
const blank: Omit<UserInfo, 'id' | 'username' | 'phone'> = {
  user_name: '',
  avatar: '无',
  photo: '',
  sex: '',
  grade: '',
  school_id: '',
  school_name: '',
  classes: '',
  en_name: '',
  email: '',
  sign: '',
  card_type: '0',
  id_card: '',
  province: '',
  city: '',
  area: '',
  province_code: '',
  city_code: '',
  area_code: '',
  channel_id: '',
  channel_name: '',
  channel_province: '',
  channel_city: '',
  channel_area: '',
  channel_province_code: '',
  channel_city_code: '',
  channel_area_code: '',
  tavr_teacher: 0,
  skin: '',
  age: '',
  education_id: '',
  school_type_id: '',
  certificate_id: '',
  info_completed: 0,
};

const accounts = new KeptMap<number, Account>('accounts', ({ info: kept, password }) => {
  const info = { ...blank, ...kept };
  return { info: { ...info, classes: info.classes.replace('班', '') }, password }; // earlier versions stored "3班"
});
const byPhone = new Map([...accounts.values()].map((account) => [account.info.phone, account]));

export const findAccount = (phone: string) => byPhone.get(phone);

/** The account of a phone number that was entered at the desk. */
export function registered(phone: string) {
  const account = findAccount(phone.trim());
  if (account) return account;
  throw new Refusal(`${phone} 还没有注册，请先用这个手机号登录 This number must log in to the app first.`);
}

export const accountById = (id: number) => accounts.get(id);
export const pupils = () => [...accounts.values()].filter(({ info }) => !info.tavr_teacher);

/** Stores an account after a change. */
export const keepAccount = (account: Account) => void accounts.set(account.info.id, account);

export function createAccount(
  phone: string,
  details: Partial<UserInfo> = {},
  password?: PasswordHash,
): Account {
  const info: UserInfo = {
    ...blank,
    id: newId('accounts', 1001),
    username: `同学${phone.slice(-4)}`,
    phone,
    ...details,
  };
  const account = { info, password };
  keepAccount(account);
  byPhone.set(phone, account);
  return account;
}

interface Login {
  userId: number;
  until: number;
}

const loginDays = 90;

/** Keyed by the hashes of the tokens, so that nobody who reads the stored data can log in with it. */
const logins = new KeptMap<string, Login>('logins');
for (const [key, { until }] of logins) if (until <= Date.now()) logins.delete(key);

const keyOf = (token: string) => createHash('sha256').update(token).digest('base64url');

export function accountOf(token: string | undefined) {
  const login = token ? logins.get(keyOf(token)) : undefined;
  return login && login.until > Date.now() ? accounts.get(login.userId) : undefined;
}

/** The ids of all users with a login, the latest login at the end. */
const present = new Set<number>();
function noteLogin(userId: number) {
  present.delete(userId);
  present.add(userId);
}
for (const { userId } of [...logins.values()].sort((one, other) => one.until - other.until))
  noteLogin(userId);

/** The accounts of the latest logins, the last one first. */
export const latestLogins = () =>
  [...present]
    .slice(-20)
    .toReversed()
    .flatMap((id) => accounts.get(id) ?? []); // an imported folder can have logins without their accounts

/**
 * Creates three tokens for a user, one for each server that needs a login. They are valid even if the disk is
 * full.
 */
export function openSession({ info }: Account): Required<LoginReply> {
  noteLogin(info.id);
  const until = Date.now() + loginDays * 24 * 3600_000;
  const token = () => {
    const text = randomBytes(24).toString('base64url');
    apart(() => logins.set(keyOf(text), { userId: info.id, until }));
    return text;
  };
  return { token: token(), token_en: token(), token_ench: token() };
}

/** Ends the logins of an account, except the one of the given token. */
export function endSessions({ info }: Account, spared?: string) {
  const stays = spared ? logins.get(keyOf(spared)) : undefined;
  if (!stays) present.delete(info.id);
  for (const [key, { userId, until }] of logins)
    if (userId === info.id && until !== stays?.until) logins.delete(key); // tokens of one login end together
}
