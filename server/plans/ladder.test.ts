import { afterEach, expect, test, vi } from 'vitest';
import type { LadderKind } from '../../contract/records/plan.ts';
import { createAccount } from '../accounts/accounts.ts';
import { openDemoAccounts } from '../accounts/demo.ts';
import { noonOf } from '../dates.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { openDay, punch } from './days.ts';
import { planArea } from './handlers.ts';
import { createPlan } from './plans.ts';

vi.useFakeTimers({ toFake: ['Date'] });
const { demo } = settings;
afterEach(() => void (settings.demo = demo));

const server = tryAreas(planArea);

function pupil(phone: string) {
  const { id, ask } = server.pupil(phone);
  return {
    learn() {
      const plan = createPlan(id, {
        name: '拼读',
        thesaurusId: 'course-2',
        needClockWordCount: 5,
        imgUrl: '',
        wordSort: 'asc',
        rating: [],
      });
      const day = `${plan.id}-1`;
      const answers = openDay(id, day).words.map((word) => ({ wordId: word.id, userSpell: word.id }));
      punch(id, { id: day, record: JSON.stringify(answers), replacement: false });
    },
    boards: (laddersType: LadderKind) => ask('getZinPlanLaddersManageList', { laddersType, userId: id }),
    ladder: (laddersType: LadderKind, board?: string) =>
      ask('getZinPlanLaddersList', {
        laddersType,
        districtId: '0',
        orderType: '4',
        name: '累计打卡',
        ...(board && { zinPlanLaddersManageId: board }),
      }),
  };
}

const autumn = ['2026-12', '2026-11', '2026-10', '2026-09', '2026-08'];
test.each([
  ['2027-02-28', ['2027-02', '2027-01', ...autumn], '2027-02-22', 8, '2026-08-24'],
  ['2027-03-01', ['2027-03', '2027-02'], '2027-03-01', 9, '2027-02-22'],
  ['2027-03-02', ['2027-03', '2027-02'], '2027-03-01', 9, '2027-02-22'],
  ['2026-09-01', ['2026-09', '2026-08'], '2026-08-31', 36, '2026-08-24'],
  ['2026-12-31', autumn, '2026-12-28', 53, '2026-08-24'],
  ['2027-01-01', ['2027-01', ...autumn], '2026-12-28', 53, '2026-08-24'],
])('on %s the boards reach back into the season before', async (date, months, thisWeek, week, firstWeek) => {
  vi.setSystemTime(noonOf(date));
  const { boards } = pupil('13900000001');
  const monthly = await boards('1');
  expect(monthly.map(({ id }) => id)).toEqual(months);
  const weekly = await boards('0');
  expect(weekly[0]).toMatchObject({ id: thisWeek, week });
  expect(weekly.at(-1)).toMatchObject({ id: firstWeek });
  for (const list of [monthly, weekly])
    expect(list.map(({ isEnd }) => isEnd)).toEqual(list.map((_, place) => (place === 0 ? 0 : 1)));
});

test('after a season, its last results stay open, and the new boards begin without them', async () => {
  const { learn, boards, ladder } = pupil('13900000002');
  vi.setSystemTime(noonOf('2027-02-28'));
  learn();
  vi.setSystemTime(noonOf('2027-03-01'));
  for (const kind of ['1', '0'] as const) {
    const [now, before] = await boards(kind);
    expect([now!.isOnLadders, before!.isOnLadders]).toEqual(['false', 'true']);
    expect((await ladder(kind)).userRankData).toMatchObject({ rank: -1, param: 0 });
    const { rankingList, userRankData } = await ladder(kind, before!.id);
    expect(userRankData).toMatchObject({ param: 1 });
    expect(rankingList[userRankData.rank - 1]).toMatchObject({ username: '陈子涵', param: 1 });
  }
});

test("a school's server ranks only its own pupils, and none of the demo accounts from an earlier start", async () => {
  vi.setSystemTime(noonOf('2027-10-01'));
  createAccount('15800000001', { username: '钱多多' });
  const own = pupil('15800000001');
  pupil('13900000001').learn();
  expect((await own.ladder('2')).rankingList.length).toBeGreaterThan(30);

  settings.demo = 'nowhere';
  await openDemoAccounts();
  expect(await own.ladder('2')).toMatchObject({ rankingList: [], userRankData: { rank: -1 } });
  own.learn();
  expect(await own.ladder('2')).toMatchObject({
    rankingList: [{ username: '钱多多', param: 1 }],
    userRankData: { rank: 1, param: 1 },
  });
});
