import { afterEach, expect, test, vi } from 'vitest';
import type { AnswerRow } from '../../contract/records/results.ts';
import type { MatchGame } from '../../contract/records/stage.ts';
import type { EventTrackItem, EventTrackQuery, TrainingTrackItem } from '../../contract/records/track.ts';
import { aiGameArea } from '../competition/aiGames.ts';
import { matchArea } from '../competition/matchArea.ts';
import { dateOf, momentOf } from '../dates.ts';
import { tryAreas } from '../http/testing.ts';
import { layDemoHistory } from './demo.ts';
import { historyArea } from './handlers.ts';
import { countRight } from './training.ts';

afterEach(() => vi.useRealTimers());

const server = tryAreas(historyArea, matchArea, aiGameArea);
layDemoHistory();
const library = {
  ciku_ids: '3171',
  ciku_type: 'other',
  ciku_ratings: '',
  zubieName: '',
  zubieEnName: '',
} as const;

function pupil(phone: string) {
  const { send, ask } = server.pupil(phone);
  const everything: EventTrackQuery = { event_id: '', search_date: '', page: 1, limit: 10 };
  return {
    send,
    ask,
    events: async (query: Partial<EventTrackQuery> = {}) =>
      (await ask('getCompetitionList', { ...everything, ...query })).list,
    training: (game_id: number | null = null, search_date: string | null = null) =>
      ask('ajax_train_track_list', { page: 1, limit: 10, game_id, search_date }),
  };
}

test('the event track has more than one page, and can be searched by event, month and place', async () => {
  const { ask, events } = pupil('13900000001');
  const [first, second] = [await events(), await events({ page: 2 })];
  expect([first.length, second.length]).toEqual([10, 2]);
  const [latest] = first as [EventTrackItem];
  expect(await events({ event_id: latest.id })).toEqual([latest]);
  expect(await events({ search_date: latest.time.slice(0, 7) })).toContainEqual(latest);
  expect(await events({ search_date: '2023-01' })).toEqual([]);

  const names = (rows: EventTrackItem[]) => rows.map(({ name }) => name);
  const inProvince = names(await events({ province_code: '440000', city_code: '' }));
  expect(inProvince).toEqual(names(await events({ province_code: '', city_code: '440300' })));
  expect(inProvince).toEqual(['南山书城拼词巡回赛', '深圳湾亲子拼词赛', '书城周末拼词赛']);

  const [best] = latest.user_match_list!.toSorted((one, two) => two.point - one.point);
  const summary = await ask('getCompetitionLatestInfo');
  expect(summary).toMatchObject({ name: latest.name, event_detail_data: { total_point: best!.point } });
  const result = await ask('ajax_event_tour_detail', { user_match_id: best!.id });
  const earned = result.user_game_list.flatMap(({ user_answer }) =>
    user_answer.map(({ ok_status, point }) => ok_status * point),
  );
  expect(earned.reduce((sum, point) => sum + point, 0)).toBe(result.user_match_info.point);
  expect(result).toMatchObject({
    user_info: { username: '林小雨', grade: '三' },
    user_match_info: { point: best!.point, ranking: expect.any(Number) },
  });
});

test('the tracks contain no game that the player can still continue', async () => {
  const { send, ask, events, training } = pupil('13900000005');
  const match_id = 3051;
  await server.press('matches/start', { match: String(match_id) });
  const { game_list } = await ask('ajax_match_info', { match_id });
  const rooms = game_list.map(({ group_id = 0 }) => group_id);
  await ask('ajax_start', { group_id: rooms[0]! });
  expect(await events()).toEqual([]);
  await server.press('matches/end', { match: String(match_id) });
  expect(await events(), 'the player may finish the game').toEqual([]);
  await server.press('matches/start', { match: String(match_id) });
  for (const group_id of rooms) await ask('ajax_end', { group_id });
  const [event] = (await events()) as [EventTrackItem];
  expect(event).toMatchObject({
    id: 305,
    name: '每周限时拼词赛',
    time: expect.stringContaining(dateOf(Date.now())),
  });

  const request = { ...library, game_id: 111, test_word_num: 5 };
  const [game] = (await ask('createAiGameTestRoom', request)).game_list as [MatchGame];
  const user_game_id = game.id;
  await ask('ajax_ai_game_53_start', { user_game_id });
  expect(await training()).toEqual([]);
  expect(await send('ajax_game_train_detail', { user_game_id, type: 1 })).toMatchObject({ data: null });
  await ask('ajax_ai_game_53_end', { user_game_id });
  expect(await training()).toMatchObject([{ id: user_game_id, type: 1, game_name: '看词选图练习' }]);
  const detail = await ask('ajax_game_train_detail', { user_game_id, type: 1 });
  expect(detail.event_detail_data).toMatchObject({
    total_question_num: 5,
    answer_success_num: 0,
    total_point: 0,
  });

  const stranger = pupil('13900000006');
  const own = event.user_match_list![0]!.id;
  expect(await stranger.send('ajax_event_tour_detail', { user_match_id: own })).toMatchObject({ data: null });
  expect(await stranger.send('ajax_game_train_detail', { user_game_id, type: 1 })).toMatchObject({
    data: null,
  });
});

test('words that the player has not seen do not count in games with one clock for all words', () => {
  const rowOf = (answer: string) => ({
    ok_status: Number(answer === 'right'),
    is_submit: Number(answer !== ''),
  });
  const user_answer = ['right', 'wrong', '', ''].map(rowOf) as AnswerRow[];
  const count = (game_alias: 'jspc' | 'cytz') =>
    countRight([{ game_alias, game_short_name: '', user_answer }]);
  expect(count('jspc')).toEqual({ total_question_num: 2, answer_success_num: 1, accuracy: 50 });
  expect(count('cytz')).toEqual({ total_question_num: 4, answer_success_num: 1, accuracy: 25 });
});

test('games played alone are listed under the room game of the same name', async () => {
  const { training } = pupil('13900000001');
  const names = new Set((await training(2)).map(({ game_name }) => game_name));
  expect(names).toEqual(new Set(['极速拼词训练', '极速拼词练习']));
  expect((await training(1)).map(({ game_alias }) => game_alias)).toEqual(['pcjj1']);
});

test('an unfinished game is in the track after some hours, and then accepts no more answers', async () => {
  const { ask, training } = pupil('13900000004');
  const request = { ...library, game_id: 102, test_word_num: 3 };
  const [game] = (await ask('createAiGameTestRoom', request)).game_list as [MatchGame];
  const answer = (place: number) =>
    ask('ajax_ai_game_53_submit', {
      user_game_id: game.id,
      current_index: place,
      current_time: 5,
      submit_answer: game.test_wordlist[place]!.word,
      ok_status: 1,
      submit_time: 0,
    });
  await ask('ajax_ai_game_53_start', { user_game_id: game.id });
  await answer(0);
  expect(await training()).toEqual([]);

  const begun = new Date();
  vi.useFakeTimers({ toFake: ['Date'], now: begun.getTime() + 3 * 3600_000 });
  const [row] = (await training()) as [TrainingTrackItem];
  expect(row.time).toBe(momentOf(begun.getTime()));
  const rightAnswers = async () =>
    (await ask('ajax_game_train_detail', { user_game_id: row.id, type: 1 })).event_detail_data
      .answer_success_num;
  expect(await rightAnswers()).toBe(1);
  await answer(1);
  expect(await rightAnswers()).toBe(1);
});
