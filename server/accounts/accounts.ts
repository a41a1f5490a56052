import { randomBytes } from 'node:crypto';
import type { LoginReply, UserInfo } from '../../contract/records/user.ts';
import { hashPassword, type PasswordHash } from './passwords.ts';

export interface Account {
  info: UserInfo;
  /** Missing for accounts that were opened by an SMS code. */
  password?: PasswordHash;
}

const accounts = new Map<string, Account>();
const sessions = new Map<string, Account>();

export const findAccount = (phone: string) => accounts.get(phone);
export const accountById = (id: number) => [...accounts.values()].find(({ info }) => info.id === id);
export const accountOf = (token: string | undefined) => (token ? sessions.get(token) : undefined);

/** The accounts that are logged in somewhere, those of the latest logins first. */
export const loggedIn = () => [...new Set([...sessions.values()].toReversed())].slice(0, 20);

export function createAccount(
  phone: string,
  details: Partial<UserInfo> = {},
  password?: PasswordHash,
): Account {
  const info: UserInfo = {
    id: 1001 + accounts.size,
    username: `同学${phone.slice(-4)}`,
    user_name: '',
    phone,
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
    info_completed: 0,
    ...details,
  };
  const account = { info, password };
  accounts.set(phone, account);
  return account;
}

/** Three tokens for one user: one for each server that asks who is calling. */
export function openSession(account: Account): Required<LoginReply> {
  const token = () => {
    const text = randomBytes(24).toString('base64url');
    sessions.set(text, account);
    return text;
  };
  return { token: token(), token_en: token(), token_ench: token() };
}

/** Ends every login of an account: its tokens are refused from now on. */
export function endSessions(account: Account) {
  for (const [token, owner] of sessions) if (owner === account) sessions.delete(token);
}

const demoPassword = await hashPassword('tavrin');

const pupils = ['林小雨', '陈子涵', '王一诺', '张浩然', '刘欣怡', '赵天佑'];
pupils.forEach((name, index) =>
  createAccount(
    `1390000000${index + 1}`,
    {
      username: name,
      user_name: name,
      sex: index % 2 ? '1' : '0',
      grade: String(3 + (index % 4)),
      school_name: '向阳小学',
      classes: `${1 + (index % 3)}班`,
      city: '北京市',
      info_completed: 1,
    },
    demoPassword,
  ),
);
createAccount(
  '13900000009',
  {
    username: '周老师',
    user_name: '周敏',
    sex: '0',
    school_name: '向阳小学',
    tavr_teacher: 1,
    info_completed: 1,
  },
  demoPassword,
);
