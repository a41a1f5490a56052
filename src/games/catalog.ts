import { gameAliases, gamePath, gameTable, type GameAlias, type GamePage } from '@contract/games.ts';
import type { PlayMode } from '@contract/rooms.ts';
import type { Route } from '@/platform/pages/index.ts';

interface Details {
  /** Seconds of the longest answer clock: a full bar. */
  clock: number;
  /** The modes in which a finished match leads to the ranking, and not to the player's own answers. */
  ranksFirst?: readonly PlayMode[];
  /** The match starts only with a player on every seat, and the host can send nobody away. */
  needsAll?: true;
  /** The English names in the practice lobby and on the game page, where these have their own. */
  practiceName?: string;
  playName?: string;
  /** The last words to whoever leaves a room or loses it. */
  wayBack?: string;
  /** What stands below the host before the match. */
  hostLabel?: string;
  /** What players read when the network is gone. */
  offlineNote?: string;
  /** What a right answer sounds like. */
  rightSound?: 'correct' | 'success';
  /** The page says at once when it has no line to its room. */
  needsLine?: true;
  /** Its creation pages are not in use: its lobbies lead to the one that several games share. */
  sharesCreator?: true;
  /** A new room is told the mode that was chosen. */
  sendsMode?: true;
  /** The English words on the button that sets up a practice. */
  practiceButton?: string;
  /** Its rooms are listed ten at a time, and the server makes none of its own. */
  countsRoomsInTens?: true;
  /** Its matches begin by themselves, or with a referee: nobody is invited. */
  isFinal?: true;
  /** The hub's cell of chance may lead here. */
  isSurprise?: true;
  /** The game page. */
  view: Route['view'];
  /** The page serves several games, and is told which one it is. */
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

/** What is known of a game. Routes, lobbies, creators, results and game pages read what tells them apart here. */
export const gameByAlias = (alias: GameAlias): RoomGame => ({
  alias,
  ...gameTable[alias],
  ...usual,
  ...details[alias],
});

export const roomGames = gameAliases.map(gameByAlias);

/** What is different on the second page of the spelling competition, among those of competitions. */
export const contestCopy: Partial<RoomGame> = {
  ranksFirst: always,
  wayBack: '将为您返回大厅',
  needsLine: true,
};

/** The same for the last match of events, which is played by its rules. */
export const championship: Partial<RoomGame> = {
  name: '王者争霸赛',
  playName: 'Kings Competition',
  isFinal: true,
};

/** One of a game's pages, such as "find_room"; without one, the page on which it is played. */
export const gameAddress = (alias: GameAlias, page?: GamePage) => `/${gamePath(alias, page)}` as const;
