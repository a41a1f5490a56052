/*
 * Works out a pupil's points from his efforts and from a fixed list of invitations, and shapes
 * both as rows for the app. No total is stored: each call builds the list of gains again, so the
 * sums and the rows agree. Gains of zero points drop out before the list is sorted, and the sums
 * then filter it by time.
 */
import type { InvitationRow, PlanPointsRow } from '../../contract/records/plan.ts';
import { demoAccount } from '../accounts/demo.ts';
import { dateOf, momentOf } from '../dates.ts';
import { effortsOf, pointsFor } from './efforts.ts';

const invited =
  '孙悦 周子墨 吴思远 郑雨桐 冯乐天 陈可欣 褚一凡 卫佳宁 蒋晨曦 沈亦辰 韩梦琪 杨思睿 朱雅婷 秦浩宇 尤欣然 许嘉言 何沐阳 吕诗涵 施文博 张若曦 孔令仪 曹宇轩 严书瑶 华子轩'.split(
    ' ',
  );

interface Invitation {
  at: number;
  name: string;
  isAccepted: boolean;
}

const aDay = 24 * 3600_000;

/** The invitations of a finished campaign, the latest first. Only the first demo pupil has any. */
function invitationsOf(pupil: number): Invitation[] {
  const [first] = effortsOf(pupil);
  // The times are counted back from this effort: the first name lies 60 days before it, the next
  // one 61. Without an effort there is nothing to count from.
  if (!first || pupil !== demoAccount(1)?.info.id) return [];
  return invited.map((name, index) => ({
    at: first.at - (60 + index) * aDay,
    name,
    isAccepted: index % 4 !== 0,
  }));
}

/**
 * Of the 24 names, those at index 0, 4, 8 and so on have not accepted. The other 18 bring 18 * 5 =
 * 90 points.
 */
const forInvitation = 5;

export const invitationRows = (pupil: number): InvitationRow[] =>
  invitationsOf(pupil).map(({ at, name, isAccepted }) => ({
    invitedTime: dateOf(at),
    name,
    integral: isAccepted ? forInvitation : 0,
    isInvited: isAccepted ? 'true' : 'false',
  }));

/** All gains of points, the latest first. */
const gainsOf = (pupil: number) =>
  [
    ...effortsOf(pupil).map((effort) => ({
      at: effort.at,
      points: pointsFor(effort),
      reason: effort.day ? `${effort.day.plan} ${effort.day.isMadeUp ? '补卡' : '打卡'}` : '生词复习',
    })),
    ...invitationsOf(pupil)
      .filter(({ isAccepted }) => isAccepted)
      .map(({ at, name }) => ({ at, points: forInvitation, reason: `邀请${name}` })),
  ]
    .filter(({ points }) => points > 0)
    .toSorted((one, other) => other.at - one.at);

const sum = (gains: { points: number }[]) => gains.reduce((total, { points }) => total + points, 0);

/**
 * A gain at exactly `until` still counts.
 */
export const pointsOf = (pupil: number, until = Infinity) =>
  sum(gainsOf(pupil).filter(({ at }) => at <= until));

/**
 * Compares calendar dates, so the sum starts again with a new date and not after 24 hours.
 */
export const pointsToday = (pupil: number) =>
  sum(gainsOf(pupil).filter(({ at }) => dateOf(at) === dateOf(Date.now())));

export const pointsRows = (pupil: number): PlanPointsRow[] =>
  gainsOf(pupil).map(({ at, points, reason }) => ({
    createTime: momentOf(at),
    pointsRecord: reason,
    pointsVariety: `+${points}`,
  }));
