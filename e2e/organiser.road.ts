import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { answer } from './support/questions.ts';
import { openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

/** A pupil with an entry code for the school's tour opens the list of its stages. */
async function player(phone: string, entryCode: string) {
  const page = await openDevice(await loggedIn(phone, address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).tap();
  await page.goto(`${address}/pages/esports/integrala_game_exam_info?event_id=301`);
  await tap('比赛报名');
  for (const name of ['确认无误', '确认无误', '解锁码解锁']) await tap(name);
  await screen.getByRole('textbox').fill(entryCode);
  await tap('确认');
  await tap('确定');
  await tap('比赛开始');
  const question = (place: string) => screen.getByText(place, { exact: true }).waitFor();
  return { page, screen, tap, question };
}

test('the pages of three pupils follow when the organiser starts, restarts and ends their match', async () => {
  await desk.press('matches/choose', { match: '3011' });
  await desk.press('matches/lead', { on: 'true' });
  await desk.press('matches/codes', { count: '3' });
  const [, one = '', two = '', three = ''] = (await desk.read('events?list=301')).split('\n');
  const [ada, ben, late] = await Promise.all([
    player('13900000001', one),
    player('13900000002', two),
    player('13900000003', three),
  ]);

  await late.tap(/晋级挑战赛/);
  await late.screen.getByText('请先完成上一阶段的比赛：积分闯关赛').waitFor();
  await late.tap('确定');
  await ada.tap(/积分闯关赛/);
  await ben.tap(/积分闯关赛/);
  await desk.press('matches/start');
  await ada.tap('点击进入比赛');
  await ada.question('1/12');
  await answer(ada.page);
  await desk.press('matches/afresh');
  await ada.screen.getByText('这份答卷属于已结束的一局').waitFor();
  await ada.screen.getByRole('dialog').getByRole('button', { name: '返回' }).tap();

  await ada.tap(/积分闯关赛/);
  await ada.screen.getByText('比赛未开始').waitFor();
  await desk.press('matches/start');
  await ada.tap('点击进入比赛');
  await ada.question('1/12');
  await answer(ada.page);
  await ada.question('2/12');
  await desk.press('matches/end');
  await ben.tap('比赛已结束');
  await ben.screen.getByText('比赛已结束，您没有参加这场比赛').waitFor();
  await late.tap(/积分闯关赛/);
  await late.screen.getByText('比赛已结束').waitFor();

  expect(await desk.read('matches')).toMatch(/答题中 playing 1: 林小雨/);
  await desk.press('matches/submit_all');
  await ada.tap('确定');
  await ada.screen.getByText('分数1').waitFor();
});
