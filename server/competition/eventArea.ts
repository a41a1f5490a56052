import type { FeeProduct, MatchStage, OrganisationEvent } from '../../contract/records/event.ts';
import type { DictItem } from '../../contract/records/home.ts';
import type { PlaceQuery, PointInfo } from '../../contract/records/places.ts';
import { accountById, findAccount } from '../accounts/accounts.ts';
import { limitTries } from '../accounts/tries.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import {
  atPoint,
  contestById,
  contests,
  detailsOf,
  infoOf,
  invitedTo,
  schoolTour,
  slams,
  type Contest,
} from './contests.ts';
import { eventOf, stageOf } from './find.ts';
import { groupOf } from './gradeGroups.ts';
import { rules, stateOf } from './matches.ts';
import { eventPanel } from './panel.ts';
import { organisations, points, type Point } from './points.ts';
import { rankPage, rankTabs } from './rankings.ts';
import { refusal } from './refusal.ts';
import { isSeries, openSession, playerOf, sessionOf } from './series.ts';
import { belongsTo, entryCodeOf, entryOf, isSettled, join, useEntryCode } from './signUps.ts';

const stagesOf = ({ id, stages }: Contest): MatchStage[] =>
  stages.map((stage) => {
    const { name, en_name, icon, match_type } = stage;
    return { id: stage.id, event_id: id, name, en_name, icon, status: stateOf(stage).status, match_type };
  });

/** Stages open when the time to sign up is over. */
const levelStatus = () => ({ level_status: rules.isSignUpOpen ? 0 : 1 }) as const;

/** One page of the events whose names or places have the text in them. */
function search(kind: string, { keyword, page, limit }: { keyword: string; page: string; limit: string }) {
  const found = contests
    .filter((one) => one.kind === kind)
    .map(infoOf)
    .filter(({ name, address }) => `${name}${address}`.includes(keyword.trim()));
  const start = (Number(page) - 1) * Number(limit);
  return { list: found.slice(start, start + Number(limit)) };
}

function findPoints(
  { name, provinceCode, cityCode }: Pick<PlaceQuery, 'name' | 'provinceCode' | 'cityCode'>,
  isMeant: (point: Point) => boolean = () => true,
): PointInfo[] {
  return Object.values(points)
    .filter(
      (point) =>
        isMeant(point) &&
        point.name.includes(name.trim()) &&
        (!provinceCode || point.province[0] === provinceCode) &&
        (!cityCode || point.city[0] === cityCode),
    )
    .map(({ code, name: title, phone, organisation }) => ({
      code,
      name: title,
      logo: organisation.logo,
      liablePhone: phone,
      mechanismCode: organisation.code,
    }));
}

const tourDictionary = (): DictItem => ({
  id: '1',
  dictLabel: '巡回赛',
  dictName: JSON.stringify({
    id: schoolTour.id,
    code: schoolTour.pointCode,
    liablePhone: schoolTour.point.phone,
    turnType: rules.listsTour ? 'complete' : 'fast',
    step: 1,
  }),
  dictSort: '1',
  dictType: 'ai_data',
  dictUrl: '',
  dictValue: '',
  status: '1',
});

const entryFee: FeeProduct = {
  id: '71',
  productName: '电竞巡回赛报名费',
  flag: 'tavr_match_kelt_tour',
  isExpired: 0,
  productDetails: [
    { tproductName: '电竞巡回赛报名费', price: 98, sku: 'KELT-TOUR', activityType: 7, handType: '1' },
  ],
};

const codeTries = limitTries(10, 10);

function organisedBy(token: string, unlock_code: string, asker: number): Contest {
  const all = contests.filter(({ kind }) => kind === 'match_org');
  codeTries.take(String(asker));
  const found = all.find((one) => one.inviteNo === token || entryCodeOf(one) === unlock_code?.trim());
  if (!found) throw refusal('赛事码无效');
  codeTries.forget(String(asker));
  return found;
}

/** Which events there are, and the way into them: joining a point, signing up, checking in. */
export const eventArea: Area = {
  users: {
    getMyEventEntry(_, user) {
      const contest = entryOf(user);
      return { event: contest && infoOf(contest) };
    },
    checkPointUser({ code }, { info }) {
      const contest = atPoint(code);
      return contest && belongsTo(contest, info.id) ? { event_id: contest.id } : null;
    },
    addPointUser({ code }, { info }) {
      const contest = atPoint(code);
      if (!contest) throw new Refusal('没有找到这个赛点');
      join(contest, info.id);
      return { event_id: contest.id };
    },

    getEventList: (request) => search('tour', request),
    getSeriesEventList: ({ series_type, ...request }) => search(series_type, request),
    getGrandSlamEventList: () => slams,
    getAjaxList({ name, page, limit, point_id }) {
      const found = contests.filter(
        (one) => one.kind === 'tour' && one.point.code === point_id && one.name.includes(name.trim()),
      );
      const start = (page - 1) * limit;
      return found
        .slice(start, start + limit)
        .map(({ id, name: title, point }) => ({ id, name: title, icon: point.organisation.logo }));
    },

    getMechanismList: ({ name }) => ({ list: organisations.filter((one) => one.name.includes(name.trim())) }),
    getAreaPointList: (request) => ({ list: findPoints(request) }),
    getPointList: ({ mechanismId, ...request }) => ({
      list: findPoints(request, (point) => String(point.organisation.id) === mechanismId),
    }),

    getDictList: ({ dictType }) => (dictType === 'ai_data' ? [tourDictionary()] : []),

    getAjaxInfo({ event_id }, { info }) {
      const contest = eventOf(event_id);
      return detailsOf(contest, isSettled(contest, info.id));
    },
    unlockCodeProduct({ ticket_no, invite_no }, { info }) {
      const contest = invitedTo(invite_no);
      if (!contest) throw refusal('没有找到这场赛事');
      useEntryCode(contest, String(ticket_no), info.id, playerOf(contest, info.id));
      return null;
    },
    getAppletsProduct({ flag }) {
      if (flag !== entryFee.flag) throw new Refusal('没有找到这个商品');
      return entryFee;
    },
    getAjaxEventInfo: ({ event_id }) => stagesOf(eventOf(event_id)),
    ajax_check_event_status: levelStatus,

    /** Several players check in on one device, so the number that was typed counts and not the login. */
    matchClientLock({ event_id, phone }, { info }) {
      const contest = contestById(event_id);
      const player = findAccount(phone);
      if (!contest || !isSeries(contest) || !player?.info.grade) throw refusal('没有找到该手机号的报名信息');
      const { id, username, sex, grade } = player.info;
      return {
        player: { username, phone, sex: sex === '1' ? '男' : '女', grade },
        session_token: openSession(contest, id, info.id),
      };
    },
    matchClientStart({ session_token }) {
      const { contest, player } = sessionOf(session_token);
      join(contest, player.id, { isCheckedIn: true });
      return null;
    },
    getSeriesEventInfo({ session_token }) {
      const { contest, player } = sessionOf(session_token);
      return detailsOf(contest, isSettled(contest, player.id));
    },
    getSeriesAjaxEventInfo: ({ session_token }) => stagesOf(sessionOf(session_token).contest),
    ajax_series_check_event_status({ session_token }) {
      sessionOf(session_token);
      return levelStatus();
    },
    orgQrcodeResolve({ token, unlock_code }, { info }): OrganisationEvent {
      const contest = organisedBy(token, unlock_code, info.id);
      return { event_id: contest.id, event_name: contest.name, match_stage_list: stagesOf(contest) };
    },

    getRankTypeList({ event_id }, { info }) {
      const contest = eventOf(event_id);
      const player = accountById(playerOf(contest, info.id))!;
      return rankTabs(contest, groupOf(player.info));
    },
    getRankUerList({ page, limit, match_id, grades }, { info }) {
      const stage = stageOf(match_id);
      return rankPage(stage, Number(grades), playerOf(stage.contest, info.id), page, limit);
    },
  },
  panel: eventPanel,
};
