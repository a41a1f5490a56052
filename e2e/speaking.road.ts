import { expect, test } from 'vitest';
import { scenes } from '../server/assessment/scenes.ts';
import { speaker } from './support/speaker.ts';

const [breakfast, farm] = scenes;

test('a pupil describes a picture, and his report shows what his voice has earned', async () => {
  const { page, screen, tap, speak, open, score } = await speaker('13900000001');
  const task = '/pages/zinmaster/oralAssessment_socket?questionId=1';
  await open(task);

  await speak('');
  expect(await score()).toBe(0);
  // "Answer Again" begins at once: with what the microphone hears last.
  await tap('Answer Again');
  await page.waitForTimeout(1500);
  await tap('停止录音');
  await score();
  await page.reload();

  await speak(farm!.answer);
  const other = await score();
  await page.reload();
  await speak(breakfast!.answer);
  const right = await score();
  expect(right).toBeGreaterThan(other + 25);

  await tap('提交结果');
  await screen.getByText('总评分').waitFor();
  expect(await screen.locator('.total strong').innerText()).toBe(`${right}分`);
  const take = page.waitForResponse('**/recordings/**');
  await tap('播放你的回答');
  expect((await take).ok()).toBe(true);

  await open(task);
  await tap('答题结果');
  await screen.getByText('总评分').waitFor();
});
