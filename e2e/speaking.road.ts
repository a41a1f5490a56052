/*
 * Speaks answers into the assessment pages and compares the scores that come back. The spoken
 * texts are taken from the server's own lists, so a fitting answer can be set against one that
 * belongs to another question. `handIn` then submits, plays a recording back and returns the total
 * of the report, which must agree with the scores seen before.
 */
import { expect, test } from 'vitest';
import { dubbings } from '../server/assessment/dubbings.ts';
import { lectures } from '../server/assessment/lectures.ts';
import { scenes } from '../server/assessment/scenes.ts';
import { tasks } from '../server/assessment/tasks.ts';
import { speaker } from './support/speaker.ts';

type Speaker = Awaited<ReturnType<typeof speaker>>;

/** Submits the answers and opens the report. */
async function handIn({ screen, tap, page }: Speaker, button: string) {
  await tap(button);
  await screen.getByText('总评分').waitFor();
  // The wait starts before the tap, or a quick response could be missed.
  const take = page.waitForResponse('**/recordings/**');
  await screen.getByRole('button', { name: '播放你的回答' }).first().tap();
  expect((await take).ok()).toBe(true);
  return parseInt(await screen.locator('.total strong').innerText());
}

test('a pupil describes a picture, and the report shows the score', async () => {
  const pupil = await speaker('13900000001', { hoursAhead: 24 });
  const { page, screen, tap, speak, open, score } = pupil;
  const task = '/pages/zinmaster/oralAssessment_socket?questionId=1';
  await open(task);

  // Saying nothing must give a score of 0, not an error.
  await speak('');
  expect(await score()).toBe(0);
  // "Answer Again" starts a new recording at once.
  await tap('Answer Again');
  await screen.getByRole('button', { name: '停止录音' }).waitFor();
  await page.waitForTimeout(1500);
  await tap('停止录音');
  // The value does not matter here, only that the restarted recording gets a score at all.
  await score();
  await page.reload();

  // The answer to a different picture: question 1 belongs to `scenes[0]`. With a score of 40 for
  // this one, the right answer must get more than 65.
  await speak(scenes[1]!.answer);
  const other = await score();
  await page.reload();
  await speak(scenes[0]!.answer);
  const right = await score();
  expect(right).toBeGreaterThan(other + 25);
  expect(await handIn(pupil, '提交结果')).toBe(right);

  await open(task);
  await tap('答题结果');
  await screen.getByText('总评分').waitFor();
});

test('a reading task is judged in the same way', async () => {
  const pupil = await speaker('13900000003', { hoursAhead: -365 * 24 });
  await pupil.open('/pages/zinread/item?questionId=5');
  await pupil.speak(scenes[4]!.answer);
  const right = await pupil.score();
  expect(right).toBeGreaterThan(60);
  expect(await handIn(pupil, '结束')).toBe(right);
});

test('a pupil speaks about a topic, and sees the recognised text', async () => {
  const pupil = await speaker('13900000001');
  const { screen, speak, open, score } = pupil;
  await open('/pages/zinmaster/oralAssessment_htsk?questionId=1');
  await speak(lectures[8]!.answer);
  const other = await score();
  await speak(lectures[0]!.answer); // the record button is still there beside a score
  // The old score stays on the screen until the new one arrives, so a single reading could return
  // the old one.
  await expect.poll(score, { timeout: 15_000 }).toBeGreaterThan(other + 25);
  const right = await score();
  expect(await handIn(pupil, '提交结果')).toBe(right);
  await screen
    .getByText(/My name is Lily/)
    .first()
    .waitFor();
});

test('a pupil plays a part in a scene, question by question', async () => {
  const pupil = await speaker('13900000001');
  const { screen, tap, speak, open, score } = pupil;
  await open('/pages/zinmaster/oralAssessment_cjpy?questionId=2');
  const { questions } = dubbings[1]!;
  const scores = [];
  for (const [index, { answer }] of questions.entries()) {
    if (index > 0) await tap('下一题');
    await screen.getByText(`${index + 1}/${questions.length}`).waitFor();
    // The second question gets an answer from another task, so its score must fall well below the
    // other two.
    await speak(index === 1 ? scenes[10]!.answer : answer);
    scores.push(await score());
  }
  const [first, second, third] = scores as [number, number, number];
  expect(Math.min(first, third)).toBeGreaterThan(second + 25);
  // The total is the mean, rounded down: 90, 30 and 85 add up to 205 and give 68.
  expect(await handIn(pupil, '结束')).toBe(Math.floor((first + second + third) / 3));
});

test('a pupil reads words aloud, one after the other', async () => {
  const pupil = await speaker('13900000001');
  const { screen, speak, open } = pupil;
  await open('/pages/zinmaster/oralAssessment_pronu?questionId=1');
  const { questions } = tasks.scfy![0]!;
  // No button is tapped between the words. The page moves on by itself, and the test waits for the
  // next number before it speaks.
  for (const [index, { wanted }] of questions.entries()) {
    await screen.getByText(`${index + 1}/${questions.length}`).waitFor();
    await speak(index === 2 ? 'window' : String(wanted.refText));
  }
  await screen.getByText('总评分').waitFor();
  const points = await screen.locator('.points').allInnerTexts();
  // Skips the first two scores. The third belongs to the word replaced by 'window', and it must be
  // lower than every score after it.
  const [, , wrong, ...others] = points.map(Number);
  expect(wrong).toBeLessThan(Math.min(...others));
});
