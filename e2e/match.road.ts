import { afterAll, beforeAll, test } from 'vitest';
import { deskOf } from './support/desk.ts';
import { player, right, spell, wrong, type Player } from './support/player.ts';
import { forgive } from './support/road.ts';
import { startServer } from './support/server.ts';

/** A server for this file. Players have 20 real seconds for a word, which is enough on a busy machine. */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer({ gameSpeed: 3 });
});
afterAll(() => server.stop());

const join = (phone: string) => player(phone, server.address);
const friends = () => Promise.all([join('13900000001'), join('13900000002')]);

async function meet(host: Player, guest: Player) {
  const room = await host.createRoom();
  await Promise.all([host.enter(room), guest.enter(room)]);
  return room;
}

async function startMatch(host: Player, guest: Player) {
  await meet(host, guest);
  await guest.tap('Prepare');
  await host.screen.getByText('未准备').waitFor({ state: 'detached' });
  await host.tap('Start');
}

/** Spells each word correctly until the player has won. */
async function win({ screen, keyboard, myTurn, type, submit }: Player) {
  const victory = screen.getByRole('dialog', { name: '优胜' });
  for (;;) {
    await keyboard.or(victory).first().waitFor({ timeout: 30_000 });
    if (await victory.isVisible()) return;
    await type(await myTurn());
    await submit();
  }
}

test('a pupil practises with robots', async () => {
  const pupil = await join('13900000003');
  const game_mode = '拼词竞技|训练模式';
  await pupil.enter(await pupil.createRoom({ game_mode }), game_mode);
  await pupil.tap('Start');
  await pupil.screen.getByText('答题选手').waitFor();
});

test('a player with a broken connection can return, and the others are not told that the player has left', async () => {
  const [host, guest, other] = [...(await friends()), await join('13900000003')] as const;
  const room = await host.createRoom({ people_num: 3 });
  for (const pupil of [host, guest, other]) await pupil.enter(room);
  await Promise.all([guest, other].map((pupil) => pupil.tap('Prepare')));
  await host.screen.getByText('未准备').first().waitFor({ state: 'detached' });
  await host.tap('Start');
  await host.screen.getByText('答题选手').waitFor();
  await guest.page.close();
  await host.screen.getByText('暂离').waitFor();
  await other.tap('返回');
  await other.tap('是');
  await host.screen.getByText('已离开').waitFor();
  await host.screen.getByText('暂离').waitFor();
});

test('a host removes a guest, and later closes the room', async () => {
  const [host, guest] = await friends();
  const room = await meet(host, guest);
  await host.tap('未准备');
  await host.screen.getByText('确定要踢人吗？').waitFor();
  await host.tap('是');
  await guest.screen.getByText('房主已将您踢出该房间，将为您返回游戏大厅').waitFor();
  await guest.tap('确定');

  const other = await join('13900000003');
  await other.enter(room);
  await host.tap('返回');
  await host.screen.getByText('离开房间后房间将解散').waitFor();
  await host.tap('是');
  await host.tap('确定');
  await other.screen.getByText('将为您返回游戏大厅').waitFor();
  await other.tap('确定');
  await Promise.all(
    [host, other].map(({ screen }) => screen.getByText('房间号').waitFor({ state: 'detached' })),
  );
});

test('when a player leaves during a match, the other one wins', async () => {
  const [host, guest] = await friends();
  await startMatch(host, guest);
  await host.screen.getByText('答题选手').waitFor();
  await guest.page.goBack();
  await guest.screen.getByText('游戏已开始，确定要离开房间吗？').waitFor();
  await guest.tap('否');
  await guest.tap('返回');
  await guest.tap('是');
  await guest.tap('确定');
  await win(host);
});

test('a player who may still get a second chance is not told that he can leave', async () => {
  const [host, guest] = await friends();
  await startMatch(host, guest);
  await Promise.all([spell(host, [right]), spell(guest, [wrong])]);
  await guest.screen.getByText('冠军词汇').waitFor({ timeout: 30_000 });
  await guest.screen.getByText('还没有到您的回合，请稍作等待').waitFor();
});

test('a typed word is kept when the room server restarts', async () => {
  const { press } = deskOf(server.address);
  const [host, guest] = await friends();
  for (const { page } of [host, guest]) await page.clock.install();
  await startMatch(host, guest);
  const first = await Promise.race(
    [host, guest].map((one) => one.myTurn().then((word) => ({ ...one, word }))),
  );
  const other = first.page === host.page ? guest : host;
  await first.type(first.word.slice(0, 2));
  // After a failed attempt to reconnect, the page covers its keyboard. No time passes before the word is typed.
  await first.page.clock.pauseAt(Date.now() + 10_000);
  await press('rooms/server', { on: 'false' });
  await first.type(first.word.slice(2));
  await first.tap('提交');
  await first.page.getByText('socket未准备好').waitFor();
  await press('rooms/server', { on: 'true' });
  await first.page.clock.resume();

  await other.screen.getByLabel(first.word, { exact: true }).waitFor();
  await first.submit();
  await other.screen.locator('.success').getByText(first.word).waitFor();
  forgive(/WebSocket/);
});
