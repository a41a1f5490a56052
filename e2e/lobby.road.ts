import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';

/** A server of our own: nobody has read the rules yet, and no other road makes rooms. */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.stop());

const online = '拼词竞技|联机模式';
const pages = '/pages/games/pcjj/game_pcjj';
const rooms = `${pages}_find_room?${new URLSearchParams({ game_mode: online })}`;

async function openAs(phone: string, path: string) {
  const page = await openDevice(await loggedIn(phone, {}, server.address));
  await page.goto(server.address + path);
  const screen = shown(page);
  return {
    page,
    screen,
    tap: (name: string) => screen.getByRole('button', { name }).first().tap(),
    roomNumber: async () => (await screen.getByText(/房间号：\d+/).innerText()).match(/\d+/)![0],
  };
}

/** Opens the room list, where the rules are put off until later. */
async function openRooms(phone: string, more = '') {
  const pupil = await openAs(phone, rooms + more);
  await pupil.tap('关闭');
  return pupil;
}

const isAt = (page: Page, path: string) => page.locator(`[data-path="${path.slice(1)}"]:visible`).waitFor();

test('friends meet in a room with a password, and there is no place for a third one', async () => {
  const host = await openAs('13900000001', '/pages/games/index');
  await host.tap('拼词竞技');
  await host.tap('联机模式');
  await host.tap('查看');
  const forward = host.screen.getByRole('button', { name: '下一步' });
  await forward.waitFor();
  while (await forward.isVisible()) await forward.tap();
  await host.tap('开始游戏');

  await host.tap('创建房间');
  await host.screen.getByPlaceholder('设置房间密码').fill('honey');
  await host.tap('确认创建');
  await host.screen.getByText('您正在创建【拼词竞技】游戏，人数2人').waitFor();
  await host.screen.getByRole('button', { name: '确认', exact: true }).tap();
  const number = await host.roomNumber();

  const guest = await openRooms('13900000002');
  await guest.screen.getByPlaceholder('请输入房间号').fill(number);
  await guest.tap('搜索');
  const card = guest.screen.getByRole('button', { name: `房间号 ${number}` });
  const password = guest.screen.getByPlaceholder('输入房间密码');
  await card.tap();
  await guest.tap('确定');
  await guest.page.getByText('请输入密码').waitFor();
  await password.fill('money');
  await guest.tap('确定');
  await guest.page.getByText('密码不正确').waitFor();
  await card.tap();
  await password.fill('honey');
  await guest.tap('确定');
  expect(await guest.roomNumber()).toBe(number);
  await host.screen.getByText('陈子涵').waitFor();

  const third = await openRooms('13900000003');
  await third.screen.getByRole('button', { name: `房间号 ${number}` }).tap();
  await third.screen.getByPlaceholder('输入房间密码').fill('honey');
  await third.tap('确定');
  await third.page.getByText('房间已满').waitFor();
  await isAt(third.page, `${pages}_find_room`);
});

test('an invitation leads into its room once, and nowhere when the room is gone', async () => {
  const host = await openRooms('13900000004');
  await host.tap('创建房间');
  await host.tap('确认创建');
  await host.screen.getByRole('button', { name: '确认', exact: true }).tap();
  const invitation = `&h5=1&roomNum=${await host.roomNumber()}`;

  const friend = await openAs('13900000005', rooms + invitation);
  await friend.roomNumber();
  await friend.page.reload();
  await friend.roomNumber();
  await friend.tap('返回');
  await friend.tap('是');
  await friend.tap('确定');
  await isAt(friend.page, `${pages}_find_room`);
  await friend.screen.getByText('张浩然的房间').waitFor();

  await host.tap('返回');
  await host.tap('是');
  await host.tap('确定');
  await isAt(host.page, `${pages}_find_room`); // and not the page that made the room
  const late = await openAs('13900000006', rooms + invitation);
  await late.page.getByText('房间已解散').waitFor();
  await isAt(late.page, `${pages}_find_room`);
});

test('a pupil sets up his practice, with words that he chooses himself', async () => {
  const { page, screen, tap } = await openAs('13900000002', '/pages/games/index');
  await tap('拼词竞技');
  await tap('训练模式');
  await tap('关闭');
  await tap('创建训练');
  await tap('真实模式');
  await tap('动物');
  await tap('关闭');
  await tap('确认创建');
  const confirm = screen.getByRole('button', { name: '确认', exact: true });
  await confirm.tap();
  await page.getByText('请至少选择一个词库等级').waitFor();
  await screen.getByRole('button', { name: '取消', exact: true }).tap();

  await tap('动物');
  await tap('二级');
  await tap('确定');
  await tap('确认创建');
  await confirm.tap();
  await screen.getByText(/房间号：\d+/).waitFor();
  await screen.getByText('动物').first().waitFor();
});
