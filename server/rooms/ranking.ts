import type {
  LeaderboardEntry,
  LeaderboardRequest,
  RankFilterInfo,
  RankFilterOption,
} from '../../contract/records/room.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { addDays, dateOf } from '../dates.ts';
import { games } from '../games/catalog.ts';
import { earnedIn, roomMatchesOf } from './records.ts';

const spans = [
  { name: '周榜', days: 7 },
  { name: '月榜', days: 30 },
  { name: '总榜', days: Infinity },
];

type Place = NonNullable<RankFilterOption['needs']>[number];

/**
 * The areas of the leaderboard. It compares all users whose profiles have the same values here as that of the pupil who
 * asks.
 */
const areas: { name: string; members: Place[] }[] = [
  { name: '全国排名', members: [] },
  { name: '全省排名', members: ['province'] },
  { name: '全市排名', members: ['province', 'city'] },
  { name: '全区排名', members: ['province', 'city', 'area'] },
  { name: '学校排名', members: ['province', 'city', 'area', 'school_name'] },
];

const options = (list: { name: string }[]) => list.map(({ name }, index) => ({ id: index + 1, name }));

/**
 * The page opens with the first option of each filter. The first game is the one in which the pupil has earned his
 * latest points.
 */
export function rankFilters({ id: pupil }: Pick<UserInfo, 'id'>): RankFilterInfo {
  const latest = roomMatchesOf(pupil).findLast(({ isPractice, points }) => !isPractice && points > 0);
  const isLatest = ({ id }: { id: number }) => Number(id === latest?.gameId);
  return {
    config_1: options(spans),
    config_2: areas.map(({ name, members }, index) => ({ id: index + 1, name, needs: members })),
    config_3: games
      .map(({ id, name }) => ({ id, name }))
      .toSorted((one, other) => isLatest(other) - isLatest(one)),
  };
}

/** The points of all pupils in a game, during the given number of days up to today. */
function pointsIn(gameId: number, days: number): Iterable<[id: number, points: number]> {
  if (days === Infinity) return earnedIn(gameId);
  const today = dateOf(Date.now());
  const points = new Map<number, number>();
  for (let day = 0; day < days; day++)
    for (const [id, earned] of earnedIn(gameId, addDays(today, -day)))
      points.set(id, (points.get(id) ?? 0) + earned);
  return points;
}

/** The points from online matches that fit the filters. */
export function rankPlayers(
  request: Record<keyof LeaderboardRequest, unknown>,
  asker: UserInfo,
): LeaderboardEntry[] {
  const { days } = spans[Number(request.config_1) - 1] ?? spans[0]!;
  const { members } = areas[Number(request.config_2) - 1] ?? areas[0]!;
  const grade = request.config_2_1;
  const classes = request.config_2_2;

  const points = pointsIn(Number(request.config_3), days);
  return [...points]
    .flatMap(([id, total_point]) => {
      const info = accountById(id)?.info;
      const isMeant =
        info &&
        total_point > 0 &&
        members.every((member) => asker[member] && info[member] === asker[member]) &&
        (!grade || info.grade === grade) &&
        (!classes || info.classes === String(classes));
      return isMeant ? [{ user_id: id, total_point, user_info: { username: info.username } }] : [];
    })
    .toSorted((one, two) => two.total_point - one.total_point || one.user_id - two.user_id);
}
