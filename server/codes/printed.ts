import type { UserInfo } from '../../contract/records/user.ts';
import { findAccount, registered } from '../accounts/accounts.ts';
import { demoAccount } from '../accounts/demo.ts';
import { codeTickets } from '../accounts/tickets.ts';
import {
  invitational,
  isFinal,
  isSeries,
  organised,
  revival,
  schoolTour,
  stages,
  type FinalStage,
} from '../competition/contests.ts';
import { groupsOfGrades, sourceOfGroup } from '../competition/gradeGroups.ts';
import { lacksCode, noteCode } from '../competition/revivalPlayers.ts';
import { form } from '../desk/panel.ts';
import { keptRecord } from '../store/index.ts';
import { revivalCode } from './revivalCodes.ts';

/** The pupil for whom the desk, the server's admin page, shows login codes, and the phase of the revival event. */
const chosen = keptRecord('printed codes', { phone: '', round: '1' });
const holder = () => (findAccount(chosen.phone) ?? demoAccount(1))?.info;

/** Undefined if the pupil could not play with it. The form below draws the code then. */
const revivalLogin = (pupil: UserInfo) =>
  lacksCode(revival.stages[0]!, pupil.id)
    ? undefined
    : revivalCode(pupil, chosen.round, codeTickets.current(pupil.phone));

/** Undefined if the school's tour has no final. */
const loginCode = ({ phone }: UserInfo) =>
  championship &&
  JSON.stringify({
    login_phone: phone,
    match_id: championship.id,
    event_id: schoolTour.id,
    ticket: codeTickets.current(phone),
  });

const invitation = () => ({
  inviteNo: invitational.inviteNo,
  pointCode: invitational.pointCode,
});

interface Printed {
  label: string;
  /** Undefined if the code needs a pupil or a final, and there is none. */
  text: (origin: string) => string | undefined;
}

const forHolder = (code: (pupil: UserInfo) => string | undefined) => () => {
  const pupil = holder();
  return pupil && code(pupil);
};

/**
 * A code for each grade group, for its pupils to scan in the hall. Without it they cannot enter a group match.
 */
const groupCodes = ({ id, contest, name, match_type }: FinalStage) =>
  groupsOfGrades(contest.grades).map((group): [string, Printed] => {
    const query = { match_id: id, event_id: contest.id, match_type, group_id: group, device_no: 'A1' };
    const page = isSeries(contest) ? 'refereeScanSeries' : 'refereeScan';
    return [
      `final-${id}-${group}`,
      {
        label: `${contest.name} ${name} · ${sourceOfGroup(group).name}`,
        text: (origin) => `${origin}/${page}?${new URLSearchParams(query as never)}`,
      },
    ];
  });

const finals = [...stages.values()].filter(isFinal);
const championship = finals.find(({ contest }) => contest === schoolTour);

/** One code of each kind that the app's scanner understands. */
const codes: Record<string, Printed> = {
  revival: { label: 'Revival event', text: forHolder(revivalLogin) },
  pen: { label: 'Reading pen', text: (origin) => `${origin}/qrcode?loginCodeStr=PEN20260718` },
  invitation: {
    label: 'Invitation to sign up',
    text: (origin) => `${origin}/registration?arg=code&${new URLSearchParams(invitation())}`,
  },
  free: {
    label: 'Free invitation',
    text: () => JSON.stringify({ ...invitation(), channelKey: invitational.channelKey }),
  },
  login: { label: 'Log in for a final', text: forHolder(loginCode) },
  organisation: {
    label: "Organisation's event",
    text: () => JSON.stringify({ scene: 'match_org', token: organised.inviteNo }),
  },
  ...Object.fromEntries(finals.filter(({ match_type }) => match_type !== 'wzzbs').flatMap(groupCodes)),
};

export const printedCode = (origin: string, kind = '') => codes[kind]?.text(origin);

export const printedCodes = (origin: string) =>
  Object.entries(codes).flatMap(([name, { label, text: textOf }]) => {
    const text = textOf(origin);
    return text ? { name, label, text } : [];
  });

export const holderForm = form(
  'Draw the codes for this pupil',
  {
    phone: { label: 'Phone number', value: () => holder()?.phone ?? '' },
    round: { label: 'Phase of the revival event, 1 or 2', value: () => chosen.round },
  },
  ({ phone, round }) => {
    const { info } = registered(phone);
    Object.assign(chosen, { phone: info.phone, round });
    if (round === '1') noteCode(revival, info.id);
  },
  { note: () => 'with phase 1, the pupil can play the revival event' },
);
