import type { Page } from 'playwright-core';
import { onTestFinished, test } from 'vitest';
import { installClock } from './support/clock.ts';
import { loggedIn } from './support/login.ts';
import { deskOf } from './support/desk.ts';
import { forgive, openDevice, phone, shown, tablet } from './support/road.ts';
import { startServer } from './support/server.ts';
import { playAll, timedPlayer } from './support/timed.ts';

/** A server for one test. The game speed must leave enough time to spell a word on a busy machine. */
async function openServer(gameSpeed: number) {
  const server = await startServer({ gameSpeed });
  onTestFinished(server.stop);
  return server;
}

const wordIn = async (final: string, server: string) => {
  const reply = await fetch(`${server}/desk/referee/state?final=${final}`);
  return ((await reply.json()) as { word: string }).word;
};

const keyboardOf = (page: Page) => shown(page).getByRole('group', { name: '字母键盘', disabled: false });

test('a single player goes from the home page through an event to the list of promoted players', async () => {
  const server = await openServer(5);
  const page = await openDevice(await loggedIn('13900000006', server.address));
  await installClock(page);
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  await page.goto(server.address);
  await tap('Zin脑竞');
  await tap('电竞巡回赛');
  await tap(/每周限时拼词赛/);
  await tap('比赛开始');
  await tap(/晋级挑战赛/);
  await playAll(timedPlayer(page));
  const stage = screen.getByRole('button', { name: /王者争霸赛/ });
  while (!(await stage.isVisible())) {
    await page.goBack();
    await page.waitForTimeout(300);
  }
  await stage.tap();
  await screen.locator('button.open', { hasText: '进入比赛' }).tap();
  const over = screen.getByRole('dialog', { name: /完成|优胜/ });
  for (;;) {
    await keyboardOf(page).or(over).first().waitFor({ timeout: 40_000 });
    if (await over.isVisible()) break;
    await page.keyboard.type(await wordIn('3052-3172', server.address));
    await tap('提交');
    await keyboardOf(page).waitFor({ state: 'detached' });
  }
  await tap('确定');
  await screen.getByRole('button', { name: /王者争霸赛.*已结束/ }).waitFor();
}, 180_000);

test('three pupils spell in turn for a referee, through reloads and broken connections', async () => {
  const server = await openServer(2);
  const desk = deskOf(server.address);
  const final = '3013-3172';
  const referee = await openDevice({ viewport: { width: 1100, height: 800 } });
  await referee.goto(`${server.address}/desk/referee/seat/#${final}`);
  const press = (name: string) => referee.getByRole('button', { name: new RegExp(`^${name}`) }).click();
  const numbers = ['13900000001', '13900000002', '13900000005'];
  for (const number of numbers) await desk.press('referee/admit', { final, phone: number, isIn: 'true' });
  await press('由我执裁');
  await press('开放入场');
  const players = await Promise.all(
    numbers.map(async (number, place) => {
      const page = await openDevice({
        ...(await loggedIn(number, server.address)),
        viewport: place ? tablet : phone,
      });
      const query = 'match_id=3013&event_id=301&match_type=wzzbs';
      await page.goto(`${server.address}/pages/esports/integrala_games/final/beforeEnter?${query}`);
      await shown(page).locator('button.open', { hasText: '进入比赛' }).tap();
      await shown(page).getByText('比赛即将开始，请耐心等待').waitFor();
      return page;
    }),
  );
  await referee.getByText('未连接').first().waitFor({ state: 'detached' });
  await press('开始'); // the match
  // Until the page shows that the match has begun, the same button would start it once more.
  await referee.getByText('选手入场中').waitFor({ state: 'detached' });

  /** Waits until the button is the next step, because the page ignores it before. */
  const pressWanted = (name: string) =>
    referee.locator('button.wanted', { hasText: name }).click({ timeout: 30_000 });

  /** The referee starts the next player's turn. Resolves to the page of this player and those of the others. */
  async function callUp() {
    await pressWanted('开始');
    const speller = await Promise.any(
      players.map(async (page) => {
        await keyboardOf(page).waitFor();
        return page;
      }),
    );
    return {
      speller,
      others: players.filter((page) => page !== speller),
      word: await wordIn(final, server.address),
    };
  }
  const answer = (page: Page) => shown(page).locator('output.answer');
  const reads = (pages: Page[], text: string, timeout = 20_000) =>
    Promise.all(
      pages.map((page) =>
        answer(page)
          .filter({ hasText: new RegExp(`^${text}$`) })
          .waitFor({ timeout }),
      ),
    );
  const submit = (page: Page) => shown(page).getByRole('button', { name: '提交' }).tap();

  // The first player reloads the page in the middle of a word.
  const first = await callUp();
  await first.speller.keyboard.type(first.word.slice(0, 2));
  await reads(first.others, first.word.slice(0, 2));
  await first.speller.reload();
  await keyboardOf(first.speller).waitFor();
  await reads([first.speller], first.word.slice(0, 2));
  await first.speller.keyboard.type(first.word.slice(2));
  await submit(first.speller);
  await shown(first.others[0]!).locator('li.right').waitFor();
  await pressWanted('下一个');

  // The second player has no network for ten seconds.
  const second = await callUp();
  await second.speller.keyboard.type('wr');
  await reads(second.others, 'wr');
  await second.speller.context().setOffline(true);
  await shown(second.speller).getByText('网络不稳定').waitFor();
  await second.speller.waitForTimeout(10_000);
  await second.speller.context().setOffline(false);
  await shown(second.speller).getByText('网络不稳定').waitFor({ state: 'detached' });
  await second.speller.keyboard.type('ong');
  await reads(second.others, 'wrong');
  await submit(second.speller);
  await shown(second.others[0]!).locator('li.wrong').waitFor();
  await reads(players, second.word);
  await pressWanted('下一个');

  // While the third player spells, the match server is switched off and on. Then the player's time runs out.
  const third = await callUp();
  await third.speller.keyboard.type('la');
  await reads(third.others, 'la');
  await desk.press('matches/server', { on: 'false' });
  await third.speller.keyboard.type('te');
  await desk.press('matches/server', { on: 'true' });
  await reads(third.others, 'late');
  await reads(players, third.word, 60_000);
  await pressWanted('下一个');

  const result = shown(players[0]!).getByRole('dialog', { name: 'Round 1' });
  for (const text of [`${first.word} (${first.word})`, `wrong (${second.word})`, `late (${third.word})`])
    await result.getByText(text).waitFor({ timeout: 30_000 });
  referee.on('dialog', (dialog) => dialog.accept());
  await press('结束比赛');
  for (const page of players)
    await shown(page)
      .getByRole('dialog', { name: /完成|优胜/ })
      .waitFor();
  forgive(/WebSocket|ERR_INTERNET_DISCONNECTED/);
}, 180_000);
