import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { DrillKind } from '@contract/records/training.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import type { DrillOwner } from './kinds.ts';
import { useDrill, type Drill } from './useDrill.ts';

const page = {
  query: {} as Record<string, string>,
  visible: { value: true },
  back: vi.fn(),
  redirect: vi.fn(),
};
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  usePage: () => page,
  onShow: vi.fn(),
}));

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const question = (game_type: DrillKind, text: string, id: number) => ({
  game_id: id,
  game_type,
  game_name: '',
  game_en_name: '',
  question: text,
  word_info: { chinese_meaning: '书', english_meaning_audio: '', english_example_audio: '' },
});

let scope: EffectScope;
let drill: Drill;
const submit = vi.spyOn($http, 'submitGameAnswer');
const done = vi.spyOn($http, 'play_done');
const sent = () => submit.mock.calls.map(([{ game_id, answer, use_time }]) => [game_id, answer, use_time]);
const type = (letters: string) => [...letters].forEach(drill.type);

async function open(owner: DrillOwner, query: Record<string, string>) {
  page.query = { playId: '7', words: 'book', exec_type: '2', gameType: 'gamebywords', ...query };
  drill = scope.run(() => useDrill(owner, { onSend: () => undefined, onJudged: () => undefined }))!;
  await wait(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  page.back.mockResolvedValue(true);
  page.redirect.mockResolvedValue(true);
  scope = effectScope();
  const game_list = [question('spelling_word', '书', 1), question('fill_word', 'b_o_', 2)];
  vi.spyOn($http, 'createGameByWords').mockResolvedValue(reply({ game_list }));
  vi.spyOn($http, 'createFinalTest').mockResolvedValue(reply({ game_list, play_id: 9 }));
  submit.mockResolvedValue(reply({ is_correct: 1 }));
  done.mockResolvedValue(reply(null));
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('a question is sent once, however often the pupil taps, and the next one begins without an answer', async () => {
  await open('review', {});
  await wait(17);
  type('book');
  void drill.submit();
  void drill.submit({ isPass: true });
  await wait(1);
  type('x');
  void drill.submit();
  expect(sent()).toEqual([[1, 'book', 17]]);
  expect([drill.index, drill.verdict]).toEqual([0, 'success']);
  await wait(0.5);
  expect([drill.index, drill.verdict, drill.answer, drill.secondsLeft]).toEqual([1, undefined, '', 60]);

  type('okay');
  expect(drill.answer, 'there are two blanks').toBe('ok');
  drill.type('del');
  void drill.submit({ isPass: true });
  expect(sent()[1]).toEqual([2, '', 0]);
});

test('when the time is up the typed answer is sent, and a refused answer can be sent again', async () => {
  await open('review', {});
  type('bo');
  submit.mockResolvedValueOnce(reply({ is_correct: 0 }, 429));
  await wait(60);
  expect([drill.time, drill.isOpen]).toEqual(['0s', true]);
  void drill.submit();
  await wait(0);
  expect(sent()).toEqual([
    [1, 'bo', 60],
    [1, 'bo', 60],
  ]);
  expect(drill.verdict).toBe('success');
});

test('an answer without a response can only be sent again unchanged, and the next question is open again', async () => {
  await open('review', {});
  type('boo');
  submit
    .mockRejectedValueOnce(new Error('request:fail'))
    .mockResolvedValueOnce(reply({ is_correct: 0 }, 429));
  for (let times = 0; times < 2; times++) {
    await drill.submit({ isPass: times > 0 }).catch(() => undefined);
    type('k');
    expect([drill.isHeld, drill.answer]).toEqual([true, 'boo']);
  }
  void drill.submit();
  await wait(1.5);
  expect(sent()).toEqual(Array.from({ length: 3 }, () => [1, 'boo', 0]));
  type('ok');
  expect([drill.isHeld, drill.answer]).toEqual([false, 'ok']);
});

test('the first question of the course has ten extra seconds to look around', async () => {
  await open('element', {});
  await wait(9.9);
  expect(drill.time).toBe('60s');
  await wait(1.2);
  expect(drill.time).toBe('59s');
  await wait(6);
  void drill.submit();
  expect(sent(), 'they count as used').toEqual([[1, '', 17]]);
});

test.each([
  ['costs the time that it was away', 20, 12.5, 27],
  ['costs thirty seconds at most', 20, 50, 10],
  ['can end the question', 40, 45, 0],
  ['costs nothing while no clock runs', 0, 20, 60],
])('a lost network %s', async (_, before, away, left) => {
  await open(before ? 'review' : 'element', {});
  await wait(before);
  drill.onNetworkChange({ isConnected: false, networkType: 'none', disconnectDuration: 0 });
  await wait(away);
  expect(drill.secondsLeft).toBe(60 - before);
  drill.onNetworkChange({ isConnected: true, networkType: 'wifi', disconnectDuration: away });
  expect(drill.secondsLeft).toBe(left);
  expect(sent()).toEqual(left ? [] : [[1, '', 60]]);
});

const settlement = 'elementTrainSettlement';
test.each<[string, DrillOwner, Record<string, string>, number, string[]]>([
  ['one word', 'element', { exec_type: '1', currentWord: 'book' }, 1, ['book', 'back']],
  ['a group', 'element', {}, 2, ['done 7', 'playDone', 'back']],
  [
    'a final test',
    'element',
    { gameType: 'finaltest', level_id: '3', stageType: 'small' },
    2,
    ['done 9', `/pages/train/element/${settlement} {"level_id":"3","stageType":"small"}`],
  ],
  ['a review', 'review', {}, 2, ['done 7', 'playDone', `/pages/reviewTrain/${settlement} {"playId":"7"}`]],
])('after %s the page sends its events and leaves', async (_, owner, query, answers, expected) => {
  const log: string[] = [];
  scope.run(() => {
    pageEvents.use('dataFromPageB', ({ val }) => log.push(val));
    pageEvents.use('dataFromPageC', ({ message }) => log.push(message));
  });
  page.back.mockImplementation(async () => log.push('back') > 0);
  page.redirect.mockImplementation(async (path, params) => log.push(`${path} ${JSON.stringify(params)}`) > 0);
  done.mockImplementation(async ({ play_id }) => reply((log.push(`done ${play_id}`), null)));
  await open(owner, query);
  for (let count = 0; count < answers; count++) {
    void drill.submit();
    await wait(1.5);
  }
  expect(log).toEqual(expected);
});

test('a list that was finished before a reload is left at once', async () => {
  vi.mocked($http.createGameByWords).mockResolvedValue(reply({ game_list: [] }));
  await open('review', {});
  expect(page.redirect).toHaveBeenCalledExactlyOnceWith(
    `/pages/reviewTrain/${settlement}`,
    expect.objectContaining({ playId: '7' }),
  );
});

test('a play that could not be closed is closed at the next tap, without another answer', async () => {
  await open('element', {});
  void drill.submit();
  await wait(1.5);
  done.mockResolvedValueOnce(reply(null, 500));
  void drill.submit();
  await wait(1.5);
  expect(page.back).not.toHaveBeenCalled();
  void drill.submit();
  await wait(1.5);
  expect(page.back).toHaveBeenCalledOnce();
  expect(submit).toHaveBeenCalledTimes(2);
});
