/*
 * Handles what the app does after scanning a code: logging in, joining an event, entering a
 * revival round and connecting a reading pen. Visitors can only log in; the other operations act
 * for the user who is already logged in. An operation checks first and changes data last, and a
 * failed check throws a Refusal. The panel gives the desk the printed codes, the list of pens and
 * the switch that makes free sign-ups fail.
 */
import { busyCode } from '../../contract/index.ts';
import type { RevivalEntry } from '../../contract/records/codes.ts';
import { accountById, findAccount, openSession, type Account } from '../accounts/accounts.ts';
import { checkDemoLogin } from '../accounts/demo.ts';
import { codeTickets } from '../accounts/tickets.ts';
import { contestById, revival } from '../competition/contests.ts';
import { eventOf, invitedTo } from '../competition/find.ts';
import { checkCode } from '../competition/revivalPlayers.ts';
import { checkGrade, join } from '../competition/signUps.ts';
import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import { KeptMap, keptRecord } from '../store/index.ts';
import { holderForm, printedCode, printedCodes } from './printed.ts';
import { revivalSheet } from './revivalCodes.ts';

const signUps = keptRecord('free sign-ups', { areTooMany: false });

/** The id of the user to whose account each reading pen may log in, by the pen's serial number. */
const pens = new KeptMap<string, number>('reading pens');

/** A teacher may connect the pens of a whole class. */
const mostPens = 60;

function connectPen(sn: string, { info }: Account) {
  // A pen belongs to one account: connecting it again hands it to the new user.
  pens.set(sn, info.id);
  const own = [...pens].filter(([, id]) => id === info.id);
  // A call adds at most one pen, so removing one is enough. This relies on the map listing pens in
  // the order of their connection.
  if (own.length > mostPens) pens.delete(own[0]![0]);
}

function enterRevival(
  round: string,
  { phone, reviveRound }: Record<keyof RevivalEntry, unknown>,
  user: Account,
) {
  if (phone !== user.info.phone) throw new Refusal('', 403); // the app asks whether to change the account
  // Both sides are strings, so a round sent as the number 1 is refused too.
  if (reviveRound !== round) throw new Refusal('数据异常');
  checkGrade(revival, user);
  const event = eventOf(revival.id);
  checkCode(event.stages[0]!, user.info.id);
  // Comes last, so that a wrong round, grade or code leaves no sign-up.
  join(event, user.info.id, { isCheckedIn: true });
  return { event_id: revival.id, point_id: revival.pointCode };
}

/** The operations that the app calls after it has scanned a code. */
export const codeArea: Area = {
  visitors: {
    /** Also needs a ticket, because every copy of the app contains the password. */
    async qrcodeLogin(request, _, { isLocal }) {
      // Any login type other than “password”, even an empty one, is a change of account and is
      // compared with the other setting.
      const [given, ours] =
        request.login_type === 'password'
          ? [request.password, settings.scanLoginPassword]
          : [request.sms_code, settings.accountSwitchCode];
      if (!ours || given !== ours) throw new Refusal('扫码登录暂未开放');
      const { phone, ticket } = read(request, { phone: text, ticket: text });
      // Runs after the password check, so a wrong password does not use up the ticket. The ticket
      // must have been made for this phone number.
      codeTickets.use(phone, ticket);
      const account = findAccount(phone)!; // the desk creates tickets only for existing accounts
      // The session is opened only once this has passed; by then the ticket is spent.
      await checkDemoLogin(account, 'scan', isLocal);
      return openSession(account);
    },
  },
  users: {
    // An unknown invitation gives null here, while checkUserGroup refuses it with a message.
    ajax_event_and_product_info({ inviteNo }) {
      const event = invitedTo(inviteNo);
      return event ? { event_info: { id: event.id } } : null;
    },
    checkUserGroup({ invite_no }, user) {
      const event = invitedTo(invite_no);
      if (!event) throw new Refusal('没有找到这场赛事');
      checkGrade(event, user);
      return null;
    },
    ajax_free_baoming_and_qiandao({ invite_no, channel_key }, user) {
      // Checked before the invitation, so while the switch is on, even a wrong key gets the busy
      // reply.
      if (signUps.areTooMany) throw new Refusal('当前报名人数较多，请稍后重试', busyCode);
      const event = invitedTo(invite_no);
      // The number alone is not enough, because it also stands on invitations that cost money.
      if (!event || event.channelKey !== channel_key) throw new Refusal('邀请码无效');
      checkGrade(event, user);
      join(event, user.info.id, { isCheckedIn: true, isSettled: true });
      return { event_id: event.id };
    },
    ajax_free_baoming_and_qiandao_at_step1: (entry, user) => enterRevival('1', entry, user),
    // An entry for round “1” that is sent to this step is refused, as the rounds differ.
    ajax_free_baoming_and_qiandao_at_step2: (entry, user) => enterRevival('2', entry, user),

    snAndPhoneJoin(sent, user) {
      const { phone, sn } = read(sent, { phone: text, sn: text });
      if (phone !== user.info.phone) throw new Refusal('只能授权登录自己的账号');
      // Allows 4 to 40 letters, digits, underscores and hyphens: “PEN1” just passes, “PEN
      // 1&admin=1” does not.
      if (!/^[\w-]{4,40}$/.test(sn)) throw new Refusal('没有识别到扫读笔，请重新扫码');
      connectPen(sn, user);
      return null;
    },
  },
  panel: {
    name: 'codes',
    title: 'Codes to scan',
    lines: () => [...pens].map(([sn, id]) => `Reading pen ${sn}: ${accountById(id)?.info.username}`),
    find: ({ kind }, origin) => printedCode(origin, kind),
    codes: printedCodes,
    pages(desk) {
      desk.get<{ Params: { event: string } }>('/revival/:event', async ({ params }, reply) => {
        const contest = contestById(params.event);
        return contest ? reply.type('text/html').send(await revivalSheet(contest)) : reply.code(404).send();
      });
    },
    controls: {
      holder: holderForm,
      crowd: {
        label: 'Free sign-ups are too many at once',
        isOn: () => signUps.areTooMany,
        // Writes the record that the free sign-up reads, so the switch takes effect from the next
        // request.
        turn: (on) => (signUps.areTooMany = on),
      },
    },
  },
};
