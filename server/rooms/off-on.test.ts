/*
 * Plays each game to a point in the middle of a turn, shuts the room server down, restarts it, and
 * compares the state that comes back with the one from before. Each entry of the table drives its
 * own game through the lines of two players and returns the frame that must survive. The test then
 * lets both players enter the room again, the host last, and looks at the frame that greets him.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { GameAlias } from '../../contract/games.ts';
import type { RoomFrame } from '../../contract/rooms.ts';
import { press, pupil, restart, twoInMatch, useRooms, type Line } from './testing.ts';

useRooms(20);

const [anna, bert] = [pupil('13900000001'), pupil('13900000002')];

/** Buzzes as soon as possible. */
async function buzz({ hostLine }: { hostLine: Line }) {
  // The loop has no body: it reads frames until one has the status '0', and only then is the buzz
  // sent.
  while ((await hostLine.next(''))._quick_answer_status !== '0');
  hostLine.send('抢答');
  return hostLine.next('【抢答成功】');
}

/** For each game: actions in the middle of a turn, and the frame whose state must survive. */
const games: [GameAlias, (lines: { hostLine: Line; guestLine: Line }) => Promise<RoomFrame>][] = [
  [
    'jspc',
    async ({ hostLine }) => {
      const { _test_wordlist } = await hostLine.next('秒倒计时#');
      hostLine.send('答题开始');
      await hostLine.next('#120秒倒计时#');
      hostLine.send('提交答案', `119:${_test_wordlist![0]!.word}:bee:0`);
      return hostLine.next('提交答案');
    },
  ],
  [
    'cytz',
    async ({ hostLine }) => {
      const state = await hostLine.next('本轮信息：轮次');
      await hostLine.next('#30秒倒计时#');
      for (const letter of 'be')
        hostLine.send('点击字母按键', `29:${state._test_wordlist![0]!.word}:${letter}`);
      await hostLine.next('#30秒倒计时#');
      // The frame was read before the two letters were sent, so what they typed is added by hand.
      return { ...state, _inputting_content: 'be' };
    },
  ],
  [
    'zmjl',
    async ({ hostLine, guestLine }) => {
      const { _word, _user_id } = await hostLine.next('#比赛进行中#');
      // Either player may have the turn, so the user id in the frame decides whose line sends the
      // letter.
      const line = _user_id === anna.id ? hostLine : guestLine;
      line.send('点击字母按键并判断', `59:${_word}:${_word![0]}`);
      await hostLine.next('#字母单拼结果#');
      return hostLine.next('#比赛进行中#');
    },
  ],
  ...(['xspc', 'hysc', 'jggpc', 'nwwd', 'sqpp', 'mlbs', 'fktyz'] as const).map(
    (alias): (typeof games)[number] => [alias, buzz],
  ),
];

/**
 * Values that change with the clock cannot be equal after a break. The first two alternatives
 * match the beginning of a field name, the last one only the whole name.
 */
const clocks = /^_downtime|^_qiangda|^content$/;
const withoutClocks = (frame: RoomFrame) =>
  Object.fromEntries(Object.entries(frame).filter(([field]) => !clocks.test(field)));

test.each(games)('%s goes on where it was when the room server fails during a turn', async (alias, play) => {
  const { room, ...lines } = await twoInMatch(anna, bert, { matchType: alias });
  const before = await play(lines);

  await press('rooms/server', { on: 'false' });
  await sleep(500); // longer than a turn
  await restart();
  const guestLine = await bert.enter(room);
  await guestLine.next('进入房间');
  const hostLine = await anna.enter(room);
  expect(await hostLine.next('进入房间')).toMatchObject(withoutClocks(before));
  expect(Object.keys(await hostLine.next('')).join()).toContain('_downtime'); // and the clock runs on
});
