import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { deskOf } from './support/desk.ts';
import { loggedIn } from './support/login.ts';
import { forgive, openDevice, phone, shown, tablet } from './support/road.ts';
import { startServer } from './support/server.ts';

/** A server for this file. Players have 15 real seconds for a word, which is enough on a busy machine. */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer({ gameSpeed: 3 });
});
afterAll(() => server.stop());

const group = '3172';

/** Scans the code in the hall, and enters the match as soon as this is possible. */
async function scan(number: string, match: number, viewport = tablet) {
  const page = await openDevice({ ...(await loggedIn(number, server.address)), viewport });
  const code = await deskOf(server.address).read(`codes?kind=final-${match}-${group}`);
  await page.goto(`${server.address}/pages/esports/integrala_games/final/beforeEnter?${code.split('?')[1]}`);
  return page;
}
const enter = (page: Page) => shown(page).locator('button.open', { hasText: '进入比赛' }).tap();

async function type(page: Page, text: string) {
  for (const letter of text) await shown(page).locator(`button[data-letter="${letter}"]`).tap();
}
const submit = (page: Page) => shown(page).getByRole('button', { name: '提交', exact: true }).tap();
const answer = (page: Page) => shown(page).locator('output.answer');

test('three pupils answer at the same time, led by a referee', async () => {
  const desk = deskOf(server.address);
  const referee = await openDevice({ viewport: { width: 1100, height: 800 } });
  await referee.goto(`${server.address}/desk/referee/seat/#3023-${group}`);
  const press = (name: string) => referee.getByRole('button', { name: new RegExp(`^${name}`) }).click();
  const names = { 13900000001: '林小雨', 13900000002: '陈子涵', 13900000005: '刘欣怡' };
  const players = Object.keys(names);
  for (const [number, name] of Object.entries(names)) {
    await referee.getByPlaceholder('手机号').fill(number);
    await press('允许参赛');
    await referee.getByText(`${name}：可以参赛`).waitFor();
  }
  await press('由我执裁');
  await press('开放入场');
  const [ada, ben, cleo] = (await Promise.all(
    players.map((number, place) => scan(number, 3023, place ? tablet : phone)),
  )) as [Page, Page, Page];
  for (const page of [ada, ben, cleo]) await enter(page);
  await referee.getByText('未连接').first().waitFor({ state: 'detached' });

  await press('开始'); // the match
  await shown(ada).getByText('请等待裁判席开始比赛').waitFor();
  await press('开始'); // the first word
  await shown(ada).getByRole('button', { name: '提交', exact: true }).waitFor();
  const word = await referee.locator('#word').innerText();
  await type(ada, word);
  await type(ben, 'wro');
  await referee.getByRole('row', { name: 'wro' }).waitFor();
  await ben.reload();
  await answer(ben).filter({ hasText: 'wro' }).waitFor();
  await type(ben, 'ng');

  forgive(/WebSocket/);
  await desk.press('matches/server', { on: 'false' });
  await desk.press('matches/server', { on: 'true' });
  await referee.getByText('未连接').first().waitFor();
  await referee.getByText('未连接').first().waitFor({ state: 'detached' });
  await submit(ada);
  await submit(ben);
  await type(cleo, 'late');
  await referee.getByRole('row', { name: 'late' }).waitFor();
  await press('下一个');
  await answer(cleo).filter({ hasText: word }).waitFor();

  referee.on('dialog', (dialog) => dialog.accept());
  for (const [name, verdict] of [
    ['林小雨', '晋级'],
    ['陈子涵', '淘汰'],
    ['刘欣怡', '晋级'],
  ] as const)
    await referee.getByRole('row', { name }).getByRole('button', { name: verdict }).click();
  await press('结束比赛');
  for (const [page, tag, row] of [
    [ada, '晋级', `${word} ${word} 1 是`],
    [ben, '未晋级', `${word} wrong 0 是`],
    [cleo, '晋级', `${word} late 0 否`],
  ] as const) {
    await shown(page).getByText('比赛已结束').waitFor();
    await page.goto(`${server.address}/pages/esports/integrala_games/ryjfs-result?matchId=3023`);
    await shown(page).getByText(tag, { exact: true }).waitFor();
    await shown(page).getByRole('row', { name: row }).waitFor();
  }
  forgive(/WebSocket/);
});

/**
 * Connects the page to the match server so that the test can make both directions dead without a close event.
 */
async function openFrailLines(page: Page) {
  let lines: { isDead: boolean }[] = [];
  await page.routeWebSocket(/type=gameStatus/, (line) => {
    const state = { isDead: false };
    lines.push(state);
    const server = line.connectToServer();
    line.onMessage((message) => state.isDead || server.send(message));
    server.onMessage((message) => state.isDead || line.send(message));
    line.onClose(() => undefined); // the server is not told that the page has closed it
  });
  return () => {
    for (const line of lines) line.isDead = true;
    lines = [];
  };
}

test('a single pupil gets a turn for each word, and loses none by lost requests and broken connections', async () => {
  const desk = `${server.address}/desk/referee`;
  const final = `3063-${group}`;
  const send = (path: string, body: object) =>
    fetch(`${desk}/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ final, ...body }),
    });
  await send('admit', { phone: '13900000006', isIn: true });
  const page = await scan('13900000006', 3063);
  const killLines = await openFrailLines(page);
  await page.reload();
  await enter(page);
  for (const round of ['第一轮', '第二轮', '第三轮']) {
    if (round === '第二轮') {
      // All requests fail from before the pupil's turn until its time is running.
      const group = '**/get_rypc_group_info*';
      await page.route(group, (route) => route.abort());
      await shown(page).getByText('请耐心等待').waitFor();
      await page.waitForTimeout(5000);
      await page.unroute(group);
    }
    await shown(page).getByRole('button', { name: '提交', exact: true }).waitFor({ timeout: 30_000 });
    await shown(page).getByText(round).waitFor();
    const { word } = (await (await fetch(`${desk}/state?final=${final}`)).json()) as { word: string };
    await type(page, word.slice(0, 1));
    if (round === '第三轮') killLines();
    await type(page, word.slice(1));
    await submit(page);
    await shown(page).getByRole('dialog', { name: '完成' }).waitFor({ timeout: 30_000 });
  }
  await shown(page).getByText('比赛已结束').waitFor({ timeout: 30_000 });
  await page.goto(`${server.address}/pages/esports/integrala_games/ryjfs-result?matchId=3063`);
  expect(await shown(page).locator('.score b').innerText()).toBe('3');
  forgive(/ERR_FAILED/);
});
