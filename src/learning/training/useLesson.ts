/*
 * Drives one run of questions, the training of a word or a test, from the page's query to what
 * follows the last answer. Loading the questions sets the session and starts the series; `submit`
 * then hands `send` to the series, and an answer whose request failed is held for a second try.
 * After the last answer a test redirects to its result page. A training asks for the next word and
 * opens its card or, if there is none, leaves for the map or offers the unit test.
 */
import { computed, reactive, ref } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { AnswerVerdict, CardQuestion, QuestionSeries } from '@contract/records/learning.ts';
import { $http } from '@/core/http.ts';
import { typeKey } from '@/games/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { useSecondChance } from '@/widgets/loading/useSecondChance.ts';
import { useQuestionSeries } from '@/widgets/useQuestionSeries.ts';
import { learner } from '../learner.ts';
import { nextWord, pendingWord, type WordPlace } from '../nextWord.ts';
import { goToMap } from '../goToMap.ts';
import { answerRow, categoryOf } from './questions.ts';
import { beginUnitTest } from '../unitTest.ts';

interface Options {
  onOpen: (question: CardQuestion) => void;
  onJudged: (isRight: boolean) => void;
}

const card = '/pages/dome2/vocabularyTraining/vocabularyDetail';

/** A response without questions counts as a failure, whatever its code. */
function withQuestions<Series extends QuestionSeries & { no_audio?: boolean }>(
  reply: ApiResponse<Series>,
  trouble: string,
) {
  // Tested before the empty list, so that a word without audio gets its own message even if no
  // questions came either.
  if (reply.code === 200 && reply.data?.no_audio)
    return { ...reply, code: 0, msg: '当前单词缺少音频素材，无法训练' };
  return reply.code === 200 && !reply.data?.questions?.length ? { ...reply, code: 0, msg: trouble } : reply;
}

/** The training of a word, or the test of a unit or a stage. The server sends and judges the questions. */
export function useLesson({ onOpen, onJudged }: Options) {
  const page = usePage();
  const { after } = useTimers();
  const { mode, wordId = '', assessment_id = '', is_unit_test } = page.query;
  const { thesaurus_id = '', assignment_id = '', level_id = '', level_no = '', unit_id = '' } = page.query;
  // Handed on whole to the card page, the map and the unit test, so that the pupil's place in the
  // course is kept.
  const place = { thesaurus_id, assignment_id, level_id, level_no, unit_id };
  const isTest = mode === 'assessment';
  const isUnitTest = is_unit_test === '1';

  const answer = ref('');
  /** The indexes of the picked pieces. */
  const picked = ref<number[]>([]);
  /** The right answer, once the server has sent it. */
  const solution = ref<string>();
  // The time in milliseconds at which the current question opened; `send` derives the duration
  // from it.
  let openedAt = 0;
  let session = { session_id: 0, attempt_id: 0 };

  const series = useQuestionSeries<CardQuestion>({
    // Resets the state of the previous question before the caller's handler runs, so the handler
    // finds an empty answer.
    onOpen(question) {
      answer.value = '';
      picked.value = [];
      solution.value = undefined;
      openedAt = Date.now();
      onOpen(question);
    },
    onJudged,
    holdsOffline: true,
    // `openResult` and `next` are declared further down. The arrow function defers the access
    // until the series ends, when both exist.
    onEnd: () => (isTest ? openResult() : next.start()),
  });

  // The names for the bar, and the pronunciation of the word.
  const word = useLoad(() => $http.getWordDetail({ ...learner(), word_id: wordId, unit_id }), {
    when: !isTest && wordId ? 'once' : 'later',
    trouble: '网络请求失败',
  });
  const questions = useLoad(
    async (): Promise<ApiResponse<QuestionSeries & { attempt_id?: number }>> =>
      isTest
        ? withQuestions(await $http.startAssessment({ ...learner(), assessment_id }), '获取测评题目失败')
        : withQuestions(
            await $http.startCardTraining({
              ...learner(),
              assignment_id: Number(assignment_id),
              unit_id,
              word_id: wordId,
            }),
            '生成训练题目失败',
          ),
    {
      when: 'later',
      trouble: isTest ? '获取测评题目失败' : '请求题目失败',
      use(data) {
        // Must come before `begin`, because the answers to the opened questions carry this
        // session. A reply without an attempt_id gives 0.
        session = { session_id: data.session_id, attempt_id: data.attempt_id ?? 0 };
        series.begin(data.questions);
      },
    },
  );
  // A test needs its assessment_id, a training its word. Without the id nothing is requested: the
  // pupil has 1.2 seconds to read the toast, then the page goes back.
  if (isTest ? assessment_id : wordId) void questions.load();
  else {
    toast(isTest ? '缺少测评ID' : '未获取单词ID');
    after(1200, () => void page.back());
  }

  // Runs after tests only. The route for a unit test shares its page with the one for a stage
  // test, but just the latter has `showsAnswers` set.
  const openResult = () =>
    isUnitTest
      ? page.redirect('/pages/dome2/vocabularyTraining/trainListFirst', {
          attemptId: session.attempt_id,
          title: '单元训练',
          thesaurus_id,
          assignment_id,
        })
      : page.redirect('/pages/dome2/vocabularyTraining/trainList', {
          attemptId: session.attempt_id,
          title: '关卡测试结果',
          thesaurus_id,
          assignment_id,
        });

  const canTest = ref(false);
  /** Only the server knows whether the level is finished, so the next word is requested first. */
  const next = useLoad(
    async () => {
      // With a level the search stays within it, otherwise it covers the unit. In a list of the
      // words 7 and 8, word 7 gives { wordId: 8, index: 1 } and word 8 gives null, which `goOn`
      // takes as the end. A failed request rejects instead, so it is not mistaken for the end.
      const row = level_id ? { level_id, assignment_id } : { unit_id };
      return { code: 200, msg: '', data: (await nextWord(row, wordId)) ?? null };
    },
    { when: 'later', use: goOn },
  );

  async function goOn(following: WordPlace | null) {
    if (following) {
      // Left before the page changes, because `backTo` passes no query: a card page that is still
      // open learns of the new word only this way.
      pendingWord.leave(following);
      // The card page lies below this one, unless the pupil has opened this page by its address.
      return (await page.backTo(card)) || page.redirect(card, { ...place, ...following });
    }
    toast(level_id ? '本关单词训练完成' : '本单元单词训练完成', { duration: 1500 });
    // The map needs a thesaurus_id; without one the pupil goes back a page. A unit without further
    // words stays here and just sets `canTest`.
    if (level_id) return thesaurus_id ? goToMap(page, place, page.redirect) : page.back();
    return (canTest.value = true);
  }

  async function send({ question_id }: CardQuestion) {
    // Built anew for each try. A repeated answer therefore has the same text but a longer
    // duration, as the wait counts too; 12.6 seconds are sent as 13.
    const sent = {
      ...learner(),
      session_id: session.session_id,
      question_id,
      user_answer: answer.value,
      duration_seconds: Math.round((Date.now() - openedAt) / 1000),
    };
    const reply: ApiResponse<AnswerVerdict> = await (isTest
      ? $http.submitAssessmentAnswer({ ...sent, attempt_id: session.attempt_id })
      : $http.submitCardTrainingAnswer(sent));
    // A refusal by the server shows its message and yields no verdict. A request that fails
    // outright is not caught here, so the series learns of it and can hold the answer.
    if (reply.code !== 200) {
      toast(reply.msg || '提交失败');
      return undefined;
    }
    solution.value = reply.data.standard_answer;
    return { isRight: reply.data.is_correct === 1, isLast: reply.data.is_finished === 1 };
  }

  const { question, isOpen, isHeld } = series;
  const category = computed(() => question.value && categoryOf(question.value));
  async function submit() {
    // Calls in other phases are dropped. A held answer still passes, which lets the second chance
    // reuse this function.
    if (series.phase.value !== 'answering') return;
    if (!answer.value) toast(category.value === 'spelling' ? '请拼写出单词' : '请选择答案');
    else await series.answer(send).catch(() => toast('网络异常提交失败'));
  }
  // Sends a held answer again. `isOpen` is false by then, so the pupil cannot have changed the
  // text in between.
  useSecondChance(() => isHeld.value, submit);

  const pieces = computed(() => question.value?.payload.options?.map(({ value }) => value) ?? []);
  const row = computed(() => question.value && answerRow(question.value, answer.value));

  // `reactive` unwraps the refs, so callers read `lesson.answer` without `.value`.
  return reactive({
    title: isTest ? (isUnitTest ? '单元训练' : '阶段训练') : '巩固训练',
    word: computed(() => word.data),
    questions,
    question,
    category,
    counter: computed(() => `${series.index.value + 1}/${series.questions.value.length}`),
    phase: series.phase,
    verdict: series.verdict,
    solution,
    isOpen,
    isHeld,
    submit,

    answer,
    // Without the check a tap during a request could change the answer that a retry sends.
    choose: (key: string) => void (isOpen.value && (answer.value = key)),
    /** The parts of the word to put together. Without pieces the pupil types the word. */
    pieces,
    isTyped: computed(() => category.value === 'spelling' && !pieces.value.length),
    picked,
    row,
    // Picks a piece or, if it is already picked, takes it back; the answer joins the pieces in the
    // order of picking. With 'ba' and 'by', picking 1 and then 0 gives 'byba', and picking 1 again
    // leaves 'ba'. Indexes are kept because two pieces may have the same text.
    pick(at: number) {
      if (!isOpen.value) return;
      const places = picked.value;
      picked.value = places.includes(at) ? places.filter((one) => one !== at) : [...places, at];
      answer.value = picked.value.map((one) => pieces.value[one]).join('');
    },
    type(key: string) {
      // Letters beyond the blanks are cut off: with 'c_t' the text 'xa' becomes 'x'. Without a
      // mask and pieces the room is one more than the letters so far, so the next letter still
      // fits.
      if (isOpen.value) answer.value = typeKey(answer.value, key).slice(0, row.value?.room);
    },

    /** The request for the next word, sent after the last answer. */
    next,
    /** True when all words of the unit are trained. */
    canTest,
    test: () => beginUnitTest(place, page.redirect),
  });
}
export type Lesson = ReturnType<typeof useLesson>;
