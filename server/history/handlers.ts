import './left.ts';
import type { Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { eventTrack, finishedMatches, latestEvent, matchResult } from './events.ts';
import { trainingResult, trainingTrack } from './training.ts';

/** The tracks of a pupil: all finished games with their answers. */
export const historyArea: Area = {
  users: {
    getCompetitionLatestInfo: (_, { info }) => latestEvent(info.id),
    getMineEventList(_, { info }) {
      const contests = new Set(finishedMatches(info.id).map(({ stage }) => stage.contest));
      return [...contests].map(({ id, name }) => ({ id, name }));
    },
    getCompetitionList(asked, { info }) {
      const rows = eventTrack(info.id, asked);
      return { list: pageOf(rows, asked), total: rows.length };
    },
    ajax_event_tour_detail: ({ user_match_id }, { info }) => matchResult(info, user_match_id),

    ajax_train_track_list: (asked, { info }) => pageOf(trainingTrack(info.id, asked), asked),
    ajax_game_train_detail: ({ user_game_id }, { info }) => trainingResult(info, user_game_id),
  },
};
