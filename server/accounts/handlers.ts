import { isSkin } from '../../contract/skins.ts';
import { form } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { endSessions, findAccount, loggedIn } from './accounts.ts';

let faceLogin = false;
let scanLogin = Boolean(settings.accountSwitchCode);
export const isFaceLoginOffered = () => faceLogin;

export const accountArea: Area = {
  visitors: {
    getConfigInfo: () => ({
      saoyisao_login: scanLogin ? 1 : 0,
      face_login: faceLogin ? 1 : 0,
      internet_speed_tip_status: 1,
      internet_speed_tip_interval: 2,
    }),
  },
  users: {
    getUserInfo: (_, user) => user.info,
    saveUserInfo({ id, skin }, { info }) {
      if (id !== undefined && id !== info.id) throw new Refusal('只能修改自己的资料');
      if (skin && !isSkin(skin)) throw new Refusal('没有这款皮肤');
      info.skin = skin || info.skin;
      return null;
    },
  },
  panel: {
    name: 'accounts',
    title: 'Accounts logged in',
    lines: () => loggedIn().map(({ info }) => `${info.phone}: ${info.username}`),
    controls: {
      scan: {
        label: 'Offer the scanner on the login page',
        isOn: () => scanLogin,
        turn: (on) => (scanLogin = on),
      },
      face: {
        label: 'Offer logging in by face',
        isOn: () => faceLogin,
        turn: (on) => (faceLogin = on),
      },
      end: form('End all logins', { phone: { label: 'Phone number' } }, ({ phone }) => {
        const account = findAccount(phone.trim());
        if (!account) throw new Refusal(`Nobody has the phone number ${phone}.`);
        endSessions(account);
      }),
    },
  },
};
