import type { ApiResponse } from '@contract/index.ts';
import type { GameAlias } from '@contract/games.ts';
import type { RoomQuery } from '@contract/records/room.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { GroupInfo, HeartbeatMessage, RoomFrame } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { $sockets } from '@/core/settings.ts';
import { stored } from '@/core/stored.ts';

/** What a connection belongs to: a room, a final, or a matching hall. */
export type Group = Pick<GroupInfo, 'id' | 'avatar' | 'sign' | 'groupname'>;

/** Where a match is played. The fields differ between the rooms of pupils and the finals of events. */
export interface Venue {
  address: (user: UserInfo, group: Group) => string | undefined;
  /** The name of the page in its heartbeats. */
  heart: (alias: GameAlias) => HeartbeatMessage['game'];
  /** Whether a frame is meant for this page. */
  hears: (frame: Partial<RoomFrame>, mode: string) => boolean;
  /** Loads the current state of the match. */
  askGroup: (query: RoomQuery) => Promise<ApiResponse<Partial<GroupInfo>>>;
  askValid: typeof $http.getGroupValidStatus;
  askConfig: typeof $http.getGameConfigInfo;
  /** A player who leaves during the match may come back to his seat, so the server is not told. */
  keepsSeats?: true;
  /** How many pages the end of a match goes back. Without this number it leads to the results. */
  leadsBack?: number;
}

export const roomAddress = (user: UserInfo, group: Group) =>
  user.id && group.id
    ? `${$sockets.rooms}?token=${stored.get('TOKEN_QM')}&user_id=${user.id}&group_id=${group.id}`
    : undefined;

export const rooms: Venue = {
  address: roomAddress,
  heart: (alias) => alias,
  hears: ({ content }, mode) => content?.includes(mode) ?? false,
  askGroup: (query) => $http.getGroupInfo(query),
  askValid: (query) => $http.getGroupValidStatus(query),
  askConfig: (query) => $http.getGameConfigInfo(query),
};
