import type { PointsInfo } from '../../contract/records/points.ts';
import type { MatchGame, MatchRound, StageInfo } from '../../contract/records/stage.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Stage } from './contests.ts';
import { enter, entryIn, hasReached, missingBefore } from './entries.ts';
import { detailsOf } from './eventReply.ts';
import { groupOf, sourceOfGroup } from './gradeGroups.ts';
import { isTimed, kinds, type Alias } from './kinds/index.ts';
import { expectStart, paperOf, stateOf } from './matches.ts';
import { pointsGame, timedGame, type PlayedGame } from './play.ts';
import { gamesOn, progressOn, statusOf } from './progress.ts';
import { refusal } from './refusal.ts';
import { openSheet } from './sheets.ts';
import { checkGrade, isSettled } from './signUps.ts';

export const notPromoted = () => refusal('很遗憾，您未能晋级该轮比赛。');

/**
 * Refuses a player who has not finished the previous stage, and names that stage. When the previous stage is over, the
 * player is out.
 */
export function checkOrder(stage: Stage, player: UserInfo) {
  const before = missingBefore(stage, player.id);
  if (before && stateOf(before).status !== 2) throw refusal(`请先完成上一阶段的比赛：${before.name}`);
}

function partOf(alias: Alias) {
  const { name, enName, part } = kinds[alias];
  return part ?? { icon: alias, name, en_name: enName };
}

/** The rounds of a match, with the player's current one. */
function roundsOf(games: PlayedGame[], isOver: boolean): MatchRound[] {
  const rounds = new Map<string, MatchRound>();
  for (const { alias, status } of games) {
    const part = partOf(alias);
    rounds.set(part.icon, { ...part, status: isOver ? 2 : status });
  }
  const current = [...rounds.values()].find(({ status }) => status !== 2);
  return [...rounds.values()].map((round) => ({
    ...round,
    user_round_info: { status: round === current ? 1 : round.status === 2 ? 2 : 0 },
  }));
}

/** The games of a stage without words, for players who have not reached it. */
const closedGames = (stage: Stage, group: number): PlayedGame[] =>
  paperOf(stage, group).games.map((paper) => ({ ...paper, questions: [], id: 0, status: 0, answers: [] }));

/**
 * Admits a player who can play, which also starts the countdown to the start. After the end, no new players are
 * admitted.
 */
function admit(stage: Stage, player: UserInfo, login: number) {
  if (stateOf(stage).status === 2) return entryIn(stage, player.id);
  const entry = enter(stage, player);
  expectStart(stage);
  if (stage.match_type === 'jfcgs') openSheet(entry, player, login);
  return entry;
}

/** The data for the lobbies of all stages and for the pages between two games. */
function standing(stage: Stage, player: UserInfo, login = player.id) {
  const { contest, name, plans } = stage;
  if (!isSettled(contest, player.id)) throw refusal('请先完成比赛报名');
  checkOrder(stage, player);
  if (contest.kind === 'revival' && !entryIn(stage, player.id)) checkGrade(contest, { info: player });
  const isPromoted = hasReached(stage, player.id);
  if (!isPromoted && stage.match_type === 'jfcgs') throw notPromoted();
  const entry = isPromoted ? admit(stage, player, login) : undefined;
  const games = entry ? gamesOn(stage, entry, login) : closedGames(stage, groupOf(player));
  const progress = progressOn(stage, entryIn(stage, player.id), login);
  const isOver = progress === 'done';
  const group = sourceOfGroup(groupOf(player));
  const reply = {
    match_info: {
      id: stage.id,
      name,
      status: statusOf[progress],
      grade_name: group.name,
      grade_en_name: group.enName,
    },
    event_info: detailsOf(contest, isSettled(contest, player.id)),
    event_name: contest.name,
    race_no: String(entry?.number ?? 0).padStart(3, '0'),
    grades_info: { title: group.name },
    promotion_status: isPromoted ? 1 : 0,
    round_list: roundsOf(games, isOver),
    all_game_list: plans.flatMap(({ alias }) =>
      isTimed(alias) ? { game_alias: alias, name: kinds[alias].name } : [],
    ),
    checked_game_list: [],
  } satisfies Omit<PointsInfo, 'game_list'>;
  return { reply, games, group, isOver };
}

/** The response for a stage of timed games, which are played one after the other. */
function timedReply(stage: Stage, player: UserInfo): StageInfo {
  const { reply, games, group, isOver } = standing(stage, player);
  const game_list = games.flatMap((game, place): MatchGame[] => {
    if (!isTimed(game.alias)) return [];
    const shown = timedGame(game, game.alias);
    return [
      {
        ...shown,
        status: isOver ? 2 : game.status,
        user_round_info: reply.round_list[place]?.user_round_info,
        group_id: game.id,
        group_info: { id: game.id, game_mode: `${shown.name}|联机模式`, zubieEnName: group.enName },
        grades_info: reply.grades_info,
      },
    ];
  });
  const checked_game_list = game_list.map(({ game_alias, status }) => ({
    alias: game_alias,
    user_game_status: status === 1 ? 5 : status,
  }));
  return { ...reply, game_list, checked_game_list };
}

/** The response for a points round, with all its questions. In a series `login` can be another pupil. */
export function pointsReply(stage: Stage, player: UserInfo, login = player.id): PointsInfo {
  const { reply, games } = standing(stage, player, login);
  return {
    ...reply,
    game_list: games.flatMap((game) => (isTimed(game.alias) ? [] : pointsGame(game, game.alias))),
  };
}

export const matchReply = (stage: Stage, player: UserInfo) =>
  stage.match_type === 'jfcgs' ? pointsReply(stage, player) : timedReply(stage, player);
