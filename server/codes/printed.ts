import { findAccount } from '../accounts/accounts.ts';
import { codeTickets } from '../accounts/tickets.ts';
import {
  invitational,
  isFinal,
  organised,
  schoolTour,
  stages,
  type FinalStage,
} from '../competition/contests.ts';
import { groupsOfGrades, sourceOfGroup } from '../competition/gradeGroups.ts';
import { isSeries } from '../competition/series.ts';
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

interface Printed {
  label: string;
  text: () => string;
}

/** A grade group scans its code in the hall: only with it can group matches be played. */
const groupCodes = ({ id, contest, name, match_type }: FinalStage) =>
  groupsOfGrades(contest.grades).map((group): [string, Printed] => {
    const query = { match_id: id, event_id: contest.id, match_type, group_id: group, device_no: 'A1' };
    const page = isSeries(contest) ? 'refereeScanSeries' : 'refereeScan';
    return [
      `final-${id}-${group}`,
      {
        label: `${contest.name} ${name} · ${sourceOfGroup(group).name}`,
        text: () => link(`${page}?${new URLSearchParams(query as never)}`),
      },
    ];
  });

const finals = [...stages.values()].filter(isFinal);
const championship = finals.find(({ contest }) => contest === schoolTour)!;

/** One code of each kind that the app's scanner knows. */
const codes: Record<string, Printed> = {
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
  login: {
    label: 'Log in for a final',
    text: () =>
      JSON.stringify({
        login_phone: holder.phone,
        match_id: championship.id,
        event_id: schoolTour.id,
        ticket: codeTickets.current(holder.phone),
      }),
  },
  organisation: {
    label: "Organisation's event",
    text: () => JSON.stringify({ scene: 'match_org', token: organised.inviteNo }),
  },
  ...Object.fromEntries(finals.filter(({ match_type }) => match_type !== 'wzzbs').flatMap(groupCodes)),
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
