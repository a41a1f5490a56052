import { expect, test } from 'vitest';
import { learnerOf } from './support/lessons.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice } from './support/road.ts';
import { address } from './support/site.ts';

test('a pupil picks a course, comes back to the word where he stopped, and finds his test in the history', async () => {
  const phone = '13900000004';
  const { ask } = await pupil(phone, address);
  const page = await openDevice(await loggedIn(phone, address));
  await page.clock.install();

  const { list } = await ask('thesaurusList', {
    category_code: 'topic',
    thesaurus_type_code: 'topic-animals',
  });
  const { thesaurus_id } = list[0]!;
  const [stage] = (await ask('courseTree', { thesaurus_id })).stages;
  const { unit_id } = stage!.units[0]!;
  const { wordCards } = await ask('unitWordCards', { unit_id, pageNum: 1, pageSize: 100 });
  const [first, second, ...others] = wordCards;
  const { screen, tap, open, solve } = learnerOf(page, wordCards);
  const card = (word: string) => screen.getByRole('dialog').getByText(word, { exact: true }).waitFor();

  await page.goto(address);
  await page.clock.runFor(15_000); // three banners pass by
  await tap('活动 4');
  await tap('继续学习');
  await page.getByText('暂无学习记录').waitFor();
  await tap(/^主题词库/);
  await screen.getByRole('article').filter({ hasText: '动物' }).getByRole('button').tap();
  await tap('前往学习');
  await page.getByText('请选择组别').waitFor();
  await tap('一级');
  await tap('前往学习');
  await tap(/动物/);
  await tap(/第二单元/);
  await page.getByText('该单元暂未解锁，请完成前面的学习').waitFor();
  await tap(/第一单元/);
  await card(first!.word);
  await tap('不认识');
  await solve(await open(() => tap('巩固训练')));
  await card(second!.word);

  // Another day he comes in by the front door.
  await page.goto(`${address}/pages/dome2/leaveList`);
  await tap('继续学习');
  await tap(/第一单元/);
  await card(second!.word);

  // The other words need no browser.
  for (const { wordId } of [second!, ...others]) {
    const { session_id, questions } = await ask('startCardTraining', { unit_id, word_id: wordId! });
    for (const { question_id } of questions)
      await ask('submitCardTrainingAnswer', {
        session_id,
        question_id,
        user_answer: '?',
        duration_seconds: 1,
      });
  }
  await page.goBack();
  await tap(/第一单元/);
  await card(others.at(-1)!.word);
  await tap('认识');
  await solve(await open(() => tap('单元训练')));
  await tap('下一关');
  await tap(/第二单元/);
  await tap('认识');

  await page.goto(`${address}/pages/dome2/coursePackage?thesaurus_id=${thesaurus_id}`);
  await tap('历史Korvo');
  await tap(/动物 - 动物 1/);
  await screen.getByText('100').first().waitFor();
  expect(await screen.getByText(first!.word).count()).toBeGreaterThan(0);
}, 120_000);
