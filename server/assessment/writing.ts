import type { WritingReport, WritingTest, WritingTestItem } from '../../contract/records/assessment.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal } from '../http/handlers.ts';
import { markDictation } from '../speech/dictation.ts';
import { wordsOf } from '../speech/language.ts';
import { keptMaps } from '../store/index.ts';
import { forgetTakes, recordingOf, takesOf } from '../uploads/recordings.ts';
import { compositions, type Composition } from './compositions.ts';
import { markWriting, type Spoken } from './writingMarks.ts';

/** The pupil's latest composition for each card. */
const reports = keptMaps<number, WritingReport>('compositions');

/** Each grade has a card. The pupil's answer sheet for it has the same number. */
const firstCard = 8001;
const cardOf = (grade: unknown) => {
  const card = Number(grade);
  const task = compositions[card - firstCard];
  if (!task) throw new Refusal('没有找到这个年级的写作题，请返回重试');
  return { card, task };
};

const told = ({ task, enTask, title }: Composition): WritingReport['test_info'] => ({
  name: task,
  en_name: enTask,
  content: title,
});

export function writingTest(grade: unknown): WritingTest {
  const { card, task } = cardOf(grade);
  const item: WritingTestItem = {
    ...told(task),
    test_user_id: card,
    test_info: { keywords_list: task.keyWords, answers_list: [{ text: task.answer }] },
  };
  return { test_card_info: { id: card }, test_list: [item] };
}

/**
 * The voice marks of the recordings for a text. A recording counts only if at least half of its words are still in the
 * text.
 */
async function hearTakes(addresses: string[], written: string, task: Composition, pupil: number) {
  const own = new Set(wordsOf(written));
  const heard = await Promise.all(
    addresses.map(async (address) => {
      const mp3 = await recordingOf(pupil, address);
      if (!mp3) return undefined;
      const { marks, text: said } = await markDictation(mp3, task);
      const words = wordsOf(said);
      const left = words.filter((word) => own.has(word)).length;
      return words.length > 0 && left >= words.length / 2 ? { ...marks, length: words.length } : undefined;
    }),
  );
  const takes = heard.filter((take) => take !== undefined);
  const length = takes.reduce((sum, take) => sum + take.length, 0);
  const mean = (mark: keyof Spoken) =>
    Math.round(takes.reduce((sum, take) => sum + take[mark] * take.length, 0) / length);
  return length > 0 ? { pron: mean('pron'), flu: mean('flu') } : undefined;
}

const longest = { title: 100, content: 5000 };

export async function handInWriting(sent: unknown, pupil: number) {
  const { test_user_id, ...own } = read(sent, {
    test_user_id: numeric,
    mine_title: text,
    mine_content: text,
  });
  const { card, task } = cardOf(test_user_id);
  const mine_title = own.mine_title.slice(0, longest.title);
  const mine_content = own.mine_content.trim().slice(0, longest.content);
  if (wordsOf(mine_content).length === 0) throw new Refusal('请先用英语写一写，或者说一说');
  const spoken = await hearTakes(takesOf(pupil, card), mine_content, task, pupil).catch((problem) => {
    console.error('A dictation could not be judged:', problem);
    return undefined;
  });
  reports(pupil).set(card, {
    content: { score_list: markWriting(mine_content, task, spoken) },
    test_info: told(task),
    test_user_info: { mine_title, mine_content },
  });
  forgetTakes(pupil, card);
  return null;
}

/** The report of a card; an empty list before the first submission. */
export function writingReport(card: unknown, pupil: number) {
  const report = reports(pupil).get(Number(card));
  return report ? [report] : [];
}

/** The pupil's compositions, each with the average of its marks. */
export const doneWritings = (pupil: number) =>
  [...reports(pupil).values()].map(({ content: { score_list }, test_info }) => {
    const sum = score_list.reduce((total, { score }) => total + Math.floor(100 * score), 0);
    return { title: test_info.content, score: Math.round(sum / score_list.length) };
  });
