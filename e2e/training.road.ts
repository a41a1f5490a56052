import { expect, test } from 'vitest';
import type { TrainingWord } from '../contract/records/training.ts';
import { openStars, solver, star } from './support/classroom.ts';
import { installClock, pass } from './support/clock.ts';
import { loggedIn } from './support/login.ts';
import { browserWithMicrophone } from './support/microphone.ts';
import { pupil } from './support/pupil.ts';
import { expectSeen, forgive, look, lowPhone, openDevice } from './support/road.ts';
import { address } from './support/site.ts';

type Ask = Awaited<ReturnType<typeof pupil>>['ask'];

/** The groups of the first level. */
const groupsOf = (ask: Ask) =>
  Promise.all([
    ask('getGroupDetail', { group_id: '1-animals-1-1' }),
    ask('getGroupDetail', { group_id: '1-animals-1-2' }),
  ]);

/** A pupil with a microphone who knows all answers. */
async function reader(phone: string, words: TrainingWord[]) {
  const { browser, say } = await browserWithMicrophone();
  const page = await openDevice(await loggedIn(phone, address), browser);
  await installClock(page);
  const solving = solver(page, words);
  const { screen, tap } = solving;
  const verdict = screen.getByText(/Perfect!|Try again!/);

  async function read(text: string, voice?: string) {
    await say(text, voice);
    await tap('点击跟读');
    await page.waitForTimeout(2000); // time to say the word
    await tap('停止跟读');
    const isRight = (await verdict.innerText()) === 'Perfect!';
    await pass(page, 3);
    return isRight;
  }
  return {
    ...solving,
    page,
    card: (word: string) => screen.getByRole('strong').filter({ hasText: word }),
    read,
    /** Tries several voices, because some of them say some words too badly. */
    async readWell(text: string) {
      for (const voice of ['slt', 'awb', 'rms', 'slt', 'awb', 'rms']) if (await read(text, voice)) return;
      throw new Error(`Nobody could say "${text}".`);
    },
  };
}

test('a pupil earns the next star by reading, drills and a test', async () => {
  const phone = '13900000005';
  const { ask } = await pupil(phone, address);
  const [first, second] = await groupsOf(ask);
  const child = await reader(phone, [...first.word_list, ...second.word_list]);
  const { page, screen, card, tap, read, readWell, open, drill, answerTo } = child;

  await openStars(page);
  await star(page, 1).tap();
  const [skipped, ...others] = first.word_list.map(({ word }) => word);
  await card(skipped!).waitFor();
  expect(await read('chocolate')).toBe(false);
  await tap('跳过');
  await open(() => tap('单项巩固'));
  await page.goBack();
  await drill('单项巩固');
  for (const word of others) {
    await card(word).waitFor();
    await readWell(word);
    await drill('单项巩固');
  }
  await tap('进行强化');
  await drill('开始答题');

  // The second group is done without the browser.
  await card(second.word_list[0]!.word).waitFor();
  const { play_id } = second;
  const { game_list } = await ask('createGameByWords', { play_id, words: '', exec_type: 2, game_keys: '' });
  for (const question of game_list)
    await ask('submitGameAnswer', { game_id: question.game_id, answer: answerTo(question), use_time: 1 });
  await ask('play_done', { play_id });
  await page.goBack();
  await star(page, 1).tap();
  await drill('开始答题');

  await tap('答题卡');
  await screen.getByRole('button', { name: '播放我的跟读' }).nth(others.length).waitFor();
  for (let pages = 0; pages < 3; pages++) await page.goBack();
  await star(page, 1).getByText('100').waitFor();
  expect(await star(page, 2).getByAltText('已点亮').count()).toBe(1);
}, 120_000);

test('after a review, its results page opens, and not the page before it', async () => {
  const phone = '13900000004';
  const { ask } = await pupil(phone, address);
  const { word_list } = await ask('create_words_review', { words: 'banana' });
  const { page, screen, tap, readWell, drill } = await reader(phone, word_list);
  await page.goto(`${address}/pages/reviewTrain/elementTrainLevel?wordArrayList=banana`);
  await readWell('banana');
  await drill('单项巩固');
  await tap('进行强化');
  await drill('开始答题');
  await tap('答题卡');
  await screen.getByRole('button', { name: '播放我的跟读' }).waitFor();
  await page.goBack();
  await page.goBack();
  await page.locator('[data-path="pages/tabbar/home/index"]').waitFor();
}, 60_000);

test('a pupil without a microphone stays on the page, and a drill survives a lost network and a reload', async () => {
  const phone = '13900000004';
  const { ask } = await pupil(phone, address);
  const [{ play_id, word_list }] = await groupsOf(ask);
  const page = await openDevice({ ...(await loggedIn(phone, address)), viewport: lowPhone });
  const { screen, tap, open, solve } = solver(page, word_list);
  await installClock(page);

  await page.addInitScript(() => {
    const refuse = () => Promise.reject(new DOMException('', 'NotAllowedError'));
    Object.assign(navigator.mediaDevices, { getUserMedia: refuse });
  });
  await page.goto(`${address}/pages/reviewTrain/elementTrainLevel?wordArrayList=apple,colour/color`);
  await tap('点击跟读');
  await page.getByText('使用该功能需要您开启麦克风权限，是否去开启？').waitFor();
  await page.getByRole('button', { name: '取消' }).tap();
  await tap('上一项');
  await page.getByText('当前是第一个词').waitFor();

  const query = { playId: play_id, exec_type: 2, gameType: 'gamebywords', game_keys: 'fill_word' };
  const drill = `/pages/train/element/elementTrainMatch?${new URLSearchParams(query as never)}`;
  const questions = await open(() => page.goto(address + drill));
  await expectSeen(screen.locator('.clues'));
  const secondsLeft = async () => parseInt(await screen.getByRole('timer').innerText());
  await pass(page, 30);
  await page.context().setOffline(true);
  await page.getByText('网络已断开,答题已暂停').waitFor();
  const before = await secondsLeft();
  await pass(page, 15);
  expect(await secondsLeft()).toBe(before);
  await tap('提交答案');
  await page.getByText('服务异常，请稍后重试').waitFor();
  await page.context().setOffline(false);
  await expect.poll(secondsLeft).toBeLessThanOrEqual(before - 15);
  await solve(questions.slice(0, 1), questions.length);
  await screen.getByText('2/4', { exact: true }).waitFor();

  await solve(await open(() => page.reload()));
  await page.locator('[data-path="pages/tabbar/home/index"]').waitFor();
  forgive(/ERR_INTERNET_DISCONNECTED/);
}, 60_000);

test('a group is finished with its last answer, although the pupil leaves before the drill has ended', async () => {
  const phone = '13900000006';
  const { ask } = await pupil(phone, address);
  const [{ play_id, word_list }, next] = await groupsOf(ask);
  for (const { word: words } of word_list) {
    const { game_list } = await ask('createGameByWords', { play_id, words, exec_type: 1, game_keys: '' });
    await ask('submitGameAnswer', { game_id: game_list[0]!.game_id, answer: '', use_time: 1 });
  }
  const page = await openDevice(await loggedIn(phone, address));
  const { screen, tap } = solver(page, word_list);
  await page.goto(`${address}/pages/train/element/elementTrainLevel?level_id=1-animals-1`);
  await tap('进行强化');
  await look(page);
  await tap('开始答题');
  for (let number = 1; number <= word_list.length; number++) {
    await screen.getByText(`${number}/${word_list.length}`, { exact: true }).waitFor();
    await Promise.all([page.waitForResponse(/submit_game_answer/), tap('跳过')]);
  }
  await page.route(/get_level_detail/, (route) => route.abort(), { times: 1 });
  await page.goBack();
  await screen.getByRole('strong').filter({ hasText: next.word_list[0]!.word }).waitFor();
  forgive(/ERR_FAILED/);
}, 60_000);
