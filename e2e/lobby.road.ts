import { afterAll, beforeAll, expect, test } from 'vitest';
import { gameAliases, gamePath, gameTable } from '../contract/games.ts';
import { browserWithMicrophone } from './support/microphone.ts';
import { player, type Player } from './support/player.ts';
import { openDevice } from './support/road.ts';
import { startServer } from './support/server.ts';

/**
 * A server for this file: no pupil has seen the rules, and no other road creates rooms. Players have some
 * seconds to meet in a hall, also on busy machines.
 */
let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer({ gameSpeed: 4 });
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

test('an invitation opens its room once, and does nothing when the room is closed', async () => {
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
  await isInLobby(host); // and not the page that has created the room
  const late = await pupil('13900000006');
  await follow(late);
  await late.page.getByText('房间已解散').waitFor();
  await isInLobby(late);
});

async function testSound({ screen, tap }: Player) {
  await tap('开始');
  await tap('发音测试');
  await screen.getByText('*您的设备是否有声音*').waitFor();
  await tap('是');
}

async function testKeyboard({ page, screen, tap }: Player) {
  await tap('是');
  await page.keyboard.type('monday');
  await tap('提交');
  await screen.getByText('完成').waitFor();
  await tap('确定');
}

test('the device test can be finished on an http page, where browsers offer no microphone', async () => {
  const { hostname, port } = new URL(server.address);
  const { browser } = await browserWithMicrophone(`--host-resolver-rules=MAP school.test ${hostname}`);
  const site = `http://school.test:${port}`;
  const open = (more = {}) => openDevice(more, browser);
  const guest = await player('13900000002', server.address, 'pcjj', open, site);
  const { page, screen, tap } = guest;
  await page.goto(`${site}/pages/games/game_equipment_test`);
  await testSound(guest);
  await tap('apple');
  await tap('确定');
  await tap('收音测试');
  await page.getByText('这个网址不是 https 开头的').waitFor();
  await screen.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
  await testKeyboard(guest);
});

test('a pupil tests the device, and creates a practice room with own words', async () => {
  const host = await pupil('13900000002');
  const { page, screen, tap, openGame, roomNumber } = host;
  await openGame('训练模式');
  await tap('设备测试');
  await testSound(host);
  await tap('peach');
  await tap('确定');
  await page.getByText('请选出您听到的音频答案').waitFor();
  await screen.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
  await tap('apple');
  await tap('确定');
  await tap('收音测试');
  await screen.getByText('*麦克风已授权*').waitFor();
  await tap('确定');
  await testKeyboard(host);

  await tap('创建训练');
  await tap('真实模式');
  await tap('动物');
  await tap('关闭');
  await tap('确认创建');
  await page.getByText('请至少选择一个词库等级').waitFor();

  await tap('动物');
  await tap('二级');
  await tap('确定');
  await tap('确认创建');
  await tap('确认', true);
  await roomNumber();
  await screen.getByText('动物').first().waitFor();
});

const pathOf = ({ page }: Player) => new URL(page.url()).pathname;

test(
  'two players meet in a hall, and a player who is alone there gets a match too',
  async () => {
    const strangers = await Promise.all(['13900000001', '13900000003'].map(pupil));
    const waitForOthers = async (who: Player, game: string) => {
      await who.openGame('联机模式', { game });
      await who.tap('开始匹配');
      await who.tap('确定');
      await who.screen.getByText('正在匹配合适的对手').waitFor();
    };
    await Promise.all(strangers.map((who) => waitForOthers(who, 'raza')));
    for (const { screen } of strangers) await screen.getByText('1/7').waitFor();
    await strangers[0]!.screen.getByText('王一诺').waitFor();

    const lone = await pupil('13900000005');
    await waitForOthers(lone, 'raza');
    await lone.tap('取消匹配');
    await lone.tap('开始匹配');
    await lone.tap('确定');
    await lone.screen.getByText('1/7').waitFor();
  },
  2 * 60_000,
);

test('a pupil of grade 9 is first offered the oldest group for games with characters', async () => {
  const { ask } = await pupil('13900000004');
  await ask('saveUserInfo', { grade: '9' });
  const { openGame, tap, screen } = await pupil('13900000004');
  await openGame('联机模式', { game: 'ziva' });
  await tap('开始匹配');
  await tap('确定');
  await screen.getByText('字库范围：九年级以上组').waitFor();
});

test(
  'the creation pages of every game open a room with the chosen words',
  async () => {
    const left = gameAliases.flatMap((alias) => [
      [alias, 'find_room', '创建房间'] as const,
      ...(gameTable[alias].needsOthers ? [] : [[alias, 'exercise_room', '创建训练'] as const]),
    ]);
    const walk = async (phone: string) => {
      const who = await pupil(phone);
      const { page, screen, tap } = who;
      // The rules show only before the first match of a game.
      await page.addLocatorHandler(screen.getByRole('button', { name: '关闭' }), (close) => close.tap());
      for (let next = left.pop(); next; next = left.pop()) {
        const [alias, lobby, create] = next;
        await page.goto(`${server.address}/${gamePath(alias, lobby)}`);
        await tap(create);
        await screen
          .getByRole('button', { name: /^(小学|一年级)/ })
          .first()
          .tap();
        await tap('确认创建');
        await tap('确认', true);
        await screen.getByText(/房间号：\d+/).waitFor();
        expect(pathOf(who)).toBe(`/${gamePath(alias)}`);
        await screen
          .getByText(/(小学|一年级).*组/)
          .first()
          .waitFor();
      }
    };
    await Promise.all(['13900000001', '13900000002', '13900000003', '13900000006'].map(walk));
  },
  3 * 60_000,
);
