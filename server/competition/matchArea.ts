import type { UserInfo } from '../../contract/records/user.ts';
import type { Area } from '../http/handlers.ts';
import { moveOn } from './calendar.ts';
import { isSeries, stages, type Stage } from './contests.ts';
import { allEntries, entryIn, hasReached, keepEntry } from './entries.ts';
import { notFinal, stageOf } from './find.ts';
import { matchReply, notPromoted } from './matchReply.ts';
import { refuseWhenBusy, stateOf } from './matches.ts';
import { matchPanel } from './matchPanel.ts';
import { endGame, hasBegun, placeOf, startGame, takeAnswer, type PlayedGame } from './play.ts';
import { isTooLate, progressOn } from './progress.ts';
import { refusal } from './refusal.ts';
import { checkCode } from './revivalPlayers.ts';
import { handIn, resultOf } from './sheets.ts';

/** Refuses to let a player into a stage that these requests do not play, or for which the player lacks a code. */
function openTo({ id }: UserInfo, stage: Stage) {
  checkCode(stage, id);
  return notFinal(stage);
}

/** The room of a player: each game of a stage has one. */
function roomOf(user: UserInfo, group_id: unknown) {
  const isRoom = (game: PlayedGame) => game.id === Number(group_id);
  const entry = allEntries(user.id).findLast(({ games }) => games.some(isRoom));
  const stage = entry && stages.get(entry.match);
  if (!stage) throw refusal(entry ? '比赛已结束' : '没有找到您的比赛房间'); // a past event has no rooms
  return { stage: openTo(user, stage), entry, game: entry.games.find(isRoom)! };
}

function changeRoom(user: UserInfo, group_id: unknown, act: (game: PlayedGame) => void) {
  const { entry, game } = roomOf(user, group_id);
  act(game);
  keepEntry(user.id, entry);
  return null;
}

/** Refuses to start a game if its player can no longer play, or cannot play yet. */
function checkOpen({ stage, entry, game }: ReturnType<typeof roomOf>, { id }: UserInfo) {
  if (game.status !== 0) return;
  moveOn(stage.contest); // the lobby may have been open since the day before
  const progress = progressOn(stage, entry, id);
  if (progress === 'waiting') throw refusal('比赛未开始');
  if (progress !== 'open') throw refusal('比赛已结束');
}

/**
 * The stages of events: timed games, which are played one by one, and sets of questions, which are submitted as a
 * whole.
 */
export const matchArea: Area = {
  guard: refuseWhenBusy,
  users: {
    ajax_match_info: ({ match_id }, { info }) => matchReply(openTo(info, stageOf(match_id)), info),

    ajax_join_room({ group_id }, { info }) {
      const room = roomOf(info, group_id);
      if (!hasReached(room.stage, info.id)) throw notPromoted();
      checkOpen(room, info);
      return changeRoom(info, group_id, (game) => (game.isOpened = true));
    },
    ajax_start({ group_id }, { info }) {
      const room = roomOf(info, group_id);
      checkOpen(room, info);
      changeRoom(info, group_id, startGame);
      return placeOf(room.game);
    },
    ajax_submit({ group_id, ...answer }, { info }) {
      const { stage, entry } = roomOf(info, group_id);
      if (entry.run === stateOf(stage).run && isTooLate(stage, entry.games)) throw refusal('比赛已结束');
      return changeRoom(info, group_id, (game) => takeAnswer(game, answer));
    },
    ajax_end({ group_id }, { info }) {
      // A player who has started no game has nothing to end, and must not count as one who has played.
      const { stage, entry } = roomOf(info, group_id);
      if (entry.games.some(hasBegun)) changeRoom(info, group_id, endGame);
      if (entry.run !== stateOf(stage).run) throw refusal('比赛已重新开始，请返回后重新进入');
      return null;
    },

    ajax_jifen_start({ match_id }, { info }) {
      const stage = openTo(info, stageOf(match_id));
      const entry = entryIn(stage, info.id);
      // In a series this request does not name the player. The player's set starts the games when it is submitted.
      if (!entry || isSeries(stage.contest) || stateOf(stage).status !== 1) return null;
      entry.games.forEach(startGame);
      keepEntry(info.id, entry);
      return null;
    },
    subAjaxRoundInfo: ({ match_id, user_answer }, { info }) =>
      handIn(openTo(info, stageOf(match_id)), info, info.id, user_answer),
    ajax_user_answer_info: ({ match_id }, { info }) => resultOf(stageOf(match_id), info, info.id),
  },
  panel: matchPanel,
};
