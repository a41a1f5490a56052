/*
 * Checks the behaviour of rooms from the pupils' side: tests seat pupils with requests, open
 * connections, send commands, and wait for the frames that come back. A few tests reach behind the
 * connections, to a `Room` or to `freeNumber`, for cases that are hard to bring about from a page.
 * Seats come from `checkBeforeEnterRoom` or from creating a room, so a test asks before it enters.
 * The pupils and `settings` are shared by the tests, so a changed setting has to be put back.
 */
import { once } from 'node:events';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { GameAlias } from '../../contract/games.ts';
import { noSeatCode, type RoomFrame, type SeatInfo } from '../../contract/rooms.ts';
import { settings } from '../settings.ts';
import { Room } from './room.ts';
import { findRoom, freeNumber } from './rooms.ts';
import { desk, modeOf, online, press, pupil, restart, twoInMatch, twoInRoom, useRooms } from './testing.ts';

useRooms();

/** Slows the games down, for moments that would be over too soon. */
function slowDown() {
  const { gameSpeed } = settings;
  settings.gameSpeed = 1;
  // The callback also runs after a failed test, so the slow speed does not leak into the next
  // ones.
  onTestFinished(() => void (settings.gameSpeed = gameSpeed));
}

const [anna, bert, carl] = [pupil('13900000001'), pupil('13900000002'), pupil('13900000003')];
/**
 * Reduces a frame to pairs of user id and status. Robots have the id 0. The status is 1 for a
 * ready player, and 0 for one who is unready or offline.
 */
const seatsOf = ({ _total_user_info }: RoomFrame) =>
  (_total_user_info as SeatInfo[]).map(({ user_id, status }) => [user_id, status]);

test('a robot joins a lone pupil, and makes room for a guest', async () => {
  const room = await anna.create();
  const line = await anna.enter(room);
  expect(seatsOf(await line.next(`进入房间#-${anna.id}`))).toEqual([[anna.id, 1]]);
  expect(seatsOf(await line.next('进入房间#-0'))).toEqual([
    [anna.id, 1],
    [0, 1],
  ]);
  // The request alone seats Bert, before he connects. With Anna and the robot there, `sit` reckons
  // 2 + 1 - 2 = 1 spare seat, so one robot goes. Bert is a guest and starts unready.
  await bert.ask('checkBeforeEnterRoom', { group_id: room.id });
  expect(seatsOf(await line.next(`进入房间#-${bert.id}`))).toEqual([
    [anna.id, 1],
    [bert.id, 0],
  ]);
  expect((await carl.ask('checkBeforeEnterRoom', { group_id: room.id })).msg).toBe('房间已满');
});

test('only the host can start, send a player away, and dissolve the room', async () => {
  // With three seats the room is not full, so Carl is turned away only because he never asked for
  // a seat.
  const { room, hostLine, guestLine } = await twoInRoom(anna, bert, { people_num: 3 });
  const stranger = await carl.enter(room);
  expect(await new Promise((resolve) => stranger.socket.once('close', resolve))).toBe(noSeatCode);

  // A guest's commands go to `setReady`, which ignores all verbs but the two about readiness. The
  // list in the next frame still has Anna, which shows that the first command did nothing.
  guestLine.send('踢人', anna.id);
  guestLine.send('准备就绪');
  expect(seatsOf(await hostLine.next('准备就绪'))).toEqual([
    [anna.id, 1],
    [bert.id, 1],
  ]);
  guestLine.send('游戏开始');
  guestLine.send('取消准备');
  await hostLine.next('取消准备');
  hostLine.send('游戏开始'); // the guest is not ready
  // A refused start is answered to the host alone, with the state of the room. Status 1 means that
  // it still waits; a match about to start would have 3.
  expect((await hostLine.next('进入房间'))._gameStatus).toBe(1);

  hostLine.send('踢人', bert.id);
  expect(await guestLine.next('要踢的人')).toMatchObject({
    _target_user_id: bert.id,
    _total_user_info: [{}, { user_id: bert.id }],
  });
  expect(seatsOf(await hostLine.next('退出房间'))).toEqual([[anna.id, 1]]);

  // The room remembers whom the host has sent away, so the free seat does not help Bert. Carl, who
  // was only refused a connection, may still sit down.
  expect((await bert.ask('checkBeforeEnterRoom', { group_id: room.id })).msg).toBe('房主已将您踢出该房间');
  await carl.ask('checkBeforeEnterRoom', { group_id: room.id });
  const another = await carl.enter(room);
  await another.next('进入房间');
  hostLine.send('解散房间', '[]');
  await another.next('解散房间');
  expect((await bert.ask('getGroupValidStatus', { group_id: room.id })).data).toBe(1);
});

test('a player does not lose his turn when his connection breaks', async () => {
  const { room, ...lines } = await twoInMatch(anna, bert);
  const { _test_wordlist, _round } = await lines.hostLine.next('本轮信息：轮次');
  // The first word belongs to one of the two players, and it is not known beforehand to which. The
  // typing has to come from his line, and the other line watches.
  const [speller, line] =
    _test_wordlist![0]!.user_id === anna.id ? [anna, lines.hostLine] : [bert, lines.guestLine];
  const { word } = _test_wordlist![0]!;
  await line.next('#60秒倒计时#');
  line.send('点击字母按键', `59:${word}:c`);
  const watcher = speller === anna ? lines.guestLine : lines.hostLine;
  await watcher.next('keydown_c');

  await press('rooms/server', { on: 'false' });
  await sleep(200); // longer than the clock of the whole word
  const passed = Number(line.frames.at(-1)!._downtime60);
  await restart();
  const again = await speller.enter(room);
  expect(await again.next('进入房间')).toMatchObject({
    _gameStatus: 5,
    _round,
    _test_wordlist,
    _currentWordIndex: 0,
    _inputting_content: 'c',
  });
  await sleep(200);
  expect(again.tags()).not.toContain('#60秒倒计时#'); // time also waits for the other player
  const other = speller === anna ? bert : anna;
  const last = await other.enter(room);
  // The count goes up with the time passed. It has to go on near the point where it stopped, with
  // a few ticks to spare. Had the clock run during the break, the word would be over.
  expect(Number((await again.next('#60秒倒计时#'))._downtime60)).toBeLessThan(passed + 5);

  again.send('离开房间', '[]');
  expect((await last.next('play_word')).content).toBe(`${online}play_word`);
  expect(await desk('rooms')).toContain(`${room.id}   ${online}   playing`);
});

test('a password is needed once, and only a few wrong ones are allowed', async () => {
  const room = await anna.create({ pwd: 'bee', people_num: 3 });
  // Sends the requests without waiting in between. The messages come back in the order of the
  // passwords.
  const tries = (user: typeof bert, ...passwords: (string | undefined)[]) =>
    Promise.all(
      passwords.map(async (pwd) => (await user.ask('checkBeforeEnterRoom', { group_id: room.id, pwd })).msg),
    );
  expect(await tries(bert, undefined, 'wasp')).toEqual(['该房间需要密码', '密码不正确']);
  expect(await tries(bert, 'bee')).toEqual(['']);
  expect(await tries(bert, undefined)).toEqual(['']);
  // After five wrong passwords even the right one is refused.
  expect((await tries(carl, '1', '2', '3', '4', '5', 'bee')).at(-1)).toBe('尝试次数过多，请10分钟后再试');

  const { data } = await carl.ask('getRoomList', {
    game_mode: online,
    keyword: String(room.id),
    page: 1,
    limit: 8,
    test: 1,
  });
  expect(data).toMatchObject([{ id: room.id, has_pwd: 1, group_members_count: 2 }]);
  expect(JSON.stringify(data)).not.toContain('bee');
});

test('a player who leaves on one page leaves on all, and a new room replaces his older one', async () => {
  const old = await anna.create();
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert);
  expect((await anna.ask('getGroupValidStatus', { group_id: old.id })).data).toBe(1);
  const secondPage = await bert.enter(room);
  await secondPage.next('进入房间');
  // This page connects while Bert still has his seat, but enters only after he has lost it.
  // `command` then finds no seat and answers with the frame that closes the page.
  const latePage = await bert.connect(room.id, online);
  guestLine.send('离开房间', '[]');
  await secondPage.next('解散房间');
  latePage.send('进入房间', bert.id);
  await latePage.next('解散房间');
  await hostLine.next('离开房间');
  // The match goes on for the host. The page that asked to leave is taken off the seat's listeners
  // before the closing frame is sent, so it does not get one either.
  expect(hostLine.tags()).not.toContain('解散房间');
  expect(guestLine.tags()).not.toContain('解散房间');
});

test('a guest waits in one room at a time, and leaves the others free', async () => {
  const { room, hostLine, guestLine } = await twoInRoom(anna, bert);
  const next = await carl.create();
  await bert.ask('checkBeforeEnterRoom', { group_id: next.id });
  await guestLine.next('解散房间');
  expect(seatsOf(await hostLine.next('退出房间'))).toEqual([[anna.id, 1]]);
  expect((await bert.ask('checkBeforeEnterRoom', { group_id: next.id })).data.id).toBe(next.id);
  // Carl is the host of the other room, so he keeps it while he takes the seat that Bert has
  // freed.
  expect((await carl.ask('checkBeforeEnterRoom', { group_id: room.id })).data.id).toBe(room.id);
});

test('a match does not start with an offline player', async () => {
  const { room, hostLine, guestLine } = await twoInRoom(anna, bert);
  guestLine.send('准备就绪');
  await hostLine.next('准备就绪');
  guestLine.socket.close();
  // News about presence comes in a frame without a tag. Bert counts as unready while he is
  // offline, and as ready again once he is back, without a new command.
  expect(seatsOf(await hostLine.next(''))).toEqual([
    [anna.id, 1],
    [bert.id, 0],
  ]);
  hostLine.send('游戏开始');
  expect((await hostLine.next('进入房间'))._gameStatus).toBe(1);
  await bert.enter(room);
  expect(seatsOf(await hostLine.next(`进入房间#-${bert.id}`))).toEqual([
    [anna.id, 1],
    [bert.id, 1],
  ]);
});

test('during a match the others see at once that a player is offline, and that he is back', async () => {
  const { room, hostLine, guestLine } = await twoInMatch(anna, bert);
  await hostLine.next('#60秒倒计时#');
  slowDown();
  const isBertThere = () => {
    const seats = hostLine.frames.findLast(({ _total_user_info }) => _total_user_info)!._total_user_info;
    return (seats as SeatInfo[]).find(({ user_id }) => user_id === bert.id)!.online;
  };
  guestLine.socket.close();
  await vi.waitFor(() => expect(isBertThere()).toBe(0), { interval: 1 });
  await bert.enter(room);
  await vi.waitFor(() => expect(isBertThere()).toBe(1), { interval: 1 });
});

test.each<[string, (room: Room) => void]>([
  ['by getting ready and unready', (room) => room.command(bert.id, '取消准备', '', () => undefined)],
  [
    'by connecting again and again',
    (room) => {
      // `hangUp` finds the connection by its listener, so both calls need the same function.
      const listen = () => undefined;
      room.command(bert.id, '进入房间', '', listen);
      room.hangUp(listen);
    },
  ],
  [
    'by taking another seat again and again',
    (room) => {
      room.command(bert.id, '离开房间', '', () => undefined);
      room.sit({ id: bert.id, username: '' });
    },
  ],
])('a matched player cannot delay the start for ever, %s', async (_, delay) => {
  // A real room supplies the options. It is created before the timers are faked, since requests
  // need real time.
  const { options } = findRoom((await anna.create()).id)!;
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const room = new Room(1, { ...options, isMatched: true });
  onTestFinished(() => room.close());
  for (const { id } of [anna, bert]) {
    room.sit({ id, username: '' });
    room.command(id, '进入房间', '', () => undefined);
  }
  // Each pass is one millisecond, so the limit is 20 seconds, well above the 8 that matched
  // players are waited for. Timers fire within the call, and the countdown cannot go on before the
  // loop ends, so the phase is still 'starting' afterwards.
  for (let passed = 0; passed < 20_000 && room.phase === 'waiting'; passed += 1) {
    delay(room);
    vi.advanceTimersByTime(1);
  }
  expect(room.phase).toBe('starting');
});

test('a connection is closed if its player floods the server or does not read', async () => {
  const { room, hostLine, guestLine } = await twoInRoom(anna, bert);
  // The waiting begins before the trouble does, because a `close` event that has already happened
  // would be missed.
  const ends = [hostLine, guestLine].map(({ socket }) => once(socket, 'close'));
  slowDown();
  for (let count = 0; count < 300; count++) hostLine.send('取消准备');
  await ends[0];

  // A paused socket reads nothing, so the large frames pile up on the server's side until it drops
  // the listener. The pause between frames lets the server do its work.
  guestLine.socket.pause();
  const seat = findRoom(room.id)!.seatOf(bert.id)!;
  const _answer = 'a'.repeat(1024 * 1024);
  for (let count = 0; count < 50 && seat.listeners.size > 0; count++) {
    findRoom(room.id)!.tell('', { _answer });
    await sleep(5);
  }
  expect(seat.listeners.size).toBe(0);
  // While it is paused, the socket does not notice its own end either. It has to read again for
  // `close` to come.
  guestLine.socket.resume();
  await ends[1];
});

test('a room is listed until its players are offline, and they can find it again', async () => {
  const room = await anna.create({ pwd: 'honey' });
  const list = { game_mode: online, keyword: String(room.id), page: 1, limit: 8, test: 1 } as const;
  // Nobody has entered yet, and such a room does not count as deserted.
  expect((await bert.ask('getRoomList', list)).data).toHaveLength(1);
  const { socket } = await anna.enter(room);
  await sleep(50);
  expect((await bert.ask('getRoomList', list)).data).toHaveLength(1);
  socket.close();
  await vi.waitFor(async () => expect((await bert.ask('getRoomList', list)).data).toHaveLength(0));
  // For Anna, who has a seat, the room shows no password, although it has one.
  expect((await anna.ask('getRoomList', list)).data).toMatchObject([{ id: room.id, has_pwd: 0 }]);
});

test('a running match is listed only for its players, who may have left the page', async () => {
  const { room, hostLine } = await twoInMatch(anna, bert);
  await hostLine.next('秒倒计时');
  const list = { game_mode: online, keyword: '', page: 1, limit: 8, test: 1 } as const;
  expect((await bert.ask('getRoomList', list)).data[0]).toMatchObject({ id: room.id, is_playing: 1 });
  expect(JSON.stringify(await carl.ask('getRoomList', list))).not.toContain(room.id);
  expect((await bert.ask('checkBeforeEnterRoom', { group_id: room.id })).data.id).toBe(room.id);
  // The popup about the rules does not appear to a player whose match is running.
  const rules = { game_id: 1, game_mode: online } as const;
  const asked = await Promise.all([bert, carl].map(({ ask }) => ask('getUserGameRuleReadInfo', rules)));
  expect(asked.map(({ data }) => data)).toEqual([true, false]);
});

test.each<GameAlias>(['jspc', 'zmjl', 'xspc', 'hysc', 'nwwd'])(
  '%s asks for the few chosen words before all others',
  async (matchType) => {
    const ciku = { ciku_type: 'other', type_id: 'topic-food', ciku_ratings: '六级' } as const;
    const game_mode = modeOf(matchType, '训练模式');
    // In practice, robots fill the seats as soon as the pupil sits down, so she can start alone.
    const line = await anna.enter(await anna.create({ ...ciku, matchType, game_mode }), '训练模式');
    line.send('游戏开始');
    const { _test_wordlist } = await line.next(matchType === 'jspc' ? '进入房间' : '本轮信息：轮次');
    const asked = _test_wordlist!.slice(0, 5).map(({ word }) => word);
    // The words come in random order, so they are sorted before they are compared. Only the first
    // five matter here.
    expect(asked.toSorted()).toEqual(['barbecue', 'croissant', 'macaroni', 'mayonnaise', 'vanilla']);
  },
);

test('the server makes its own rooms only once', async () => {
  const search = { game_mode: online, keyword: '', test: 1 } as const;
  expect((await anna.ask('getInitSystemRoom', search)).count).toBeGreaterThan(0);
  expect((await anna.ask('getInitSystemRoom', search)).count).toBe(0);
});

test('when all short numbers lead to results, rooms get longer ones', () => {
  expect(String(freeNumber(() => false))).toHaveLength(6);
  // Here all six-digit numbers are taken. After 20 failed tries the range grows tenfold, to seven
  // digits.
  expect(String(freeNumber((number) => number < 1_000_000))).toHaveLength(7);
});
