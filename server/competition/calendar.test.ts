/*
 * Checks what happens to an event when its date passes: whether it closes, begins again for new
 * sign-ups or keeps its results. restart loads the server's modules afresh and returns actions for
 * parents and for the desk. goTo then moves a faked clock, and the replies to the next requests
 * show how the server has reacted. Within a test, the stored data carries over from one restart to
 * the next.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { EventTrackItem } from '../../contract/records/track.ts';

/** Loads the competitions, the shop and the tracks again, as after a restart of the server. */
async function restart() {
  vi.stubEnv('GAME_SPEED', '3');
  // Empties the module cache, so that the imports below run the modules again. A static import of
  // one of them at the top would leave the test with an older copy.
  vi.resetModules();
  const { saved } = await import('../store/index.ts');
  const { tryAreas } = await import('../http/testing.ts');
  const { competitionAreas } = await import('./index.ts');
  const { shopArea } = await import('../shop/handlers.ts');
  const { choose } = await import('../shop/company.ts');
  const { historyArea } = await import('../history/handlers.ts');
  const { contestById } = await import('./contests.ts');
  const { pupil, press, desk } = tryAreas(...competitionAreas, shopArea, historyArea);

  function parentOf(phone: string, event_id: number) {
    const { ask, send } = pupil(phone);
    // An event's first match has the event's id followed by 1, such as 3071 for 307.
    const match_id = event_id * 10 + 1;
    const order = () =>
      send('ajaxCreateGameOrder', {
        event_id,
        product_flag: 'tavr_match_kelt_tour',
        invite_no: '',
        point_id: '',
        phone,
        pay_channel: 'wechat_app',
        request_no: '',
      });
    return {
      ask,
      order,
      pay: async () => choose({ order: (await order()).data.pay_params, choice: 'pay' }),
      unlock: (ticket_no: string) => send('unlockCodeProduct', { ticket_no, invite_no: `YQ${event_id}` }),
      card: () => ask('getAjaxInfo', { event_id }),
      async play() {
        // The match information is read twice: once before the desk starts the match, and again
        // afterwards for the ids of the games to hand in.
        await ask('getAjaxMatchInfo', { match_id });
        await press('matches/start', { match: String(match_id) });
        const { game_list } = await ask('getAjaxMatchInfo', { match_id });
        await ask('ajax_jifen_start', { match_id });
        // One row without an answer for each game is enough to finish the match; these tests do
        // not look at points.
        const set = game_list.map(({ id }) => ({ group_id: id, test_wordlist: [{ id: 1 }] }));
        await ask('subAjaxRoundInfo', { match_id, user_answer: JSON.stringify(set) });
      },
      track: async () => {
        const asked = { event_id, search_date: '', page: 1, limit: 10 };
        return (await ask('getCompetitionList', asked)).list as EventTrackItem[];
      },
    };
  }
  /** Gives an event a fixed date, as its row can have one. */
  const fix = (event: number, day: string) =>
    Object.defineProperty(contestById(event), 'day', { value: day, configurable: true });
  return { parentOf, press, desk, saved, choose, fix };
}

/**
 * The offset makes the time independent of the machine's zone: 09:00 here is 01:00 UTC.
 */
const goTo = (day: string, time: string) => vi.setSystemTime(new Date(`${day}T${time}+08:00`));

test('after its date an event begins again, unless an organiser leads it', async () => {
  // Real timers keep running, so awaited work can finish, but the date stands still between calls
  // of goTo.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const first = await restart();
  const ada = first.parentOf('13900000002', 307);
  const waiting = first.parentOf('13900000004', 307);
  const late = first.parentOf('13900000005', 307);
  const led = first.parentOf('13900000006', 306);
  const { start_time } = await ada.card();
  const [day] = start_time.split(' ') as [string];
  goTo(day, '10:00');

  for (const one of [ada, waiting, led]) await one.pay();
  // matches/lead names no match and acts on the chosen one, so the choice has to come first.
  await first.press('matches/choose', { match: '3061' });
  await first.press('matches/lead', { on: 'true' });
  await ada.play();
  await led.play();
  await first.press('matches/end', { match: '3071' });
  expect(await late.card()).toMatchObject({ is_over: 1 });
  expect(await late.order()).toMatchObject({ msg: '比赛已结束', data: null });
  expect((await late.unlock(await first.desk('events?code=307'))).msg).toBe('比赛已结束');
  // Without this wait, the restart could load a state that lacks the last changes.
  await first.saved();

  const next = await restart();
  const again = next.parentOf('13900000002', 307);
  const isIn = async (one: typeof again) => (await one.card()).jiaofei_status;
  const { addDays } = await import('../dates.ts');
  // At 03:00 the pupil is still signed up and the event is over; by 05:00 both have been reset for
  // the next date.
  goTo(addDays(day, 1), '03:00');
  expect([await isIn(again), (await again.card()).is_over], 'the day ends at four').toEqual([1, 1]);
  goTo(addDays(day, 1), '05:00');
  expect(await again.card()).toMatchObject({ jiaofei_status: 0, is_over: 0 });
  expect(await isIn(next.parentOf('13900000004', 307)), 'the pupil has paid but not played').toBe(1);

  const { event } = await again.ask('getMyEventEntry', undefined);
  expect(event?.id, 'the home page does not show the old sign-up').not.toBe(307);

  await again.pay();
  // Orders come newest first, so the second one is the payment for the previous date.
  const [, older] = await again.ask('getOrderList', { page: 1, limit: 10, order_status: '1' });
  await again.ask('applyRefund', { order_id: older!.id, refund_desc: '生病了' });
  await next.press('shop/grant', { order: String(older!.id) });
  expect(await isIn(again), 'the refund was for the previous date').toBe(1);
  await again.play();
  const [row] = await again.track();
  expect(row!.user_match_list!.map(({ match_name, time }) => [match_name, time])).toEqual([
    ['积分闯关赛', `${day} 10:00`],
    ['积分闯关赛', `${addDays(day, 1)} 05:00`],
  ]);

  expect(await isIn(next.parentOf('13900000006', 306))).toBe(1);
  await next.press('matches/choose', { match: '3061' });
  // An event led by an organiser does not move on by itself: the desk shows a notice beside the
  // match that is still running, until matches/afresh is pressed. In the pattern, [^]* also spans
  // line breaks.
  expect(await next.desk('matches')).toMatch(/日期已到下一场[^]*3061 .*: 进行中/);
  await next.press('matches/afresh', { match: '3061' });
  expect(await next.desk('matches')).not.toContain('日期已到下一场');
});

test('an event with a fixed date ends with it, and only an organiser can hold it later', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const { parentOf, press, desk, choose, fix } = await restart();
  const [ada, ben, cleo] = ['13900000002', '13900000004', '13900000005'].map((phone) => parentOf(phone, 309));
  fix(309, '2027-03-20');
  goTo('2027-03-20', '10:00');
  await ada!.pay();
  await ada!.play();
  // The order is placed in time but left unpaid; its payment comes after the event has ended.
  const { pay_params } = (await ben!.order()).data;

  goTo('2027-03-21', '09:00');
  const results = await ada!.track();
  expect(results).toHaveLength(1);
  // Asked twice, because the first request after the date could be the one that closes the event,
  // and the second must not begin it again.
  for (let request = 0; request < 2; request++) expect(await cleo!.card()).toMatchObject({ is_over: 1 });
  expect(await cleo!.order()).toMatchObject({ msg: '比赛已结束', data: null });
  expect((await cleo!.unlock(await desk('events?code=309'))).msg).toBe('比赛已结束');
  choose({ order: pay_params, choice: 'pay' }); // the payment app was open since the day before
  const { match_info, game_list } = await ben!.ask('getAjaxMatchInfo', { match_id: 3091 });
  expect([match_info.status, game_list.flatMap(({ test_wordlist }) => test_wordlist)]).toEqual([2, []]);
  const [{ id: order_id } = { id: 0 }] = await ben!.ask('getOrderList', { page: 1, limit: 10 });
  await ben!.ask('applyRefund', { order_id, refund_desc: '没有参加' });
  expect((await press('matches/start', { match: '3091' })).body).toContain('由我来开赛');

  await press('matches/choose', { match: '3091' });
  await press('matches/lead', { on: 'true' });
  await cleo!.pay();
  await cleo!.play();
  // Giving up the lead closes the event again, since its date is past, but the results of both
  // sessions stay.
  await press('matches/lead', { on: 'false' });
  expect(await cleo!.card()).toMatchObject({ is_over: 1 });
  expect(await ada!.track()).toEqual(results);
  expect(await desk('matches?ranking=3091')).toMatch(/陈子涵[^]*刘欣怡|刘欣怡[^]*陈子涵/);
});

test('an event keeps its results when it is moved, and begins again after the new date', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const { parentOf, fix, desk } = await restart();
  const ada = parentOf('13900000002', 310);
  const isRanked = async () => {
    await ada.card();
    return (await desk('matches?ranking=3101')).includes('陈子涵');
  };
  fix(310, '2027-04-17');
  goTo('2027-04-10', '10:00');
  await ada.pay();
  await ada.play(); // without an organiser, pupils can play before the date
  // The results must outlast both moves. On the 20th the first date has passed but the new one has
  // not; on the 22nd the date brought forward to the 21st has passed too, but nothing follows it.
  fix(310, '2027-04-24');
  await ada.card();
  goTo('2027-04-20', '10:00');
  expect(await isRanked(), 'the event is still to come').toBe(true);
  fix(310, '2027-04-21');
  await ada.card();
  goTo('2027-04-22', '10:00');
  expect(await isRanked(), 'there is no next date yet').toBe(true);
  // A coming date after one that has passed is what starts the event afresh: the old result leaves
  // the ranking and sign-up opens.
  fix(310, '2027-05-22');
  expect(await isRanked()).toBe(false);
  expect(await ada.card()).toMatchObject({ is_over: 0, jiaofei_status: 0 });
});
