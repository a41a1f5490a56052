import type { Page } from 'playwright-core';
import type { CardQuestion, CardQuestionKind, ListedWord } from '../../contract/records/learning.ts';
import { pass } from './clock.ts';
import { shown } from './road.ts';

/** A pupil who knows the words of a unit, for its trainings and tests. */
export function learnerOf(page: Page, words: ListedWord[]) {
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).tap();
  const met = new Set<CardQuestionKind>();

  const wordOf = ({ stem, extra }: CardQuestion['payload']) =>
    words.find((word) =>
      extra.audio_url ? word.wordAudioUrl === extra.audio_url : word.chinese_definition === stem,
    )!;

  async function choose({ question_type, payload }: CardQuestion, isRight: boolean) {
    const { word, chinese_definition } = wordOf(payload);
    const right = question_type === 'en_to_cn' ? chinese_definition : word;
    const option = payload.options!.find(({ value }) => (value === right) === isRight)!;
    await screen.getByRole('button', { name: `${option.key} ${option.value}`, exact: true }).tap();
  }

  async function putTogether({ payload: { options = [], ...payload } }: CardQuestion) {
    const pieces = screen.getByRole('group', { name: '字母块' }).getByRole('button');
    const left = options.map(({ value }) => value);
    let { word } = wordOf(payload);
    while (word) {
      const place = left.findIndex((piece) => piece && word.startsWith(piece));
      await pieces.nth(place).tap();
      word = word.slice(left[place]!.length);
      left[place] = '';
    }
  }

  /** Types only the missing letters. */
  async function type({ payload }: CardQuestion) {
    const mask = String(payload.extra.mask);
    const missing = [...wordOf(payload).word].filter((_, index) => mask[index] === '_');
    await page.keyboard.type(missing.join(''));
  }

  return {
    screen,
    tap,
    /** The kinds of questions that the pupil has answered so far. */
    met,
    /** Runs the action that opens a training or a test. Resolves to the questions after the first one shows. */
    async open(start: () => Promise<unknown>) {
      const reply = page.waitForResponse(/start_(card_training|assessment)/);
      await start();
      const { data } = (await (await reply).json()) as { data: { questions: CardQuestion[] } };
      await screen.getByRole('button', { name: '提交', disabled: false }).waitFor();
      return data.questions;
    },
    /** Answers all questions, except `wrong`, correctly. It skips the pictures between them. */
    async solve(questions: CardQuestion[], wrong?: CardQuestion) {
      for (const [index, question] of questions.entries()) {
        await screen.getByText(`${index + 1}/${questions.length}`, { exact: true }).waitFor();
        const { options } = question.payload;
        const isChoice = /select|_to_/.test(question.question_type);
        if (isChoice) await choose(question, question !== wrong);
        else if (options) await putTogether(question);
        else await type(question);
        await tap('提交');
        await screen.getByText(question === wrong ? 'Oops!' : 'Perfect!').waitFor();
        met.add(question.question_type);
        await pass(page, 2);
      }
    },
  };
}
