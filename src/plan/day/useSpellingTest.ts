import { computed, ref } from 'vue';
import type {
  PlanAnswer,
  PlanClass,
  PlanProgress,
  PlanResult,
  PlanType,
  TestOutcome,
} from '@contract/records/plan.ts';
import type { BookWord } from '@contract/records/word.ts';
import { pageEvents } from '@/core/events.ts';
import { $http, quietly } from '@/core/http.ts';
import { $globalData } from '@/core/settings.ts';
import { ownWork } from '@/core/stored.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { readJson, usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { progressKey, readProgress } from '../planTest.ts';
import { isSpelt } from '../spelling.ts';

const secondsForWord = 60;
const pauseBetweenWords = 500;
const refusedForGood = 239;

/** The storage key under which a finished test leaves its result for the result page. */
export const resultKey = 'endResultData';

/**
 * A spelling test, from its first open word to its result. Each answer is stored on the device at once, so that a test
 * that was left or reloaded goes on with the next word.
 */
export function useSpellingTest(onWord: (word: BookWord) => void) {
  const { query, visible, redirect, back } = usePage();
  const { zinPlanLogId, dayId = '', wordReview } = query;
  const planType: PlanType = query.planType === 'review' ? 'review' : 'clock';
  const planClass = query.planClass as PlanClass | undefined;
  const key = progressKey({ planType, zinPlanLogId, dayId, planClass });

  const progress = readProgress(key);
  const words = progress?.planWordListData ?? readJson<BookWord[]>($globalData.wordListJson) ?? [];
  const answers: PlanAnswer[] = progress?.answerarray ?? [];
  const testId = progress?.testId ?? `${Date.now()}-${Math.random().toString(36).slice(2)}`;

  const index = ref(Math.min(answers.length, Math.max(0, words.length - 1)));
  const word = computed(() => words[index.value]);
  const typed = ref('');
  const secondsLeft = ref(secondsForWord);
  const isOpen = ref(false);
  const verdict = ref<'success' | 'error'>();
  /** The right spelling of a word that the pupil did not know. */
  const correction = ref('');

  const { after, every } = useTimers();
  let stopClock: Stop | undefined;

  function tick() {
    if (!visible.value) return;
    secondsLeft.value--;
    if (secondsLeft.value === 0) answer('timeout');
  }

  function begin() {
    typed.value = '';
    verdict.value = undefined;
    secondsLeft.value = secondsForWord;
    isOpen.value = true;
    stopClock = every(1000, tick);
    onWord(word.value!);
  }

  function answer(kind: 'normal' | 'pass' | 'timeout') {
    if (!isOpen.value) return;
    isOpen.value = false;
    stopClock?.();
    const { id, spell, errorWordId, isErrorWord } = word.value!;
    const userSpell = kind === 'normal' ? typed.value : '';
    const isRight = isSpelt(spell, userSpell);
    answers[index.value] = {
      wordId: id,
      spell,
      id: errorWordId,
      isErrorWord,
      isCorrect: isRight ? 0 : 1,
      userSpell,
    };
    const left: PlanProgress = {
      planWordListData: words,
      zinPlanLogId,
      zinPlanIndex: index.value + 1,
      answerarray: answers,
      testId,
    };
    ownWork.set(key, left);

    if (kind !== 'pass') verdict.value = isRight ? 'success' : 'error';
    if (isRight || kind === 'pass') goOn();
    else correction.value = spell;
  }

  function goOn() {
    correction.value = '';
    after(pauseBetweenWords, () => {
      if (index.value + 1 === words.length) return void upload();
      index.value++;
      begin();
    });
  }

  /** True when the day has been punched. If only the request for the result fails, the day is not punched again. */
  let isPunched = false;

  async function send(): Promise<{ code: number; msg: string; data: TestOutcome | null }> {
    const [right, wrong] = [0, 1].map((kind) => answers.filter(({ isCorrect }) => isCorrect === kind));
    const idsOf = (list: PlanAnswer[] = []) => list.map(({ wordId }) => wordId);
    const spellingsOf = (list: PlanAnswer[] = []) => list.map(({ spell }) => spell);
    if (planClass === 'training') {
      const sheet = { error_words: spellingsOf(wrong), correct_words: spellingsOf(right), testId };
      return $http.ajax_review_word_submit(sheet);
    }
    if (planType === 'review')
      return $http.reviewErrWord({ errorWordIds: idsOf(wrong), successWordIds: idsOf(right), testId });
    if (!isPunched) {
      const reply = await $http.punchClockSubmit({
        record: JSON.stringify(answers),
        id: dayId,
        errorWordIds: idsOf(wrong),
        punchClockWordIds: idsOf(right),
        replacement: wordReview === 'fillCard',
      });
      if (reply.code !== 200) return reply;
      isPunched = true;
    }
    return $http.getPnchClockLog({ id: dayId });
  }

  /** Ends a test that cannot count any more, however often the pupil tries. */
  async function giveUp(text: string) {
    isOpen.value = false;
    stopClock?.();
    await askModal({ title: '提示', text, confirm: '好的' });
    if (dayId) pageEvents.emit('planDayDone', dayId);
    return back();
  }

  /** The day may have been punched on another device since this one loaded the words. */
  async function checkDay() {
    const day = await quietly(() => $http.getZinPlanLogInfo({ id: dayId })).catch(() => undefined);
    const isUploading = answers.length === words.length; // the record may be that of this test
    if (day?.data?.record && visible.value && !isUploading) await giveUp('这一天已经打过卡了。');
  }

  async function upload(): Promise<unknown> {
    const lost = { code: 0, msg: '网络中断', data: null };
    const { code, msg, data } = await loadingWhile(send(), '保存中...').catch(() => lost);
    if (code === 200 && data) {
      const result: PlanResult = {
        resultData: data,
        dayId: dayId || undefined,
        answerData: answers,
        zinPlanLogId,
        planType,
        planClass: planClass === 'training' ? planClass : undefined,
      };
      ownWork.set(resultKey, result);
      return redirect('/pages/planZin/wordClockAnwsereEndResult');
    }
    // The day was punched on another device meanwhile, or it is over.
    if (code === refusedForGood) return giveUp(msg);
    const isWanted = await askModal({
      title: '提示',
      text: `${planType === 'clock' ? '打卡' : '复习'}结果上传过程中${msg}，是否重新上传成绩？`,
      confirm: '重新上传',
      cancel: '取消上传',
    });
    return isWanted ? upload() : back();
  }

  // When all words have answers, only the upload is left to do.
  if (words.length > 0) {
    if (answers.length < words.length) {
      begin();
      if (dayId) void checkDay();
    } else void upload();
  }

  return {
    words,
    index,
    word,
    typed,
    secondsLeft,
    /** True while the word waits for its answer. */
    isOpen,
    verdict,
    correction,
    planClass,
    answer,
    goOn,
    leave(isKept: boolean) {
      if (!isKept) ownWork.remove(key);
      void back();
    },
  };
}
