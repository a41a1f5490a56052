import { expect, test } from 'vitest';
import { installClock, pass } from './support/clock.ts';
import { loggedIn } from './support/login.ts';
import { look, openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

test('a pupil finds an event, signs up with a code, and waits for its first stage', async () => {
  const page = await openDevice(await loggedIn('13900000005', address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  await page.goto(`${address}/pages/esports/integrala_index`);
  await tap('电竞巡回赛');
  await tap(/向阳小学拼词巡回赛/);
  const dialog = screen.getByRole('dialog');
  const field = dialog.getByRole('textbox');
  const unlock = async (code: string, typed: string, answer: string) => {
    await tap('比赛报名');
    for (const button of ['确认无误', '确认无误', '解锁码解锁']) {
      await look(page);
      await dialog.getByRole('button', { name: button }).tap();
    }
    expect(await field.inputValue()).toBe(typed);
    await field.fill(code);
    await dialog.getByRole('button', { name: '确认', exact: true }).tap();
    await dialog.getByText(answer).waitFor();
    await dialog.getByRole('button', { name: '确定' }).tap();
  };
  await unlock('1234', '', '报名码无效');
  await unlock((await desk.read('events?code=301')).trim(), '1234', '解锁成功');
  await tap('比赛开始');
  await tap(/积分闯关赛/);
  await screen.getByText('当前进度').waitFor();
  expect(new URL(page.url()).pathname).toBe('/pages/esports/promotion/integrala_game_list_1');
});

test('a player of a school series checks in on the device of another pupil and signs up by name', async () => {
  const page = await openDevice(await loggedIn('13900000005', address));
  const screen = shown(page);
  await page.goto(`${address}/pages/esports/integrala_index`);
  await screen.getByRole('button', { name: '校园赛' }).tap();
  await screen.getByRole('button', { name: /Kelt/ }).first().tap();
  await screen.getByPlaceholder('请输入手机号').fill('13900000003');
  await screen.getByRole('button', { name: '确定' }).tap();
  await screen.getByRole('button', { name: '确认无误' }).tap();
  await screen.getByText('考试地点：').waitFor();
  expect(new URL(page.url()).pathname).toBe('/pages/esports/integrala_game_exam_info_school');
  await screen.getByRole('button', { name: '比赛报名' }).tap();
  const dialog = screen.getByRole('dialog');
  await dialog.getByText('姓名：王一诺').waitFor();
  expect(await dialog.getByRole('button').allInnerTexts()).not.toContain('修改个人信息');
});

test('the stage menu opens the game with pairs of words and pictures, and then the next game', async () => {
  const page = await openDevice(await loggedIn('13900000005', address));
  await installClock(page);
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();
  await page.goto(`${address}/pages/esports/integralaMenu`);
  await tap('王者淘汰赛');
  await tap('五选三晋级赛');
  const pair = async (word: string, picture: string) => {
    await tap(word);
    await tap(`图片 ${picture}`);
    await pass(page, 1);
  };
  await pair('grape1', 'banana');
  await pair('grape1', 'grape');
  await expect.poll(() => screen.locator('.matched').allInnerTexts()).toEqual(['grape1', '']);
  await pass(page, 64); // the question's time, and a moment before the next one
  await screen.getByText('grape2').waitFor();
  expect(await screen.locator('.matched').count()).toBe(0);
  await tap('返回');
  await tap('词汇连连看');
  await screen.getByText('请在规定的时间内拼写更多的英文单词吧！').waitFor();
});
