import { expect, onTestFinished, test } from 'vitest';
import type { StageWord, TimedAlias } from '../contract/records/stage.ts';
import { kinds } from '../server/competition/kinds/index.ts';
import { installClock, pass } from './support/clock.ts';
import { deskOf } from './support/desk.ts';
import { loggedIn } from './support/login.ts';
import { right } from './support/player.ts';
import { pupil } from './support/pupil.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';
import { address } from './support/site.ts';
import { finish, playAll, timedPlayer, type TimedPlayer } from './support/timed.ts';
import { lookBack } from './support/track.ts';

async function open(phone: string, place: string, server = address) {
  const page = await openDevice(await loggedIn(phone, server));
  await installClock(page);
  await page.goto(`${server}${place}`);
  return timedPlayer(page);
}

/** Starts a game as a pupil does, with the smallest number of words. */
async function setUp(alias: TimedAlias, phone = '13900000004') {
  const { ask } = await pupil(phone, address);
  const hub = await ask('getAjaxZinNaojingGameList', undefined);
  const game = hub
    .flatMap(({ list }) => list)
    .find((one) => one.type === 'zinesports' && one.alias === alias);
  const query = new URLSearchParams({ game_info: JSON.stringify(game) });
  const player = await open(phone, `/pages/esports/ai_games/create_room?${query}`);
  const { screen } = player;
  await screen.getByRole('button', { name: '小学中年级组' }).tap();
  await screen.getByRole('button', { name: '确认难度' }).tap();
  if (alias !== 'jggpc') await screen.locator('.van-slider').tap({ position: { x: 1, y: 4 } });
  await screen.getByRole('button', { name: '确认创建' }).tap();
  return player;
}

const wrong = (word: string) => 'q'.repeat(word.length);

/** The text for an answer on the results page of a game. Without an answer, the question was not answered. */
function lineOf(alias: TimedAlias, { word, item, line_2 = [] }: StageWord, answer?: string, worth = 1) {
  const points = answer === word.toLowerCase() ? worth : 0;
  if (alias === 'hysc') return `选手作答：${answer ? `${item}&${answer}` : ''}`;
  if (alias === 'jggpc') return `选手作答：${answer} 得分：${points}`;
  return [alias === 'xspc' ? line_2.join(' ') : word, answer ?? '未作答', word, points].join('\t');
}

test('after a game played alone, the results page and the track show the answers', async () => {
  const play = async (alias: TimedAlias) => {
    const player = await setUp(alias);
    const { answer, until, keyboard, button, type, word, screen } = player;
    const first = await answer(right);
    const second = await answer(wrong);
    const given = alias === 'xspc' ? second.word.slice(0, 2) : '';
    const asked: [StageWord, answer?: string][] = [
      [first, first.word.toLowerCase()],
      [second, given + wrong(second.word.slice(given.length))],
    ];
    // The time for the last word runs out. In speed spelling, the results omit words that the player has not
    // seen.
    if (alias === 'jspc') await until(keyboard);
    if (alias === 'jspc') await button('PASS').tap();
    if (alias === 'xspc') await type('q'); // the player need not listen to all clues first
    if (['cytz', 'xspc', 'hysc'].includes(alias)) {
      await until(screen.getByText('3/3'));
      asked.push([await word()]);
    }
    await finish(player);
    const answers = screen.locator('tbody tr').or(screen.getByText('选手作答：'));
    const expectAnswers = (worth: number) =>
      expect
        .poll(() => answers.allInnerTexts(), { message: alias, timeout: 20_000 })
        .toEqual(asked.map(([question, text]) => lineOf(alias, question, text, worth)));
    await expectAnswers(1);
    await lookBack(player.page, 1, `${kinds[alias].name}练习`);
    await expectAnswers(alias === 'jggpc' ? 1 : 2);
  };
  await Promise.all((['jspc', 'cytz', 'xspc', 'hysc', 'jggpc'] as const).map(play));
  const { ask } = await pupil('13900000004', address);
  expect((await ask('getLevelData', undefined)).my_level.current, 'points for one right answer each').toBe(9);
}, 180_000);

test('a word misspelt in a game returns in reviews until it is mastered', async () => {
  const phone = '13900000005';
  const player = await setUp('jspc', phone);
  const { word: missed } = await player.answer(wrong);
  for (let count = 1; count < 5; count++) await player.answer(right);
  await finish(player);
  await player.until(player.screen.getByRole('cell', { name: missed }).first());

  const page = await openDevice(await loggedIn(phone, address));
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).tap();
  const book = (list: string) => screen.getByRole('group', { name: list }).getByText(missed, { exact: true });
  await page.goto(`${address}/pages/planZin/wordClockNewWordsPad`);
  for (let review = 1; review <= 4; review++) {
    await book('未掌握').waitFor();
    await tap('复 习');
    await tap('确定');
    await screen.getByText(missed, { exact: true }).waitFor();
    await tap('我已全部掌握，立即去测试');
    await tap('这就去');
    await screen.getByRole('heading', { name: '1/1' }).waitFor();
    await page.keyboard.type(missed);
    await tap('确认');
    await tap('好的');
  }
  await screen.getByText('未掌握单词数:0').waitFor();
  await screen.getByRole('tab', { name: '已掌握' }).tap();
  await book('已掌握').waitFor();
}, 120_000);

test('a lost network takes no time from a word whose clock has not started', async () => {
  const { page, screen, until, keyboard, button, type, answer } = await setUp('xspc');
  const left = async () => parseInt(await screen.getByRole('timer').innerText());
  const reconnect = async () => {
    await page.context().setOffline(false);
    await page.getByText('网络连接已断开').waitFor({ state: 'detached' });
  };
  await until(keyboard);
  const full = await left();
  await page.context().setOffline(true);
  await pass(page, 25);
  await reconnect();
  expect(await left()).toBe(full);
  await expect.poll(left, { message: 'after the other clues', timeout: 20_000 }).toBeLessThan(full);

  await answer(wrong);
  await until(screen.getByText('2/3'));
  await page.context().setOffline(true);
  await pass(page, 25);
  await type('q'); // starts the clock
  await pass(page, 4);
  await reconnect();
  expect(full - (await left())).toBeOneOf([4, 5, 6]);

  // The time ends without a network. The answer is sent without a question.
  await page.context().setOffline(true);
  await button('提交').tap();
  await pass(page, 25);
  await reconnect();
  expect(await page.getByRole('dialog').count()).toBe(0);
  await until(screen.getByText('3/3'));
  forgive(/ERR_INTERNET_DISCONNECTED/);
});

const lobby = '/pages/esports/promotion/integrala_game_list_2?match_id=3051';

test('three pupils wait for a stage: one plays all of it, and one through network failures and reloads', async () => {
  const server = await startServer();
  onTestFinished(server.stop);
  const desk = deskOf(server.address);
  const press = (control: string) => desk.press(`matches/${control}`, { match: '3051' });
  const turn = (control: string, on: boolean) => desk.press(`matches/${control}`, { on: String(on) });
  await desk.press('matches/start_after', { seconds: '0' });

  const phones = ['13900000001', '13900000002', '13900000003'];
  const players = await Promise.all(phones.map((phone) => open(phone, lobby, server.address)));
  const all = (text: string) => Promise.all(players.map(({ screen }) => screen.getByText(text).waitFor()));
  await all('比赛未开始');
  await press('start');
  await all('点击进入比赛');
  const [lucky, unlucky] = players as [TimedPlayer, TimedPlayer];
  await playAll(lucky);

  const { page, screen, button, write, until } = unlucky;
  const left = async () => parseInt(await screen.getByRole('timer').innerText());
  const choose = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).tap();
  await screen.getByText('点击进入比赛').tap();

  // The network fails during an answer.
  const first = await write(wrong);
  await page.context().setOffline(true);
  const before = await left();
  await button('提交').tap();
  await screen.getByText('网络连接已断开').waitFor();
  await pass(page, 50);
  await page.context().setOffline(false);
  await choose('重新提交');
  await page.getByText('提交成功！').waitFor();
  await until(screen.getByText(/^2\/\d+$/));
  expect(await left()).toBeGreaterThan(before - 40);

  // The server is busy.
  await turn('busy', true);
  const second = await write(right);
  await button('提交').tap();
  await page.getByText('系统繁忙').waitFor();
  await turn('busy', false);
  await choose('重试');
  await until(screen.getByText(/^3\/\d+$/));

  // The player reloads the page in the middle of a word. Then the organiser collects all answers while the
  // player is offline.
  await write(wrong);
  await page.reload();
  await screen.getByText(/^3\/\d+$/).waitFor();
  expect(await left()).toBeLessThanOrEqual(before);
  await write(wrong);
  await turn('server', false);
  await press('submit_all');
  await turn('server', true);
  await finish(unlucky);
  await page.goto(`${server.address}${lobby}`);
  await screen.getByText('查看答题结果').tap();
  await screen.getByText('分数2').waitFor();
  const answers = screen.locator('section').filter({ hasText: '极速拼词' }).locator('tbody tr');
  const given = [
    lineOf('jspc', first, wrong(first.word)),
    lineOf('jspc', second, right(second.word).toLowerCase(), 2),
  ];
  expect(await answers.allInnerTexts()).toEqual(given);
  await lookBack(page, 0, '每周限时拼词赛', '晋级挑战赛');
  await expect.poll(() => answers.allInnerTexts()).toEqual(given);
  forgive(/ERR_INTERNET_DISCONNECTED|WebSocket/);
}, 180_000);
