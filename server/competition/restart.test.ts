import { expect, test, vi } from 'vitest';

/** Loads the competitions again, as after a restart of the server. */
async function restart() {
  vi.stubEnv('GAME_SPEED', '3');
  vi.resetModules();
  const { saved } = await import('../store/index.ts');
  const { findAccount, openSession } = await import('../accounts/accounts.ts');
  const { tryAreas } = await import('../http/testing.ts');
  const { competitionAreas } = await import('./index.ts');
  const trial = tryAreas(...competitionAreas);
  return { ...trial, saved, login: () => openSession(findAccount('13900000001')!).token };
}

test('a pupil loses nothing by a restart during a stage', async () => {
  const match_id = 3051;
  const before = await restart();
  const token = before.login();
  const info = async ({ call }: typeof before) => (await call('ajax_match_info', { match_id }, token)).data;
  const [game] = (await info(before)).game_list;
  const group_id = game!.group_id!;
  await before.press('matches/start', { match: String(match_id) });
  await before.call('ajax_start', { group_id }, token);
  const answer = {
    group_id,
    submit_answer: game!.test_wordlist[0]!.word,
    ok_status: 1,
    submit_time: 0,
  } as const;
  await before.call('ajax_submit', { ...answer, current_index: 0, current_time: 97 }, token);

  const lock = { event_id: 304, phone: '13900000004', client_device_id: '1' };
  const { session_token } = (await before.call('matchClientLock', lock, token)).data;
  const entryCode = await before.desk('events?code=304');
  await before.call('unlockCodeProduct', { ticket_no: entryCode, invite_no: 'YQ304' }, token);
  await before.saved();

  const after = await restart();
  const resumed = await info(after);
  expect(resumed.match_info.status).toBe(1);
  expect(resumed.game_list[0]).toEqual({
    ...game,
    status: 1,
    current_index: 1,
    current_time: expect.closeTo(117, -1),
  });
  const next = { ...answer, current_index: 1, current_time: 90, submit_answer: game!.test_wordlist[1]!.word };
  expect((await after.call('ajax_submit', next, token)).code).toBe(200);
  const { data } = await after.call('getSeriesEventInfo', { event_id: 304, session_token }, token);
  expect(data.jiaofei_status).toBe(1);
  const again = (await after.call('matchClientLock', lock, token)).data;
  expect(again.session_token, "the key of the answers on the player's device").toBe(session_token);
  expect(await after.desk('events?code=304')).not.toBe(entryCode);
});
