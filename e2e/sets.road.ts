/*
 * Takes pupils through sets of questions from the lobby to the score, with lost connections,
 * reloads, a busy server and a shared device on the way. `device` opens a page with a fake clock
 * and hands out helpers for it, and `answerFrom` answers a run of questions while moving that
 * clock on. The tests change the server through `desk` and `ask`, before the step in the page that
 * depends on it. `keptOn` tells what the device still stores, which lets them check that a
 * finished set is gone.
 */
import { setTimeout } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { Page } from 'playwright-core';
import { installClock, pass } from './support/clock.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { answer, keptOn } from './support/questions.ts';
import { forgive, look, openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

const androidPhone =
  'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0 Mobile Safari/537.36';

/** A phone with a fake clock, so that the test need not wait for pictures and countdowns. */
async function device(phone: string, userAgent?: string) {
  const isMobile = userAgent !== undefined; // a phone must be mobile, or its screen would count as landscape
  const page = await openDevice({ ...(await loggedIn(phone, address)), userAgent, isMobile });
  // Must come before the first `pass`, which reads the list of open requests that is set up here.
  // It also comes before any navigation, so the app starts on the fake clock.
  await installClock(page);
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();
  const open = (path: string, query: Record<string, string> = {}) =>
    page.goto(`${address}/pages/${path}?${new URLSearchParams(query)}`);
  // The match is exact because '1/12' is also a part of '11/12'.
  const question = (place: string) => screen.getByText(place, { exact: true }).waitFor();
  return { page, screen, tap, open, question };
}

/**
 * Both ends are included, and `isRight` holds for the whole run. The `^` keeps place 2 from
 * matching '12/12'. The three seconds after an answer carry the page past the pause to the next
 * question.
 */
async function answerFrom(page: Page, first: number, last: number, isRight = true) {
  for (let place = first; place <= last; place++) {
    await shown(page)
      .getByText(new RegExp(`^${place}/`))
      .waitFor();
    await answer(page, isRight);
    await pass(page, 3);
  }
}

test('a set of questions survives a lost network, a reload and a busy server, and leaves no data', async () => {
  const { ask } = await pupil('13900000001', address);
  await ask('unlockCodeProduct', { ticket_no: await desk.read('events?code=301'), invite_no: 'YQ301' });
  const { page, screen, tap, open, question } = await device('13900000001', androidPhone);
  const lobby = () => open('esports/promotion/integrala_game_list_1', { match_id: '3011' });
  await desk.press('matches/busy', { on: 'true' });
  await lobby();
  await tap('确定');
  await desk.press('matches/busy', { on: 'false' });
  await tap('重试');
  // Without a delay the download can end before the road has seen it.
  await page.route(/\.mp3/, async (route) => {
    // This delay runs in the test's process and takes real time. The page's fake clock does not
    // shorten it.
    await setTimeout(400);
    await route.continue().catch(() => undefined); // the page may have given the request up
  });
  await tap('点击进入比赛');
  await screen.getByText(/正在下载音频文件 \d+\/12/).waitFor();
  await tap('关闭');
  // Closing in the middle of a download must also remove the files that had already arrived.
  // Polled, as this may take a moment.
  await expect.poll(() => keptOn(page)).toEqual({ set: undefined, files: 0 });
  await tap('点击进入比赛');
  await screen.getByText(/正在下载音频文件 \d+\/12/).waitFor();
  await page.context().setOffline(true);
  await screen.getByText('网络已断开，恢复后继续下载').waitFor();
  // The download has to outlast ten seconds without a network and then finish by itself, since no
  // button is tapped after the connection returns.
  await pass(page, 10);
  await page.context().setOffline(false);
  await screen.getByText('下载成功，准备答题。').waitFor();
  await page.unroute(/\.mp3/);
  await question('1/12');

  await page.context().setOffline(true);
  await screen.getByText('网络连接已断开').waitFor();
  const picture = screen.getByRole('img', { name: '图片1' });
  const width = () => picture.evaluate((image: HTMLImageElement) => image.naturalWidth);
  // A broken picture also has an element with this name. Only a natural width above zero proves
  // that the picture could be shown offline.
  expect(await width()).toBeGreaterThan(0);
  await answer(page);
  await page.context().setOffline(false);
  await pass(page, 2);
  await question('2/12');
  // The only wrong answer of the set. The reload follows at once, and the page must still go on
  // with question 3, so the answer has to be stored by then.
  await answer(page, false);
  await page.reload();
  await question('3/12');

  await lobby();
  await tap('点击进入比赛');
  await tap('继续答题');
  // Switched on before the last answers, so that handing in the finished set is what meets the
  // busy server.
  await desk.press('matches/busy', { on: 'true' });
  await answerFrom(page, 3, 12);
  await screen.getByText('当前访问人数较多，请稍后重试').waitFor();
  await desk.press('matches/busy', { on: 'false' });
  await pass(page, 5);
  await tap('稍后重试');
  await screen.getByRole('dialog', { name: '完成' }).waitFor();
  await page.reload();
  // Twelve questions with only the second one wrong give 11. The score still shows after a reload,
  // while the device keeps nothing of the set.
  await screen.getByText('分数11').waitFor();
  expect(await keptOn(page)).toEqual({ set: undefined, files: 0 });
  forgive(/ERR_INTERNET_DISCONNECTED/);
});

test('a picture that could not be loaded is requested again', async () => {
  const { page, tap, screen, open } = await device('13900000002');
  await desk.press('matches/start', { match: '3411' });
  const { ask } = await pupil('13900000002', address);
  // The token from the lock is needed twice: to start the match, and in the address of the page.
  const { session_token } = await ask('matchClientLock', {
    event_id: 341,
    phone: '13900000002',
    client_device_id: '',
  });
  await ask('matchClientStart', { session_token });
  await page.route(/\.svg/, (route) => route.abort());
  await open('esports/promotion/integrala_game_list_1_school', { match_id: '3411', session_token });
  await tap('点击进入比赛');
  const picture = screen.getByRole('img', { name: '图片1' });
  const width = () => picture.evaluate((image: HTMLImageElement) => image.naturalWidth);
  // A picture that failed to load may have no size and would then not count as visible, so the
  // test waits only for its element.
  await picture.waitFor({ state: 'attached' });
  expect(await width()).toBe(0);
  await page.unroute(/\.svg/);
  // The new request depends on the page's clock, while loading takes real time. Hence the jump
  // first and the polling after it.
  await pass(page, 2);
  await expect.poll(width).toBeGreaterThan(0);
  forgive(/ERR_FAILED/);
});

test('two players of a series share a device until the organiser collects their answers', async () => {
  const { ask } = await pupil('13900000002', address);
  const { page, screen, tap, open, question } = await device('13900000002');
  // Seats the player with this number, while the device stays logged in as 13900000002. Each call
  // fetches a new token, and waiting for the name makes sure that the page has changed players.
  const checkIn = async (phone: string) => {
    const { player, session_token } = await ask('matchClientLock', {
      event_id: 341,
      phone,
      client_device_id: '',
    });
    await ask('matchClientStart', { session_token });
    const query = { match_id: '3411', session_token, playerCont: JSON.stringify(player) };
    await open('esports/promotion/integrala_game_list_1_school', query);
    await screen.getByText(player.username).waitFor();
  };
  const begin = async (phone: string) => {
    await checkIn(phone);
    await tap('点击进入比赛');
    await question('1/16');
  };
  await begin('13900000003');
  await answer(page);
  // The first player leaves after a single answer, which has to stay on the device while the
  // second one plays.
  await begin('13900000004');
  await pass(page, 21); // the time for the first question runs out
  await answerFrom(page, 2, 13, false);
  await question('14/16');
  // The second player's only right answer: question 1 ran out and 2 to 13 were wrong, so the score
  // is 1. The first player also gets 1, for the one question answered.
  await answer(page);
  // `submit_all` is sent without a match, so the match is chosen first.
  await desk.press('matches/choose', { match: '3411' });
  await desk.press('matches/submit_all');
  await look(page);
  await tap('确定');
  await screen.getByText('分数1').waitFor();

  await checkIn('13900000003');
  await tap('查看答题结果');
  await screen.getByText('分数1').waitFor();
  expect(await keptOn(page)).toMatchObject({ set: undefined });
});

test('the same questions can be practised alone', async () => {
  const { ask } = await pupil('13900000003', address);
  const hub = await ask('getAjaxZinNaojingGameList', undefined);
  const game = hub.flatMap(({ list }) => list).find(({ alias }) => alias === 'pcjj2');
  const { page, screen, tap, open } = await device('13900000003');
  // The page takes the whole game record from its address, as JSON.
  await open('esports/ai_games/create_room', { game_info: JSON.stringify(game) });
  await tap('小学低年级组');
  await tap('确认难度');
  await tap('确认创建');
  await answerFrom(page, 1, 12);
  await tap('确定');
  await screen.getByText('分数12').waitFor();
});
