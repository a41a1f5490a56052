import type { Page } from 'playwright-core';
import type { DrillQuestion, TrainingWord } from '../../contract/records/training.ts';
import { pass } from './clock.ts';
import { shown } from './road.ts';
import { address } from './site.ts';

export const star = (page: Page, number: number) =>
  shown(page).getByRole('button', { name: `第${number}关` });

/** Opens the classroom tab and then the stars of the first stage. */
export async function openStars(page: Page) {
  await page.goto(`${address}/pages/tabbar/classroom/trainIndex`);
  await shown(page).getByRole('button', { name: '小学单词' }).tap();
  await shown(page).getByRole('button', { name: '选择关卡' }).first().tap();
  await star(page, 1).waitFor();
}

/** A pupil who finds every answer, from the list of words and from what a question shows. */
export function solver(page: Page, words: TrainingWord[]) {
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();

  const answerTo = ({ game_type, question, word_info }: DrillQuestion) => {
    const { word } = words.find((one) => one.chinese_meaning === word_info.chinese_meaning)!;
    return game_type === 'fill_word'
      ? [...word].filter((_, index) => question[index] === '_').join('')
      : word;
  };

  /** Runs the action that opens a drill. Resolves to the questions after the first one shows. */
  async function open(start: () => Promise<unknown>) {
    const reply = page.waitForResponse(/create_(game_by_words|final_test)/);
    await start();
    const { data } = (await (await reply).json()) as { data: { game_list: DrillQuestion[] } };
    await screen.getByRole('button', { name: '提交答案', disabled: false }).waitFor();
    return data.game_list;
  }

  /** Answers the questions of a drill, beginning with the first one. It skips the pictures between them. */
  async function solve(questions: DrillQuestion[], count = questions.length) {
    for (const [index, question] of questions.entries()) {
      await screen.getByText(`${index + 1}/${count}`, { exact: true }).waitFor();
      const answer = answerTo(question);
      if (question.options) await screen.getByRole('button', { name: answer }).tap();
      else await page.keyboard.type(answer.toLowerCase());
      await tap('提交答案');
      await screen.getByText('Perfect!').waitFor();
      await pass(page, 2);
    }
  }

  return {
    screen,
    tap,
    open,
    solve,
    answerTo,
    drill: async (button: string) => solve(await open(() => tap(button))),
  };
}
