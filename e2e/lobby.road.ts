import { afterAll, beforeAll, test } from 'vitest';
import { player, type Player } from './support/player.ts';
import { startServer } from './support/server.ts';

/** A server of our own: nobody has read the rules yet, and no other road makes rooms. */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer();
});
afterAll(() => server.stop());

const pupil = (phone: string) => player(phone, server.address);

const createsRoom = async ({ tap, roomNumber }: Player) => {
  await tap('创建房间');
  await tap('确认创建');
  await tap('确认', true);
  return roomNumber();
};

async function leaveRoom({ tap }: Player) {
  await tap('返回');
  await tap('是');
  await tap('确定');
}

const isInLobby = ({ page }: Player) =>
  page.locator('[data-path="pages/games/pcjj/game_pcjj_find_room"]:visible').waitFor();

test('an invitation leads into its room once, and nowhere when the room is gone', async () => {
  const host = await pupil('13900000004');
  await host.openGame('联机模式');
  const number = await createsRoom(host);
  await host.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await host.tap('复制邀请链接');
  await host.page.getByText('复制成功，快去分享吧～').waitFor();
  const link = await host.page.evaluate(() => navigator.clipboard.readText());

  async function follow({ page }: Player) {
    await page.goto(link);
    await page.getByText(number).waitFor();
    await page.getByRole('link', { name: '进入房间' }).tap();
  }
  const friend = await pupil('13900000005');
  await follow(friend);
  await friend.screen.getByText(`房间号：${number}`).waitFor();
  await friend.page.reload();
  await friend.roomNumber();
  await leaveRoom(friend);
  await isInLobby(friend);
  await friend.screen.getByText('张浩然的房间').waitFor();

  await leaveRoom(host);
  await isInLobby(host); // and not on the page that made the room
  const late = await pupil('13900000006');
  await follow(late);
  await late.page.getByText('房间已解散').waitFor();
  await isInLobby(late);
});

test('a pupil sets up his practice, with words that he chooses himself', async () => {
  const { page, screen, tap, openGame, roomNumber } = await pupil('13900000002');
  await openGame('训练模式');
  await tap('创建训练');
  await tap('真实模式');
  await tap('动物');
  await tap('关闭');
  await tap('确认创建');
  await tap('确认', true);
  await page.getByText('请至少选择一个词库等级').waitFor();
  await tap('取消', true);

  await tap('动物');
  await tap('二级');
  await tap('确定');
  await tap('确认创建');
  await tap('确认', true);
  await roomNumber();
  await screen.getByText('动物').first().waitFor();
});
