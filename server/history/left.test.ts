import { expect, onTestFinished, test, vi } from 'vitest';
import type { MatchGame } from '../../contract/records/stage.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { aiGameArea } from '../competition/aiGames.ts';
import { tryAreas } from '../http/testing.ts';
import { wordBook } from '../notebook/notebook.ts';
import { historyArea } from './handlers.ts';

const { call } = tryAreas(aiGameArea, historyArea);

test('a misspelt word is in the word book when its unfinished game can no longer be continued', async () => {
  const pupil = findAccount('13900000006')!;
  const { token } = openSession(pupil);
  const library = {
    ciku_ids: '3172',
    ciku_type: 'other',
    ciku_ratings: '',
    zubieName: '',
    zubieEnName: '',
  } as const;
  const { data } = await call('createAiGameTestRoom', { game_id: 103, test_word_num: 6, ...library }, token);
  const [{ id: user_game_id, test_wordlist }] = data.game_list as [MatchGame];
  const [missed, unanswered] = test_wordlist.map(({ word }) => word);
  await call('ajax_ai_game_53_start', { user_game_id }, token);
  const answer = {
    current_index: 0,
    current_time: 9,
    submit_answer: 'zz',
    ok_status: 0,
    submit_time: 0,
  } as const;
  await call('ajax_ai_game_53_submit', { user_game_id, ...answer }, token);

  const book = () => wordBook(pupil.info.id).filter(({ word }) => word === missed || word === unanswered);
  expect(book()).toEqual([]);
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 31 * 60_000 });
  onTestFinished(() => void vi.useRealTimers());
  expect(book()).toEqual([{ word: missed, isMastered: false }]);
});
