/*
 * Runs the lesson composable against a faked page, faked requests and a faked clock. A test opens
 * a lesson in a fresh effect scope, answers through the returned object and moves the clock on. It
 * then reads the sent answers, the toast, the stored next word or the calls on the page. The paths
 * covered are a lost response, the move to the next word, and the end of a level or a unit.
 */
import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CardQuestion, ListedWord } from '@contract/records/learning.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { useLesson, type Lesson } from './useLesson.ts';

const page = {
  query: {} as Record<string, string>,
  visible: { value: true },
  open: vi.fn(),
  redirect: vi.fn(),
  back: vi.fn(),
  backTo: vi.fn(),
};
// Replaces just the access to the page and the show hook; the module's other exports stay real.
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  usePage: () => page,
  onShow: vi.fn(),
}));

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
/**
 * The async variant also lets promises settle, so wait(0) is enough for replies that are already
 * resolved.
 */
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
/**
 * A held answer or a failed request is tried again on the browser's online event. The second gives
 * the retry time to finish.
 */
const networkReturns = () => {
  dispatchEvent(new Event('online'));
  return wait(1);
};

const choice: CardQuestion = {
  question_id: 1,
  question_type: 'en_to_cn',
  payload: {
    stem: 'cat',
    options: ['猫', '狗'].map((value, key) => ({ key: String(key), value })),
    extra: {},
  },
};
const spelling: CardQuestion = {
  question_id: 2,
  question_type: 'spell_fill',
  payload: { extra: { mask: 'c_t' } },
};
const words = [7, 8].map((wordId) => ({ wordId, learningStatus: 'learned' }) as unknown as ListedWord);

let scope: EffectScope;
let lesson: Lesson;
const submit = vi.spyOn($http, 'submitCardTrainingAnswer');
const list = vi.spyOn($http, 'levelWordCards');
const sent = () => submit.mock.calls.map(([{ question_id, user_answer }]) => [question_id, user_answer]);
const verdict = (isRight: boolean, isLast = false) =>
  reply({
    is_correct: isRight ? (1 as const) : (0 as const),
    is_finished: isLast ? (1 as const) : (0 as const),
  });

async function open(query: Record<string, string>) {
  page.query = { wordId: '7', unit_id: '3', thesaurus_id: '5', ...query };
  // The scope owns the composable's effects, so stopping it in afterEach ends them before the next
  // test.
  lesson = scope.run(() => useLesson({ onOpen: () => undefined, onJudged: () => undefined }))!;
  await wait(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  page.backTo.mockResolvedValue(true);
  scope = effectScope();
  toastMessage.value = undefined;
  stored.remove('PENDING_NEXT_WORD');
  vi.spyOn($http, 'getWordDetail').mockResolvedValue(reply({} as never));
  vi.spyOn($http, 'startCardTraining').mockResolvedValue(
    reply({ session_id: 4, no_audio: false, questions: [choice, spelling] }),
  );
  list.mockResolvedValue(reply({ wordCards: words, word_count: 2, total: 2, unit_id: 3, level_no: 1 }));
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('an answer whose response was lost may count already, so the same answer is sent again', async () => {
  await open({});
  void lesson.submit();
  expect([submit.mock.calls.length, toastMessage.value?.text]).toEqual([0, '请选择答案']);

  submit.mockRejectedValueOnce(new Error('out of reach'));
  lesson.choose('1');
  void lesson.submit();
  // Comes while the first request is under way and must add none: the count below is the first try
  // plus the retry.
  void lesson.submit();
  await wait(0);
  // Must be ignored, because the server may already have counted '1'.
  lesson.choose('0');
  submit.mockResolvedValueOnce(verdict(false));
  await networkReturns();
  expect(sent()).toEqual([
    [1, '1'],
    [1, '1'],
  ]);
  expect([lesson.answer, lesson.verdict]).toEqual(['1', 'error']);

  await wait(1.5);
  // The mask 'c_t' has room for one letter: of x, a and y only x stays, "del" removes it, and a
  // completes the word.
  [...'xay'].forEach(lesson.type);
  lesson.type('del');
  lesson.type('a');
  expect(lesson.row?.cells.join('')).toBe('cat');
});

test('after the last question the card gets the next word, and a failed request announces no end', async () => {
  await open({ level_id: '9' });
  submit.mockResolvedValue(verdict(true, true));
  // Fails once; the repeated request gets the default reply of beforeEach.
  list.mockRejectedValueOnce(new Error('out of reach'));
  lesson.choose('0');
  void lesson.submit();
  await wait(1.5);
  expect([lesson.next.hasFailed, toastMessage.value, page.backTo.mock.calls]).toEqual([true, undefined, []]);
  await networkReturns();
  // Word 7 stands at index 0 of the list, so word 8 at index 1 follows.
  expect(stored.get('PENDING_NEXT_WORD')).toEqual({ wordId: 8, index: 1 });
  expect(page.backTo).toHaveBeenCalledExactlyOnceWith('/pages/dome2/vocabularyTraining/vocabularyDetail');
});

test.each([
  ['a level', { wordId: '8', level_id: '9' }, '本关单词训练完成', ['/pages/dome2/levelListNew'], false],
  ['a unit', { wordId: '8' }, '本单元单词训练完成', [], true],
])('after the last word of %s comes the map or the test', async (_, query, text, paths, canTest) => {
  // Word 8 is the last of the two, so no next word is found.
  vi.spyOn($http, 'unitWordCards').mockResolvedValue(reply({ wordCards: words, total: 2, count: 2 }));
  await open(query);
  submit.mockResolvedValue(verdict(true, true));
  lesson.choose('0');
  void lesson.submit();
  await wait(1.5);
  expect(toastMessage.value?.text).toBe(text);
  // A level goes back to the map, while a unit stays on the page and offers its test.
  expect(page.backTo.mock.calls.flat()).toEqual(paths);
  expect(lesson.canTest).toBe(canTest);
});
