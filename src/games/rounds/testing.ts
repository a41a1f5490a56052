import type { GameAlias } from '@contract/games.ts';
import type { PlayMode, RoomFrame, RoomTags } from '@contract/rooms.ts';
import { follow } from '../room/frames.ts';
import type { GamePart, Room } from '../room/room.ts';
import { frameOf, seat, trialRoom } from '../room/testing.ts';

/** A match in rounds for tests. Like the server, it sends the whole state with every frame. */
export function trialMatch<Game extends GamePart>(
  alias: GameAlias,
  bring: (room: Room) => Game,
  table: Partial<RoomFrame>,
  playMode?: PlayMode,
) {
  const trial = trialRoom(alias, playMode);
  const play = bring(trial.room);
  let all: Partial<RoomFrame> = {
    _round: 1,
    _gameStatus: 5,
    _user_id: '',
    _user_group_id: '',
    _quick_answer_status: 1,
    _total_user_info: [seat(1), seat(2)],
    _inputting_content: '',
    ...table,
  };
  const receive = (tags: RoomTags, changes: Partial<RoomFrame> = {}) => {
    all = { ...all, ...changes };
    follow(play.rules, frameOf(trial.room, tags, all));
  };
  receive('本轮信息：轮次');
  return { ...trial, play, state: trial.room.state, receive };
}

/** The fields of a frame that give the turn to a player. */
export const me = { _user_id: 1, _user_group_id: 11 };
export const other = { _user_id: 2, _user_group_id: 12 };
