import { findAccount } from '../accounts/accounts.ts';
import { codeTickets } from '../accounts/tickets.ts';
import { invitational, organised, schoolTour, series } from '../competition/contests.ts';
import { form } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { address } from '../settings.ts';
import { keptRecord } from '../store/index.ts';

/** Whose name stands on the codes that are made for one pupil, and for which phase of the revival event. */
const holder = keptRecord('printed codes', { phone: '13900000001', round: '1' });

const link = (rest: string) => `${address}/${rest}`;

function revivalCode() {
  const { phone, round } = holder;
  const { user_name } = findAccount(phone)!.info;
  return `#EN#${user_name},${phone},小学组,${round},${codeTickets.current(phone)}#EN#`;
}

const invitation = () => ({
  inviteNo: invitational.inviteNo,
  pointCode: invitational.pointCode,
});

/** One code of each kind that the app's scanner knows. */
const codes: Record<string, { label: string; text: () => string }> = {
  revival: { label: 'Revival event', text: revivalCode },
  pen: { label: 'Reading pen', text: () => link('qrcode?loginCodeStr=PEN20260718') },
  invitation: {
    label: 'Invitation to sign up',
    text: () => link(`registration?arg=code&${new URLSearchParams(invitation())}`),
  },
  free: {
    label: 'Free invitation',
    text: () => JSON.stringify({ ...invitation(), channelKey: invitational.channelKey }),
  },
  referee: {
    label: 'Final led by a referee',
    text: () =>
      link(`refereeScan?match_id=401&event_id=${schoolTour.id}&match_type=ryjfs&group_id=1&device_no=A1`),
  },
  series: {
    label: 'School final led by a referee',
    text: () => link(`refereeScanSeries?match_id=402&event_id=${series.id}&match_type=wzzbs`),
  },
  login: {
    label: 'Log in for a final',
    text: () =>
      JSON.stringify({
        login_phone: holder.phone,
        match_id: 401,
        event_id: schoolTour.id,
        ticket: codeTickets.current(holder.phone),
      }),
  },
  organisation: {
    label: "Organisation's event",
    text: () => JSON.stringify({ scene: 'match_org', token: organised.inviteNo }),
  },
};

export const printedCode = (kind = '') => codes[kind]?.text();

export const printedCodes = () =>
  Object.entries(codes).map(([name, { label, text }]) => ({ name, label, text: text() }));

export const holderForm = form(
  'Draw the codes for this pupil',
  {
    phone: { label: 'Phone number', value: () => holder.phone },
    round: { label: 'Phase of the revival event, 1 or 2', value: () => holder.round },
  },
  ({ phone, round }) => {
    if (!findAccount(phone)) throw new Refusal(`Nobody has the phone number ${phone}.`);
    Object.assign(holder, { phone, round });
  },
);
