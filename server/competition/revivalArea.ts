import type { PromotionResult } from '../../contract/records/event.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Area } from '../http/handlers.ts';
import { settings } from '../settings.ts';
import type { Stage } from './contests.ts';
import { entryIn, hasReached, playerIn, type Player } from './entries.ts';
import { detailsOf } from './eventReply.ts';
import { eventOf, stageOf } from './find.ts';
import { expectStart, stateOf } from './matches.ts';
import { checkOrder, notPromoted } from './matchReply.ts';
import { progressOn, statusOf } from './progress.ts';
import { tellOutcome } from './rankings.ts';
import { checkCode } from './revivalPlayers.ts';

/** Seconds of game time from a player's last answer to the result, unless an organiser publishes it. */
const secondsToResults = 10;

function isOut(stage: Stage, player: Player, id: number) {
  if (progressOn(stage, entryIn(stage, id), id) !== 'done') return false;
  const { handedInAt = 0 } = player;
  const isTime = Date.now() >= handedInAt + (secondsToResults * 1000) / settings.gameSpeed;
  return isTime || stateOf(stage).isPublished;
}

function resultOf(stage: Stage, { id, username, photo, school_name, grade }: UserInfo): PromotionResult {
  const user_info = { username, avatar: photo || '无', school_name, grade };
  const player = playerIn(stage, id);
  const outcome = player && isOut(stage, player, id) ? tellOutcome(stage, id) : undefined;
  if (!player || !outcome) return { is_promotion: 0, user_info };
  return {
    is_promotion: outcome.isPromoted ? 1 : 2,
    point: player.points,
    ranking: outcome.ranking,
    user_time: Math.round(player.seconds),
    user_info,
  };
}

/** The revival, in which players who are out can return: a points round, and then a promotion challenge. */
export const revivalArea: Area = {
  users: {
    ajax_resurrection_event_info({ event_id }) {
      const contest = eventOf(event_id);
      return {
        event_info: detailsOf(contest, true),
        match_list: contest.stages.map(({ id, name }) => ({ id, name })),
      };
    },
    /** The lobbies of a revival have no connection and use this request. */
    ajax_resurrection_match_status({ match_id }, { info }) {
      const stage = stageOf(match_id);
      checkCode(stage, info.id, 400); // the app shows the message, because the lobby ignores refusals here
      if (hasReached(stage, info.id)) expectStart(stage);
      return { status: statusOf[progressOn(stage, entryIn(stage, info.id), info.id)] };
    },
    ajax_match_2_promotion_status({ match_id }, { info }) {
      const stage = stageOf(match_id);
      checkOrder(stage, info);
      if (!hasReached(stage, info.id)) throw notPromoted();
      return 1;
    },
    ajax_resurrection_event_promotion_result: ({ match_id }, { info }) => resultOf(stageOf(match_id), info),
  },
};
