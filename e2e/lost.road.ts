import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

/**
 * Paths of pages, texts that they must not show before their data is loaded, and texts that they show
 * afterwards.
 */
const pages: [path: string, untrue: RegExp, known: string][] = [
  ['pages/tabbar/classroom/trainIndex', /暂无/, '小学单词'],
  ['pages/train/element/elementTrain?stage_id=1-1&stageType=small', /暂无/, '第1关 动物'],
  ['pages/lexicon/lexiconIndex', /还没有内容/, 'Orlent官方备赛词库'],
  ['pages/planZin/workClickIntegraldetailsView', /^0$/, '每天十个新单词'],
  ['pages/esports/integrala_game_level?event_id=305', /暂无/, '开放练习赛'],
  ['pages/games/index', /暂无/, '拼词竞技'],
  ['pages/tabbar/userCenter/level/level', /青铜段位/, '黄金段位'],
  ['pages/tabbar/home/index', /去创建/, '活动 1'],
];

test('a page whose requests fail says so, and loads after a tap or when the network is back', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  const screen = shown(page);
  let isCut = true;
  await page.route('**/servers/**', (route) => (isCut ? route.abort() : route.continue()));
  for (const [index, [path, untrue, known]] of pages.entries()) {
    isCut = true;
    await page.goto(`${address}/${path}`);
    const again = screen.getByRole('button', { name: '重试' }).first();
    await again.waitFor();
    expect(await screen.getByText(untrue).count(), path).toBe(0);
    isCut = false;
    if (index % 2) await again.tap();
    else await page.evaluate(() => dispatchEvent(new Event('online')));
    await screen
      .getByText(known)
      .or(screen.getByRole('button', { name: known }))
      .first()
      .waitFor();
  }
  forgive(/Failed to load resource/);
});
