/*
 * Tests the state of the word card without rendering it. The page module is replaced by `page`,
 * and the handler given to `onShow` is kept in `show`, so a test can bring the card back to the
 * front by hand. `open` has to set the query before it creates the card, which reads it once. Each
 * test gets its own effect scope, and the spied requests answer for a unit of 12 words.
 */
import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ListedWord, WordCardDetail } from '@contract/records/learning.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { useWordCard, type WordCard } from './useWordCard.ts';

let show: () => void;
const page = {
  query: {} as Record<string, string>,
  visible: { value: true },
  remember: vi.fn(),
  forget: vi.fn(),
  open: vi.fn(),
};
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  // `vi.mock` is hoisted above the declaration of `page`, so `page` may be read only when the card
  // calls `usePage`.
  usePage: () => page,
  onShow: (handler: () => void) => (show = handler),
}));

const reply = <Data>(data: Data, code = 200, msg = '') => ({ code, msg, data });
const settle = () => vi.advanceTimersByTimeAsync(0);

let scope: EffectScope;
let card: WordCard;
const detail = vi.spyOn($http, 'getWordDetail');
const assess = vi.spyOn($http, 'saveSelfAssessment');

async function open(query: Record<string, string>) {
  page.query = query;
  card = scope.run(() => useWordCard({ onTurn: () => undefined }))!;
  show();
  await settle();
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  scope = effectScope();
  stored.set('USER_INFO', { id: 1 } as UserInfo);
  stored.remove('PENDING_NEXT_WORD');
  detail.mockImplementation(async ({ word_id }) => reply({ wordId: word_id } as WordCardDetail));
  vi.spyOn($http, 'unitDetail').mockResolvedValue(reply({ level_count: 0, word_count: 0, levels: [] }));
  vi.spyOn($http, 'unitWordCards').mockResolvedValue(
    reply({ wordCards: [{ wordId: 1 }, { wordId: 2 }] as ListedWord[], total: 12, count: 12 }),
  );
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

// The counter is the index plus one over the total: index 4 with the list's 12 gives 5/12, while
// `totalWords=9` takes the place of the list's total.
test.each([
  ['the first word of its unit, when it is told none', { unit_id: '3' }, false, 1, '1/12'],
  ['the word that it is told', { unit_id: '3', wordId: '5', index: '4' }, false, '5', '5/12'],
  ['not a word that was left behind earlier', { wordId: '5', index: '0', totalWords: '9' }, true, '5', '1/9'],
  [
    'the one that is handed over after a reload during the training',
    { wordId: '5', index: '0', totalWords: '9', isTraining: '1' },
    true,
    6,
    '2/9',
  ],
])('a card opens with %s', async (_, query, isLeft, wordId, counter) => {
  if (isLeft) stored.set('PENDING_NEXT_WORD', { wordId: 6, index: 1 });
  await open(query);
  expect([card.word?.wordId, card.counter]).toEqual([wordId, counter]);
  // The left word is taken out of the store even when it is ignored. Otherwise the `show` in
  // `open` would turn the card to word 6.
  expect(stored.get('PENDING_NEXT_WORD')).toBeUndefined();
});

test('the card turns to the next word when the training is over, and asks whether it is known', async () => {
  await open({ wordId: '5', index: '0', totalWords: '9' });
  assess.mockResolvedValueOnce(reply(null, 402, '请重试')).mockResolvedValue(reply(null));
  await card.assess('unsure');
  expect(card.isAsking, 'a refusal leaves the question').toBe(true);
  // Not awaited, so the next call comes while this one is being sent and is dropped. The two
  // requests counted are the refused one and this one.
  void card.assess('known');
  await card.assess('unsure');
  expect([card.isAsking, assess.mock.calls.length]).toEqual([false, 2]);

  stored.set('PENDING_NEXT_WORD', { wordId: 6, index: 1 });
  show();
  await settle();
  expect([card.word?.wordId, card.counter, card.isAsking]).toEqual([6, '2/9', true]);
  expect(page.remember).toHaveBeenLastCalledWith({ wordId: 6, index: 1 });
});
