import type { PointsGame, PointsInfo } from '../../contract/records/points.ts';
import type { MatchGame, MatchReply, MatchRound, StageInfo } from '../../contract/records/stage.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { detailsOf, type Stage } from './contests.ts';
import { enter, hasReached } from './entries.ts';
import { groupOf, sourceOfGroup } from './gradeGroups.ts';
import { isTimed, kinds, type Alias } from './kinds/index.ts';
import { paperOf, stateOf } from './matches.ts';
import { gameFor, type PlayedGame } from './play.ts';
import { refusal } from './refusal.ts';
import { isSettled } from './signUps.ts';

export const notPromoted = () => refusal('很遗憾，您未能晋级该轮比赛。');

/** The parts of a points round; its kinds of questions belong to one or the other. */
const parts = {
  chllk: { name: '词汇连连看', en_name: 'Words and Meanings' },
  pcjj: { name: '拼词竞技', en_name: 'Word Competition' },
  lxch: { name: '字块拼词', en_name: 'Spell with Blocks' },
};

function partOf(alias: Alias) {
  if (isTimed(alias)) return { icon: alias, name: kinds[alias].name, en_name: kinds[alias].enName };
  const icon = alias.startsWith('chllk') ? 'chllk' : alias.startsWith('pcjj') ? 'pcjj' : 'lxch';
  return { icon, ...parts[icon] };
}

/** Where the player is: all games of an ended match are over. */
function roundsOf(stage: Stage, games: PlayedGame[]): MatchRound[] {
  const isOver = stateOf(stage).status === 2;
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

/** Whoever has not reached a stage sees what is played there, but no words. */
const closedGames = (stage: Stage, group: number): PlayedGame[] =>
  paperOf(stage, group).games.map((paper) => ({ ...paper, questions: [], id: 0, status: 0, answers: [] }));

/** One reply for the lobbies of all stages, and for the pages between two games. */
export function matchReply(stage: Stage, player: UserInfo) {
  const { contest, name, plans } = stage;
  if (!isSettled(contest, player.id)) throw refusal('请先完成比赛报名');
  const isPromoted = hasReached(stage, player.id);
  if (!isPromoted && stage.match_type === 'jfcgs') throw notPromoted();
  const entry = isPromoted ? enter(stage, player) : undefined;
  const games = entry?.games ?? closedGames(stage, groupOf(player));
  const group = sourceOfGroup(groupOf(player));
  const rounds = roundsOf(stage, games);

  const gameList = games.map((game, place): MatchGame | PointsGame => {
    const shown = gameFor(game);
    if (!('game_alias' in shown)) return shown;
    return {
      ...shown,
      status: stateOf(stage).status === 2 ? 2 : game.status,
      user_round_info: rounds[place]?.user_round_info,
      group_id: game.id,
      group_info: { id: game.id, game_mode: `${shown.name}|联机模式`, zubieEnName: group.enName },
      grades_info: { title: group.name },
    };
  });
  const timed = gameList.filter((game): game is MatchGame => 'game_alias' in game);
  const info: MatchReply<MatchGame | PointsGame> = {
    match_info: {
      id: stage.id,
      name,
      status: stateOf(stage).status,
      grade_name: group.name,
      grade_en_name: group.enName,
    },
    event_info: detailsOf(contest, isSettled(contest, player.id)),
    event_name: contest.name,
    race_no: String(entry?.number ?? 0).padStart(3, '0'),
    grades_info: { title: group.name },
    promotion_status: isPromoted ? 1 : 0,
    round_list: rounds,
    all_game_list: plans.flatMap(({ alias }) =>
      isTimed(alias) ? { game_alias: alias, name: kinds[alias].name } : [],
    ),
    game_list: gameList,
    checked_game_list: timed.map(({ game_alias, status }) => ({
      alias: game_alias,
      user_game_status: status === 1 ? 5 : status,
    })),
  };
  return info as unknown as StageInfo & PointsInfo; // which of the two it is depends on the stage
}
