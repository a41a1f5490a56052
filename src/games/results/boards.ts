import type { RoomRankEntry } from '@contract/records/room.ts';
import type { PlayableAlias } from '../catalog.ts';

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

export const boards: Record<PlayableAlias, Board> = {
  pcjj: {
    hasPoints: (mode) => mode === '拼词竞技|联机模式',
    rank: ({ yousheng, username, round, score }, index) => ({
      place: yousheng === 1 ? 1 : index + 1,
      isWinner: yousheng === 1,
      name: username,
      note: `最终轮次：${round}`,
      points: score,
    }),
  },
};
