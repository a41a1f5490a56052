import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { finalMode } from '../../contract/finals.ts';
import { createAccount } from '../accounts/accounts.ts';
import { Line } from '../rooms/testing.ts';
import { RefereeSeat } from './referee.ts';
import { desk, press, pupil, useFinals } from './testing.ts';

useFinals(100);
const match_id = 3083;
const final = `${match_id}-3172`;

interface State {
  match?: number;
  phase?: string;
  word?: string;
  wanted?: string;
  players: { login: number; state?: string; isCalled?: boolean }[];
  waiting: number;
  result: { login: number; place?: number }[];
}
const state = async () => JSON.parse(await desk(`referee/state?final=${final}`)) as State;
const referee = async (wish: string, more: Record<string, string> = {}) =>
  (await press('referee/press', { final, press: wish, ...more })).json<State>();

const phones = Array.from({ length: 12 }, (_, index) => `157000000${10 + index}`);
beforeAll(async () => {
  await press('matches/start', { match: String(match_id) });
  for (const phone of phones) {
    createAccount(phone, { username: `选手${phone.slice(-2)}`, grade: '3' });
    await press('referee/admit', { final, phone, isIn: 'true' });
  }
});

async function beginAfresh(admitted: string[]) {
  for (const button of ['afresh', 'start']) await press(`matches/${button}`, { match: String(match_id) });
  for (const phone of admitted) await press('referee/admit', { final, phone, isIn: 'true' });
}

/** These players join and answer. */
async function comeIn(players: string[], isRight: (phone: string) => boolean) {
  for (const phone of players) {
    const { id, ask, connect } = pupil(phone);
    const { data } = await ask('getFinalMatchInfo', { match_id });
    const line = new Line((await connect(data.group_info!.id)).socket, finalMode);
    line.onFrame(({ content, _test_wordlist, _currentWordIndex }) => {
      const { word, user_id } = _test_wordlist?.[Number(_currentWordIndex)] ?? {};
      if (!content.includes('启动倒计时') || user_id !== id) return;
      line.send('提交答案', `58:${word}:${isRight(phone) ? word : 'x'}:${_currentWordIndex}`);
    });
    line.send('进入房间', id);
  }
}

const two = phones.slice(0, 2) as [string, string];

/** Two players come in, and the referee can start their match. */
async function seatTwo(isRight: (phone: string) => boolean) {
  await beginAfresh(two);
  await referee('sit');
  await comeIn(two, isRight);
  await vi.waitFor(async () =>
    expect((await state()).players).toMatchObject([{ isHere: true }, { isHere: true }]),
  );
  return (await state()).match!;
}

/** Presses the buttons that the match waits for, until it is over. The judge can decide about an answer first. */
async function lead(match: number, judge?: (players: State['players']) => Promise<unknown>) {
  for (;;) {
    const { match: now, phase, wanted, players } = await state();
    if (now !== match || phase === 'finished') return;
    if (wanted === 'next') await judge?.(players);
    if (wanted) await referee(wanted, { match: String(match) });
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

test('the referee leads one match after the other, until all waiting players have played', async () => {
  await referee('sit');
  await comeIn(phones, () => true);
  await vi.waitFor(async () => expect(await state()).toMatchObject({ phase: 'waiting', waiting: 2 }));
  const first = await state();
  expect(first.players).toHaveLength(10);

  await lead(first.match!);
  const second = await state();
  expect(second).toMatchObject({ phase: 'waiting', waiting: 0 });
  expect(second.players).toHaveLength(2);
  expect(second.result.map(({ login }) => login).toSorted()).toEqual(
    first.players.map(({ login }) => login).toSorted(),
  );
  expect(second.result[0]).toMatchObject({ place: 1 });

  await referee('start', { match: String(first.match) });
  expect((await state()).phase, 'a button for the last match does not affect this one').toBe('waiting');
  await lead(second.match!);
  const end = await state();
  expect(end).toMatchObject({ phase: 'finished', players: [], waiting: 0 });
  expect(end.result).toHaveLength(2);
}, 30_000);

test('matches that the referee does not see continue by themselves, and "end" does not affect them', async () => {
  await beginAfresh(phones);
  await referee('sit');
  await comeIn(phones, () => false);
  const shows = (expected: Partial<State>) =>
    vi.waitFor(async () => expect(await state()).toMatchObject(expected), 10_000);
  await shows({ phase: 'waiting', waiting: 2 });
  // Both matches begin by themselves before a referee takes the seat again.
  await referee('leave');
  await shows({ phase: 'playing', waiting: 0 });
  const { match } = await referee('sit');
  await referee('end_match', { match: String(match) });
  await shows({ phase: 'playing' }); // the other match may still be starting
  const other = await state();
  expect(other.match).not.toBe(match);
  expect(
    other.result.every(({ place }) => place === undefined),
    'no winner without a right answer',
  ).toBe(true);
}, 30_000);

test.each([
  ['after the champion word', Infinity],
  ['when the referee ends the match early', 2],
])(
  'a winner whose wrong answers the referee has accepted is first in all lists, %s',
  async (_, mostVerdicts) => {
    const [winner, loser] = two;
    const match = await seatTwo((phone) => phone === loser);
    const { id } = pupil(winner);
    let verdicts = 0;
    await lead(match, async (players) => {
      const { login } = players.find(({ isCalled }) => isCalled)!;
      await referee(login === id ? 'accept' : 'reject', { login: String(login) });
      if (++verdicts === mostVerdicts) await referee('end_match');
    });
    expect((await state()).result).toMatchObject([
      { login: id, place: 1, points: 0, isPromoted: true },
      { place: 2, points: 1, isPromoted: false },
    ]);
    expect(await desk(`matches?ranking=${match_id}`)).toMatch(/1\t选手10\t0分.*冠军.*\n2\t选手11\t1分.*秒$/);
  },
);

test.each([
  ['after missing the next word', 1],
  ['after the last round', Infinity],
])('a player whose wrong answer was accepted is not promoted %s', async (_, mostVerdicts) => {
  const [winner, loser] = two;
  const match = await seatTwo((phone) => phone === winner);
  const { id } = pupil(loser);
  let verdicts = 0;
  await lead(match, async (players) => {
    if (verdicts === mostVerdicts || !players.some(({ login, isCalled }) => login === id && isCalled)) return;
    verdicts++;
    await referee('accept', { login: String(id) });
  });
  expect(verdicts).toBeGreaterThan(0);
  expect(await desk(`matches?ranking=${match_id}`)).toMatch(/1\t选手10\t.*冠军.*\n2\t选手11\t0分.*秒$/);
});

test('a player who has missed a word gets no second match after being withdrawn by mistake', async () => {
  const [winner, loser] = two;
  const match = await seatTwo((phone) => phone === winner);
  const { id, ask } = pupil(loser);
  const seats: unknown[] = [];
  await lead(match, async (players) => {
    if (!players.some(({ login, state: answer }) => login === id && answer === 'wrong')) return;
    for (const isIn of ['false', 'true']) await press('referee/admit', { final, phone: loser, isIn });
    seats.push((await ask('getFinalMatchInfo', { match_id })).data.group_info);
  });
  expect(seats).toEqual([undefined]);
  expect(await desk(`matches?ranking=${match_id}`)).toMatch(/1\t选手10\t.*冠军.*\n2\t选手11\t0分.*秒$/);
});

test('a player whom the referee withdraws by mistake before the first word can win the next match', async () => {
  const match = await seatTwo(() => true);
  let isBack = false;
  await lead(match, async (players) => {
    if (isBack) return;
    isBack = true;
    const next = players.find(({ isCalled }) => !isCalled)!;
    const phone = two.find((one) => pupil(one).id === next.login)!;
    for (const isIn of ['false', 'true']) await press('referee/admit', { final, phone, isIn });
    await comeIn([phone], () => true);
  });
  await vi.waitFor(async () => expect(await state()).toMatchObject({ phase: 'waiting' }));
  await lead((await state()).match!);
  expect((await desk(`matches?ranking=${match_id}`)).match(/冠军/g)).toHaveLength(2);
});

test('the eleventh player wins no title alone, also if the match of the ten others begins later', async () => {
  const [last, ...ten] = phones.slice(0, 11) as [string, ...string[]];
  await beginAfresh([last, ...ten]);
  await referee('sit');
  for (const phone of ten) await pupil(phone).ask('getFinalMatchInfo', { match_id });
  await comeIn([last], () => true);
  await vi.waitFor(async () => expect((await state()).players).toMatchObject([{ isHere: true }]));
  const { match } = await referee('start');
  await comeIn(ten, () => true);
  await lead(match!);
  const { result } = await state();
  expect(result.map(({ place }) => place)).toEqual([undefined, undefined]);
});

test('only the page with the last pressed button keeps the seat, while it is visible', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const seat = new RefereeSeat();
  const pass = (minutes: number, page?: string) => {
    for (let minute = 0; minute < minutes; minute++) {
      vi.advanceTimersByTime(60_000);
      seat.keep(page);
    }
    return seat.isTaken;
  };
  seat.take('one');
  expect(pass(14, 'one')).toBe(true);
  expect(pass(1, 'one'), 'the page was left open').toBe(false);
  seat.take('one');
  seat.take('two');
  expect(pass(1, 'one')).toBe(true);
  expect(pass(1, 'one'), 'another page is open').toBe(false);
  expect(pass(1, 'two'), 'the seat was lost').toBe(false);
  seat.take();
  expect(pass(2)).toBe(false);
});
