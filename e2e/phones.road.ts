import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { photoOf, scan } from './support/codes.ts';
import { browserWithMicrophone } from './support/microphone.ts';
import { player, type Player } from './support/player.ts';
import { httpsProxy } from './support/proxy.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';
import { origin, packagedApp } from './support/shell.ts';

/** A server for this file, which tests the phone app and a school's network. */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer({ gameSpeed: 4 });
});
afterAll(() => server.stop());

const at = (page: Page, path: string) => page.locator(`[data-path="${path}"]:visible`).waitFor();
const home = 'pages/tabbar/home/index';
const lobby = 'pages/games/pcjj/game_pcjj_find_room';

/** Two pupils start a match in their room. The first one spells a word, and then it is the other one's turn. */
async function playFirstWord(host: Player, guest: Player) {
  await guest.tap('Prepare');
  await host.screen.getByText('未准备').waitFor({ state: 'detached' });
  await host.tap('Start');
  const first = await Promise.any([host, guest].map((one) => one.keyboard.waitFor().then(() => one)));
  await first.type(await first.myTurn());
  await first.submit();
  await (first === host ? guest : host).myTurn();
}

/** Records a word, and waits until the app has judged it. */
async function readAloud(page: Page, site: string) {
  await page.goto(`${site}/pages/reviewTrain/elementTrainLevel?wordArrayList=banana`);
  const tap = (name: string) => shown(page).getByRole('button', { name }).tap();
  await tap('点击跟读');
  await page.waitForTimeout(2500);
  await tap('停止跟读');
  await shown(page)
    .getByText(/Perfect!|Try again!/)
    .waitFor();
}

test('the phone app scans codes, opens an invitation, plays in a room, and records speech', async () => {
  const { open, shell, say } = await packagedApp(server.address);
  const friend = await player('13900000001', server.address, 'pcjj', open, origin);
  const { page } = friend;

  await page.goto(origin);
  await page.getByRole('button', { name: '不同意' }).tap();
  await expect.poll(() => shell.hasQuit).toBe(true);
  await page.getByRole('button', { name: '同意并继续' }).tap();
  await scan(page, await photoOf(server.address, 'Free invitation'));
  await at(page, 'pages/esports/integrala_game_exam_info');

  const host = await player('13900000002', server.address);
  const room = await host.createRoom();
  await host.enter(room);
  const [gameInfo] = await host.ask('getGameList', undefined);
  const invitation = { gameMode: '拼词竞技|联机模式', h5: 1, path: lobby, gameInfo, roomNum: room.id };
  shell.clipboard = JSON.stringify(invitation);
  await page.goto(origin);
  await playFirstWord(host, friend);
  await friend.tap('返回');
  await friend.tap('是');
  await friend.tap('确定');
  await friend.tap('关闭'); // the rules, which show before the first match
  await page.goBack();
  await at(page, home);
  await page.waitForTimeout(1000);
  await at(page, home);
  expect(shell.clipboard).toBe('');

  await say('banana');
  await readAloud(page, origin);
  forgive(/Mixed Content/); // the phone app allows it
}, 120_000);

test('an app behind an https proxy shows pictures, plays in rooms and records speech', async () => {
  const site = await httpsProxy(server.address);
  const { browser, say } = await browserWithMicrophone();
  const join = (phone: string) =>
    player(
      phone,
      server.address,
      'pcjj',
      (more) => openDevice({ ...more, ignoreHTTPSErrors: true }, browser),
      site,
    );
  const [host, guest] = await Promise.all([join('13900000003'), join('13900000004')]);

  await host.page.goto(site);
  const pictures = host.screen.locator('img[src*="/cdn/"]');
  await pictures.first().waitFor();
  const sources = await pictures.evaluateAll((all) => all.map((one) => (one as HTMLImageElement).src));
  expect(sources.filter((source) => !source.startsWith(site))).toEqual([]);

  const room = await host.createRoom();
  await host.enter(room);
  await guest.enter(room);
  await playFirstWord(host, guest);

  await say('banana');
  await readAloud(guest.page, site);
}, 120_000);
