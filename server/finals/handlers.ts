import type { FinalInfo, SeatResult } from '../../contract/records/final.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { isFinal, type FinalStage } from '../competition/contests.ts';
import { admissionOf, enter, entryIn, hasReached, isDone, isWithdrawn } from '../competition/entries.ts';
import { stageOf } from '../competition/find.ts';
import { groupOf, groupsOfGrades, sourceOfGroup } from '../competition/gradeGroups.ts';
import { checkOrder, notPromoted } from '../competition/matchReply.ts';
import { expectStart, refuseWhenBusy, stateOf } from '../competition/matches.ts';
import { pointsOf, resultsOf } from '../competition/play.ts';
import { progressOn } from '../competition/progress.ts';
import { tellOutcome } from '../competition/rankings.ts';
import { refusal } from '../competition/refusal.ts';
import { playerOf } from '../competition/series.ts';
import { isSettled } from '../competition/signUps.ts';
import { configOf, gameOfMode } from '../games/config.ts';
import { WithExtra, type Area } from '../http/handlers.ts';
import { Championship } from './championship.ts';
import { bindDevice } from './devices.ts';
import { nameOfRound } from './final.ts';
import { findFinal, seatOf, sitDown } from './finals.ts';
import { GroupMatch } from './groupMatch.ts';
import { refereePanel } from './refereePanel.ts';

function finalStage(match_id: unknown): FinalStage {
  const stage = stageOf(match_id);
  if (!isFinal(stage)) throw refusal('没有找到这场决赛');
  return stage;
}

const playerFor = ({ contest }: FinalStage, login: UserInfo) =>
  accountById(playerOf(contest, login.id))!.info;

/**
 * Checks the fee and the previous stages. This is not necessary for players whom the referee has admitted, or who
 * already have an entry.
 */
function checkEntry(stage: FinalStage, player: UserInfo) {
  if (admissionOf(stage, player.id) !== undefined || entryIn(stage, player.id)) return;
  if (!isSettled(stage.contest, player.id)) throw refusal('请先完成比赛报名');
  checkOrder(stage, player);
}

/**
 * The referee's code contains the id of its grade group. The code alone is not enough: the player must also be allowed
 * to play.
 */
function checkCode(stage: FinalStage, player: UserInfo, asked: string) {
  const group = groupOf(player);
  const groups = groupsOfGrades(stage.contest.grades);
  const isForOthers = Number(asked) !== group && groups.includes(group) && groups.includes(Number(asked));
  if (isForOthers) throw refusal(`您在${sourceOfGroup(group).name}，请扫描本组别的二维码`);
  if (isWithdrawn(stage, player.id)) throw refusal('您已弃赛，不可参与比赛。');
  if (!hasReached(stage, player.id)) throw notPromoted();
}

/** The match of a player. After the end of the stage, players keep their seats, and no new ones are given. */
function matchFor(stage: FinalStage, login: UserInfo, player: UserInfo) {
  const own = seatOf(stage, groupOf(player), login.id, player);
  if (own) return own.info;
  if (!hasReached(stage, player.id) || isDone(stage, player.id) || stateOf(stage).status === 2)
    return undefined;
  enter(stage, player);
  expectStart(stage);
  return sitDown(stage, groupOf(player), login.id, player)?.info;
}

function finalInfo(match_id: unknown, group_id: unknown, login: UserInfo): FinalInfo {
  const stage = finalStage(match_id);
  const player = playerFor(stage, login);
  const asked = String(group_id ?? '');
  checkEntry(stage, player);
  if (asked) checkCode(stage, player, asked);
  // Group matches can only be entered with the referee's code.
  const group_info = stage.match_type === 'wzzbs' || asked ? matchFor(stage, login, player) : undefined;
  const { id, name, en_name } = stage;
  const { status } = stateOf(stage);
  const isOver = !group_info && (status === 2 || isDone(stage, player.id));
  return {
    promotion_status: hasReached(stage, player.id) ? 1 : isWithdrawn(stage, player.id) ? -1 : 0,
    match_info: { id, name, en_name, status: isOver ? 2 : status === 0 ? 0 : 1 },
    grades_info: { title: sourceOfGroup(groupOf(player)).name },
    // A new account has no `user_name` yet.
    player_info:
      player === login ? undefined : { user_name: player.user_name || player.username, grade: player.grade },
    group_info,
  };
}

function groupMatchOf(group_id: unknown, { id }: UserInfo) {
  const final = findFinal(group_id);
  if (!(final instanceof GroupMatch) || !final.sheets.has(id)) throw refusal('没有找到您的比赛');
  const { record, ws_info } = final.recordFor(id);
  return new WithExtra(record, { ws_info });
}

function championshipOf(group_id: unknown, { id }: UserInfo) {
  const final = findFinal(group_id);
  if (!(final instanceof Championship) || !final.sheets.has(id)) throw refusal('没有找到您的比赛');
  const ws_info = final.hasWithdrawn(id) ? undefined : final.room.momentFor(id);
  return new WithExtra(final.recordFor(id), { ws_info });
}

/**
 * The answers of a pupil in a group match. The referee decides who is promoted; without a referee, the better half is.
 */
function resultOf(stage: FinalStage, player: UserInfo): SeatResult {
  const entry = entryIn(stage, player.id);
  // The player's match can continue after the end of the stage, and until then its words stay hidden.
  if (!entry || progressOn(stage, entry, player.id) !== 'done') throw refusal('暂无答题记录');
  const outcome = tellOutcome(stage, player.id);
  const point = pointsOf(entry.games);
  return {
    name: player.username,
    point,
    total_point: point, // as in the ranking, a final counts alone
    is_promotion: outcome?.isPromoted ? 1 : 2,
    round_list: resultsOf(entry.games).flatMap(({ user_answer }, round) =>
      user_answer.map(({ word, submit_answer, point, ok_status, is_submit }, place) => ({
        round_name: `${nameOfRound(round)}${user_answer.length > 1 ? `第${place + 1}词` : ''}`,
        word,
        answer: submit_answer,
        point: ok_status ? point : 0,
        is_submit,
      })),
    ),
  };
}

/** Finals, the last stages of events, which a referee leads: how players enter, the matches, and their results. */
export const finalsArea: Area = {
  guard: refuseWhenBusy,
  users: {
    getFinalMatchInfo: ({ match_id, group_id }, { info }) => finalInfo(match_id, group_id, info),
    getSeriesMatchInfo: ({ match_id, group_id }, { info }) => finalInfo(match_id, group_id, info),
    bindDevice({ group_id, device_no }, { info }) {
      // With the referee's code, `group_id` is a grade group. Later, the page sends the id of the match.
      bindDevice(info.id, findFinal(group_id)?.group ?? Number(group_id), device_no);
      return null;
    },
    getGroupInfoAI: ({ group_id }, { info }) => championshipOf(group_id, info),
    getGameConfigInfoAI: ({ game_mode }) => configOf(gameOfMode(game_mode).game),
    getGroupInfoAIRyjfs: ({ group_id }, { info }) => groupMatchOf(group_id, info),
    getSeriesGroupInfoAIRyjfs: ({ group_id }, { info }) => groupMatchOf(group_id, info),
    getGroupValidStatusAI: ({ group_id }) => (findFinal(group_id) ? 0 : 1),
    getRyjfsResult({ match_id }, { info }) {
      const stage = finalStage(match_id);
      return resultOf(stage, playerFor(stage, info));
    },
  },
  panel: refereePanel,
};
