import { expect, test, vi } from 'vitest';
import type { OperationName, RequestOf } from '../../contract/index.ts';
import type { Contest, Stage } from './contests.ts';

/** Starts the server. The events with the ids `past` have moved to the past ones, and each has a successor. */
async function start({ past = [] as number[] } = {}) {
  vi.stubEnv('GAME_SPEED', '3');
  vi.resetModules();
  const { contests, pastContests, stages, allStages } = await import('./contests.ts');
  for (const contest of contests.filter(({ id }) => past.includes(id))) {
    const next = { ...contest, id: contest.id + 100, inviteNo: '', pointCode: '', stages: [] as Stage[] };
    next.stages = contest.stages.map((stage) => ({ ...stage, id: stage.id + 1000, contest: next }));
    (contests as Contest[]).splice(contests.indexOf(contest), 1, next);
    (pastContests as Contest[]).push(contest);
    for (const { id } of contest.stages) stages.delete(id);
    for (const stage of next.stages) for (const map of [stages, allStages]) map.set(stage.id, stage);
  }
  const { tryAreas } = await import('../http/testing.ts');
  const { competitionAreas } = await import('./index.ts');
  const { finalsArea } = await import('../finals/handlers.ts');
  const { historyArea } = await import('../history/handlers.ts');
  const { levelArea } = await import('../levels/handlers.ts');
  const { shopArea } = await import('../shop/handlers.ts');
  const { choose } = await import('../shop/company.ts');
  const { saved } = await import('../store/index.ts');
  const server = tryAreas(...competitionAreas, finalsArea, historyArea, levelArea, shopArea);

  async function pay(phone: string) {
    const { pay_params } = await server.pupil(phone).ask('ajaxCreateGameOrder', order);
    choose({ order: pay_params, choice: 'pay' });
  }
  /** What a pupil has earned: the matches with their results, the points and the orders. */
  async function earned(phone: string) {
    const { ask } = server.pupil(phone);
    const { list } = await ask('getCompetitionList', { event_id: '', search_date: '', page: 1, limit: 10 });
    const matches = list.flatMap(({ id, user_match_list }) => user_match_list ?? [{ id }]);
    return {
      list,
      results: await Promise.all(
        matches.map(({ id }) => ask('ajax_event_tour_detail', { user_match_id: id })),
      ),
      points: (await ask('user_point_record', { page: 1, limit: 10 })).items,
      level: await ask('getLevelData', undefined),
      orders: await ask('getOrderList', { page: 1, limit: 10 }),
    };
  }
  return { ...server, pay, earned, saved };
}

const [ada, ben, cleo] = ['13900000002', '13900000003', '13900000004'] as const;
const order = {
  event_id: 307,
  product_flag: 'tavr_match_kelt_tour',
  invite_no: '',
  point_id: '',
  phone: '',
  pay_channel: 'wechat_app',
  request_no: '',
} as const;

test('a past event cannot be entered, and its players keep their results, points and refunds', async () => {
  const first = await start();
  const { ask } = first.pupil(ada);
  for (const phone of [ada, ben]) await first.pay(phone);
  for (const match of ['3071', '3072', '3051', '3411']) await first.press('matches/start', { match });
  const { game_list } = await ask('getAjaxMatchInfo', { match_id: 3071 });
  const set = game_list.map(({ id, test_wordlist }) => ({
    group_id: id,
    test_wordlist: test_wordlist.map((word) => ({ ...word, submit_answer: word.success_item, ok_status: 1 })),
  }));
  await ask('subAjaxRoundInfo', { match_id: 3071, user_answer: JSON.stringify(set) });

  // Cleo is in the middle of a game, and has checked in for a series.
  const player = first.pupil(cleo);
  const [game] = (await player.ask('ajax_match_info', { match_id: 3051 })).game_list;
  const group_id = game!.group_id!;
  const answer = { current_time: 9, ok_status: 1, submit_time: 0, group_id } as const;
  await player.ask('ajax_start', { group_id });
  const [{ word }] = game!.test_wordlist as [{ word: string }];
  await player.ask('ajax_submit', { ...answer, current_index: 0, submit_answer: word });
  const checkIn = { event_id: 341, phone: cleo, client_device_id: '' };
  const { session_token } = await player.ask('matchClientLock', checkIn);
  const before = await first.earned(ada);
  expect(before.points).toHaveLength(1);
  const ranking = await first.desk('matches?ranking=3071');
  expect(ranking).toContain('陈子涵');
  await first.saved();

  const next = await start({ past: [305, 307, 341] });
  expect(await next.earned(ada)).toEqual(before);
  expect(await next.desk('matches?ranking=3071')).toBe(ranking);
  const left = await next.earned(cleo);
  expect(left.list, 'the open match has ended').toMatchObject([{ id: 305, user_match_list: [{ point: 2 }] }]);

  const tries: { [Name in OperationName]?: RequestOf<Name> } = {
    getAjaxInfo: { event_id: 307 },
    getAjaxEventInfo: { event_id: 307 },
    getAjaxMatchInfo: { match_id: 3071 },
    ajax_match_info: { match_id: 3072 },
    getFinalMatchInfo: { match_id: 3073 },
    ajax_start: { group_id },
    ajax_submit: { ...answer, current_index: 1, submit_answer: '' },
    ajaxCreateGameOrder: order,
    addPointUser: { code: 'XY2307' },
    unlockCodeProduct: { ticket_no: '', invite_no: 'YQ307' },
    matchClientLock: checkIn,
    getSeriesAjaxMatchInfo: { match_id: 3411, session_token },
  };
  const { send } = next.pupil(cleo);
  for (const [name, data] of Object.entries(tries))
    expect([name, (await send(name as OperationName, data as never)).code]).not.toContain(200);
  expect((await next.pupil(ada).ask('getAjaxInfo', { event_id: 407 })).jiaofei_status).toBe(0);
  expect(await next.pupil(ada).ask('checkPointUser', { code: 'SD203' }), 'still a member').not.toBeNull();
  const practice = await next.pupil(ada).ask('ajax_match_info', { match_id: 662 });
  expect(practice.match_info, 'the match that the stage menu opens').toMatchObject({ id: 1662, status: 1 });

  const unplayed = next.pupil(ben);
  const [{ id: order_id } = { id: 0 }] = await unplayed.ask('getOrderList', { page: 1, limit: 10 });
  await unplayed.ask('applyRefund', { order_id, refund_desc: '没有参加' });
  await next.press('shop/grant', { order: String(order_id) });
  expect((await unplayed.ask('refundIndex', { order_id })).refund).toMatchObject({ refund_status: 1 });
});

test('the referee page can tell that no event has a final', async () => {
  vi.resetModules();
  const { isFinal, stages } = await import('./contests.ts');
  for (const stage of stages.values()) if (isFinal(stage)) stages.delete(stage.id);
  const { tryAreas } = await import('../http/testing.ts');
  const { finalsArea } = await import('../finals/handlers.ts');
  expect(JSON.parse(await tryAreas(finalsArea).desk('referee/state'))).toEqual({ choices: [] });
});
