import { expect, test, vi } from 'vitest';
import type { PlanAnswer, PlanDay, PlanRequest } from '../../contract/records/plan.ts';
import type { BookWord } from '../../contract/records/word.ts';
import { tryAreas } from '../http/testing.ts';
import { saved } from '../store/index.ts';
import { findWord } from '../words/index.ts';
import { writes } from './answers.ts';
import { planArea } from './handlers.ts';
import { layDemoPlans } from './demo.ts';
import { createPlan, deletePlan } from './plans.ts';

// The clock starts on a Wednesday evening, before the demo plans are created.
vi.hoisted(() => vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2027, 2, 10, 10) }));
/** Sets the clock to a time in China. */
const at = (day: number, hour = 18, minute = 0) => vi.setSystemTime(Date.UTC(2027, 2, day, hour - 8, minute));

type Way = 'right' | 'wrong' | 'skipped';

const server = tryAreas(planArea);
layDemoPlans();

function pupil(phone: string) {
  const { send, ask } = server.pupil(phone);

  /** The app's request at the end of a test. It claims that every answer is right. */
  const test = (id: string, words: BookWord[], ways: Way[] = [], replacement = false) => {
    const answers = words.map((word, index): PlanAnswer => {
      const typed = { right: word.id, wrong: 'oops', skipped: '' }[ways[index] ?? 'right'];
      return { wordId: word.id, spell: word.spell, isCorrect: 0, userSpell: typed };
    });
    return { id, record: JSON.stringify(answers), errorWordIds: [], punchClockWordIds: [], replacement };
  };
  async function learn(id: string, ways?: Way[], replacement?: boolean) {
    const { words } = await ask('getZinPlanLogInfo', { id });
    await ask('punchClockSubmit', test(id, words, ways, replacement));
    return { words, result: await ask('getPnchClockLog', { id }) };
  }
  const book = async (master: '0' | '1', filter = {}) => {
    const all = { master, pageNum: 1, pageSize: 25, productFlag: '', planId: '', word: '' };
    const { list, total } = await ask('getErrorZinPlanWordList', { ...all, ...filter });
    expect(total).toBe(list.length);
    return list.map(({ spell }) => spell);
  };
  const days = (id: number) => ask('zinplanLogs', { id, year: 2027, month: '03' });
  return { send, ask, test, learn, book, days };
}

const phonics: PlanRequest = {
  thesaurusId: 'course-2',
  name: '拼读小步走',
  needClockWordCount: 4,
  imgUrl: '/cdn/tavr/app/course/animals.svg',
  wordSort: 'asc',
  rating: ['二级', '三级'],
};
const states = (days: PlanDay[]) => days.map(({ state }) => state).join('');
const sorted = (words: BookWord[]) => words.map(({ spell }) => spell).toSorted();

const yinuo = pupil('13900000003');
const other = pupil('13900000006');
let plan: number;
const dayId = (number: number) => `${plan}-${number}`;

test('a plan has the words that were counted, split into days from today on', async () => {
  const { spellCount, id } = await yinuo.ask('wordCount', { code: 'course-2', rating: phonics.rating });
  expect(id).toBe(phonics.thesaurusId);
  ({ id: plan } = await yinuo.ask('createZinplan', phonics));
  expect(await yinuo.ask('createZinplan', phonics), 'sent again because the reply was lost').toEqual({
    id: plan,
  });

  const finishDays = Math.ceil(spellCount / 4);
  const { today, ...info } = await yinuo.ask('zinPlanInfo', { id: plan });
  expect(info).toMatchObject({ allWordCount: spellCount, finishDays, clockDays: 0, cardNumber: 0 });
  expect(info.wordThesaurus).toEqual({ name: '自然拼读入门' });
  expect(await yinuo.ask('zinPlanList')).toEqual([{ mouthList: [{ time: '2027年03月', list: [info] }] }]);

  const days = await yinuo.days(plan);
  expect(today).toBe('2027-03-10');
  expect(days[0]).toEqual({ id: dayId(1), planDate: '2027-03-10', year: 2027, month: 3, day: 10, state: 0 });
  expect(states(days)).toBe('0'.repeat(22));
});

test('a plan begins with easy words and is sorted by theme', () => {
  const themes = createPlan(0, { ...phonics, rating: [] }).words.map((word) => {
    const { level, topic } = findWord(word)!;
    return `${level} ${topic}`;
  });
  const changes = themes.filter((theme, place) => theme !== themes[place - 1]);
  expect(changes.slice(0, 2)).toEqual(['1 animals', '1 food']);
  expect(changes).toHaveLength(new Set(themes).size);
});

test('the number of plans is limited, and deleting one makes room for another', () => {
  const make = (name: string) => createPlan(99, { ...phonics, name });
  const [first] = Array.from({ length: 100 }, (_, index) => make(`计划${index}`));
  expect(() => make('又一个')).toThrow('计划太多了');
  expect(make('计划0'), 'repeated after a lost response').toBe(first);
  deletePlan(99, first!.id);
  expect(make('又一个').name).toBe('又一个');
});

test('a plan of core words has the number of words that was shown', async () => {
  const newcomer = pupil('13900000005');
  const {
    id: thesaurusId,
    kernelCount,
    spellCount,
  } = await newcomer.ask('wordCount', { code: 'orlent-lower' });
  expect(kernelCount).toBeLessThan(spellCount);
  const { id } = await newcomer.ask('createZinplan', { ...phonics, thesaurusId, rating: [], kernel: true });
  expect(await newcomer.ask('zinPlanInfo', { id })).toMatchObject({ allWordCount: kernelCount });
});

test.each<[string, Partial<PlanRequest>]>([
  ['an unknown library', { thesaurusId: 'nothing' }],
  ['no words a day', { needClockWordCount: 0 }],
  ['no name', { name: ' ' }],
])('no plan with %s', async (_, fault) => {
  expect(await yinuo.send('createZinplan', { ...phonics, ...fault })).toMatchObject({ code: 400 });
});

test.each(['0', '1.5', '99999', 'one'])('the plan has no day %s', async (number) => {
  expect(await yinuo.send('getZinPlanLogInfo', { id: `${plan}-${number}` })).toMatchObject({ code: 400 });
});

test('a day is judged by the typed answers, and can be punched once', async () => {
  const { words, result } = await yinuo.learn(dayId(1), ['wrong', 'skipped', 'right', 'right']);
  const [wrong, skipped, ...right] = words.map(({ spell }) => spell);
  expect(result).toMatchObject({
    correctRate: '50%',
    pointsVariety: 12,
    integral: 12,
    yearAndMonth: '2027年03月',
    day: '10日',
    learningWordCount: 4,
    masterWord: right,
    errorWord: [wrong, skipped],
  });

  const again = yinuo.test(dayId(1), words, ['wrong', 'skipped', 'right', 'right']);
  await yinuo.ask('punchClockSubmit', again);
  expect(await yinuo.ask('getPnchClockLog', { id: dayId(1) })).toEqual(result);
  expect(
    await yinuo.send('punchClockSubmit', yinuo.test(dayId(1), words)),
    'from another device',
  ).toMatchObject({ code: 239 });

  expect(states(await yinuo.days(plan))).toMatch(/^10+$/);
  expect(await yinuo.ask('zinPlanInfo', { id: plan })).toMatchObject({ clockDays: 1, clockWordCount: 2 });
  const { record } = await yinuo.ask('getZinPlanLogInfo', { id: dayId(1) });
  expect((JSON.parse(record!) as PlanAnswer[]).map(({ isCorrect }) => isCorrect)).toEqual([1, 1, 0, 0]);
});

test('the word book has misspelt words until four of five answers are right', async () => {
  const missed = await yinuo.book('0');
  expect(missed).toHaveLength(2);
  expect(await yinuo.book('1')).toHaveLength(2);
  expect(await yinuo.book('0', { planId: String(plan), productFlag: 'Morv_Primary_School' })).toEqual(missed);
  expect(await yinuo.book('0', { planId: '99' })).toEqual([]);
  expect(await yinuo.book('0', { word: missed[0] })).toContain(missed[0]);

  let reviews = 0;
  const reviewOnce = async () => {
    const words = await yinuo.ask('getReviewErrWord', { num: '5', planId: '-1' });
    expect(sorted(words)).toEqual(missed);
    const answers = { successWordIds: [missed[0]!], errorWordIds: [missed[1]!], testId: `${++reviews}` };
    const outcome = await yinuo.ask('reviewErrWord', answers);
    expect(outcome).not.toHaveProperty('errorWord');
    await yinuo.ask('getReviewErrWord', { num: '5', planId: '99' }); // other words
    expect(await yinuo.ask('reviewErrWord', answers), 'sent again because the reply was lost').toEqual(
      outcome,
    );
    return outcome.integral;
  };
  const sameDay = [await reviewOnce(), await reviewOnce(), await reviewOnce()];
  expect(sameDay, 'a word earns once a day').toEqual([13, 13, 13]);
  expect(await yinuo.book('0')).toEqual(missed);
  await reviewOnce();
  expect(await yinuo.book('0')).toEqual([missed[1]]);
  expect(await yinuo.ask('zinPlanInfo', { id: plan })).toMatchObject({ clockWordCount: 3 });

  await yinuo.ask('delErrWOrdBySpell', { id: missed[1]! });
  expect(await yinuo.book('0')).toEqual([]);
  expect(await yinuo.ask('getReviewErrWord', { num: '5', planId: '-1' })).toEqual([]);
});

test('a test may end after midnight, but not on the next day', async () => {
  at(11, 23, 50);
  const { words } = await yinuo.ask('getZinPlanLogInfo', { id: dayId(2) });
  expect(await yinuo.send('getZinPlanLogInfo', { id: dayId(3) }), 'not yet').toMatchObject({ code: 239 });
  const answers = yinuo.test(dayId(2), words, ['right', 'wrong']);
  at(12, 9);
  expect(await yinuo.send('punchClockSubmit', answers)).toMatchObject({ code: 239 });
  at(12, 0, 10);
  expect(states(await yinuo.days(plan)), 'still open').toMatch(/^10+$/);
  await yinuo.ask('punchClockSubmit', answers);
  expect(states(await yinuo.days(plan))).toMatch(/^110+$/);
});

test('a pupil who missed a day is asked once a day, and can make it up with a card', async () => {
  at(13); // the third day, a Friday, is over
  expect(await yinuo.send('getZinPlanLogInfo', { id: dayId(3) }), 'no card yet').toMatchObject({ code: 239 });
  await yinuo.learn(dayId(4)); // not asked, because there was no card; three days and one perfect day earn two
  expect((await yinuo.ask('checkExpire')).cardNumber).toBe(2);

  at(15); // the fifth day is missed, too
  expect(await yinuo.send('getZinPlanLogInfo', { id: dayId(6) })).toEqual({
    code: 242,
    msg: '',
    data: { zinPlanId: dayId(5) },
  });
  const { words } = await yinuo.ask('getZinPlanLogInfo', { id: dayId(5) });
  expect(await yinuo.send('punchClockSubmit', yinuo.test(dayId(5), words))).toMatchObject({ code: 239 });
  await yinuo.learn(dayId(5), ['wrong'], true);
  await yinuo.learn(dayId(6), ['wrong']);
  expect(states(await yinuo.days(plan))).toMatch(/^1121310+$/);
  expect(await yinuo.ask('zinPlanInfo', { id: plan })).toMatchObject({ clockDays: 5, cardNumber: 1 });

  const track = await yinuo.ask('zinplanLogs', { id: plan, page: 1, limit: 3 });
  expect(track.map(({ planDate }) => planDate)).toEqual(['2027-03-15', '2027-03-14', '2027-03-13']);
});

test('the daily words from the word book are fixed at the first start', async () => {
  at(16);
  const missed = await yinuo.book('0');
  expect(missed.length).toBeGreaterThan(1);
  await yinuo.ask('openErrorSwitch', { errorWordSwitch: false, errorWordNum: '10' });
  expect(await yinuo.ask('checkExpire')).toMatchObject({ errorWordSwitch: false });
  const { words } = await yinuo.ask('getZinPlanLogInfo', { id: dayId(7) });
  expect(words.slice(0, 4).filter(({ isErrorWord }) => isErrorWord)).toEqual([]);
  expect(sorted(words.slice(4))).toEqual(missed);
  expect(words[4]).toMatchObject({ isErrorWord: 1, errorWordId: words[4]!.id });

  await yinuo.ask('openErrorSwitch', { errorWordSwitch: true, errorWordNum: '5' });
  expect((await yinuo.ask('getZinPlanLogInfo', { id: dayId(7) })).words).toEqual(words);
});

test('another pupil cannot see or use the plan', async () => {
  expect(await other.ask('zinPlanList')).toEqual([]);
  expect(await other.book('0')).toEqual([]);
  for (const reply of [
    other.send('zinPlanInfo', { id: plan }),
    other.send('getZinPlanLogInfo', { id: dayId(7) }),
    other.send('punchClockSubmit', { ...other.test(dayId(7), []), record: '[{}]' }),
    other.send('getPnchClockLog', { id: dayId(1) }),
  ])
    expect(await reply).toMatchObject({ code: 400 });
  await other.ask('deleteZinPlan', { id: plan });
  expect(await yinuo.ask('zinPlanInfo', { id: plan })).toMatchObject({ clockDays: 5 });
});

test('punches bring points, badges and a place on the ladder', async () => {
  const board = { laddersType: '2', districtId: '0', orderType: '4', name: '累计打卡' } as const;
  const { rankingList, userRankData } = await yinuo.ask('getZinPlanLaddersList', board);
  expect(rankingList.length).toBeGreaterThanOrEqual(30);
  expect(rankingList[userRankData.rank - 1]).toMatchObject({ username: '王一诺', param: 5 });
  expect((await other.ask('getZinPlanLaddersList', board)).userRankData).toMatchObject({ rank: -1 });
  const byWords = await yinuo.ask('getZinPlanLaddersList', { ...board, orderType: '0', name: '掌握数量' });
  const { clockWordCount } = await yinuo.ask('zinPlanInfo', { id: plan });
  expect(byWords.userRankData.param).toBe(clockWordCount);

  const weeks = await yinuo.ask('getZinPlanLaddersManageList', { laddersType: '0', userId: 0 });
  expect(weeks.slice(0, 3)).toMatchObject([
    { year: 2027, week: 11, timeTag: '3.15-3.21', isOnLadders: 'true', isEnd: 0 },
    { week: 10, isOnLadders: 'true', isEnd: 1 },
    { week: 9, timeTag: '3.1-3.7', isOnLadders: 'false', isEnd: 1 },
  ]);
  const lastWeek = {
    ...board,
    laddersType: '0',
    districtId: '1',
    orderType: '2',
    zinPlanLaddersManageId: weeks[1]!.id,
  } as const;
  const local = await yinuo.ask('getZinPlanLaddersList', lastWeek);
  expect(local.userRankData.param).toBe(4);
  expect(new Set(local.rankingList.map((one) => one.provinceNameAndCityName))).toEqual(new Set(['北京市']));

  const points = await yinuo.ask('getZinPlanPointsRecordList', { pageNum: 1, pageSize: 20 });
  expect(points.pointsRecord).toHaveLength(6); // five days, and the first of four reviews of one word
  expect(points.points).toBe((await yinuo.ask('checkExpire')).integral);
  expect(points.toDayGetPoints).toBe(0);

  const badges = await yinuo.ask('getZinPlanUserBadgeList');
  expect(badges.filter(({ isLight }) => isLight).map(({ title }) => title)).toEqual(['坚持3天', '全对1次']);
  const series = await yinuo.ask('getZinPlanBadgeSeries', { badgeType: 'perfect' });
  expect(series[0]).toMatchObject({ isLight: 1, createTime: '2027-03-13 18:00' });
});

test('punched words earn nothing again on the same day', async () => {
  at(17);
  const eager = pupil('13900000005');
  const learnFirstDay = async (name: string, needClockWordCount: number) => {
    const { id } = await eager.ask('createZinplan', { ...phonics, name, needClockWordCount });
    return (await eager.learn(`${id}-1`)).result;
  };
  expect(await learnFirstDay('一', 4)).toMatchObject({ pointsVariety: 14, correctRate: '100%' });
  expect(await learnFirstDay('二', 3)).toMatchObject({ pointsVariety: 0, integral: 14, correctRate: '100%' });
  expect(await learnFirstDay('三', 6)).toMatchObject({ pointsVariety: 12, integral: 26 });
  const board = { laddersType: '2', districtId: '0', orderType: '4', name: '累计打卡' } as const;
  expect((await eager.ask('getZinPlanLaddersList', board)).userRankData.param).toBe(2);
  at(18);
  expect(await learnFirstDay('四', 4)).toMatchObject({ pointsVariety: 14 });
});

test('a day cut into plans of one word earns as much as plans of five words', async () => {
  const cutter = pupil('13900000006');
  const points = [];
  for (const thesaurusId of ['course-2', 'Concept', 'CET']) {
    for (const wordSort of ['asc', 'desc'] as const) {
      const one = { ...phonics, thesaurusId, wordSort, rating: [], needClockWordCount: 1 };
      const { id } = await cutter.ask('createZinplan', one);
      points.push((await cutter.learn(`${id}-1`)).result.pointsVariety);
    }
  }
  expect(points).toEqual([11, 1, 1, 1, 11, 1]);
  const board = { laddersType: '2', districtId: '0', orderType: '4', name: '累计打卡' } as const;
  expect((await cutter.ask('getZinPlanLaddersList', board)).userRankData.param).toBe(2);
});

test('a pupil begins with ten favourites, and removed ones do not come back', async () => {
  const user_id = 0;
  const list = async (collectType: 'word' | 'sentence' | 'article') =>
    yinuo.ask('favoriteList', {
      user_id,
      collectType,
      page: 1,
      limit: 25,
      ...(collectType === 'word' && { master: 0 }),
    });
  expect([(await list('sentence')).total, (await list('article')).total, (await list('word')).total]).toEqual(
    [5, 5, 0],
  );

  await yinuo.ask('favoriteWord', { user_id, thesaurus_id: 1, word_id: 'colour' });
  expect((await list('word')).list).toMatchObject([{ id: 'colour', word: 'colour', spell: 'colour/color' }]);
  await yinuo.ask('unFavoriteItem', { user_id, collect_id: 'colour', collectType: 'word' });
  await yinuo.ask('unFavoriteItem', { user_id, collect_id: 1002, collectType: 'sentence' });
  expect((await list('word')).total).toBe(0);
  expect((await list('sentence')).total).toBe(4);
});

test('the demo pupil has missed yesterday, and has two cards', async () => {
  at(10);
  const xiaoyu = pupil('13900000001');
  const [year] = await xiaoyu.ask('zinPlanList');
  const [info] = year!.mouthList[0]!.list;
  expect(info).toMatchObject({ name: '每天十个新单词', clockDays: 24, cardNumber: 2 });
  const days = await xiaoyu.ask('zinplanLogs', { id: info!.id });
  expect(states(days.slice(0, 27))).toBe('111111113111111311111111200');
});

test('a restart loses nothing', async () => {
  const reports = (who: Pick<typeof yinuo, 'ask'>) =>
    Promise.all([
      who.ask('zinPlanList'),
      who.ask('zinplanLogs', { id: plan }),
      who.ask('getPnchClockLog', { id: dayId(1) }),
      who.ask('checkExpire'),
      who.ask('getErrorZinPlanWordList', {
        master: '0',
        pageNum: 1,
        pageSize: 25,
        productFlag: '',
        planId: '',
        word: '',
      }),
    ]);
  at(16);
  const before = await reports(yinuo);
  await saved();
  vi.resetModules();
  const [{ tryAreas: begin }, { planArea: area }] = await Promise.all([
    import('../http/testing.ts'),
    import('./handlers.ts'),
  ]);
  expect(await reports(begin(area).pupil('13900000003'))).toEqual(before);
});

test('deleting a plan does not delete its points', async () => {
  at(16);
  const { integral } = await yinuo.ask('checkExpire');
  await yinuo.ask('deleteZinPlan', { id: plan });
  expect(await yinuo.ask('zinPlanList')).toEqual([]);
  expect(await yinuo.send('getPnchClockLog', { id: dayId(1) })).toMatchObject({ code: 400 });
  expect(await yinuo.ask('checkExpire')).toMatchObject({ integral });
});

test.each([
  ['color', 'colour/color', true],
  ['colour', 'colour/color', true],
  ['icecream', ' ice cream ', true],
  ['tshirt', 'T-shirt', true],
  ['mr', 'Mr.', true],
  ['cafe', 'café', true],
  ['ecole', 'École', false],
  ['', 'apple', false],
  ['-', 'apple', false],
  ['aple', 'apple', false],
])('"%s" for "%s": %s', (text, spell, isRight) => {
  expect(writes(text, spell)).toBe(isRight);
});
