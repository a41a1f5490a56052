import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { installClock, pass } from './support/clock.ts';
import { learnerOf } from './support/lessons.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

async function openCard(page: Page, query: object) {
  const card = new URLSearchParams(query as Record<string, string>);
  const open = () => page.goto(`${address}/pages/dome2/vocabularyTraining/vocabularyDetail?${card}`);
  await open().catch(open); // the app may be opening the next word
}

/** A pupil with the task to learn words about animals, and the words of the current unit. */
async function learner(phone: string) {
  const { ask } = await pupil(phone, address);
  const page = await openDevice(await loggedIn(phone, address));
  await installClock(page);
  const [task] = (await ask('myTasks', { user_id: 0 })).list;
  const unit_id = task!.current_unit_id!;
  const { wordCards } = await ask('unitWordCards', { unit_id, pageNum: 1, pageSize: 100 });
  return { ask, page, task: task!, unit_id, words: wordCards, ...learnerOf(page, wordCards) };
}

test('a pupil does a task word by word, takes the test of the unit and opens the next one', async () => {
  const { ask, page, task, unit_id, words, screen, tap, open, solve, met } = await learner('13900000002');
  const home = shown(page)
    .getByText(/完成度：/)
    .first();
  const figure = async () => Number(/\d+/.exec(await home.innerText())![0]);
  await page.goto(address);
  const before = await figure();

  await tap(/认识动物朋友/);
  await tap(/动物 1/);
  await tap(/关卡2/);
  const level = await ask('levelWordCards', { level_id: task.current_level_id!, page: 1, limit: 100 });
  const left = level.wordCards.filter(({ learningStatus }) => learningStatus === 'not_learned');
  await tap(new RegExp(`^${left[0]!.word}`));
  for (const { word } of left) {
    await screen.getByRole('dialog').getByText(word, { exact: true }).waitFor();
    await tap('不确定');
    await solve(await open(() => tap('巩固训练')));
  }

  // All words are learned, so the map opens the test.
  await tap(/第一单元/);
  await tap('认识');
  const questions = await open(() => tap('单元训练'));
  await solve(
    questions,
    questions.find(({ payload }) => payload.category !== 'spelling'),
  );
  await tap('查看答题结果');
  await screen.getByText('❌').waitFor();
  await tap('下一关');
  await tap(/第二单元/);
  await tap('认识');

  await page.goto(address);
  expect(await figure()).toBeGreaterThan(before);

  // The kinds of questions are random. The pupil continues until all seven have come.
  const { wordId } = words.find(({ word }) => word === 'animal')!;
  while (met.size < 7) {
    await openCard(page, { unit_id, wordId });
    await tap('认识');
    await solve(await open(() => tap('巩固训练')));
  }
}, 180_000);

test('a pupil loses no word by a broken connection or a reload', async () => {
  const { page, unit_id, words, screen, tap, open, solve } = await learner('13900000005');
  const [, word, next] = words;
  await openCard(page, { unit_id, wordId: word!.wordId, index: 1 });
  await screen.getByRole('dialog').waitFor();
  await page.context().setOffline(true);
  await tap('不认识');
  await page.getByText('网络异常，请重试').waitFor();
  await page.context().setOffline(false);
  await tap('不认识');

  const questions = await open(() => tap('巩固训练'));
  await page.context().setOffline(true);
  await screen.getByRole('button', { name: /^A / }).tap();
  await tap('提交');
  await tap('重新提交');
  await page.context().setOffline(false);
  await pass(page, 3); // the pending answer is sent automatically
  await screen.getByText(`2/${questions.length}`, { exact: true }).waitFor();

  await solve(await open(() => page.reload()));
  await screen.getByRole('dialog').getByText(next!.word, { exact: true }).waitFor();
  forgive(/ERR_INTERNET_DISCONNECTED/);
}, 60_000);
