import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

const phone = '13900000005';
const android =
  'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/130.0.0.0 Mobile Safari/537.36';

/** Shows the camera a drawn face. It moves from side to side until the photo can be taken. */
const sitDown = (page: Page, face: 'round' | 'narrow') =>
  page.addInitScript((face) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 640 });
    const pen = canvas.getContext('2d')!;
    let moment = 0;
    setInterval(() => {
      const isReady = document.querySelector('button[aria-label="拍照"]:enabled');
      const x = 240 + (isReady ? 0 : 70 * Math.sin(moment++ / 2));
      const spot = (colour: string, at: number, y: number, width: number, height: number) => {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.ellipse(at, y, width, height, 0, 0, 7);
        pen.fill();
      };
      pen.fillStyle = face === 'round' ? '#87a' : '#cdb';
      pen.fillRect(0, 0, 480, 640);
      spot(face === 'round' ? '#fdb' : '#742', x, 330, face === 'round' ? 160 : 90, 190);
      spot('#210', x, face === 'round' ? 170 : 480, 130, 60);
      spot('#210', x - 50, 300, 22, 22);
      spot('#210', x + 50, face === 'round' ? 300 : 360, 22, 22);
    }, 40);
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(25);
  }, face);

async function takePhoto(page: Page) {
  const shutter = page.getByRole('button', { name: '拍照', disabled: false });
  await shutter.waitFor({ timeout: 30_000 });
  // The face no longer moves, but the video shows this a few frames later.
  await page.locator('video').evaluate(async (video: HTMLVideoElement) => {
    for (let pictures = 0; pictures < 5; pictures++)
      await new Promise((resolve) => video.requestVideoFrameCallback(resolve));
  });
  await shutter.click();
}

async function logInByFace(face: 'round' | 'narrow', owner = phone) {
  const page = await openDevice({ userAgent: android, isMobile: true });
  await sitDown(page, face);
  await page.goto(`${address}/pages/login/login`);
  await page.getByPlaceholder('请输入手机号').fill(owner);
  await page.getByRole('checkbox').tap();
  await page.getByText('面容登录').tap();
  await page.getByText('比对本人面容').tap();
  await page.getByText('同意', { exact: true }).last().tap();
  await takePhoto(page);
  return page;
}

test('a pupil stores a photo of the face and logs in with it, and another face cannot', async () => {
  await desk.press('accounts/face', { on: 'true' });
  const own = await openDevice(await loggedIn(phone, address));
  await sitDown(own, 'round');
  await own.goto(`${address}/pages/tabbar/userCenter/baiduface`);
  await own.getByText('比对本人面容').tap();
  await own.getByText('同意', { exact: true }).tap();
  await takePhoto(own);
  await own.getByText('面容采集成功').waitFor();
  await own.reload();
  await own.getByText('已成功采集').waitFor();

  const stranger = await logInByFace('narrow');
  await stranger.getByText('未完成面容对比，请使用验证码登录').waitFor();
  await stranger.locator('[data-path="pages/login/login"]').waitFor();

  const friend = await logInByFace('round');
  await friend.locator('[data-path="pages/tabbar/home/index"]').waitFor();
  expect(await shown(friend).textContent()).toContain('刘欣怡');
});

test('a teacher stores the face of a pupil, and the pupil logs in with it', async () => {
  await desk.press('accounts/face', { on: 'true' });
  const teacher = await openDevice(await loggedIn('13900000009', address));
  const tap = (name: string | RegExp) => shown(teacher).getByRole('button', { name }).first().tap();
  await sitDown(teacher, 'narrow');
  await teacher.goto(`${address}/pages/tabbar/userCenter/teacher/classList`);
  await tap(/四年级2班/);
  await shown(teacher).getByText('四年级2班-学生管理').waitFor();
  await tap('面容采集');
  await shown(teacher).getByText('陈子涵').waitFor();
  await tap('开始采集');
  await tap('同意');
  await takePhoto(teacher);
  await teacher.getByText('面容采集成功').waitFor();

  const pupil = await logInByFace('narrow', '13900000002');
  await pupil.locator('[data-path="pages/tabbar/home/index"]').waitFor();
  expect(await shown(pupil).textContent()).toContain('陈子涵');
});
