import { form } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { keptRecord } from '../store/index.ts';
import { endSessions, keepAccount, latestLogins, registered } from './accounts.ts';
import { baseTypes } from './baseTypes.ts';
import { shutAccounts } from './demo.ts';
import { hashPasswordOf } from './passwords.ts';
import { changesBy } from './profile.ts';
import { teacherForms } from './teachers.ts';

const offered = keptRecord('offered logins', { face: false, scan: Boolean(settings.accountSwitchCode) });
export const isFaceLoginOffered = () => offered.face;

export const accountArea: Area = {
  visitors: {
    getConfigInfo: () => ({
      saoyisao_login: offered.scan ? 1 : 0,
      face_login: offered.face ? 1 : 0,
      internet_speed_tip_status: 1,
      internet_speed_tip_interval: 2,
    }),
    getbaseTypeInfo: () => baseTypes,
  },
  users: {
    getUserInfo: (_, user) => user.info,
    saveUserInfo(record, user) {
      if (record.id !== undefined && record.id !== user.info.id) throw new Refusal('只能修改自己的资料');
      Object.assign(user.info, changesBy(record, user.info));
      keepAccount(user);
      return null;
    },
    async ajax_edit_user_password({ newPassword }, user, { token }) {
      if (!newPassword.trim()) throw new Refusal('请输入新密码');
      user.password = await hashPasswordOf(user.info.id, newPassword);
      keepAccount(user);
      endSessions(user, token);
      return null;
    },
  },
  panel: {
    name: 'accounts',
    title: '账号 Accounts',
    lines: () => [
      ...shutAccounts().map(({ info }) => `演示账号已停用 demo account shut: ${info.phone} ${info.username}`),
      ...latestLogins().map(({ info }) => `${info.phone}: ${info.username}`),
    ],
    controls: {
      ...teacherForms,
      scan: {
        label: 'Offer the scanner on the login page',
        isOn: () => offered.scan,
        turn: (on) => (offered.scan = on),
      },
      face: {
        label: 'Offer logging in by face',
        isOn: () => offered.face,
        turn: (on) => (offered.face = on),
      },
      end: form('End all logins', { phone: { label: 'Phone number' } }, ({ phone }) =>
        endSessions(registered(phone)),
      ),
    },
  },
};
