import { aiGamesOf } from '../competition/aiGames.ts';
import { stages } from '../competition/contests.ts';
import { latestEntry } from '../competition/entries.ts';
import { pointsOf } from '../competition/play.ts';
import type { Area } from '../http/handlers.ts';
import { matchPoints } from '../rooms/records.ts';
import { levelInfo } from './levels.ts';

/** All that a pupil has won: in rooms, in games that he plays alone, and in competitions. */
function earnedBy(pupil: number) {
  const inRooms = [...matchPoints.values()].flatMap(({ points }) =>
    points.filter(([id]) => id === pupil).map(([, earned]) => earned),
  );
  const inStages = [...stages.values()].flatMap((stage) => latestEntry(stage, pupil)?.games ?? []);
  return inRooms.reduce((sum, earned) => sum + earned, pointsOf([...inStages, ...aiGamesOf(pupil)]));
}

export const levelArea: Area = {
  users: { getLevelData: (_, { info }) => levelInfo(earnedBy(info.id)) },
};
