import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { createAccount } from '../accounts/accounts.ts';
import { codeArea } from '../codes/handlers.ts';
import { addDays, noonOf } from '../dates.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { revival, stages } from './contests.ts';
import { admit, enter, keepEntry } from './entries.ts';
import { competitionAreas } from './index.ts';

const { pupil, press, desk } = tryAreas(...competitionAreas, codeArea);
const first = { match_id: 3031 };
const last = { match_id: 3032 };

beforeAll(async () => {
  settings.gameSpeed = 1000;
  await press('matches/choose', { match: '3032' });
  await press('matches/lead', { on: 'true' });
});

function newcomer(name: string, phone: string) {
  const { info } = createAccount(phone, { username: name, grade: '3', info_completed: 1 });
  const { ask, send } = pupil(phone);
  return {
    info,
    ask,
    send,
    drawCode: (round = '1') => press('codes/holder', { phone, round }),
    isAdmitted: async () => (await send('getAjaxMatchInfo', first)).code === 200,
    async playFirst() {
      const { game_list } = await ask('getAjaxMatchInfo', first);
      await ask('ajax_jifen_start', first);
      const groups = game_list.map(({ id }) => ({ group_id: id, test_wordlist: [{ id: 1 }] }));
      await ask('subAjaxRoundInfo', { ...first, user_answer: JSON.stringify(groups) });
    },
    /** Spells `right` words correctly in the first game. With `isLeaving`, the player leaves during this game. */
    async playLast(right: number, isLeaving = false) {
      const { game_list } = await ask('ajax_match_info', last);
      for (const { group_id = 0, test_wordlist } of isLeaving ? game_list.slice(0, 1) : game_list) {
        await ask('ajax_start', { group_id });
        for (const [current_index, { word }] of test_wordlist.slice(0, right).entries())
          await send('ajax_submit', {
            group_id,
            current_index,
            submit_answer: word,
            ok_status: 1,
            current_time: 10,
            submit_time: 0,
          });
        if (!isLeaving) await ask('ajax_end', { group_id });
        right = 0;
      }
    },
    outcome: (of = last) => ask('ajax_resurrection_event_promotion_result', of),
  };
}

test('with an organiser, no player is promoted before all have finished', async () => {
  const weak = newcomer('阿慢', '15600000041');
  const strong = newcomer('阿强', '15600000042');
  const good = newcomer('阿好', '15600000043');
  const gone = newcomer('阿远', '15600000044');
  const all = [weak, strong, good, gone];
  const publish = () => press('matches/publish', { match: '3032' });

  expect((await publish()).statusCode, 'before the start').toBe(400);
  await press('matches/start', { match: '3031' });
  for (const one of all) {
    await one.drawCode();
    await one.playFirst();
  }
  await expect
    .poll(() => weak.outcome(first), { message: 'the first phase promotes all players automatically' })
    .toMatchObject({ is_promotion: 1, point: 0 });
  const sheet = await desk('codes/revival/303');
  expect(sheet.match(/<b>.*?<\/b>/g), 'their codes for the second phase').toHaveLength(4);
  expect(await desk('codes/revival/301')).toContain('There are none yet');

  await press('matches/start', { match: '3032' });
  await weak.playLast(0);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect((await weak.outcome()).is_promotion).toBe(0);
  await strong.playLast(5);
  await gone.playLast(1, true);
  const refused = await publish();
  expect(refused.statusCode).toBe(400);
  expect(refused.body).toContain('还有1名选手在答题');
  await good.playLast(3);
  expect((await strong.outcome()).is_promotion).toBe(0);

  await press('matches/submit_all', { match: '3032' });
  expect((await publish()).body, 'devices are sending answers').toContain('还有1名选手正在交卷');
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11_000 });
  onTestFinished(() => void vi.useRealTimers());
  expect((await publish()).statusCode).toBe(303);

  await gone.playLast(6);
  const outcomes = await Promise.all(all.map((one) => one.outcome()));
  expect(outcomes.map(({ is_promotion, ranking, point }) => [is_promotion, ranking, point])).toEqual([
    [2, 4, 0],
    [1, 1, 10],
    [1, 2, 6],
    [2, 3, 2],
  ]);
  const ranking = (await desk('matches?ranking=3032')).split('\n');
  expect(ranking.filter((row) => row.endsWith('晋级 promoted')).map((row) => row.split('\t')[1])).toEqual([
    '阿强',
    '阿好',
  ]);
});

test('with an organiser, only pupils with a code from the desk can begin', async () => {
  const early = newcomer('阿早', '15600000051');
  const begun = newcomer('阿开', '15600000052');
  await press('matches/lead', { on: 'false' });
  await press('matches/afresh', { match: '3031' });
  const [{ id: group_id } = { id: 0 }] = (await early.ask('getAjaxMatchInfo', first)).game_list;
  await begun.ask('getAjaxMatchInfo', first);
  await press('matches/start', { match: '3031' });
  await begun.ask('ajax_jifen_start', first);
  await press('matches/lead', { on: 'true' });
  await begun.playFirst();

  const { phone } = early.info;
  const code = (reviveRound: string) => ({ phone, userName: '阿早', level: '小学组', reviveRound });
  const tries = () =>
    Promise.all([
      early.send('ajax_free_baoming_and_qiandao_at_step1', code('1')),
      early.send('ajax_free_baoming_and_qiandao_at_step2', code('2')),
      early.send('getAjaxMatchInfo', first),
      early.send('ajax_resurrection_match_status', first),
      early.send('ajax_join_room', { group_id }),
      early.send('ajax_start', { group_id }),
      early.send('ajax_jifen_start', first),
      early.send('subAjaxRoundInfo', { ...first, user_answer: '[]' }),
    ]);
  await early.drawCode('2');
  expect(await desk('codes?kind=revival'), 'the desk shows no code that does not work').toBe(
    'Nothing found.',
  );
  for (const { msg } of await tries()) expect(msg).toBe('请先到组委会领取复活赛二维码');
  await early.drawCode();
  expect(await desk('codes?kind=revival')).toContain(phone);
  await early.playFirst();
});

test('the code of a pupil who is promoted or withdrawn afterwards does not work', async () => {
  const [match, final] = [3051, 3052].map((id) => stages.get(id)!);
  const out = newcomer('阿出', '15600000061');
  const winner = newcomer('阿冠', '15600000062');
  const banned = newcomer('阿出', '15600000063');
  const all = [out, winner, banned];
  const admitted = () => Promise.all(all.map((one) => one.isAdmitted()));
  await press('matches/start', { match: '3051' });
  for (const { ask } of all) {
    const [game] = (await ask('ajax_match_info', { match_id: match!.id })).game_list;
    await ask('ajax_start', { group_id: game!.group_id! });
  }
  expect(await admitted()).toEqual([false, false, false]);
  const sheet = () => desk('codes/revival/305');
  await sheet(); // too early
  expect(await admitted()).toEqual([true, true, true]);

  const entry = enter(final!, winner.info);
  keepEntry(winner.info.id, { ...entry, handedInAt: Date.now(), isPromoted: true });
  admit(final!, banned.info.id, false);
  expect(await admitted()).toEqual([true, false, false]);
  const names = async () => (await sheet()).match(/(?<=<b>).*?(?=<\/b>)/g);
  expect(await names()).toEqual(['阿出']);
  admit(final!, banned.info.id, true);
  expect(await admitted()).toEqual([true, false, true]);
  expect(await names(), 'two pupils with the same name').toEqual(['阿出（尾号0061）', '阿出（尾号0063）']);
});

test.each([
  ['on that day', 1],
  ['on the next date', 2],
])('a code is valid for one date of the revival, which begins afresh %s', async (when, place) => {
  vi.useFakeTimers({ toFake: ['Date'], now: noonOf(revival.day) });
  onTestFinished(() => void vi.useRealTimers());
  const afresh = async () => {
    for (const match of ['3031', '3032']) await press('matches/afresh', { match });
  };
  const old = newcomer('阿旧', `1560000007${place}`);
  const next = newcomer('阿新', `1560000008${place}`);
  await afresh();
  await old.drawCode();
  await press('matches/start', { match: '3031' });
  await old.playFirst();
  await afresh();
  expect(await old.isAdmitted(), 'on the same day').toBe(true);
  await press('matches/start', { match: '3031' });
  await old.playFirst();
  if (when === 'on that day') await afresh();

  vi.setSystemTime(noonOf(addDays(revival.day, 7)));
  await next.drawCode();
  vi.setSystemTime(noonOf(revival.day));
  if (when === 'on the next date') await afresh();
  expect([await old.isAdmitted(), await next.isAdmitted()]).toEqual([false, true]);
});

test('a code stays valid when others play in between, and when its pupil has played without the organiser', async () => {
  const at = (day: string) => vi.setSystemTime(noonOf(day));
  vi.useFakeTimers({ toFake: ['Date'], now: noonOf(revival.day) });
  onTestFinished(() => void vi.useRealTimers());
  const start = () => press('matches/start', { match: '3031' });
  const afresh = () => press('matches/afresh', { match: '3031' });
  const old = newcomer('阿老', '15600000091');
  const late = newcomer('阿拖', '15600000092');
  const next = newcomer('阿等', '15600000093');
  await afresh();
  for (const one of [old, late]) await one.drawCode();
  await start();
  await old.playFirst();
  at(addDays(revival.day, 7));
  await next.drawCode();
  await late.playFirst();
  const planned = revival.day;
  at(planned);
  await afresh();
  expect([await next.isAdmitted(), await late.isAdmitted()]).toEqual([true, false]);

  await press('matches/lead', { on: 'false' });
  await start();
  await next.playFirst();
  at(addDays(planned, 1));
  await press('matches/lead', { on: 'true' });
  await afresh();
  expect(await next.isAdmitted(), 'the revival takes place a day late').toBe(true);
});
