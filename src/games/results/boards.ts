import type { GameAlias } from '@contract/records/game.ts';
import type { RoomRankEntry } from '@contract/records/room.ts';

/** One player on the ranking board. */
export interface Rank {
  place: number;
  isWinner: boolean;
  name: string;
  note: string;
  /** Missing where a match earns none. */
  points?: number;
}

export interface Board {
  /** Whether a match in this mode earns points. */
  hasPoints: (mode: string) => boolean;
  rank: (entry: RoomRankEntry, index: number) => Rank;
}

/** The server ranks the players; the first one is marked. */
const board = (
  note: (entry: RoomRankEntry) => string,
  points: (entry: RoomRankEntry) => number | undefined = ({ point }) => point,
  onlyIn?: string,
): Board => ({
  hasPoints: (mode) => !onlyIn || mode === onlyIn,
  rank: (entry, index) => ({
    place: index + 1,
    isWinner: index === 0,
    name: entry.user_group_info?.username ?? entry.username,
    note: note(entry),
    points: points(entry),
  }),
});
const score = (entry: RoomRankEntry) => entry.score;

const letters = board(() => '');

export const boards: Record<GameAlias, Board> = {
  pcjj: {
    hasPoints: (mode) => mode === '拼词竞技|联机模式',
    rank: ({ yousheng, username, round, score: points }, index) => ({
      place: yousheng === 1 ? 1 : index + 1,
      isWinner: yousheng === 1,
      name: username,
      note: `最终轮次：${round}`,
      points,
    }),
  },
  jspc: board(({ yes_num }) => `正确单词：${yes_num}个`, score),
  cytz: board(() => '', score, '词源挑战|联机模式'),
  zmjl: letters,
  xspc: letters,
  hysc: letters,
  nwwd: letters,
  jggpc: board(({ yes_num }) => `答对${yes_num}个`),
  sqpp: board(({ sqpp_point }) => `分数：${sqpp_point}`),
  mlbs: board(({ mlbs_point }) => `分数：${mlbs_point}`),
  fktyz: board(({ fktyz_point }) => `分数：${fktyz_point}`),
};
