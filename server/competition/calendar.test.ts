import { expect, onTestFinished, test, vi } from 'vitest';
import type { EventTrackItem } from '../../contract/records/track.ts';

/** Loads the competitions, the shop and the tracks again, as after a restart of the server. */
async function restart() {
  vi.stubEnv('GAME_SPEED', '3');
  vi.resetModules();
  const { saved } = await import('../store/index.ts');
  const { tryAreas } = await import('../http/testing.ts');
  const { competitionAreas } = await import('./index.ts');
  const { shopArea } = await import('../shop/handlers.ts');
  const { choose } = await import('../shop/company.ts');
  const { historyArea } = await import('../history/handlers.ts');
  const { pupil, press, desk } = tryAreas(...competitionAreas, shopArea, historyArea);

  function parentOf(phone: string, event_id: number) {
    const { ask, send } = pupil(phone);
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
        await ask('getAjaxMatchInfo', { match_id });
        await press('matches/start', { match: String(match_id) });
        const { game_list } = await ask('getAjaxMatchInfo', { match_id });
        await ask('ajax_jifen_start', { match_id });
        const set = game_list.map(({ id }) => ({ group_id: id, test_wordlist: [{ id: 1 }] }));
        await ask('subAjaxRoundInfo', { match_id, user_answer: JSON.stringify(set) });
      },
      track: async () => {
        const asked = { event_id, search_date: '', page: 1, limit: 10 };
        return (await ask('getCompetitionList', asked)).list as EventTrackItem[];
      },
    };
  }
  return { parentOf, press, desk, saved };
}

const goTo = (day: string, time: string) => vi.setSystemTime(new Date(`${day}T${time}+08:00`));

test('after its date an event begins again, unless an organiser leads it', async () => {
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
  await first.press('matches/choose', { match: '3061' });
  await first.press('matches/lead', { on: 'true' });
  await ada.play();
  await led.play();
  await first.press('matches/end', { match: '3071' });
  expect(await late.card()).toMatchObject({ is_over: 1 });
  expect(await late.order()).toMatchObject({ msg: '比赛已结束', data: null });
  expect((await late.unlock(await first.desk('events?code=307'))).msg).toBe('比赛已结束');
  await first.saved();

  const next = await restart();
  const again = next.parentOf('13900000002', 307);
  const isIn = async (one: typeof again) => (await one.card()).jiaofei_status;
  const { addDays } = await import('../dates.ts');
  goTo(addDays(day, 1), '03:00');
  expect([await isIn(again), (await again.card()).is_over], 'the day ends at four').toEqual([1, 1]);
  goTo(addDays(day, 1), '05:00');
  expect(await again.card()).toMatchObject({ jiaofei_status: 0, is_over: 0 });
  expect(await isIn(next.parentOf('13900000004', 307)), 'the pupil has paid but not played').toBe(1);

  const { event } = await again.ask('getMyEventEntry', undefined);
  expect(event?.id, 'the home page does not show the old sign-up').not.toBe(307);

  await again.pay();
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
  expect(await next.desk('matches')).toMatch(/日期已到下一场[^]*3061 .*: 进行中/);
  await next.press('matches/afresh', { match: '3061' });
  expect(await next.desk('matches')).not.toContain('日期已到下一场');
});
