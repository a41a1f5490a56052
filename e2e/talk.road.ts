import { expect, test } from 'vitest';
import { speaker } from './support/speaker.ts';

test('a pupil talks with the bee, which answers', { timeout: 120_000 }, async () => {
  const { page, screen, tap, speak, open } = await speaker('13900000001', { hoursAhead: -1 / 6 });
  await open('/pages/zintalk/index');
  await tap('确认');

  const answers = screen.locator('.bot');
  async function say(text: string) {
    const count = await answers.count();
    const [clip] = await Promise.all([
      page.waitForResponse('**/cdn/talk/**', { timeout: 0 }), // recognising takes long on a busy machine
      speak(text),
    ]);
    expect(clip.ok()).toBe(true);
    return answers.nth(count).innerText();
  }
  expect(await say('what does rabbit mean')).toContain('兔子');
  expect(await say('how do you spell it')).toContain('R-A-B-B-I-T');
  expect(await say('my favorite animal is the panda')).toContain('panda!');

  expect(await say('help')).toContain('I am here');
  const call = answers.last().getByRole('link', { name: '110' });
  expect(await call.getAttribute('href')).toBe('tel:110');

  // A recording that the pupil cancels gets no answer.
  await speak('tell me a joke');
  await tap('取消');
  await screen.getByRole('button', { name: '开始录音' }).waitFor();
  await page.waitForTimeout(4000);
  expect(await answers.count()).toBe(4);
});
