/*
 * Runs the app in a real browser and checks where a scanned code or an invitation link takes the
 * pupil, and what shows when loading fails. Two tests photograph a code on the server's desk and
 * pass the picture to the scanner's album, and one plays it to a fake camera. The last two tests
 * abort requests on purpose, so each ends by naming the errors that this causes to `forgive`.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { expect, inject, onTestFinished, test } from 'vitest';
import { photoOf, scan } from './support/codes.ts';
import { loggedIn } from './support/login.ts';
import { forgive, openDevice, shown, wishes } from './support/road.ts';
import { address, desk } from './support/site.ts';

test('a free invitation signs a pupil up, and the home page shows the event', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  const opened = wishes(page);
  await page.goto(address);
  await scan(page, await photoOf(address, 'Free invitation'));
  // The page fills `opened` while it runs, so the same list is polled until the path turns up in
  // it.
  await expect.poll(() => opened).toContain('/pages/esports/integrala_game_exam_info');
  await page.goto(address);
  await shown(page).getByRole('button', { name: '小小拼词家邀请赛' }).waitFor();
});

test('a pupil scans the code of a reading pen with the camera, and lets the pen log in', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'camera-'));
  const film = join(folder, 'code.mjpeg');
  // One JPEG is a valid MJPEG film of a single frame, so the fake camera keeps showing the code. A
  // PNG, the default of `photoOf`, would not do.
  await writeFile(film, await photoOf(address, 'Reading pen', 'jpeg'));
  // The film is a launch flag and holds for a whole browser, so this test needs a browser of its
  // own. The first flag also answers the browser's question for camera permission.
  const browser = await chromium.launch({
    executablePath: inject('browser'),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${film}`,
    ],
  });
  // Registered before the first step in the page, so that a failing step still cleans up. The
  // browser closes first because it reads the film from that folder.
  onTestFinished(async () => {
    await browser.close();
    await rm(folder, { recursive: true });
  });
  const page = await browser.newPage(await loggedIn('13900000004', address));
  await page.goto(address);
  await shown(page).getByRole('button', { name: '扫一扫' }).click();
  await shown(page).getByRole('button', { name: '同意' }).click();
  await page.getByRole('button', { name: '授权登录' }).click();
  await page.getByText('授权登录成功！').waitFor();
  expect(await desk.read('codes')).toContain('Reading pen PEN20260718: 张浩然');
});

test('the code for a final logs its pupil in only once', async () => {
  // Taken once and used by both pupils, so the second one presents exactly the same code.
  const photo = await photoOf(address, 'Log in for a final');

  async function use(phone: string) {
    const page = await openDevice(await loggedIn(phone, address));
    // The app was built without the password that the server expects, so the test adds it.
    await page.route('**/ajax_qrcode_login', (route) =>
      route.continue({ postData: { ...(route.request().postDataJSON() as object), password: 'honey' } }),
    );
    const opened = wishes(page);
    await page.goto(address);
    await scan(page, photo);
    return { page, opened };
  }

  const { page, opened } = await use('13900000003');
  await expect.poll(() => opened).toContain('/pages/esports/integrala_games/final/beforeEnter');
  await shown(page).getByText('林小雨 （3年级）').waitFor();

  const second = await use('13900000004');
  await second.page.getByText('二维码已失效，请刷新后重新扫描').waitFor();
  // The greeting shows that the refused code left the second pupil's own login in place.
  await second.page.getByText('Hello, 张浩然').waitFor();
});

test('an invitation link opens the room list of the game, also after a login', async () => {
  // Nobody is logged in here, so the way to the room leads through the login form.
  const page = await openDevice();
  await page.goto(`${address}/h5/#/share?key=pcjj&roomNum=5012&gameId=1`);
  await page.getByText('朋友邀请你一起玩拼词竞技').waitFor();
  await page.getByRole('link', { name: '进入房间' }).tap();
  await shown(page).getByRole('button', { name: '去登录' }).tap();
  await page.getByPlaceholder('请输入手机号').fill('13900000001');
  await page.getByRole('checkbox').tap();
  await page.getByText('密码登录').tap();
  await page.getByPlaceholder('请输入密码').fill('tavrin');
  await page.keyboard.press('Enter');
  await page.locator('[data-path="pages/games/pcjj/game_pcjj_find_room"]').waitFor();
});

test('the scanner shows a message if its decoder cannot be loaded', async () => {
  const page = await openDevice(await loggedIn('13900000001', address, { notFirstInScan: '1' }));
  // Set before the page loads, so that even an early download of the decoder fails.
  await page.route('**/*.wasm', (route) => route.abort());
  await page.goto(address);
  await shown(page).getByRole('button', { name: '扫一扫' }).tap();
  await page.getByText('扫码失败').waitFor();
  forgive(/ERR_FAILED|wasm|ArrayBuffer/);
});

test('the user agreement can be loaded again after a lost connection', async () => {
  const page = await openDevice();
  // The address opened next does not match this pattern. The page itself loads, and only the
  // agreement inside its frame fails.
  await page.route('**/h5/**', (route) => route.abort());
  await page.goto(`${address}/pages/tabbar/userCenter/userAgreement`);
  await page.getByText('抱歉，协议页面暂时无法加载。').waitFor();
  // Must come before the tap, or the second attempt would be aborted too.
  await page.unroute('**/h5/**');
  await page.getByRole('button', { name: '重新加载' }).tap();
  await page.frameLocator('iframe').getByRole('heading', { name: '用户注册协议' }).waitFor();
  forgive(/ERR_FAILED/);
});
