import { form } from '../desk/panel.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { endSessions, findAccount, loggedIn } from './accounts.ts';

/** Ways to log in that the login page offers only when the server says so. */
const offered = { scan: false, face: false };

const asFlag = (on: boolean) => (on ? 1 : 0);

export const accountArea: Area = {
  visitors: {
    getConfigInfo: () => ({
      saoyisao_login: asFlag(offered.scan),
      face_login: asFlag(offered.face),
      internet_speed_tip_status: 1,
      internet_speed_tip_interval: 2,
    }),
  },
  users: {
    getUserInfo: (_, user) => user.info,
  },
  panel: {
    name: 'accounts',
    title: 'Accounts',
    lines: () => loggedIn().map(({ info }) => `${info.phone}   ${info.username}`),
    controls: {
      face: {
        label: 'Offer logging in by face',
        isOn: () => offered.face,
        turn: (on) => (offered.face = on),
      },
      scan: {
        label: 'Offer logging in by a scanned code',
        isOn: () => offered.scan,
        turn: (on) => (offered.scan = on),
      },
      end: form('End all logins', { phone: { label: 'Phone number' } }, ({ phone }) => {
        const account = findAccount(phone.trim());
        if (!account) throw new Refusal(`Nobody has the phone number ${phone}.`);
        endSessions(account);
      }),
    },
  },
};
