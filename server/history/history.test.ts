import { expect, test, vi } from 'vitest';
import type { PointRecord } from '../../contract/records/account.ts';

const match_id = 3051;

/** Restarts the server, and logs in one of its pupils. */
async function restart() {
  vi.resetModules();
  const { saved, KeptMap } = await import('../store/index.ts');
  const { findAccount, openSession } = await import('../accounts/accounts.ts');
  const { tryAreas } = await import('../http/testing.ts');
  const { matchArea } = await import('../competition/matchArea.ts');
  const { levelArea } = await import('../levels/handlers.ts');
  const { call, press } = tryAreas(matchArea, levelArea);
  const pupil = findAccount('13900000006')!;
  const { token } = openSession(pupil);

  /** Answers the first word of the match and then stops. */
  async function answerOne() {
    const { game_list } = (await call('ajax_match_info', { match_id }, token)).data;
    const { group_id = 0, test_wordlist } = game_list[0]!;
    await call('ajax_start', { group_id }, token);
    const submit_answer = test_wordlist[0]!.word;
    const answer = {
      current_index: 0,
      current_time: 9,
      submit_answer,
      ok_status: 1,
      submit_time: 0,
    } as const;
    await call('ajax_submit', { group_id, ...answer }, token);
  }
  const level = async () => (await call('getLevelData', undefined, token)).data.my_level.current;
  const records = async (page = 1) =>
    ((await call('user_point_record', { page, limit: 2 }, token)).data as { items: PointRecord[] }).items;
  return { id: pupil.info.id, answerOne, level, records, press, saved, KeptMap };
}

test('a player keeps the points of earlier runs when a match starts again, and each run has its own time', async () => {
  const { answerOne, level, records, press, saved, KeptMap, id } = await restart();
  for (const points of [2, 4, 6]) {
    await press('matches/afresh', { match: String(match_id) });
    await press('matches/start', { match: String(match_id) });
    await answerOne();
    expect(await level()).toBe(points);
  }
  const all = [...(await records()), ...(await records(2))];
  const row = { name: '每周限时拼词赛 晋级挑战赛', point: 2, create_time: expect.stringMatching(/^\d{4}-/) };
  expect(all).toMatchObject([row, row, row]);
  expect(new Set(all.map((record) => record.id)).size).toBe(3);

  // An entry as earlier versions have stored it.
  const { allEntries } = await import('../competition/entries.ts');
  const { id: _, match, ...entry } = allEntries(id)[0]!;
  new KeptMap<number, object>(['match entries', match]).set(id, entry);
  await saved();
  expect(await (await restart()).level()).toBe(8);
  await saved();
  expect(await (await restart()).level()).toBe(8);
});
