/** The ids of the games' word lists by school level, for the app and the server. */
export const groupLists = { english: 6012, contest: 3168, characters: 9000 } as const;

interface RoomGame {
  id: number;
  /** The Chinese name: the first half of every game mode text. */
  name: string;
  enName: string;
  /** The largest number of players; 2 where players take turns. */
  people: number;
  /** The list from which the game's words or characters are chosen. */
  groups: keyof typeof groupLists;
  /** A game in testing: "out" is a public test, "in" an internal one. */
  testing?: 'out' | 'in';
  /** The game needs other players: it has no practice mode. */
  needsOthers?: true;
  /** Players choose a language of origin in place of a level, so that one matching hall serves all levels. */
  byOrigin?: true;
  /** The competition hub lists the game among the harder ones. */
  isTricky?: true;
}

const table = {
  pcjj: { id: 1, name: '拼词竞技', enName: 'Word Competition', people: 6, groups: 'contest' },
  jspc: { id: 2, name: '极速拼词', enName: 'Speed Spell', people: 6, groups: 'english' },
  zmjl: {
    id: 3,
    name: '字母接龙',
    enName: 'Letter By Letter',
    people: 2,
    groups: 'english',
    needsOthers: true,
  },
  cytz: {
    id: 4,
    name: '词源挑战',
    enName: 'Origins Challenge',
    people: 6,
    groups: 'english',
    byOrigin: true,
  },
  xspc: { id: 5, name: 'raza', enName: 'Viza Dev Erizu', people: 2, groups: 'english' },
  hysc: { id: 6, name: 'rado', enName: 'Laser Letters', people: 2, groups: 'english' },
  jggpc: { id: 7, name: 'rodez', enName: 'Super Word', people: 6, groups: 'english' },
  nwwd: {
    id: 8,
    name: 'roda',
    enName: 'Doviz Ize Zeded',
    people: 2,
    groups: 'english',
    isTricky: true,
    testing: 'out',
  },
  sqpp: {
    id: 9,
    name: 'dore',
    enName: 'Zezir Uvuzevoze',
    people: 2,
    groups: 'characters',
    isTricky: true,
    testing: 'out',
  },
  mlbs: {
    id: 10,
    name: 'ziva',
    enName: 'Vuvod Adedare',
    people: 2,
    groups: 'characters',
    isTricky: true,
    testing: 'out',
  },
  fktyz: {
    id: 11,
    name: 'ziror',
    enName: 'Zevor Orazevuvo',
    people: 2,
    groups: 'characters',
    isTricky: true,
    testing: 'in',
  },
} satisfies Record<string, RoomGame>;

export type GameAlias = keyof typeof table;

/**
 * The room games in the order in which the app lists them. To add a game, begin with a row here: its page paths are
 * derived from the row, and the compiler lists every other place that needs the game.
 */
export const gameTable: Readonly<Record<GameAlias, RoomGame>> = table;
export const gameAliases = Object.keys(table) as GameAlias[];

/** The pages of a game, besides the one on which it is played. */
const gamePages = [
  'find_room',
  'pipei_room',
  'create_room',
  'exercise_room',
  'exercise_create_room',
  'rank',
  'rank_detail',
] as const;
export type GamePage = (typeof gamePages)[number];

/** The path of one of the game's pages; without `page`, that of the page on which it is played. */
export const gamePath = (alias: GameAlias, page?: GamePage) =>
  page
    ? (`pages/games/${alias}/game_${alias}_${page}` as const)
    : (`pages/games/${alias}/game_${alias}` as const);

export const pagesOf = (alias: GameAlias) =>
  gamePages.filter((page) => page !== 'exercise_create_room' || !gameTable[alias].needsOthers);

export const gamePaths = gameAliases.flatMap((alias) => [
  ...pagesOf(alias).map((page) => gamePath(alias, page)),
  gamePath(alias),
]);
