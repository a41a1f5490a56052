import { earnedBy, historyOf, timeOf } from '../history/history.ts';
import type { Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { trainingMastery } from '../plans/book.ts';
import { levelInfo } from './levels.ts';

/** The pupil's level, and the points that led to it. */
export const levelArea: Area = {
  users: {
    getLevelData: (_, { info }) => levelInfo(earnedBy(info.id)),
    user_center(_, { info }) {
      const points = earnedBy(info.id);
      return {
        rank_icon: levelInfo(points).my_level.icon,
        points,
        bonus: 0, // no competition pays prize money yet
        train_word_master_rate: Math.round(trainingMastery(info.id).master_rate),
      };
    },
    user_point_record(asked, { info }) {
      const earning = historyOf(info.id).filter(({ points }) => points !== 0);
      return {
        items: pageOf(earning, asked).map((play) => ({
          id: `${play.kind}-${play.id}`,
          name: play.name,
          point: play.points,
          create_time: timeOf(play),
        })),
      };
    },
  },
};
