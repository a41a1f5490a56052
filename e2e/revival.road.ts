import { expect, onTestFinished, test } from 'vitest';
import { installClock } from './support/clock.ts';
import { deskOf } from './support/desk.ts';
import { loggedIn } from './support/login.ts';
import { right } from './support/player.ts';
import { answer } from './support/questions.ts';
import { openDevice } from './support/road.ts';
import { startServer } from './support/server.ts';
import { timedPlayer } from './support/timed.ts';

test('an eliminated player returns through both phases of the revival', async () => {
  const server = await startServer();
  onTestFinished(server.stop);
  const desk = deskOf(server.address);
  const press = (control: string, match: string) => desk.press(`matches/${control}`, { match });
  await press('choose', '3032');
  await desk.press('matches/lead', { on: 'true' });
  const phone = '13900000004';
  const page = await openDevice(await loggedIn(phone, server.address));
  await installClock(page);
  const player = timedPlayer(page);
  const { screen, until, button } = player;
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).tap();
  const hub = `${server.address}/pages/resurrection/resurrection?event_id=303`;
  const told = async (text: string) => {
    await screen.getByRole('dialog').getByText(text).waitFor();
    await tap('确定');
  };

  await page.goto(`${hub}&reviveRound=2`);
  await told('请先完成上一阶段的比赛');

  // The code opens the lobby once. After a reload, the way back leads out of it.
  await page.goto(`${hub}&reviveRound=1`);
  await told('请先到组委会领取复活赛二维码');
  await page.reload();
  await told('请先到组委会领取复活赛二维码');
  await tap('返回');
  await tap(/第一阶段 成绩查询/);
  await told('晋级结果请等待组委会公布后再查询');

  await tap(/第一阶段 比赛/);
  await told('请先到组委会领取复活赛二维码');
  await desk.press('codes/holder', { phone, round: '1' });
  await tap('重试');
  await screen.getByText('001').waitFor();
  await tap('点击进入比赛');
  await page.getByText('该轮比赛未开始').waitFor();
  await press('start', '3031');
  await tap('点击进入比赛');
  for (let place = 1; place <= 12; place++) {
    await until(screen.getByText(`${place}/12`, { exact: true }));
    await answer(page, place > 2);
  }
  await until(button('确定'));
  await press('publish', '3031');
  await tap('确定');
  await screen.getByText('分数10').waitFor();
  await tap('确定');

  await tap(/第一阶段 成绩查询/);
  await screen.getByText('已晋级').waitFor();
  await expect.poll(() => screen.getByRole('row').count()).toBe(18);
  await tap('返回');

  await tap(/第二阶段 比赛/);
  await screen.getByText('Round Phase 2', { exact: true }).waitFor();
  await screen.getByText('001').waitFor();
  await tap('点击进入比赛');
  await page.getByText('该轮比赛未开始').last().waitFor();
  await press('start', '3032');
  await tap('点击进入比赛');
  await player.answer(right);
  await player.answer(right);
  await press('submit_all', '3032');
  await until(button('确定'));
  await tap('确定');

  await tap(/第二阶段.*成绩查询/);
  await told('晋级结果请等待组委会公布后再查询');
  await press('publish', '3032');
  await tap(/第二阶段.*成绩查询/);
  await screen.getByText('已晋级').waitFor();
  const row = screen.getByRole('row').filter({ hasText: /2$/ });
  await expect.poll(() => row.count()).toBe(2);
}, 120_000);
