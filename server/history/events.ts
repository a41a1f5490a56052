import type {
  EventTrackItem,
  EventTrackQuery,
  EventTrackSummary,
  TourDetail,
} from '../../contract/records/track.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { resultsOf, secondsOf } from '../competition/play.ts';
import { tellOutcome } from '../competition/rankings.ts';
import { answersOf } from '../competition/sheets.ts';
import { dateOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import type { AsText } from '../http/query.ts';
import { eventPlays, latestFirst, timeOf, type EventPlay } from './history.ts';
import { countRight } from './training.ts';

/** The finished matches of a pupil, the latest first. */
export const finishedMatches = (pupil: number) =>
  latestFirst(eventPlays(pupil).filter(({ isOver }) => isOver));

/**
 * An event with several matches is one row with a list of the played ones. For other events, each run has its
 * own row.
 */
function rowOf(plays: EventPlay[]): EventTrackItem {
  const [latest] = plays as [EventPlay];
  const { contest, match_type } = latest.stage;
  const row = { name: contest.name, time: timeOf(latest), match_type };
  if (contest.stages.length === 1) return { ...row, id: latest.id };
  const user_match_list = plays.toReversed().map((play) => {
    const { id, points: point, stage } = play;
    const isRepeated = plays.some((one) => one !== play && one.stage === stage);
    return {
      id,
      point,
      match_name: stage.name,
      match_alias: stage.en_name,
      match_type: stage.match_type,
      ...(isRepeated && { time: timeOf(play) }),
    };
  });
  return { ...row, id: contest.id, user_match_list };
}

/**
 * The event track of a pupil. Its dates are those on which the pupil has played, because the dates of the
 * events change.
 */
export function eventTrack(pupil: number, asked: AsText<EventTrackQuery>): EventTrackItem[] {
  const { event_id, search_date, province_code, city_code } = asked;
  const found = finishedMatches(pupil).filter(({ at, stage: { contest } }) => {
    const { province, city } = contest.point;
    return (
      (!event_id || contest.id === Number(event_id)) &&
      (!search_date || dateOf(at).startsWith(search_date)) &&
      (!province_code || province[0] === province_code) &&
      (!city_code || city[0] === city_code)
    );
  });
  const rows = new Map<object, EventPlay[]>();
  for (const play of found) {
    const { contest } = play.stage;
    const row = contest.stages.length > 1 ? contest : play;
    rows.set(row, [...(rows.get(row) ?? []), play]);
  }
  return [...rows.values()].map(rowOf);
}

/** The best match of the pupil's latest event. */
export function latestEvent(pupil: number): EventTrackSummary | null {
  const all = finishedMatches(pupil);
  const own = all.filter(({ stage }) => stage.contest === all[0]!.stage.contest);
  const [best] = own.toSorted((one, two) => two.points - one.points);
  if (!best) return null;
  const sections = resultsOf(best.entry.games);
  const games = sections.map((section) => ({ name: section.game_short_name, ...countRight([section]) }));
  const [strongest] = games.toSorted((one, two) => two.accuracy - one.accuracy);
  return {
    name: best.stage.contest.name,
    event_detail_data: {
      game_name: strongest?.accuracy ? strongest.name : '',
      total_point: best.points,
      total_use_time: Math.round(secondsOf(best.entry.games)),
      ...countRight(sections),
    },
  };
}

const grades = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '高一', '高二', '高三'];

export function matchResult(user: UserInfo, match: unknown): TourDetail {
  const { id, username, grade } = user;
  const play = finishedMatches(id).find((one) => one.id === Number(match));
  if (!play) throw new Refusal('没有找到这场比赛的成绩');
  const { stage, entry, points: point } = play;
  const user_game_list = answersOf(stage, user, id, entry);
  const outcome = tellOutcome(stage, id, entry.run);
  return {
    user_info: { username, grade: grades[Number(grade) - 1] ?? '' },
    user_match_info: { point, ranking: outcome?.ranking, is_promotion: outcome?.isPromoted },
    event_detail_data: { total_use_time: Math.round(secondsOf(entry.games)) },
    user_game_list,
  };
}
