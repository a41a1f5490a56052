import { expect, onTestFinished, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';

test('a pupil removes words from the word books and reviews the selected ones', async () => {
  // A server of its own, because words from other roads would appear in the pupil's books too.
  const { address, stop } = await startServer();
  onTestFinished(stop);
  const phone = '13900000006';
  const { ask, user } = await pupil(phone, address);
  const missed = ['apple', 'banana', 'colour/color', 'dog', 'elephant'];
  const { play_id } = await ask('create_words_review', { words: missed.join(',') });
  const { game_list } = await ask('createGameByWords', { play_id, words: '', exec_type: 2, game_keys: '' });
  for (const { game_id } of game_list) await ask('submitGameAnswer', { game_id, answer: '', use_time: 1 });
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
