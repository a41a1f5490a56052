import { expect, test } from 'vitest';
import { speaker } from './support/speaker.ts';

test('the test page of the live recogniser judges a spelt word and shows spoken sentences', async () => {
  const { page, screen, tap, say, open } = await speaker('13900000001');
  await open('/pages/index/txvoice');
  await tap('识别判断');
  await screen.getByText('my word is A P P L E okey').waitFor();
  await page.getByText('请处理答对逻辑').waitFor();
  await page.getByText('请处理答对逻辑').waitFor({ state: 'detached' });

  await page.reload(); // a right answer ends the judging until the page is reloaded
  await say('what is the definition');
  await tap('开始识别');
  await screen.getByText('what is the definition.').first().waitFor();
  await screen.getByRole('button', { name: '开始识别' }).waitFor();

  await open('/pages/component/demo/demo');
  await say('pardon');
  await tap('开始录音1');
  await screen.getByText('pardon.').waitFor();
  await tap('结束录音');
  expect(await screen.locator('p').innerText()).toBe('pardon.');
});

test('the test page of the voice commands shows each step of a recording', async () => {
  const { page, screen, tap, say, open } = await speaker('13900000001');
  await say('definition please');
  const confirm = (text: string) =>
    page.getByRole('dialog').filter({ hasText: text }).getByText('确定').tap();

  await open('/pages/games/sentenceRecognizer/sentenceRecognizer');
  await tap('语音识别');
  await page.getByText('录音文件不存在，请先使用辅助函数开始录音1').waitFor();
  await tap('testing');
  await confirm('pardon：word');
  await tap('初始化');
  await confirm('success');
  await tap('设置监听');
  await tap('开始录音');
  await page.waitForTimeout(3000);
  await tap('结束录音');
  await page.getByText('录音文件为').waitFor();
  await tap('语音识别');
  await confirm('success');
  await confirm('：definition');

  await open('/pages/txasr/page-head');
  await tap('开始录音');
  await page.waitForTimeout(3000);
  await tap('停止录音');
  await screen.getByText(/^一句话识别结果：.*definition/).waitFor();
});

test('a hardware keyboard works whichever field has the focus, and the guide shows at each visit', async () => {
  const { page, screen, tap, open } = await speaker('13900000001');
  await open('/pages/keybpardTest');
  const [first, second] = [screen.getByLabel('输入框 1'), screen.getByLabel('输入框 2')];
  for (const field of [first, second, first]) {
    await expect.poll(() => field.evaluate((own) => own === document.activeElement)).toBe(true);
    await page.keyboard.type('a');
    await expect.poll(() => field.inputValue()).toBe('');
    await page.keyboard.press('Enter');
  }

  await open('/pages/demo/demo');
  for (let step = 1; step < 6; step++) await tap('下一步');
  await tap('完成');
  await page.reload();
  await tap('跳过');
});
