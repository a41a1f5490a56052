import { expect, test, vi } from 'vitest';
import { finalMode } from '../../contract/finals.ts';
import type { RankedSeat } from '../../contract/records/final.ts';

const match_id = 3113;
const final = `${match_id}-3172`;
const [ada, ben, cleo, dora] = ['13900000001', '13900000002', '13900000005', '13900000006'] as const;

/** Starts the server, also again after `stop`, which interrupts all matches. */
async function start() {
  vi.resetModules();
  const { openFinals, press, desk, pupil } = await import('./testing.ts');
  const { matchServer } = await import('../competition/channel.ts');
  const { saved } = await import('../store/index.ts');
  const { Line } = await import('../rooms/testing.ts');
  await openFinals(100);

  /** These pupils play in one match, and spell all words right. Resolves when it has begun. */
  async function begin(...phones: string[]) {
    const seats: { id: number; seat: number; connect: ReturnType<typeof pupil>['connect'] }[] = [];
    for (const phone of phones) {
      const { id, ask, connect } = pupil(phone);
      const { data } = await ask('getFinalMatchInfo', { match_id });
      seats.push({ id, connect, seat: data.group_info!.id });
    }
    const lines = await Promise.all(
      seats.map(async ({ id, seat, connect }) => {
        const line = new Line((await connect(seat)).socket, finalMode);
        line.onFrame(({ content, _test_wordlist, _currentWordIndex }) => {
          const { word, user_id } = _test_wordlist?.[Number(_currentWordIndex)] ?? {};
          if (content.includes('启动倒计时') && user_id === id)
            line.send('提交答案', `58:${word}:${word}:${_currentWordIndex}`);
        });
        line.send('进入房间', id);
        return line;
      }),
    );
    await Promise.all(lines.map((line) => line.next('本轮信息：轮次')));
    return lines[0]!;
  }

  return {
    press,
    desk,
    begin,
    /** The places of all players, or only zeros if the match has no champion. */
    async play(...match: Parameters<typeof begin>) {
      const line = await begin(...match);
      const { data } = await line.next('晋级名单已出，结束比赛');
      return (data as RankedSeat[]).map(({ ranking }) => ranking);
    },
    async stop() {
      await matchServer.close();
      await saved();
    },
  };
}

async function openStage({ press }: Awaited<ReturnType<typeof start>>, isLed = true) {
  await press('matches/choose', { match: String(match_id) });
  await press('matches/lead', { on: String(isLed) });
  for (const button of ['afresh', 'start']) await press(`matches/${button}`, { match: String(match_id) });
  for (const phone of [ada, ben, cleo, dora]) await press('referee/admit', { final, phone, isIn: 'true' });
}

test('a pupil who plays alone after others have played is ranked by points, but is no champion', async () => {
  const server = await start();
  const { play, desk, press } = server;
  await openStage(server);
  expect(await play(ada)).toContain(1);
  await press('matches/lead', { on: 'false' }); // too late, because the organiser has started the stage
  expect(await play(ben), 'with one robot').toEqual([0, 0]);
  expect(await desk(`matches?ranking=${match_id}`)).toMatch(/1\t林小雨.*冠军.*\n2\t陈子涵\t[1-9]分.*秒/);
  const late = await play(cleo, dora);
  expect(late, 'without robots').toHaveLength(2);
  expect(late).toContain(1);
  await server.stop();
});

test('without an organiser, each pupil who plays alone without a mistake is champion', async () => {
  const server = await start();
  await openStage(server, false);
  for (const phone of [ada, ben]) expect(await server.play(phone)).toContain(1);
  expect((await server.desk(`matches?ranking=${match_id}`)).match(/冠军/g)).toHaveLength(2);
  await server.stop();
});

/** This pupil's match begins while a referee is there, who leaves at once. */
async function beginLed({ press, begin }: Awaited<ReturnType<typeof start>>, phone: string) {
  const referee = (wish: string) => press('referee/press', { final, press: wish });
  await referee('sit');
  const begun = begin(phone);
  for (let line; !line; line = await Promise.race([begun, undefined])) await referee('start');
  await referee('leave');
  return begun;
}

test.each([true, false])(
  'whether a late pupil can win is decided when the match begins, also across a restart (with a referee: %s)',
  async (wasLed) => {
    const first = await start();
    await openStage(first, false);
    await first.play(ada);
    await (wasLed ? beginLed(first, ben) : first.begin(ben));
    await first.stop();
    const next = await start();
    const line = await (wasLed ? next.begin(ben) : beginLed(next, ben));
    const { data } = await line.next('晋级名单已出，结束比赛');
    expect((data as RankedSeat[]).some(({ ranking }) => ranking === 1)).toBe(!wasLed);
    await next.stop();
  },
);

test('after a restart, each player of an interrupted match can still win alone, and a late pupil cannot', async () => {
  const server = await start();
  await openStage(server);
  await server.begin(ada, ben);
  await server.begin(cleo);
  await server.stop();
  const { play, stop } = await start();
  const places: boolean[] = [];
  for (const phone of [cleo, ada, ben, dora]) places.push((await play(phone)).includes(1));
  expect(places).toEqual([false, true, true, false]);
  await stop();
});

test('a pupil whom the referee has withdrawn by mistake during a match can still win alone', async () => {
  const server = await start();
  await openStage(server);
  await server.begin(ada, ben);
  for (const isIn of ['false', 'true']) await server.press('referee/admit', { final, phone: ben, isIn });
  expect(await server.play(ben)).toContain(1);
  await server.stop();
});

test('a late pupil who comes back first after a restart, and waits, takes no title away', async () => {
  const server = await start();
  await openStage(server);
  await server.begin(ada);
  await server.begin(cleo);
  await server.stop();
  const { begin, play, stop } = await start();
  (await begin(cleo)).socket.removeAllListeners('message'); // without answers, this match lasts longer than the next one
  expect(await play(ada)).toContain(1);
  await stop();
});

test('a pupil who is withdrawn by mistake twice can still play', async () => {
  const server = await start();
  await openStage(server);
  const line = await server.begin(ada, ben, cleo);
  const withdraw = async () => {
    for (const isIn of ['false', 'true']) await server.press('referee/admit', { final, phone: ben, isIn });
  };
  await withdraw();
  await line.next('本轮信息：轮次');
  await withdraw();
  expect(await server.play(ben)).toContain(1);
  await server.stop();
});
