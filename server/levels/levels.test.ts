import { expect, test } from 'vitest';
import type { GameMode } from '../../contract/rooms.ts';
import { createAccount, openSession } from '../accounts/accounts.ts';
import { aiGameArea } from '../competition/aiGames.ts';
import { games } from '../games/catalog.ts';
import { commonSources } from '../games/sources.ts';
import { tryAreas } from '../http/testing.ts';
import { playable } from '../rooms/games/index.ts';
import { openRoom } from '../rooms/rooms.ts';
import { KeptMap, saved } from '../store/index.ts';
import { levelArea } from './handlers.ts';
import { levelInfo } from './levels.ts';

test.each([
  [0, 'LEVEL.1', { max: 50, diff: 50, current_progress: 0 }],
  [49, 'LEVEL.1', { max: 50, diff: 1, current_progress: 98 }],
  [50, 'LEVEL.2', { max: 200, diff: 150, current_progress: 0 }],
  [9999, 'LEVEL.6', { max: 9999, diff: 0, current_progress: 100 }],
])('%i points are enough for %s', (points, level_label, rest) => {
  const { my_level, list } = levelInfo(points);
  expect(my_level).toMatchObject({ level_label, current: points, ...rest });
  expect(list.filter(({ is_current }) => is_current)).toMatchObject([{ level_label }]);
});

test('a stored game of an unknown kind does not affect other points, and stays stored', async () => {
  const { info } = createAccount('15600000003');
  const game = { id: 1, alias: 'gone', status: 2, seconds: 9, questions: [], answers: [] };
  const known = { ...game, alias: 'jspc', answers: [{ index: 0, text: 'cat', isRight: true, left: 1 }] };
  new KeptMap<number, object>(['AI games', info.id]).set(1, { game });
  new KeptMap<number, object>(['entries', info.id]).set(1, { id: 1, match: 3051, games: [game, known] });
  await saved();

  const { call } = tryAreas(levelArea);
  const { data } = await call('getLevelData', undefined, openSession({ info }).token);
  expect(data.my_level.current).toBe(2);
  expect(new KeptMap(['AI games', info.id]).get(1)).toEqual({ game });
});

test('matches, practice and games for one player all count', async () => {
  const { info } = createAccount('15600000002');
  const { token } = openSession({ info });
  const { call } = tryAreas(levelArea, aiGameArea);
  const points = async () => (await call('getLevelData', undefined, token)).data.my_level.current;
  expect(await points()).toBe(0);

  for (const mode of ['拼词竞技|联机模式', '拼词竞技|训练模式'] satisfies GameMode[]) {
    const [source] = commonSources('pcjj');
    const room = openRoom({ game: games[0]!, rules: playable.pcjj, mode, peopleNum: 2, source: source! });
    const entry = { id: 1, user_id: info.id, username: '', point: 3 };
    room.finish(['#比赛结束#'], {}, { ranking: [entry, { ...entry, user_id: 0, point: 1 }] });
  }
  expect(await points()).toBe(6);

  const request = { game_id: 101, test_word_num: 5, ciku_ids: '3171' };
  const made = (await call('createAiGameTestRoom', request as never, token)).data;
  const [game] = made.game_list;
  const user_game_id = game!.id;
  await call('ajax_ai_game_53_start', { user_game_id } as never, token);
  const answer = {
    current_index: 0,
    submit_answer: game!.test_wordlist[0]!.word,
    ok_status: 1,
    current_time: 9,
    submit_time: 0,
  };
  await call('ajax_ai_game_53_submit', { user_game_id, ...answer } as never, token);
  expect(await points()).toBe(8);
  expect((await call('user_center', undefined, token)).data).toMatchObject({ points: 8, bonus: 0 });
});
