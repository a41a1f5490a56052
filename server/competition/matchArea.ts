import type { StageResult } from '../../contract/records/results.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Area } from '../http/handlers.ts';
import { stages, type Contest, type Stage } from './contests.ts';
import { hasReached, keepEntry, latestEntry } from './entries.ts';
import { stageOf } from './find.ts';
import { sourceOfGroup } from './gradeGroups.ts';
import { matchReply, notPromoted } from './matchReply.ts';
import { matchPanel } from './panel.ts';
import { refuseWhenBusy, stateOf } from './matches.ts';
import { endGame, pointsOf, resultsOf, startGame, takeAnswer, takeSet, type PlayedGame } from './play.ts';
import { refusal } from './refusal.ts';
import { isSeries, sessionOf } from './series.ts';
import { isSettled } from './signUps.ts';

/** The stage of a series event, and who plays it: both come from the session. */
function seriesStage(match_id: unknown, session_token: unknown) {
  const { contest, player } = sessionOf(session_token);
  const stage = contest.stages.find(({ id }) => id === Number(match_id));
  if (!stage) throw refusal('没有找到这场比赛');
  return { stage, player };
}

function checkFee(contest: Contest, { id }: UserInfo) {
  if (!isSettled(contest, id)) throw refusal('请先完成比赛报名');
}

/** A room belongs to one player. */
function roomOf({ id }: UserInfo, group_id: unknown) {
  for (const stage of stages.values()) {
    const entry = latestEntry(stage, id);
    const game = entry?.games.find((one) => one.id === Number(group_id));
    if (entry && game) return { stage, entry, game };
  }
  throw refusal('没有找到您的比赛房间');
}

function changeRoom(user: UserInfo, group_id: unknown, act: (game: PlayedGame) => void) {
  const { stage, entry, game } = roomOf(user, group_id);
  act(game);
  keepEntry(stage, user.id, entry);
  return null;
}

/** A game that has not begun can begin only while its match runs. */
function checkOpen({ stage, entry, game }: ReturnType<typeof roomOf>) {
  if (game.status !== 0) return;
  const { run, status } = stateOf(stage);
  if (run === entry.run && status === 0) throw refusal('比赛未开始');
  if (run !== entry.run || status === 2) throw refusal('比赛已结束');
}

function handIn(stage: Stage, player: UserInfo, user_answer: unknown) {
  if (stateOf(stage).status === 0) throw refusal('比赛未开始');
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal('没有找到您的答题信息');
  takeSet(entry.games, user_answer);
  keepEntry(stage, player.id, entry);
  return null;
}

function resultOf(stage: Stage, player: UserInfo): StageResult {
  const entry = latestEntry(stage, player.id);
  if (!entry) throw refusal('暂无答题记录');
  return {
    match_type: stage.match_type,
    user_match_info: { point: pointsOf(entry.games) },
    user_event_info: { username: player.username },
    grades_info: { title: sourceOfGroup(entry.group).name },
    user_answer: resultsOf(entry.games),
  };
}

/** What is played in the stages of events: timed games one by one, and sets of questions at once. */
export const matchArea: Area = {
  guard: refuseWhenBusy,
  users: {
    ajax_match_info({ match_id }, { info }) {
      const stage = stageOf(match_id);
      checkFee(stage.contest, info);
      return matchReply(stage, info);
    },

    ajax_join_room({ group_id }, { info }) {
      const room = roomOf(info, group_id);
      if (!hasReached(room.stage, info.id)) throw notPromoted();
      checkOpen(room);
      return null;
    },
    ajax_start({ group_id }, { info }) {
      checkOpen(roomOf(info, group_id));
      return changeRoom(info, group_id, startGame);
    },
    ajax_submit: ({ group_id, ...answer }, { info }) =>
      changeRoom(info, group_id, (game) => takeAnswer(game, answer)),
    ajax_end: ({ group_id }, { info }) => changeRoom(info, group_id, endGame),

    ajax_jifen_start({ match_id }, { info }) {
      const stage = stageOf(match_id);
      const entry = latestEntry(stage, info.id);
      // The sheets of series events do not say whose they are: the set tells it when it comes in.
      if (!entry || isSeries(stage.contest) || stateOf(stage).status === 0) return null;
      entry.games.forEach(startGame);
      keepEntry(stage, info.id, entry);
      return null;
    },
    subAjaxRoundInfo: ({ match_id, user_answer }, { info }) => handIn(stageOf(match_id), info, user_answer),
    ajax_user_answer_info: ({ match_id }, { info }) => resultOf(stageOf(match_id), info),

    getSeriesAjaxMatchInfo({ match_id, session_token }) {
      const { stage, player } = seriesStage(match_id, session_token);
      checkFee(stage.contest, player);
      return matchReply(stage, player);
    },
    subSeriesAjaxRoundInfo({ match_id, session_token, user_answer }) {
      const { stage, player } = seriesStage(match_id, session_token);
      return handIn(stage, player, user_answer);
    },
    ajax_series_user_answer_info({ match_id, session_token }) {
      const { stage, player } = seriesStage(match_id, session_token);
      return resultOf(stage, player);
    },
  },
  panel: matchPanel,
};
