import { profileCode, refusedCode } from '../../contract/index.ts';
import type { OrganisationEvent } from '../../contract/records/event.ts';
import { findAccount } from '../accounts/accounts.ts';
import { limitTries } from '../accounts/tries.ts';
import { read, text } from '../http/body.ts';
import type { Area } from '../http/handlers.ts';
import { moveOn } from './calendar.ts';
import { contestById, contests, isSeries, type Contest } from './contests.ts';
import { detailsOf } from './eventReply.ts';
import { levelStatus, notFinal, stagesOf } from './find.ts';
import { pointsReply } from './matchReply.ts';
import { refuseWhenBusy } from './matches.ts';
import { refusal } from './refusal.ts';
import { hasSession, openSession, sessionOf } from './series.ts';
import { handIn, resultOf } from './sheets.ts';
import { checkProfile, entryCodeOf, isSettled, join } from './signUps.ts';

const codeTries = limitTries(10, 10);

/**
 * A check-in returns the name of the phone number's owner. The limit is high enough for a whole class with one login,
 * and too low for trying out all numbers.
 */
const newNumbers = limitTries(80, 60);

/** Many users have not filled in their sex. */
const sexes: Record<string, string> = { 0: '女', 1: '男' };

function organisedBy(token: string, unlock_code: string, asker: number): Contest {
  const all = contests.filter(({ kind }) => kind === 'match_org');
  codeTries.take(String(asker));
  const found = all.find((one) => one.inviteNo === token || entryCodeOf(one) === unlock_code?.trim());
  if (!found) throw refusal('赛事码无效');
  codeTries.forget(String(asker));
  moveOn(found);
  return found;
}

function playerIn(event_id: unknown, session_token: unknown) {
  const session = sessionOf(session_token);
  if (session.contest.id !== Number(event_id)) throw refusal('签到信息已失效，请重新签到');
  return session;
}

/** The stage of a series, its player, and the login that the player has checked in with. */
function stageIn(match_id: unknown, session_token: unknown) {
  const { contest, player, openedBy } = sessionOf(session_token);
  const stage = contest.stages.find(({ id }) => id === Number(match_id));
  if (!stage) throw refusal('没有找到这场比赛');
  return [notFinal(stage), player, openedBy] as const;
}

/** Events in which players check in with their phone numbers. Several players can share a device. */
export const seriesArea: Area = {
  guard: refuseWhenBusy,
  users: {
    /** Finds the player by the typed number and not by the login, because several players share a device. */
    matchClientLock(sent, { info }) {
      const { event_id, phone } = read(sent, { event_id: text, phone: text });
      const contest = contestById(event_id);
      const player = findAccount(phone);
      if (!contest || !player || !hasSession(contest, player.info.id, info.id))
        newNumbers.take(String(info.id));
      // With another pupil's login, the app must not open the profile, which is that of the other pupil.
      if (player) checkProfile(player.info, player.info.id === info.id ? profileCode : refusedCode);
      if (!contest || !isSeries(contest) || !player?.info.grade) throw refusal('没有找到该手机号的报名信息');
      const { id, username, sex, grade } = player.info;
      return {
        player: { username, phone, sex: sexes[sex] ?? '-', grade },
        session_token: openSession(contest, id, info.id),
      };
    },
    matchClientStart({ session_token }) {
      const { contest, player } = sessionOf(session_token);
      join(contest, player.id, { isCheckedIn: true });
      return null;
    },
    getSeriesEventInfo({ event_id, session_token }) {
      const { contest, player } = playerIn(event_id, session_token);
      return detailsOf(contest, isSettled(contest, player.id));
    },
    getSeriesAjaxEventInfo({ event_id, session_token }) {
      const { contest, player, openedBy } = playerIn(event_id, session_token);
      return stagesOf(contest, player.id, openedBy);
    },
    ajax_series_check_event_status({ event_id, session_token }) {
      playerIn(event_id, session_token);
      return levelStatus();
    },
    orgQrcodeResolve(sent, { info }): OrganisationEvent {
      const { token, unlock_code } = read(sent, { token: text, unlock_code: text });
      const contest = organisedBy(token, unlock_code, info.id);
      return { event_id: contest.id, event_name: contest.name, match_stage_list: stagesOf(contest) };
    },

    getSeriesAjaxMatchInfo({ match_id, session_token }) {
      return pointsReply(...stageIn(match_id, session_token));
    },
    subSeriesAjaxRoundInfo({ match_id, session_token, user_answer }) {
      return handIn(...stageIn(match_id, session_token), user_answer);
    },
    ajax_series_user_answer_info({ match_id, session_token }) {
      return resultOf(...stageIn(match_id, session_token));
    },
  },
};
