/*
 * Lets a pupil set up, play and review games alone. aiGames fixes the kinds on offer with their
 * limits and times; openAiGame checks a request against them, sets the questions from a library
 * and stores the game under the player. Later requests name the game by its id: playOf finds it,
 * and requests that alter it go through change, which also notes its words and stores it again.
 * Asking for the results solves the game, which closes it to further answers.
 */
import type { AiGameConfig, GameCategory, HubGame } from '../../contract/records/event.ts';
import { gameTable, type GameAlias } from '../../contract/games.ts';
import type { AiPointsGame } from '../../contract/records/points.ts';
import type { AiGameRequest, MatchGame } from '../../contract/records/stage.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { takeRound } from '../dailyLimits.ts';
import { games } from '../games/catalog.ts';
import { sourceFor } from '../games/sources.ts';
import { groupsOf } from '../library/groups.ts';
import type { Area } from '../http/handlers.ts';
import { keptMaps } from '../store/index.ts';
import { validWords } from '../words/dictionary.ts';
import { isKnown, isTimed, kinds, type Alias } from './kinds/index.ts';
import { groupOf } from './gradeGroups.ts';
import { refuseWhenBusy } from './matches.ts';
import { recordWords, setPaper } from './paper.ts';
import {
  endGame,
  noteWords,
  openGame,
  placeOf,
  pointsGame,
  readSet,
  resultsOf,
  solveGame,
  startGame,
  takeAnswer,
  takeSet,
  timedGame,
  type PlayedGame,
} from './play.ts';
import { refusal } from './refusal.ts';

/** Clearer titles for games whose names do not explain them. */
const titles: Partial<Record<string, [short_name: string, en_name: string]>> = {
  xspc: ['看线索猜单词', 'Guess from Clues'],
  hysc: ['找出错词', 'Find the Mistake'],
  jggpc: ['九格拼词', 'Nine Letters'],
  nwwd: ['提问猜单词', 'Ask and Guess'],
  sqpp: ['补全汉字', 'The Other Half'],
  mlbs: ['给汉字配偏旁', 'Find the Radical'],
  fktyz: ['同音字找朋友', 'Sound-Alikes'],
} satisfies Partial<Record<GameAlias, [string, string]>>;

/**
 * Looks up a clearer title and falls back to the game's own names: hysc becomes 找出错词, while chllk2
 * keeps what it has.
 */
const titleOf = ({ alias, name, en_name }: Pick<HubGame, 'alias' | 'name' | 'en_name'>) => {
  const [short_name, english] = titles[alias] ?? [name, en_name];
  return { short_name, en_name: english };
};
/**
 * Returns a copy, so the entries of aiGames keep their plain short_name.
 */
const titled = (info: HubGame): HubGame => ({ ...info, ...titleOf(info) });

interface AiGame {
  info: HubGame;
  alias: Alias;
  words: AiGameConfig;
  /** Seconds for the whole game, or for each question. */
  seconds: (words: number) => number;
}

/**
 * The last tuple is the smallest, default and largest number of questions. The same limits go to
 * the device in game_config_info and stay on the server in words, where openAiGame checks them.
 */
function aiGame(
  id: number,
  alias: Alias,
  seconds: AiGame['seconds'],
  [min_test_num, default_test_num, max_test_num]: [number, number, number],
): AiGame {
  const words = { min_test_num, default_test_num, max_test_num };
  const { name, enName } = kinds[alias];
  const info: HubGame = {
    id,
    name,
    alias,
    en_name: enName,
    short_name: name,
    icon: alias,
    max_people_num: 1,
    status: 1,
    test_type: '',
    offline_mode_status: 0,
    pipei_mode_status: 0,
    type: 'zinesports',
    game_config_info: { ...words },
  };
  return { info, alias, words, seconds };
}

/**
 * For 101 the time grows with the count: 12 words give 120 seconds. The six kinds from 111 are
 * numbered by their place, so reordering them changes their ids. The comparison with 'pcjj2' is
 * alphabetical: the chllk kinds and pcjj1 get 20 seconds, pcjj2 and pcjj3 get 30.
 */
const aiGames = [
  aiGame(101, 'jspc', (words) => words * 10, [5, 12, 30]),
  aiGame(102, 'cytz', () => 20, [3, 6, 20]),
  aiGame(103, 'xspc', () => 30, [3, 6, 20]),
  aiGame(104, 'hysc', () => 30, [3, 5, 20]),
  aiGame(105, 'jggpc', () => 120, [1, 1, 1]),
  ...(['chllk1', 'chllk2', 'chllk3', 'pcjj1', 'pcjj2', 'pcjj3'] as const).map((alias, place) =>
    aiGame(111 + place, alias, () => (alias < 'pcjj2' ? 20 : 30), [5, 12, 30]),
  ),
];

const soloGames = (isMeant: (alias: Alias) => boolean): HubGame[] =>
  aiGames.filter(({ alias }) => isMeant(alias)).map(({ info }) => titled(info));

const roomGames = (isMeant: (game: (typeof gameTable)[GameAlias]) => boolean): HubGame[] =>
  games.filter(({ alias }) => isMeant(gameTable[alias])).map((game) => titled({ ...game, icon: game.alias }));

/** All games of the hub, from easy to hard. */
const categories: GameCategory[] = [
  { title: '看词与听音', level: 1, list: soloGames((alias) => !isTimed(alias)) },
  { title: '限时挑战', level: 1, list: soloGames(isTimed) },
  { title: '单词对战', level: 2, list: roomGames(({ isTricky }) => !isTricky) },
  { title: '烧脑对战', level: 3, list: roomGames(({ isTricky }) => Boolean(isTricky)) },
];

interface AiPlay {
  game: PlayedGame;
  library: { name: string; enName: string };
}

/** Keys: the player, and then the game's id. */
const plays = keptMaps<number, AiPlay>('AI games');

/** Without games whose kind this build does not know. They stay stored. */
export const aiGamesOf = (pupil: number) =>
  [...plays(pupil).values()].map(({ game }) => game).filter(isKnown);

/**
 * An id that is not a number becomes NaN and finds nothing. The same refusal covers another
 * player's game, which is not in this player's map, and a stored game of an unknown kind.
 */
function playOf({ id }: Pick<UserInfo, 'id'>, user_game_id: unknown) {
  const play = plays(id).get(Number(user_game_id));
  if (!play || !isKnown(play.game)) throw refusal('没有找到这局游戏');
  return play;
}

/**
 * The order matters: act alters the game in place, noteWords then sees the result, and the play is
 * stored last. If act throws, neither later step runs. The null is the reply to requests that need
 * no data.
 */
function change({ id }: Pick<UserInfo, 'id'>, user_game_id: unknown, act: (game: PlayedGame) => void) {
  const play = playOf({ id }, user_game_id);
  act(play.game);
  noteWords(id, [play.game]);
  plays(id).set(play.game.id, play);
  return null;
}

/** Closes a game that the player has left before the end. An answer that is still being sent counts. */
export const closeAiGame = (pupil: number, user_game_id: number) =>
  void change({ id: pupil }, user_game_id, (game) => (game.status = 2));

/** Returns a game with its right answers. After this, no further answer counts. */
export function solvedAiGame(user: Pick<UserInfo, 'id'>, user_game_id: unknown) {
  const { game } = playOf(user, user_game_id);
  // Goes through change so that solving also notes the words. A game that is already solved skips
  // this.
  if (!game.isSolved) change(user, user_game_id, solveGame);
  return game;
}

/** The groups of school levels, which are libraries of the organiser. They have no ratings to choose from. */
const officialGroups = groupsOf(3168);

/**
 * Ids are compared as text, so '3172' and 3172 both match. An official group is requested by
 * type_id; anything else, such as topic-food with its ratings, as type other, whatever ciku_type
 * the request names.
 */
const sourceOf = ({ ciku_ids, ciku_ratings }: Record<keyof AiGameRequest, unknown>, user: UserInfo) =>
  officialGroups.some(({ id }) => String(id) === String(ciku_ids))
    ? sourceFor({ type_id: ciku_ids }, user)
    : sourceFor({ ciku_type: 'other', ciku_ids, ciku_ratings }, user);

export function openAiGame(request: Record<keyof AiGameRequest, unknown>, user: UserInfo): AiPlay {
  const chosen = aiGames.find((game) => game.info.id === Number(request.game_id));
  if (!chosen) throw refusal('该游戏暂未开放');
  const { min_test_num, max_test_num } = chosen.words;
  const count = Number(request.test_word_num);
  // NaN and fractions fail isInteger, and an empty field becomes 0, which is below each minimum.
  // For game 101, 5 to 30 pass.
  if (!Number.isInteger(count) || count < min_test_num || count > max_test_num)
    throw refusal(`请选择${min_test_num}至${max_test_num}个题目`);
  const source = sourceOf(request, user);
  const [paper] = setPaper(source, [{ alias: chosen.alias, count, seconds: chosen.seconds(count) }]);
  const play = { game: openGame(paper!), library: { name: source.name, enName: source.enName } };
  // Stored before the reply goes out, since the start request that follows looks the game up by
  // its id.
  keepAiGame(user, play);
  return play;
}

export const keepAiGame = ({ id }: Pick<UserInfo, 'id'>, play: AiPlay) => plays(id).set(play.game.id, play);

/** Sets of questions need `game_alias` too, because their page reads both names of the kind. */
function gameOf({ game, library }: AiPlay): MatchGame | AiPointsGame {
  const { alias } = game;
  // These are spread after the game's fields and so win over fields of the same name.
  const names = { zubieName: library.name, zubieEnName: library.enName };
  return isTimed(alias)
    ? { ...timedGame(game, alias), ...names }
    : { ...pointsGame(game, alias), ...names, game_alias: alias };
}

/** Games that a pupil sets up and plays alone. */
export const aiGameArea: Area = {
  guard: refuseWhenBusy,
  users: {
    getAjaxZinNaojingGameList: () => categories,
    /** Lists the group of the pupil's grade first. */
    getAllOrlentThesaurusList: (_, { info }) =>
      officialGroups
        .toSorted((one, other) => Number(other.id === groupOf(info)) - Number(one.id === groupOf(info)))
        .map(({ id, name, enName }) => ({ id: String(id), name, enName, type: 'orlent' })),

    createAiGameTestRoom(request, { info }) {
      // Runs before the game is made, so that a refusal here leaves no game stored.
      takeRound(info.id, 1);
      const play = openAiGame(request, info);
      recordWords([play.game]);
      return { game_list: [gameOf(play)], test_time_length2: play.game.seconds };
    },

    ajax_ai_game_53_start({ user_game_id }, { info }) {
      change(info, user_game_id, startGame);
      // change returns null, so the game is looked up again to report where the player stands
      // after the start.
      return placeOf(playOf(info, user_game_id).game);
    },
    ajax_ai_game_53_submit: ({ user_game_id, ...answer }, { info }) =>
      change(info, user_game_id, (game) => takeAnswer(game, answer)),
    ajax_ai_game_53_end: ({ user_game_id }, { info }) => change(info, user_game_id, endGame),
    // The set functions take lists of games, so this game goes in as a list of one.
    subAjaxAigameInfo: ({ user_game_id, user_answer }, { info }) =>
      change(info, user_game_id, (game) => takeSet([game], readSet([game], user_answer))),
    ajax_ai_game_user_answer_info({ user_game_id }, { info }) {
      const game = solvedAiGame(info, user_game_id);
      const { alias } = game;
      const { name, enName } = kinds[alias];
      return {
        game_info: { alias, ...titleOf({ alias, name, en_name: enName }) },
        user_answer: resultsOf([game]),
      };
    },

    // Looks words up in lower case, so Apple and apple get the same answer.
    checkWord: ({ code }) => [{ answer: validWords.has(String(code).toLowerCase()) ? 'yes' : 'no' }],
  },
  panel: {
    name: 'ai-games',
    title: 'Games to play alone',
    lines: () =>
      aiGames.map(({ info }) => {
        // The page gets the whole info as JSON in one parameter; URLSearchParams escapes its
        // quotes and Chinese text.
        const query = new URLSearchParams({ game_info: JSON.stringify(info) });
        return `${info.name} (${info.alias})   /pages/esports/ai_games/create_room?${query}`;
      }),
  },
};
