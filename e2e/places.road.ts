import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice, phone, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

test('a pupil finds a competition point in another city, joins it, and sees the ranking of its event', async () => {
  const page = await openDevice(await loggedIn('13900000006', address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  await page.goto(`${address}/pages/esports/integrala_game_point`);
  await tap('星河少年宫');
  await screen.getByRole('button', { name: '锦江小学' }).waitFor();
  await tap('选择城市');
  await screen.getByText('热门城市').waitFor();
  const letters = screen.getByRole('navigation', { name: '首字母' }).getByRole('button');
  expect((await letters.allTextContents()).join('')).toBe('ABCDEFGHJKLMNPQRSTWXYZ');
  const search = async (name: string) => {
    await screen.getByPlaceholder('点击输入名称').fill(name);
    await page.keyboard.press('Enter');
  };
  await search('上海');
  await expect.poll(() => letters.count()).toBe(1);
  await search('北京'); // looks only in the results of the first search
  await tap('查看全部城市');
  await letters.last().tap();
  expect(await letters.last().getAttribute('aria-pressed')).toBe('true'); // for two seconds
  const city = screen.getByRole('button', { name: '枣庄市' });
  await expect.poll(async () => (await city.boundingBox())!.y).toBeLessThan(phone.height);
  await search('上海');
  await screen.getByRole('listitem').getByRole('button', { name: '上海市' }).tap();

  await screen.getByRole('tab', { name: '地方杯' }).tap();
  await tap('徐汇少儿图书馆');
  const dialog = screen.getByRole('dialog');
  await dialog.getByRole('textbox').fill('KELT203');
  await dialog.getByRole('button', { name: '确认' }).tap();
  await dialog.getByRole('button', { name: '前往选择考点' }).tap();
  await screen.getByText('选择考点').waitFor();
  await tap('徐汇少儿拼词巡回赛');
  await screen.getByText('400-800-0203').waitFor();
  await tap(/比赛排名/);
  await screen.getByText('暂无排行数据').waitFor();
  const { ask } = await pupil('13900000006', address);
  const match = { match_id: 3071 };
  await ask('unlockCodeProduct', {
    ticket_no: (await desk.read('events?code=307')).trim(),
    invite_no: 'YQ307',
  });
  await ask('ajax_match_info', match);
  await desk.press('matches/start', { match: '3071' });
  await ask('ajax_jifen_start', match);
  await desk.press('matches/submit_all', { match: '3071' });
  await screen.getByRole('tab', { name: '积分闯关赛' }).tap();
  await screen.getByText('排名', { exact: true }).waitFor();
  const rows = screen.getByRole('listitem');
  await expect.poll(() => rows.count()).toBe(10);
  await rows.last().scrollIntoViewIfNeeded();
  await screen.getByText('没有更多数据了').waitFor();
  await screen.getByText('赵天佑').last().waitFor();

  // The ranking of the next stage is empty. Its response arrives after the pupil has gone back to the first
  // stage.
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/rank/ajax_rank_search_info', async (route) => {
    if ((route.request().postDataJSON() as { match_id: number }).match_id === 3072) await released;
    await route.continue();
  });
  const late = page.waitForResponse((reply) => reply.request().postData()?.includes('3072') ?? false);
  for (const name of ['晋级挑战赛', '积分闯关赛'])
    await screen.getByRole('tab', { name }).dispatchEvent('click');
  await expect.poll(() => rows.count()).toBe(10);
  release();
  await (await late).finished();
  await page.waitForTimeout(200);
  expect(await rows.count()).toBe(10);
  expect(await screen.getByText('小学中年级组-积分闯关赛排行榜单').isVisible()).toBe(true);
});
