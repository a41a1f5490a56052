import type { TourEntrySettings } from '../../contract/records/event.ts';
import type { DictItem } from '../../contract/records/home.ts';
import { accountById } from '../accounts/accounts.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { atPoint, contests, schoolTour, slams } from './contests.ts';
import { eventPanel } from './eventPanel.ts';
import { detailsOf, infoOf } from './eventReply.ts';
import { eventOf, invitedTo, levelStatus, stageOf, stagesOf } from './find.ts';
import { groupOf } from './gradeGroups.ts';
import { rules } from './matches.ts';
import { findPoints, organisations } from './points.ts';
import { rankPage, rankTabs } from './rankings.ts';
import { refusal } from './refusal.ts';
import { playerOf } from './series.ts';
import { belongsTo, checkGrade, entryOf, isSettled, join, useEntryCode } from './signUps.ts';

/** One page of the events whose names or places contain the text. */
function search(kind: string, { keyword, page, limit }: { keyword: string; page: string; limit: string }) {
  const found = contests
    .filter((one) => one.kind === kind)
    .map(infoOf)
    .filter(({ name, address }) => `${name}${address}`.includes(keyword.trim()))
    .toSorted((one, two) => one.start_time.localeCompare(two.start_time));
  const start = (Number(page) - 1) * Number(limit);
  return { list: found.slice(start, start + Number(limit)) };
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
  } satisfies TourEntrySettings),
  dictSort: '1',
  dictType: 'ai_data',
  dictUrl: '',
  dictValue: '',
  status: '1',
});

/** The events, and how pupils get in: joining a point, signing up, checking in. */
export const eventArea: Area = {
  visitors: {
    getEventList: (request) => search('tour', request),
    getSeriesEventList: ({ series_type, ...request }) => search(series_type, request),
    getGrandSlamEventList: () => slams,
  },
  users: {
    getMyEventEntry(_, user) {
      const contest = entryOf(user);
      return { event: contest && infoOf(contest) };
    },
    checkPointUser({ code }, { info }) {
      const contest = atPoint(String(code));
      return contest && belongsTo(contest, info.id) ? { event_id: contest.id } : null;
    },
    addPointUser({ code }, { info }) {
      const contest = atPoint(String(code));
      if (!contest) throw new Refusal('没有找到这个赛点');
      join(contest, info.id);
      return { event_id: contest.id };
    },

    getAjaxList(sent) {
      const { name, page, limit, point_id } = read(sent, {
        name: text,
        page: numeric,
        limit: numeric,
        point_id: text,
      });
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
      const player = accountById(playerOf(contest, info.id))!;
      checkGrade(contest, player);
      useEntryCode(contest, String(ticket_no), info.id, player.info.id);
      return null;
    },
    getAjaxEventInfo: ({ event_id }, { info }) => stagesOf(eventOf(event_id), info.id),
    ajax_check_event_status: levelStatus,

    getRankTypeList({ event_id }, { info }) {
      const contest = eventOf(event_id);
      const player = accountById(playerOf(contest, info.id))!;
      return rankTabs(contest, groupOf(player.info));
    },
    getRankUerList({ match_id, grades, ...sent }, { info }) {
      const { page, limit } = read(sent, { page: numeric, limit: numeric });
      const stage = stageOf(match_id);
      return rankPage(stage, Number(grades), playerOf(stage.contest, info.id), page, limit);
    },
  },
  panel: eventPanel,
};
