import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { player } from './support/player.ts';
import { openDevice, pressTwice, shown } from './support/road.ts';
import { address } from './support/site.ts';

test('a pupil who presses every button twice gets into a match, and reads each message', async () => {
  const [host, guest] = await Promise.all(
    ['13900000001', '13900000002'].map((phone) => player(phone, address, 'jspc')),
  );
  const mode = '极速拼词|联机模式';
  await host!.enter(await host!.createRoom({ matchType: 'jspc', game_mode: mode }), mode);

  const { page, screen } = guest!;
  const press = (name: string | RegExp) => pressTwice(page, screen.getByRole('button', { name }).first());
  await page.goto(`${address}/pages/games/index`);
  await press('极速拼词');
  await press('联机模式');
  await press('关闭'); // the rules, which cover the list of rooms
  await press(/^林小雨/);
  await press('准备');
  await host!.screen.getByText('未准备').waitFor({ state: 'detached' });
  await host!.tap('开始');
  await guest!.keyboard.waitFor();
  await press('返回');
  await press('是');
  await screen.getByText('将为您返回游戏大厅').waitFor();
});

test('a pupil who presses every button twice reads each step of a sign-up', async () => {
  const page = await openDevice(await loggedIn('13900000005', address));
  await page.goto(`${address}/pages/esports/integrala_index`);
  for (const name of ['电竞巡回赛', /向阳小学拼词巡回赛/, '比赛报名', '确认无误'])
    await pressTwice(page, shown(page).getByRole('button', { name }).first());
  await shown(page).getByRole('dialog', { name: '确认考场信息' }).waitFor();
});

test('a pupil who presses every button twice reads each question, opens a list and reads Chinese', async () => {
  const page = await openDevice(await loggedIn('13900000004', address));
  const press = (name: string | RegExp) =>
    pressTwice(page, shown(page).getByRole('button', { name }).first());
  await page.goto(`${address}/pages/guide_info/guide_info`);
  for (const name of ['请选择', '确认', '确定']) await press(name);
  await shown(page).getByText('2 / 5').waitFor(); // its answer is preset

  await page.goto(`${address}/pages/dome2/unitTest`);
  for (const name of ['提交答案', '下一题', '提交答案']) await press(name);
  await shown(page).getByText('2 / 5').waitFor();

  await page.goto(`${address}/pages/planZin/createdPlanZin`);
  await press('课程词库');
  await shown(page).getByRole('button', { name: '课程词库', expanded: true }).waitFor();

  await page.goto(`${address}/pages/reviewTrain/elementTrainLevel?wordArrayList=banana`);
  await press('显示中文');
  await shown(page).getByText('香蕉').waitFor();
});

test('a pupil who presses the record button twice is recorded', async () => {
  const page = await openDevice(await loggedIn('13900000003', address));
  await page.goto(`${address}/pages/zinmaster/oralAssessment_socket?questionId=1`);
  await pressTwice(page, shown(page).getByRole('button', { name: '开始录音' }));
  await shown(page).getByRole('button', { name: '停止录音' }).waitFor();
});

test('a pupil who presses all the time still gets from word to word on a slow network', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  const screen = shown(page);
  await page.goto(`${address}/pages/lexicon/vocabulary_index?type=dictionary`);
  for (const name of [/^Orlent官方备赛词库/, /^个人赛冠军词库/, /^小学低年级组/])
    await screen.getByRole('button', { name }).first().tap();
  await screen.locator('.word').first().tap();
  const next = screen.getByRole('button', { name: 'NEXT' });
  await next.waitFor();
  await page.route('**/servers/**', async (route) => {
    await page.waitForTimeout(700); // long enough for the page to replace the word by a sign that it is loading
    await route.continue();
  });
  const { x, y } = (await next.boundingBox())!;
  const word = screen.locator('article strong');
  const seen = new Set<string>();
  await expect
    .poll(
      async () => {
        await page.touchscreen.tap(x + 20, y + 20);
        if (await word.isVisible()) seen.add(await word.innerText());
        return seen.size;
      },
      { interval: 150 },
    )
    .toBeGreaterThan(3);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
