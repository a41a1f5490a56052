import { expect, onTestFinished, test } from 'vitest';
import { words } from '../server/words/index.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';

/** Adds words to the pupil's word books: they contain all words of his trainings. */
async function train({ ask }: Awaited<ReturnType<typeof pupil>>, spellings: string[]) {
  const { play_id } = await ask('create_words_review', { words: spellings.join(',') });
  const { game_list } = await ask('createGameByWords', { play_id, words: '', exec_type: 2, game_keys: '' });
  for (const { game_id } of game_list) await ask('submitGameAnswer', { game_id, answer: '', use_time: 1 });
}

test('a pupil removes words from the word books and reviews the selected ones', async () => {
  // A server of its own, because words from other roads would appear in the pupil's books too.
  const { address, stop } = await startServer();
  onTestFinished(stop);
  const phone = '13900000006';
  const reader = await pupil(phone, address);
  const { ask, user } = reader;
  const missed = ['apple', 'banana', 'colour/color', 'dog', 'elephant'];
  await train(reader, missed);
  for (const wordId of missed)
    await ask('favoriteWord', { user_id: user.id, wordId: wordId.split('/')[0]!, thesaurus_id: 1 });

  const page = await openDevice(await loggedIn(phone, address));
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name, exact: true }).tap();
  const turnTo = (name: string) => screen.getByRole('tab', { name, exact: true }).tap();
  const removeFirst = async (list: string, label: string) => {
    await screen.getByRole('group', { name: list }).getByRole('button', { name: label }).first().tap();
    await screen.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
  };

  await page.goto(`${address}/pages/planZin/wordClockTrainNewWordsPad`);
  await screen.getByText('全部单词数：5').waitFor();
  await turnTo('未掌握');
  await screen.getByText('未掌握单词数:5').waitFor();
  await removeFirst('未掌握', '删除');
  await screen.getByText('未掌握单词数:4').waitFor();
  for (const word of missed.slice(1, 4)) await screen.getByLabel(word).check();
  await tap('复习选中生词');
  await page.getByText('请选择至少四个词需要复习的生词!').waitFor();
  await screen.getByLabel('elephant').check();
  const review = page.waitForRequest(/create_words_review/);
  await tap('复习选中生词');
  expect((await review).postDataJSON()).toEqual({ words: missed.slice(1).join(',') });

  // After a review the page loads the book again.
  await screen.getByRole('button', { name: '点击跟读' }).waitFor();
  await ask('delete_user_word', { word: 'dog' });
  await page.goBack();
  await screen.getByText('未掌握单词数:3').waitFor();

  await page.goto(`${address}/pages/planZin/wordClockCollectionsBook`);
  await screen.getByText('未掌握单词数:5').waitFor();
  await turnTo('常用短句');
  await screen.getByText('收藏短句总数：5').waitFor();
  await removeFirst('常用短句', '移除');
  await screen.getByText('收藏短句总数：4').waitFor();
  await turnTo('单词');
  await screen.getByPlaceholder('快速搜索').fill('ban');
  await tap('搜索');
  await screen.getByText('未掌握单词数:1').waitFor();
}, 60_000);

test('a word book loads more words when the pupil removes the first ones and does not scroll', async () => {
  const { address, stop } = await startServer();
  onTestFinished(stop);
  const phone = '13900000006';
  await train(
    await pupil(phone, address),
    words.slice(0, 40).map(({ spelling }) => spelling),
  );

  // The first 25 words are a little higher than this screen.
  const page = await openDevice({
    ...(await loggedIn(phone, address)),
    viewport: { width: 375, height: 1200 },
  });
  const screen = shown(page);
  await page.goto(`${address}/pages/planZin/wordClockTrainNewWordsPad`);
  const rows = screen.getByRole('group', { name: '所有词汇' }).getByRole('button', { name: '删除' });
  await expect.poll(() => rows.count()).toBe(25);
  for (let count = 39; count > 34; count--) {
    await rows.first().tap();
    await screen.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
    await screen.getByText(`全部单词数：${count}`).waitFor();
  }
  await expect.poll(() => rows.count()).toBeGreaterThan(20);
});
