import { expect, onTestFinished, test } from 'vitest';
import { addDays, dateOf, partsOf } from '../server/dates.ts';
import { loggedIn, logInByPassword } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice, shown } from './support/road.ts';
import { startServer } from './support/server.ts';
import { lookBack } from './support/track.ts';

test('a pupil learns the words of a day, interrupts and finishes its test, and the day turns green', async () => {
  const server = await startServer();
  onTestFinished(server.stop);
  const page = await openDevice(await loggedIn('13900000001', server.address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name, exact: true }).tap();
  const keyboard = screen.getByRole('group', { name: '字母键盘', disabled: false });

  await page.goto(server.address);
  await screen.getByRole('button', { name: '每天十个新单词' }).tap();

  // Yesterday was missed, but today is selected first.
  const today = screen.getByRole('button', { pressed: true });
  await tap('加油！开始学习吧');
  await screen.getByText('检测到您昨日未打卡').waitFor();
  await tap('继续学习');
  await screen.getByText('本日单词一览').waitFor();
  const words = await screen.getByRole('listitem').getByRole('button').allInnerTexts();

  await tap('去学习');
  await screen.getByText(words[0]!, { exact: true }).waitFor();
  await tap('NEXT');
  await screen.getByText(words[1]!, { exact: true }).waitFor();
  await tap('我已全部掌握，立即去打卡');
  await tap('这就去');

  const write = async (word: string) => {
    await keyboard.waitFor();
    await page.keyboard.type(
      word
        .split('/')[0]!
        .toLowerCase()
        .replaceAll(/[^a-z]/g, ''),
    );
  };
  const number = (place: number) => screen.getByRole('heading', { name: `${place}/${words.length}` });
  await write(words[0]!);
  await tap('确认');
  await number(2).waitFor();
  await write('zzz');
  await tap('确认');
  await screen.getByText(`正确拼写: ${words[1]}`).waitFor();
  await tap('确定');
  await number(3).waitFor();
  await tap('跳过');
  await tap('是');
  await number(4).waitFor();

  // The three answers are kept when the pupil leaves the test, and also after a reload.
  await tap('返回');
  await tap('保留');
  await tap('去打卡');
  await tap('继续打卡');
  await number(4).waitFor();
  await page.reload();
  for (const [index, word] of words.entries()) {
    if (index < 3) continue;
    await number(index + 1).waitFor();
    await write(word);
    await page.keyboard.press('Enter');
  }

  await screen.getByText('恭喜你完成了今天的打卡').waitFor();
  await screen.getByText('正确8个单词').waitFor();
  await screen.getByText('错误2个单词').waitFor();
  await tap('查看详情');
  await screen.getByText('答题列表').waitFor();
  await page.goBack();
  await screen.getByText('正确8个单词').waitFor();
  await page.goBack();
  await today.and(screen.getByRole('button', { name: /已打卡/ })).waitFor();

  // The pupil makes up for yesterday with a card. After this, the list of its words opens no test.
  const now = dateOf(Date.now());
  const [, month, date] = partsOf(addDays(now, -1));
  const isLastMonth = month !== partsOf(now)[1];
  if (isLastMonth) await tap('上个月');
  const day = (state: string) =>
    screen.getByRole('button', {
      name: `${month}月${date}日 ${state}`,
      exact: true,
    });
  await day('漏打卡').tap();
  await tap(/使用补卡券/);
  await screen.getByText('本日单词一览').waitFor();
  const missed = await screen.getByRole('listitem').getByRole('button').allInnerTexts();
  await tap('去学习');
  await tap('我已全部掌握，立即去打卡');
  await tap('这就去');
  for (const [index, word] of missed.entries()) {
    await number(index + 1).waitFor();
    await write(word);
    await page.keyboard.press('Enter');
  }
  await screen.getByText('100%').waitFor();
  await page.goBack();
  await screen.getByText('本日单词一览').waitFor();
  expect(await screen.getByRole('button', { name: '去打卡' }).count()).toBe(0);
  await page.goBack();
  if (isLastMonth) await tap('上个月');
  await day('已补卡').waitFor();

  // The track shows the answers of today.
  await lookBack(page, 1, 'Zin竞技', 'Zin计划', dateOf(Date.now()));
  const answers = screen.getByRole('button', { name: /^\d+ / });
  await expect.poll(() => answers.count()).toBe(words.length);
  expect((await answers.allInnerTexts()).slice(1, 3).map((row) => row.split('\n').at(-1))).toEqual([
    'zzz',
    '未作答',
  ]);
}, 120_000);

test('a pupil makes a plan for a new room from two ratings, and learns today on a device with a wrong date', async () => {
  const server = await startServer();
  onTestFinished(server.stop);
  const page = await openDevice(await loggedIn('13900000003', server.address));
  await page.clock.setSystemTime(Date.now() - 3 * 24 * 3600_000);
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).tap();

  await page.goto(`${server.address}/pages/games/xspc/game_xspc_create_room`);
  await screen.getByRole('tab', { name: '选择计划' }).tap();
  await tap('去创建计划');
  await screen.getByRole('button', { expanded: false }).nth(1).tap();
  await screen.getByRole('button', { name: '点击选择' }).first().tap();
  for (const place of [1, 2]) await screen.getByRole('checkbox').nth(place).check();
  await tap('确定');
  await tap('自定义单词数');
  await screen.getByRole('spinbutton').fill('7');
  await tap('确认');
  await tap('下一步');
  await tap('确 定');
  await screen.getByLabel('计划名称').fill('我的计划🎉');
  await tap('开始你的Zin计划');
  await tap('确认创建');
  await screen.getByText('加油！开始学习吧').waitFor();
  await screen.getByRole('heading', { name: '我的计划', exact: true }).waitFor();
  await page.goBack();
  await tap(/^我的计划/);
});

test('a day that was punched on another device opens no second test', async () => {
  const { address, stop } = await startServer();
  onTestFinished(stop);
  const phone = '13900000003';
  const { ask } = await pupil(phone, address);
  const [library] = (await ask('findAllZinPlanWordList', undefined)).orlent;
  const { id: planId } = await ask('createZinplan', {
    thesaurusId: library!.flag,
    name: '我的计划',
    needClockWordCount: 5,
    imgUrl: '',
    wordSort: 'asc',
    rating: [],
  });
  const [today] = await ask('zinplanLogs', { id: planId });

  // One tab shows the calendar, and the other one the words of the day.
  const calendar = await openDevice(await loggedIn(phone, address));
  const day = await calendar.context().newPage();
  const tap = (page: typeof day, name: string) =>
    shown(page).getByRole('button', { name, exact: true }).tap();
  for (const page of [calendar, day])
    await page.goto(`${address}/pages/planZin/wordClockSignInCalendar?planId=${planId}`);
  await tap(day, '加油！开始学习吧');
  await shown(day).getByText('本日单词一览').waitFor();
  await shown(calendar).getByText('加油！开始学习吧').waitFor();
  await ask('punchClockSubmit', {
    id: today!.id,
    record: JSON.stringify([{ userSpell: '' }]),
    errorWordIds: [],
    punchClockWordIds: [],
    replacement: false,
  });

  await tap(calendar, '加油！开始学习吧');
  await shown(calendar).getByText('Word details').waitFor();
  await tap(day, '去打卡');
  await tap(day, '这就去');
  await day.getByText('这一天已经打过卡了。').waitFor();
  await day.getByRole('button', { name: '好的' }).tap();
  await tap(day, '当日已打卡，单词回顾');
}, 60_000);

test('a word with two spellings is large enough to read on a small phone', async () => {
  const { address, stop } = await startServer();
  onTestFinished(stop);
  const page = await openDevice({
    ...(await loggedIn('13900000001', address)),
    viewport: { width: 360, height: 560 },
  });
  const answerStr = JSON.stringify([{ spell: 'neighbourhood/neighborhood', isCorrect: 0 }]);
  await page.goto(`${address}/pages/planZin/wordClickResultWordList?${new URLSearchParams({ answerStr })}`);
  const word = shown(page).getByText('neighbourhood/neighborhood');
  const size = await word.evaluate((element) => parseFloat(getComputedStyle(element).fontSize));
  expect(size).toBeGreaterThanOrEqual(10);
});

test('an open page shows the data of the pupil who logs in in another tab', async () => {
  const server = await startServer();
  onTestFinished(server.stop);
  const page = await openDevice(await loggedIn('13900000001', server.address));
  const screen = shown(page);
  await page.goto(`${server.address}/pages/planZin/workClickUserMySelfView`);
  await screen.getByRole('heading', { name: '林小雨' }).waitFor();
  const points = screen.getByRole('button', { name: '积分' });
  await points.getByText(/\d/).waitFor();
  const before = await points.innerText();

  const other = await page.context().newPage();
  await other.goto(`${server.address}/pages/login/login`);
  await logInByPassword(other, '13900000002');
  await screen.getByRole('heading', { name: '陈子涵' }).waitFor();
  await points.getByText(/\d/).waitFor();
  expect(await points.innerText()).not.toBe(before);
});
