import { gameAliases, gamePath, gameTable, type GameAlias, type GamePage } from '@contract/games.ts';
import type { PlayMode } from '@contract/rooms.ts';
import type { Route } from '@/platform/pages/index.ts';

interface Details {
  /**
   * Seconds of the longest answer clock. With this value the bar is full. The rules of the game on the server
   * (`server/rooms/games/`) must have the same number.
   */
  clock: number;
  /** The modes in which a finished match leads to the ranking instead of the player's own answers. */
  ranksFirst?: readonly PlayMode[];
  /** As on the server, the match starts only with a player on every seat. The host cannot send players away. */
  needsAll?: true;
  /** The English names in the practice lobby and on the game page, if they differ from the usual one. */
  practiceName?: string;
  playName?: string;
  /** The message for a player who leaves the room, or whose room is closed. */
  wayBack?: string;
  /** The text below the host before the match. */
  hostLabel?: string;
  /** The message while the network is lost. */
  offlineNote?: string;
  /** The sound for a right answer. */
  rightSound?: 'correct' | 'success';
  /** The page shows a message at once when it has no connection to its room. */
  needsLine?: true;
  /** The game's lobbies lead to the creation page that several games share, and not to its own. */
  sharesCreator?: true;
  /** The request for a new room contains the chosen mode. */
  sendsMode?: true;
  /** The English text on the button that sets up a practice. */
  practiceButton?: string;
  /** The rooms are listed ten at a time, and the server makes no rooms of its own. */
  countsRoomsInTens?: true;
  /** The matches begin by themselves or with a referee, so players cannot invite others. */
  isFinal?: true;
  /** The "surprise" cell of the hub may open this game. */
  isSurprise?: true;
  /** The game page. */
  view: Route['view'];
  /** The page serves several games, and gets the `alias` of one as a prop. */
  sharesView?: true;
}

const named = (name: string) => ({ practiceName: name, playName: name });
const always: readonly PlayMode[] = ['联机模式', '训练模式'];

const characters = {
  ranksFirst: always,
  view: () => import('./characters/CharacterPage.vue'),
  sharesView: true,
} satisfies Partial<Details>;

const details: Record<GameAlias, Details> = {
  pcjj: {
    clock: 60,
    sendsMode: true,
    isSurprise: true,
    view: () => import('./pcjj/PcjjPage.vue'),
  },
  jspc: {
    clock: 120,
    ranksFirst: ['联机模式'],
    needsAll: true,
    hostLabel: '房主',
    rightSound: 'success',
    sharesCreator: true,
    practiceButton: 'Start',
    isSurprise: true,
    view: () => import('./jspc/JspcPage.vue'),
  },
  zmjl: {
    clock: 60,
    sharesCreator: true,
    countsRoomsInTens: true,
    view: () => import('./zmjl/ZmjlPage.vue'),
  },
  cytz: {
    clock: 30,
    wayBack: '将为您返回大厅',
    playName: 'Word Competition',
    view: () => import('./cytz/CytzPage.vue'),
  },
  xspc: {
    clock: 80,
    sharesCreator: true,
    view: () => import('./xspc/XspcPage.vue'),
  },
  hysc: {
    clock: 60,
    ...named('Dedari Rederav'),
    sharesCreator: true,
    view: () => import('./hysc/HyscPage.vue'),
  },
  jggpc: {
    clock: 180,
    rightSound: 'success',
    ...named('Varuz Ovori'),
    sharesCreator: true,
    view: () => import('./jggpc/JggpcPage.vue'),
  },
  nwwd: {
    clock: 120,
    sharesCreator: true,
    view: () => import('./nwwd/NwwdPage.vue'),
  },
  sqpp: { clock: 60, ...characters },
  mlbs: { clock: 60, offlineNote: '网络异常', ...characters },
  fktyz: { clock: 45, ...characters },
};

const usual = {
  wayBack: '将为您返回游戏大厅',
  hostLabel: '已准备',
  offlineNote: '网络不稳定，请稍后重试',
  rightSound: 'correct',
  practiceButton: 'Create Training',
} as const;

type Complete = Details & Required<Pick<Details, keyof typeof usual>>;

export type RoomGame = Complete & (typeof gameTable)[GameAlias] & { alias: GameAlias };

/** All facts about a game. Routes, lobbies, creation pages, results and game pages read here how games differ. */
export const gameByAlias = (alias: GameAlias): RoomGame => ({
  alias,
  ...gameTable[alias],
  ...usual,
  ...details[alias],
});

export const roomGames = gameAliases.map(gameByAlias);

/** The differences on the second page of the spelling competition, which belongs to the competition pages. */
export const contestCopy: Partial<RoomGame> = {
  ranksFirst: always,
  wayBack: '将为您返回大厅',
  needsLine: true,
};

/** The differences on the page of the championship, the last match of an event. It has the same rules. */
export const championship: Partial<RoomGame> = {
  name: '王者争霸赛',
  playName: 'Kings Competition',
  isFinal: true,
};

/** The address of one of a game's pages, such as "find_room", or of the page on which the game is played. */
export const gameAddress = (alias: GameAlias, page?: GamePage) => `/${gamePath(alias, page)}` as const;
