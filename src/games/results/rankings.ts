import type { GameAlias } from '@contract/games.ts';
import type { RoomRankEntry } from '@contract/records/room.ts';

/** One player on the ranking board. */
interface Rank {
  place: number;
  isGold: boolean;
  isWinner: boolean;
  name: string;
  note?: string;
  /** Practice earns none. */
  points?: number;
}

/** What the ranking of a room shows. */
export interface Ranking {
  rank: (entry: RoomRankEntry, index: number) => Rank;
  /** What each player answered, below his name. */
  details?: 'letters' | 'words' | 'characters';
  /** Another button leads to the player's own answers. */
  hasCard?: true;
  /** Points show only where the page knows that the match was played online. */
  needsMode?: true;
  /** One of several rounds: the page only confirms it. */
  isOneRound?: true;
  /** The server tells the ranking with all words in it when it is asked for details. */
  isDetailed?: true;
}

type Facts = Pick<Rank, 'note' | 'points'>;

/** The server has ranked the players. Those who share the first place have all won. */
const ranked =
  (facts: (entry: RoomRankEntry) => Facts): Ranking['rank'] =>
  (entry, index) => ({
    place: index + 1,
    isGold: index === 0,
    isWinner: entry.yousheng === 1,
    name: entry.user_group_info?.username ?? entry.username,
    ...facts(entry),
  });

const letters: Ranking = { rank: ranked(({ point }) => ({ points: point })), details: 'letters' };
const characters = (score: 'sqpp_point' | 'mlbs_point' | 'fktyz_point'): Ranking => ({
  rank: ranked((entry) => ({ note: `分数：${entry[score]}`, points: entry.point })),
  details: 'characters',
});

export const rankings: Record<GameAlias, Ranking> = {
  pcjj: {
    rank: ({ yousheng, username, round, score }, index) => ({
      place: yousheng === 1 ? 1 : index + 1,
      isGold: yousheng === 1,
      isWinner: yousheng === 1,
      name: username,
      note: `最终轮次：${round}`,
      points: score,
    }),
    hasCard: true,
    needsMode: true,
  },
  jspc: {
    rank: ranked(({ yes_num, score }) => ({ note: `正确单词：${yes_num}个`, points: score })),
    isOneRound: true,
  },
  cytz: { rank: ranked(({ score }) => ({ points: score })), hasCard: true, needsMode: true },
  zmjl: letters,
  xspc: letters,
  hysc: letters,
  nwwd: letters,
  jggpc: {
    rank: ranked(({ yes_num, point }) => ({ note: `答对${yes_num}个`, points: point })),
    details: 'words',
    isDetailed: true,
  },
  sqpp: characters('sqpp_point'),
  mlbs: characters('mlbs_point'),
  fktyz: characters('fktyz_point'),
};
