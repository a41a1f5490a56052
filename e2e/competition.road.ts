import { onTestFinished, test } from 'vitest';
import { nothing, player, right, spell, wrong, type Player } from './support/player.ts';
import { look } from './support/road.ts';
import { startServer } from './support/server.ts';

async function createRoom({ page, screen, tap, openGame, roomNumber }: Player) {
  await openGame('联机模式', { rules: '查看' });
  for (let step = 0; step < 4; step++) await tap('下一步');
  await look(page);
  await tap('开始游戏');
  await tap('创建房间');
  await screen.getByPlaceholder('设置房间密码').fill('honey');
  await tap('确认创建');
  await screen.getByText('您正在创建【拼词竞技】游戏，人数2人').waitFor();
  await tap('确认', true);
  return roomNumber();
}

async function unlock({ screen, tap }: Player, password: string) {
  await screen.getByPlaceholder('输入房间密码').fill(password);
  await tap('确定');
}

async function knock(pupil: Player, room: string, password: string) {
  await pupil.screen.getByPlaceholder('请输入房间号').fill(room);
  await pupil.tap('搜索');
  await pupil.tap(`房间号 ${room}`);
  await unlock(pupil, password);
}

/** Confirms the popup at the end of a match, and checks the answer card. */
async function readResults({ screen, tap }: Player, box: string, score: string) {
  await screen.getByRole('dialog', { name: box }).waitFor();
  await tap('确定');
  await screen.getByText('获得积分').waitFor();
  for (const place of [/^1 林小雨/, /^2 陈子涵/]) await screen.getByRole('row', { name: place }).waitFor();
  await tap('查看答题卡');
  await screen.getByText(`正确单词：${score}`).waitFor();
  await tap('确定');
  await screen.getByText('返回').tap();
  await screen.getByPlaceholder('请输入房间号').waitFor();
}

test('two pupils meet in a room with a password and spell until one of them wins', async () => {
  // On a new server, no pupil has seen the rules, and no earlier answers make the match longer.
  const server = await startServer({ gameSpeed: 10 });
  onTestFinished(server.stop);
  const join = (phone: string) => player(phone, server.address);
  const [host, guest, third] = await Promise.all([
    join('13900000001'),
    join('13900000002'),
    join('13900000003'),
  ]);

  const [room] = await Promise.all([
    createRoom(host),
    guest.openGame('联机模式'),
    third.openGame('联机模式'),
  ]);
  await knock(guest, room, 'money');
  await guest.page.getByText('密码不正确').waitFor();
  await unlock(guest, 'honey');
  await guest.tap('准备');
  await knock(third, room, 'honey');
  await third.page.getByText('房间已满').waitFor();

  await host.screen.getByText('未准备').waitFor({ state: 'detached' });
  await host.tap('开始');
  // In the first round both are wrong, so both have to spell again.
  await Promise.all([spell(host, [wrong, right, right]), spell(guest, [nothing, wrong])]);
  await Promise.all([readResults(host, '优胜', '2 / 3'), readResults(guest, '完成', '0 / 2')]);
}, 120_000);
