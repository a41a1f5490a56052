import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { afterAll, expect, onTestFinished, test } from 'vitest';
import { WebSocket } from 'ws';
import { roomServerPort, type GroupInfo } from '../contract/rooms.ts';
import { deskOf } from './support/desk.ts';
import { player } from './support/player.ts';
import { callerOf, roomRequest } from './support/pupil.ts';
import { forgive } from './support/road.ts';
import { startServer } from './support/server.ts';

const data = mkdtempSync(join(tmpdir(), 'tavrin-'));
afterAll(() => rmSync(data, { recursive: true, force: true }));

const practice = { ...roomRequest, game_mode: '拼词竞技|训练模式' } as const;

/** Starts a match and waits until it ends. The player gives no answer. */
const watch = (host: string, token: string, { id }: GroupInfo) =>
  new Promise<void>((resolve, reject) => {
    const socket = new WebSocket(`ws://${host}:${roomServerPort}?token=${token}&group_id=${id}`);
    const send = (verb: string) => {
      const content = `${practice.game_mode}#${verb}#`;
      socket.send(JSON.stringify({ type: 'chatMessage', data: { mine: { content } } }));
    };
    socket.on('open', () => ['进入房间', '游戏开始'].forEach(send));
    socket.on('message', (frame) => /比赛结束|无法分出胜负/.test(String(frame)) && resolve());
    socket.on('close', reject);
    socket.on('error', reject);
  });

test('confirmed data is not lost when the server is killed', async () => {
  const server = await startServer({ data, gameSpeed: 400 });
  const desk = deskOf(server.address);
  const kept: { phone: string; id: number; token: string; skin?: string; match?: number }[] = [];

  /** Signs up one pupil after the other, until the server is killed. */
  async function keepSigningUp(line: number) {
    for (let count = 0; ; count++) {
      const phone = `158${String(line * 10_000 + count).padStart(8, '0')}`;
      await callerOf(server.address)('sendSmsCode', { phone });
      const sms_code = await desk.read(`sms?phone=${phone}`);
      const login = { phone, sms_code, login_type: 'code' } as const;
      const token = (await callerOf(server.address)('appLogin', login)).token!;
      const ask = callerOf(server.address, token);
      const pupil: (typeof kept)[number] = { phone, token, id: (await ask('getUserInfo', undefined)).id };
      kept.push(pupil);
      await ask('saveUserInfo', { skin: 'll5' });
      pupil.skin = 'll5';
      const room = await ask('createRoom', practice);
      await watch(server.host, token, room);
      pupil.match = room.id;
    }
  }
  const lines = Array.from({ length: 8 }, (_, line) => keepSigningUp(line).catch(() => undefined));
  await expect.poll(() => kept.filter(({ match }) => match).length, { timeout: 30_000 }).toBeGreaterThan(20);
  await server.kill();
  await Promise.all(lines);

  const again = await startServer({ data, host: server.host });
  onTestFinished(again.stop);
  expect(new Set(kept.map(({ id }) => id)).size).toBe(kept.length);
  for (const { phone, id, token, skin, match } of kept) {
    const ask = callerOf(again.address, token);
    expect(await ask('getUserInfo', undefined)).toMatchObject({ phone, id, ...(skin && { skin }) });
    if (!match) continue;
    const ranking = await ask('getRankList', { group_id: match, game_mode: practice.game_mode });
    expect(ranking.some(({ user_id }) => user_id === id)).toBe(true);
  }
});

test('after a restart, waiting players stay in their room, and others are told that their match is lost', async () => {
  const server = await startServer({ data });
  const [waiting, playing] = [
    await player('13900000001', server.address),
    await player('13900000002', server.address),
  ];
  await waiting.enter(await waiting.createRoom({ people_num: 3 }));
  await playing.openGame('训练模式');
  await playing.tap('创建训练');
  await playing.tap('确认创建');
  await playing.tap('确认', true);
  await playing.tap('Start');
  await playing.screen.getByText('答题选手').waitFor();

  await server.kill();
  const again = await startServer({ data, host: server.host, port: server.port });
  onTestFinished(again.stop);
  await playing.screen.getByText('服务器断开，请稍后重试').waitFor();
  await playing.tap('确定');
  await playing.tap('取消');
  await playing.screen.getByText('创建训练').waitFor();
  await waiting.tap('Start');
  await waiting.screen.getByText('答题选手').waitFor();
  forgive(/net::ERR_/); // connections to a killed server fail with different errors
});

test('a second start beside a running server does not replace the app that pupils are opening', async () => {
  const server = await startServer({ data });
  onTestFinished(server.stop);
  const built = () => statSync('dist/index.html').mtimeMs;
  const before = built();
  const start = (more: Record<string, string>) =>
    promisify(execFile)('npm', ['start'], { env: { ...process.env, HOST: server.host, ...more } });
  await expect(start({ DATA: data })).rejects.toThrow(`Open ${server.address}, or stop that server first.`);
  const other = mkdtempSync(join(tmpdir(), 'tavrin-'));
  onTestFinished(() => rmSync(other, { recursive: true }));
  await expect(start({ DATA: other })).rejects.toThrow(`${server.host}:${roomServerPort} is taken`);
  expect(built()).toBe(before);
});
