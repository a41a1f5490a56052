import type { UserInfo } from '../../contract/records/user.ts';
import { Refusal } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { keptRecord } from '../store/index.ts';
import { createAccount, endSessions, findAccount, keepAccount, pupils, type Account } from './accounts.ts';
import { hashPassword, passwordFits, type PasswordHash } from './passwords.ts';

const school_name = '向阳小学';
const home = {
  province: '北京市',
  province_code: '110000',
  city: '北京市',
  city_code: '110100',
  area: '朝阳区',
  area_code: '110105',
  school_id: '1101050',
};
const names = ['林小雨', '陈子涵', '王一诺', '张浩然', '刘欣怡', '赵天佑'];

const phoneOf = (number: number) => `1390000000${number}`;

/** Profiles of the demo accounts by phone number. */
const details: Record<string, Partial<UserInfo>> = {
  ...Object.fromEntries(
    names.map((name, index) => [
      phoneOf(index + 1),
      {
        username: name,
        user_name: name,
        sex: index % 2 ? '1' : '0',
        grade: String(3 + (index % 4)),
        school_name,
        classes: String(1 + (index % 3)),
        ...home,
        info_completed: 1,
      },
    ]),
  ),
  [phoneOf(9)]: {
    username: '周老师',
    user_name: '周敏',
    sex: '0',
    school_name,
    ...home,
    tavr_teacher: 1,
    info_completed: 1,
  },
};

/** The README contains this password. */
const publicPassword = 'tavrin';

/**
 * Decided when a data folder is first used, and then never changed, so that a school's folder does not get the
 * accounts later.
 */
const folder = keptRecord('demo accounts', { hasThem: undefined as boolean | undefined });

/** A demo account by the last digit of its phone number: pupils have 1 to 6, and the teacher has 9. */
export const demoAccount = (number: number) => (folder.hasThem ? findAccount(phoneOf(number)) : undefined);

const demoAccounts = () =>
  folder.hasThem ? Object.keys(details).flatMap((phone) => findAccount(phone) ?? []) : [];

const hasPublicPassword = (account: Account) =>
  demoAccounts().includes(account) && passwordFits(publicPassword, account.password);

/**
 * Demo accounts that were disabled at the start because they had the public password, with the hash of that
 * password.
 */
const shut = new Map<Account, PasswordHash | undefined>();

/** Demo accounts to which nobody can log in by password until they get a new one. */
export const shutAccounts = () =>
  [...shut].flatMap(([account, password]) => (account.password === password ? account : []));

/**
 * Whether the server has demo accounts that can be used. A folder with other accounts can lack some of them, for example
 * after an import.
 */
export const hasDemoAccounts = () =>
  settings.demo !== 'nowhere' && demoAccounts().length === Object.keys(details).length;

/**
 * Creates the demo accounts in an empty data folder, or disables existing ones, depending on the settings. True
 * if the folder has demo accounts that can be used.
 */
export async function openDemoAccounts() {
  const isOn = settings.demo !== 'nowhere';
  if (folder.hasThem === undefined) {
    const isEmpty = pupils().length === 0;
    const password = await hashPassword(publicPassword);
    if (isEmpty && isOn)
      for (const [phone, info] of Object.entries(details)) createAccount(phone, info, password);
    folder.hasThem = isOn || !isEmpty; // earlier versions created the accounts in every folder
  }
  const teacher = demoAccount(9);
  if (teacher?.info.tavr_teacher && !teacher.info.school_id) {
    teacher.info.school_id = home.school_id; // earlier versions stored none
    keepAccount(teacher);
  }
  if (isOn) return hasDemoAccounts();
  for (const account of demoAccounts()) {
    if (!(await hasPublicPassword(account))) continue;
    endSessions(account);
    shut.set(account, account.password);
  }
  return false;
}

/** Refuses a login to a demo account that still has the public password, unless the settings allow it. */
export async function checkDemoLogin(account: Account, way: string, isLocal: boolean) {
  const { demo } = settings;
  const isOpen = demo === 'everywhere' || (demo === 'this machine' ? isLocal : way !== 'password');
  if (!isOpen && (await hasPublicPassword(account)))
    throw new Refusal('演示账号已停用，请使用自己的手机号登录');
}
