import { expect, onTestFinished, test } from 'vitest';
import { deskOf } from './support/desk.ts';
import { player, type Player } from './support/player.ts';
import { forgive } from './support/road.ts';
import { startServer } from './support/server.ts';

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

const right = (word: string) => word;
const wrong = (word: string) => `${word}x`;
const nothing = () => undefined;

/** Answers one word after the other. Without an answer the time runs out. */
async function spell(
  { myTurn, type, submit, keyboard }: Player,
  answers: ((word: string) => string | undefined)[],
) {
  for (const answerTo of answers) {
    const answer = answerTo(await myTurn());
    if (answer) {
      await type(answer);
      await submit();
    } else await keyboard.waitFor({ state: 'detached' });
  }
}

test('two pupils spell until one of them knows the champion word', async () => {
  const [host, guest] = await Promise.all([player('13900000001'), player('13900000002')]);
  await startMatch(host, guest);
  // The host lets the champion word of round 2 pass, and has to beat the guest once more.
  await Promise.all([spell(host, [right, nothing, right, right]), spell(guest, [wrong, wrong])]);

  await host.screen.getByRole('dialog', { name: '优胜' }).waitFor();
  await guest.screen.getByRole('dialog', { name: '完成' }).waitFor();
  await guest.tap('确定');
  await expect.poll(() => guest.page.url()).toContain('game_pcjj_rank_detail');
});

test('a pupil practises with robots', async () => {
  const pupil = await player('13900000003');
  const game_mode = '拼词竞技|训练模式';
  await pupil.enter(await pupil.createRoom({ game_mode }), game_mode);
  await pupil.tap('Start');
  await pupil.screen.getByText('答题选手').waitFor();
});

test('a host sends a guest away, and later closes the room', async () => {
  const [host, guest] = await Promise.all([player('13900000001'), player('13900000002')]);
  const room = await meet(host, guest);
  await host.tap('未准备');
  await host.screen.getByText('确定要踢人吗？').waitFor();
  await host.tap('是');
  await guest.screen.getByText('房主已将您踢出该房间，将为您返回游戏大厅').waitFor();
  await guest.tap('确定');

  await guest.enter(room);
  await host.tap('返回');
  await host.screen.getByText('离开房间后房间将解散').waitFor();
  await host.tap('是');
  await host.tap('确定');
  await guest.screen.getByText('将为您返回游戏大厅').waitFor();
  await guest.tap('确定');
  await Promise.all(
    [host, guest].map(({ screen }) => screen.getByText('房间号').waitFor({ state: 'detached' })),
  );
});

test('who leaves during play leaves the other one the victory', async () => {
  const [host, guest] = await Promise.all([player('13900000001'), player('13900000002')]);
  await startMatch(host, guest);
  await host.screen.getByText('答题选手').waitFor();
  await guest.page.goBack();
  await guest.screen.getByText('游戏已开始，确定要离开房间吗？').waitFor();
  await guest.tap('否');
  await guest.tap('返回');
  await guest.tap('是');
  await guest.tap('确定');
  await spell(host, [right, right]);
  await host.screen.getByRole('dialog', { name: '优胜' }).waitFor();
});

test('a word survives the end of the room server', async () => {
  const server = await startServer({ gameSpeed: 4 });
  onTestFinished(server.stop);
  const { press } = deskOf(server.address);
  const [host, guest] = await Promise.all(
    ['13900000001', '13900000002'].map((phone) => player(phone, server.address)),
  );
  await startMatch(host!, guest!);
  const first = await Promise.race(
    [host!, guest!].map((one) => one.myTurn().then((word) => ({ ...one, word }))),
  );
  const other = first.page === host!.page ? guest! : host!;
  await first.type(first.word.slice(0, 2));
  await press('rooms/server', { on: 'false' });
  await first.type(first.word.slice(2));
  await first.tap('提交');
  await first.page.getByText('socket未准备好').waitFor();
  await press('rooms/server', { on: 'true' });

  await other.screen.getByText(first.word).waitFor();
  await first.submit();
  await other.screen.locator('.success').getByText(first.word).waitFor();
  forgive(/WebSocket/);
});
