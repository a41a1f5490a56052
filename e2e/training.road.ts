import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { DrillQuestion, TrainingWord } from '../contract/records/training.ts';
import { loggedIn } from './support/login.ts';
import { browserWithMicrophone } from './support/microphone.ts';
import { pupil } from './support/pupil.ts';
import { address, forgive, openDevice, shown } from './support/road.ts';

/** A pupil who knows all answers: they follow from his words and what a question shows. */
function solver(page: Page, words: TrainingWord[]) {
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();

  const answerTo = ({ game_type, question, word_info }: DrillQuestion) => {
    const { word } = words.find((one) => one.chinese_meaning === word_info.chinese_meaning)!;
    return game_type === 'fill_word'
      ? [...word].filter((_, index) => question[index] === '_').join('')
      : word;
  };

  /** Lets something open a drill; completes with its questions once the first one shows. */
  async function open(start: () => Promise<unknown>) {
    const reply = page.waitForResponse(/create_(game_by_words|final_test)/);
    await start();
    const { data } = (await (await reply).json()) as { data: { game_list: DrillQuestion[] } };
    await screen.getByRole('button', { name: '提交答案', disabled: false }).waitFor();
    return data.game_list;
  }

  async function enter(question: DrillQuestion) {
    const answer = answerTo(question);
    if (question.options) await screen.getByRole('button', { name: answer }).tap();
    else await page.keyboard.type(answer.toLowerCase());
  }

  /** Answers them all, and does not wait for the pictures between them. */
  async function solve(questions: DrillQuestion[], count = questions.length) {
    for (const [index, question] of questions.entries()) {
      await screen.getByText(`${index + 1}/${count}`, { exact: true }).waitFor();
      await enter(question);
      await tap('提交答案');
      await screen.getByText('Perfect!').waitFor();
      await page.clock.fastForward(2000);
    }
  }
  return {
    screen,
    tap,
    open,
    enter,
    solve,
    drill: async (button: string) => solve(await open(() => tap(button))),
  };
}

/** The first level of the course, as a new pupil finds it. */
async function firstLevel({ ask }: Awaited<ReturnType<typeof pupil>>) {
  const [product] = (await ask('get_card_list', undefined)).list;
  const [stage] = await ask('getStageList', { product_flag: product!.product_flag });
  const { level_list } = await ask('getLevelList', { stage_id: stage!.id });
  const { groups } = await ask('getLevelDetailList', { level_id: level_list[0]!.id });
  const details = await Promise.all(
    groups.slice(0, -1).map(({ id }) => ask('getGroupDetail', { group_id: id })),
  );
  return { id: level_list[0]!.id, groups: details, words: details.flatMap(({ word_list }) => word_list) };
}

test('a pupil reads, drills and tests his way to the next star', async () => {
  const { browser, say } = await browserWithMicrophone();
  const phone = '13900000003';
  const child = await pupil(phone, address);
  const level = await firstLevel(child);
  const page = await openDevice(await loggedIn(phone), browser);
  const { screen, tap, open, drill } = solver(page, level.words);
  await page.clock.install();

  const verdict = screen.getByText(/Perfect!|Keep it up!/);
  async function read(text: string, voice?: string) {
    await say(text, voice);
    await tap('点击跟读');
    await page.waitForTimeout(1500); // as long as it takes to say it
    await tap('停止跟读');
    await verdict.waitFor();
    const isRight = (await verdict.innerText()) === 'Perfect!';
    await page.clock.fastForward(2100);
    return isRight;
  }
  const card = (word: string) => screen.getByRole('strong').filter({ hasText: word });

  /** Not every voice says every word well enough. */
  async function readWell(text: string) {
    for (const voice of ['slt', 'awb', 'rms', 'slt', 'awb', 'rms']) if (await read(text, voice)) return;
    throw new Error(`Nobody could say "${text}".`);
  }

  await page.goto(`${address}/pages/train/element/elementTrainLevel?level_id=${level.id}&stageType=small`);
  const [first, ...others] = level.groups[0]!.word_list.map(({ word }) => word);
  await card(first!).waitFor();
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
  await card(level.groups[1]!.word_list[0]!.word).waitFor();
}, 90_000);

test('a refused microphone leads nowhere else, and a drill survives a lost network and a reload', async () => {
  const phone = '13900000004';
  const level = await firstLevel(await pupil(phone, address));
  const page = await openDevice(await loggedIn(phone));
  const { screen, tap, open, solve } = solver(page, level.words);
  await page.clock.install();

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

  const { play_id, word_list } = level.groups[0]!;
  const query = new URLSearchParams({
    playId: String(play_id),
    words: word_list.map(({ word }) => word).join(),
    exec_type: '2',
    gameType: 'gamebywords',
    game_keys: 'fill_word',
  });
  const drill = `/pages/train/element/elementTrainMatch?${query}`;
  const questions = await open(() => page.goto(address + drill));
  await page.clock.fastForward(10_000);
  await page.clock.runFor(20_000);
  await screen.getByText('40s').waitFor();
  await page.context().setOffline(true);
  await page.getByText('网络已断开,答题已暂停').waitFor();
  await page.clock.runFor(15_000);
  await screen.getByText('40s').waitFor();
  await tap('提交答案');
  await page.getByText('服务异常，请稍后重试').waitFor();
  await page.context().setOffline(false);
  await screen.getByText(/2[45]s/).waitFor();
  await solve(questions.slice(0, 1), questions.length);
  await screen.getByText('2/4', { exact: true }).waitFor();

  await solve(await open(() => page.reload()));
  await page.locator('[data-path="pages/tabbar/home/index"]').waitFor();
  forgive(/ERR_INTERNET_DISCONNECTED/);
}, 60_000);
