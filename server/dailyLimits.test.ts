import { afterEach, expect, test, vi } from 'vitest';
import type { RequestOf } from '../contract/index.ts';
import { aiGameArea } from './competition/aiGames.ts';
import { takeRound } from './dailyLimits.ts';
import { tryAreas } from './http/testing.ts';
import { learningArea } from './learning/handlers.ts';
import { units } from './learning/course.ts';
import { numberOf } from './words/record.ts';

const { pupil } = tryAreas(aiGameArea, learningArea);
afterEach(() => void vi.useRealTimers());

test('games and lessons are limited for each pupil and day', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-01T12:00+08:00') });
  const { id, send } = pupil('13900000001');
  const [unit] = units.values();
  const game: RequestOf<'createAiGameTestRoom'> = {
    game_id: 101,
    test_word_num: 5,
    ciku_ids: '3171',
    ciku_type: 'other',
    ciku_ratings: '',
    zubieName: '',
    zubieEnName: '',
  };
  const lesson = { unit_id: unit!.id, word_id: numberOf(unit!.words[0]!.spelling) };
  const begin = async (ask = send) => [
    (await ask('createAiGameTestRoom', game)).msg,
    (await ask('startCardTraining', lesson)).msg,
  ];
  takeRound(id, 4998);
  expect(await begin()).toEqual(['', '']);
  const enough = '今天玩得太多了，休息一下，明天再来吧';
  expect(await begin()).toEqual([enough, enough]);
  expect(await begin(pupil('13900000002').send)).toEqual(['', '']);
  vi.setSystemTime(new Date('2027-03-02T00:00+08:00'));
  expect(await begin()).toEqual(['', '']);
});
