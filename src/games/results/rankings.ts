import type { GameAlias } from '@contract/games.ts';
import type { RoomRankEntry } from '@contract/records/room.ts';

/** A player on the ranking board. */
interface Rank {
  place: number;
  isGold: boolean;
  isWinner: boolean;
  name: string;
  note?: string;
  /** Missing after a practice. */
  points?: number;
}

/** The contents of a room's ranking. */
export interface Ranking {
  rank: (entry: RoomRankEntry, index: number) => Rank;
  /** The kind of answers that are listed below each player. */
  details?: 'letters' | 'words' | 'characters';
  /** A second button leads to the player's own answers. */
  hasCard?: true;
  /** Points are shown only if the query says that the match was online. */
  needsMode?: true;
  /** The ranking after one of several rounds. The page has only a button to confirm it. */
  isOneRound?: true;
  /** The ranking comes from the operation for details, which also returns all words. */
  isDetailed?: true;
}

type Facts = Pick<Rank, 'note' | 'points'>;

/** A ranking in the server's order. The players who share the first place have all won. */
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
