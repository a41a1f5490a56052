/*
 * Answers the requests that players make about rooms outside the sockets. The handlers find a room
 * or a game first, throw a Refusal when a request can't be met, and otherwise return the room's
 * info, a list or a result. Questions that make sense after a match also accept its stored result,
 * while entering needs a room that still exists. Handlers that change something do so after their
 * checks, so that a refused player keeps what he has.
 */
import type { RoomEntry } from '../../contract/records/room.ts';
import { passwordWantedCode } from '../../contract/rooms.ts';
import { hashPasswordOf, passwordFits } from '../accounts/passwords.ts';
import { limitTries } from '../accounts/tries.ts';
import { takeRound } from '../dailyLimits.ts';
import { configOf, gameOfMode } from '../games/config.ts';
import { commonSources, sourceFor } from '../games/sources.ts';
import { Refusal, WithExtra, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { playable } from './games/index.ts';
import { replyTo } from './games/nwwd.ts';
import { hallFor } from './halls.ts';
import { roomPanel } from './panel.ts';
import { rankFilters, rankPlayers } from './ranking.ts';
import { resultOf } from './records.ts';
import type { Room } from './room.ts';
import { allRooms, findRoom, openRoom } from './rooms.ts';

const passwordTries = limitTries(5, 10);

/**
 * Finds the game that belongs to a mode and adds the rules that openRoom needs to play it.
 */
function playableGame(mode: unknown) {
  const found = gameOfMode(mode);
  return { ...found, rules: playable[found.game.alias] };
}

function existing(id: unknown) {
  const room = findRoom(Number(id));
  if (!room) throw new Refusal('房间已解散');
  return room;
}

/** A room, or the stored result of a match that ended before the last restart. */
function existingOrOver(id: unknown) {
  const found = findRoom(Number(id)) ?? resultOf(Number(id));
  if (!found) throw new Refusal('房间已解散');
  return found;
}

/**
 * Returns quietly if the room has no password or the typed one fits, and throws otherwise. A
 * missing password and a wrong one have the same code but different messages.
 */
async function checkPassword({ id, options }: Room, userId: number, typed: unknown) {
  if (!options.password) return;
  if (!typed) throw new Refusal('该房间需要密码', passwordWantedCode);
  const key = `${userId} ${id}`;
  // The try is counted before the password is compared, so requests sent at the same time all
  // count. The count belongs to one player in one room and is dropped once he gets it right.
  passwordTries.take(key);
  if (!(await passwordFits(String(typed), options.password)))
    throw new Refusal('密码不正确', passwordWantedCode);
  passwordTries.forget(key);
}

/**
 * The entry depends on who reads the list: has_pwd is 0 for a reader whom the room admits anyway,
 * even if it has a password. Without a host in a seat, a fixed name is shown.
 */
function entryOf(room: Room, reader: number): RoomEntry {
  const host = room.seatOf(room.hostId);
  return {
    ...room.info,
    user_info: { username: host?.username ?? '小蜜蜂' },
    system_auto_created: room.isSystems ? 1 : 0,
    group_members_count: room.people.length,
    has_pwd: room.options.password && !room.admits(reader) ? 1 : 0,
    is_playing: room.phase === 'waiting' ? 0 : 1,
  };
}

const roomsOf = (mode: string, ...phases: Room['phase'][]) =>
  allRooms().filter((room) => room.mode === mode && phases.includes(room.phase));

/** A player who makes a room gives up the one in which he was waiting as the host. */
function leaveOldRoom(userId: number) {
  // Only waiting rooms are closed. A match that has begun goes on, even if this player is its
  // host.
  for (const room of allRooms()) if (room.phase === 'waiting' && room.hostId === userId) room.close();
}

/**
 * Lists, creates and checks rooms, and returns the results of their matches. Everything inside a room goes over
 * sockets.
 */
export const roomArea: Area = {
  users: {
    getRoomList(asked, { info }) {
      const { game_mode, keyword } = asked;
      const isOwn = (room: Room) => room.admits(info.id);
      const open = roomsOf(game_mode, 'waiting')
        .filter((room) => !room.options.isMatched && (!room.isDeserted || isOwn(room)))
        .toSorted((one, two) => Number(two.isSystems) - Number(one.isSystems));
      // Players who have left the page of their match find the way back here.
      const strayedFrom = roomsOf(game_mode, 'starting', 'playing').filter(isOwn);
      // The keyword may be any part of the id, so "12" finds 3124. Reversing puts the reader's
      // running matches first, then the rooms made by players, and the system's rooms last.
      const found = [...open, ...strayedFrom]
        .filter(({ id }) => String(id).includes(keyword.trim()))
        .toReversed();
      const entries = found.map((room) => entryOf(room, info.id));
      return pageOf(entries, asked);
    },

    getInitSystemRoom({ game_mode }) {
      const { game, mode, rules } = playableGame(game_mode);
      // A full room doesn't count as there, so a new one with the same source is opened beside it.
      const there = roomsOf(mode, 'waiting').filter(({ isSystems, isFull }) => isSystems && !isFull);
      const missing = commonSources(game.alias).filter(
        ({ name }) => !there.some(({ options }) => options.source.name === name),
      );
      // At most four seats, or fewer if the game allows fewer: a limit of six gives four, a limit
      // of two gives two.
      const peopleNum = Math.min(4, game.max_people_num);
      // The list shows the latest room first, and this should be the room of the youngest pupils.
      for (const source of missing.toReversed()) openRoom({ game, rules, mode, peopleNum, source });
      return new WithExtra(null, { count: missing.length });
    },

    async createRoom(request, { info }) {
      const { game, mode, rules } = playableGame(request.game_mode);
      const peopleNum = Number(request.people_num);
      const { min_people_num, max_people_num } = configOf(game);
      // A text that is no number becomes NaN and is refused here, as is 2.5.
      if (!Number.isInteger(peopleNum) || peopleNum < min_people_num || peopleNum > max_people_num)
        throw new Refusal(`请选择${min_people_num}至${max_people_num}人`);
      const source = sourceFor({ ...request, matchType: game.alias }, info);
      // Comes after the checks of the number and the source, so a request refused there doesn't
      // use up a round.
      takeRound(info.id, 1);
      const password = request.pwd ? await hashPasswordOf(info.id, String(request.pwd)) : undefined;
      // The old room is closed only when nothing above has refused the new one.
      leaveOldRoom(info.id);
      const room = openRoom({
        game,
        rules,
        mode,
        peopleNum,
        source,
        password,
        groupname: request.groupname ? String(request.groupname).slice(0, 100) : `${mode}|${source.name}`,
        playsOn: request.pcjj_mode === '完整模式',
      });
      room.sit(info);
      return room.info;
    },

    getPipeiInfo(request) {
      const hall = hallFor(request);
      if (!hall) throw new Refusal('该游戏暂未开放');
      return hall.info;
    },

    async checkBeforeEnterRoom({ group_id, pwd }, { info }) {
      const room = existing(group_id);
      if (room.hasSentAway(info.id)) throw new Refusal('房主已将您踢出该房间');
      // A player who already has a seat comes back without typing the password again.
      if (!room.seatOf(info.id)) await checkPassword(room, info.id, pwd);
      // Looks for the seat once more, because the player may have got one through another request
      // while the password was being checked. From here on nothing is awaited, so no other request
      // can take the last place between the test for a full room and sit.
      if (room.seatOf(info.id)) return room.info;
      if (room.isPractice) throw new Refusal('这是别人的训练房间');
      if (room.phase !== 'waiting') throw new Refusal('比赛已经开始了');
      if (room.isFull) throw new Refusal('房间已满');
      // Happens after the last refusal, so a player who can't enter keeps his seat elsewhere.
      for (const other of allRooms()) other.giveUpSeat(info.id);
      room.sit(info);
      return room.info;
    },

    getGroupInfo: ({ group_id }) => existingOrOver(group_id).info,
    // Answers 0 for a room or a stored result and 1 for neither. Unlike its neighbours it doesn't
    // refuse an unknown id.
    getGroupValidStatus: ({ group_id }) => (findRoom(Number(group_id)) || resultOf(Number(group_id)) ? 0 : 1),

    getMatchStatusInfo({ group_id }) {
      const { info } = existingOrOver(group_id);
      if (!info.is_finished) throw new Refusal('比赛还没有结束', 500);
      return new WithExtra(null, { _best_user_info: info._best_user_info });
    },

    /** Pages also send the hidden word here. This has no effect. */
    chatOneRoundMatch: ({ content, roomCode }, { info }) =>
      replyTo(existing(roomCode), info.id, String(content)),

    // Before there is an outcome, the ranking is an empty list and no refusal.
    getRankList: ({ group_id }) => existingOrOver(group_id).outcome?.ranking ?? [],
    getRankDetail({ group_id }, { info }) {
      const { outcome } = existingOrOver(group_id);
      // Without stored answers the whole ranking is returned instead. With them, the player gets
      // only his own, along with the number of right ones.
      if (!outcome?.answers) return outcome?.ranking ?? [];
      const own = outcome.answers.filter(({ user_id }) => user_id === info.id);
      return new WithExtra(own, { ok_count: own.filter(({ ok_status }) => ok_status).length });
    },

    getRankSearchTypeInfo: (_, { info }) => rankFilters(info),
    getBigRankList: (request, { info }) => rankPlayers(request, info),
  },
  panel: roomPanel,
};
