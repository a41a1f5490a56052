import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { createAccount } from '../accounts/accounts.ts';
import { codeArea } from '../codes/handlers.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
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
  createAccount(phone, { username: name, grade: '3', info_completed: 1 });
  const { ask, send } = pupil(phone);
  return {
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
  for (const one of all) await one.playFirst();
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
