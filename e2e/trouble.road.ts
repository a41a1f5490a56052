import { expect, test } from 'vitest';
import type { WebSocketRoute } from 'playwright-core';
import { scenes } from '../server/assessment/scenes.ts';
import { forgive } from './support/road.ts';
import { desk } from './support/site.ts';
import { speaker } from './support/speaker.ts';

test(
  'after each failure of a recording, the pupil sees a message and can still get a score',
  { timeout: 240_000 },
  async () => {
    const { page, screen, tap, say, speak, open, score } = await speaker('13900000001');
    const lines: WebSocketRoute[] = [];
    await page.routeWebSocket('**/servers/aieval/**', (line) => {
      lines.push(line);
      line.connectToServer();
    });
    const encoder = '**/lamejs*';
    await page.route(encoder, (route) => route.abort());
    await open('/pages/zinmaster/oralAssessment_socket?questionId=3');
    await tap('开始录音');
    await page.getByText('录音失败，请重试').waitFor();
    await page.route(encoder, async (route) => {
      await screen.getByRole('button', { name: '开始录音', disabled: true }).waitFor();
      await route.continue();
    });
    forgive(/ERR_FAILED/);

    // The connection breaks during the recording, and there is no network when it ends.
    await say(scenes[2]!.answer);
    await tap('开始录音');
    await screen.getByRole('button', { name: '停止录音' }).waitFor();
    await page.waitForTimeout(4000);
    await lines.at(-1)!.close({ code: 1011 });
    await page.getByRole('alert').getByText('网络断开了，恢复后自动上传录音').waitFor();
    await page.waitForTimeout(6000);
    await page.context().setOffline(true);
    await tap('停止录音');
    await page.waitForTimeout(5000);
    await page.context().setOffline(false);
    expect(await score()).toBeGreaterThan(60);
    expect(lines.length).toBeGreaterThan(1);
    forgive(/ERR_INTERNET_DISCONNECTED/);

    await page.reload();
    await desk.press('evaluation/silent');
    await speak('');
    await page.getByText('评测失败，请重试').waitFor();

    const storing = '**/user/ajax_save_mp3*';
    await page.route(storing, (route) =>
      route.fulfill({ json: { code: 400, msg: '没有录到声音', data: null } }),
    );
    await speak('');
    await page.getByText('没有录到声音').waitFor();
    await page.unroute(storing);
    await speak('');
    expect(await score()).toBe(0);
  },
);
