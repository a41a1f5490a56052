import { test } from 'vitest';
import type { Numeric } from '../contract/records/room.ts';
import { installClock, pass } from './support/clock.ts';
import { learnerOf } from './support/lessons.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice } from './support/road.ts';
import { address } from './support/site.ts';

async function learner(phone: string) {
  const { ask } = await pupil(phone, address);
  const page = await openDevice(await loggedIn(phone, address));
  await installClock(page);

  /** The first unit of a course, with its words. */
  async function firstUnit(thesaurus_id: Numeric) {
    const [stage] = (await ask('courseTree', { thesaurus_id })).stages;
    const { unit_id } = stage!.units[0]!;
    const { wordCards } = await ask('unitWordCards', { unit_id, pageNum: 1, pageSize: 100 });
    return { unit_id, words: wordCards };
  }
  return { ask, page, firstUnit };
}

test('a pupil chooses a course, continues at the last word, and finds the test in the history', async () => {
  const { ask, page, firstUnit } = await learner('13900000004');
  const { list } = await ask('thesaurusList', {
    category_code: 'topic',
    thesaurus_type_code: 'topic-animals',
  });
  const { thesaurus_id } = list[0]!;
  const { unit_id, words } = await firstUnit(thesaurus_id);
  const [first, second, ...others] = words;
  const { screen, tap, open, solve } = learnerOf(page, words);
  const card = (word: string) => screen.getByRole('dialog').getByText(word, { exact: true }).waitFor();

  await page.goto(address);
  await screen.getByRole('button', { name: '活动 1' }).waitFor();
  await pass(page, 25); // time for five banners
  await tap('活动 6');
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

  // On another day, the pupil starts from the first page of the courses.
  await page.goto(`${address}/pages/dome2/leaveList`);
  await tap('继续学习');
  await tap(/第一单元/);
  await card(second!.word);

  // The other words are learned without the browser.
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
  await screen.getByText('您的本课学习评分为100').waitFor();
  // One of the nine questions asks for each word, in English or in Chinese.
  const answers = [first!.word, first!.chinese_definition].map((text) =>
    screen.getByText(text, { exact: true }),
  );
  await answers[0]!.or(answers[1]!).first().waitFor();
}, 120_000);

test('the crown of a stage opens its test, also after the test is finished', async () => {
  const { ask, page, firstUnit } = await learner('13900000002');
  const tasks = (await ask('myTasks', { user_id: 0 })).list;
  const { target_id } = tasks.find(({ status }) => status === 'completed')!;
  const { words } = await firstUnit(target_id!);
  const { screen, tap, open, solve } = learnerOf(page, words);

  await page.goto(`${address}/pages/dome2/levelListNew?thesaurus_id=${target_id}`);
  await solve(await open(() => tap(/阶段测试/)));
  await tap('下一关');
  await open(() => tap(/阶段测试/));
  await screen.getByText(/^1\//).waitFor();
}, 60_000);
