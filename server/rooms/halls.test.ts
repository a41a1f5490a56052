/*
 * Tests the halls in which players wait for opponents, from entering to the room that the hall
 * makes for them. The helper wait finds the hall by game and group, connects to it and enters; the
 * tests then follow the frames on these lines and use the id of the new room in ordinary requests.
 */
import { expect, test } from 'vitest';
import { games } from '../games/catalog.ts';
import { listOf } from '../games/sources.ts';
import { groupsOf } from '../library/groups.ts';
import { findWord } from '../words/index.ts';
import { modeOf, pupil, useRooms, type Pupil } from './testing.ts';

useRooms();

const [anna, bert, carl] = [pupil('13900000001'), pupil('13900000002'), pupil('13900000003')];

/** Enters the hall of the youngest pupils. */
async function wait(who: Pupil) {
  const { data: hall } = await who.ask('getPipeiInfo', { game_id: 5, type_id: 4001 });
  const line = await who.connect(hall.id, modeOf('xspc'));
  line.send('进入候车大厅', `${who.id}-4001`);
  return line;
}

test('two strangers see a countdown, and their match begins by itself', async () => {
  const lines = [await wait(anna), await wait(bert)];
  const [first, second] = await Promise.all(lines.map((line) => line.next('匹配成功，创建游戏房间并进入')));
  const room = first!._group_info!;
  expect(second!._group_info!.id).toBe(room.id);
  expect(room).toMatchObject({ people_num: 2, is_matched: 1 });

  // The hall has given both seats away, so a third player is refused.
  expect((await carl.ask('checkBeforeEnterRoom', { group_id: room.id })).code).not.toBe(200);
  expect(
    (await carl.ask('getRoomList', { game_mode: modeOf('xspc'), keyword: '', page: 1, limit: 50, test: 1 }))
      .data,
  ).not.toContainEqual(expect.objectContaining({ id: room.id }));

  // Both already have a seat, so the check lets them in although the room is full.
  for (const who of [anna, bert])
    expect((await who.ask('checkBeforeEnterRoom', { group_id: room.id })).code).toBe(200);
  const annas = await anna.enter(room);
  await bert.enter(room);
  const { _test_wordlist = [] } = await annas.next('本轮信息：轮次');
  const levels = _test_wordlist.map(({ word }) => findWord(word)!.level);
  expect(
    levels.filter((level) => level !== 2 && level !== 3),
    'both are in the middle',
  ).toEqual([]);
});

test('each group of each game has a hall of its own', async () => {
  const taken = new Set([100]); // the hall for the players of word origins
  for (const { id: game_id, alias, name } of games) {
    for (const { id: type_id } of groupsOf(listOf(alias))) {
      const { data: hall } = await anna.ask('getPipeiInfo', { game_id, type_id });
      expect(hall.groupname).toBe(`候车大厅：${name}`);
      // An id is the game's id times 100, plus the place of the group counted from 1, such as 501
      // for the first group of game 5. With more than 100 groups a game would run into the ids of
      // the next one.
      expect(taken).not.toContain(hall.id);
      taken.add(hall.id);
    }
  }
});

test('a lone pupil gets a match with a robot', async () => {
  const line = await wait(anna);
  const counts: number[] = [];
  // The countdown begins with 0, so a test for truth would lose the first frame.
  line.onFrame(({ _downtime30 }) => _downtime30 !== undefined && counts.push(_downtime30));
  const { _group_info: room } = await line.next('匹配成功');
  // One guest doesn't fill the hall, so no number is skipped. In a full hall the countdown would
  // jump to 7 at once.
  expect(counts).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  const inRoom = await anna.enter(room!);
  const { _total_user_info } = await inRoom.next('本轮信息：轮次');
  expect(_total_user_info).toMatchObject([{ user_id: anna.id }, { user_id: 0 }]);
});

test('a player who leaves or loses his connection is no longer counted', async () => {
  const annas = await wait(anna);
  const berts = await wait(bert);
  await annas.next(`进入候车大厅#-${bert.id}`);
  berts.socket.close();
  await annas.next('离开候车大厅');
  annas.send('离开候车大厅');
  const carls = await wait(carl);
  const { _total_user_info } = await carls.next('匹配成功');
  // The arrays must also have the same length, so neither Anna nor Bert may still be among the
  // matched players.
  expect(_total_user_info).toMatchObject([{ user_id: carl.id }]);
});
