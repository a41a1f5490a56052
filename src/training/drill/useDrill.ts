import { computed, reactive, ref, shallowRef } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { Numeric } from '@contract/records/room.ts';
import type { DrillKind, DrillList, DrillQuestion } from '@contract/records/training.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { typeKey } from '@/games/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import type { NetworkChangeEvent } from '@/widgets/network/NetworkMonitor.vue';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { useSecondChance } from '@/widgets/loading/useSecondChance.ts';
import { useNetworkPause } from '@/widgets/network/useNetworkPause.ts';
import { useQuestionSeries } from '@/widgets/useQuestionSeries.ts';
import { isCorrect } from '../verdict.ts';
import { drillKinds, type DrillOwner } from './kinds.ts';

/** Seconds for each question. */
const longest = 60;

const typedKinds: DrillKind[] = ['fill_word', 'spelling_word', 'audio_spelling_word'];

interface Options {
  onSend: () => void;
  onJudged: (isRight: boolean) => void;
}

/**
 * A series of timed questions: one about the word that was just read aloud, or several about all words of a group, a
 * review or a level. The server sends and judges the questions.
 */
export function useDrill(owner: DrillOwner, { onSend, onJudged }: Options) {
  const page = usePage();
  const { every } = useTimers();
  const { playId = '', words = '', currentWord = '', level_id = '', stageType, game_keys = '' } = page.query;
  const isOneWord = page.query.exec_type === '1';
  const isTest = page.query.gameType === 'finaltest';
  let play_id: Numeric = playId;

  const answer = ref('');
  /** The names of the level and the group. */
  const names = shallowRef<Omit<DrillList, 'game_list'>>({});
  const openedAt = Date.now();
  const { lookAround, emptyAnswer } = drillKinds[owner];
  /**
   * Seconds for the current question. The first question may have more than `longest`. The clock does not show the
   * extra seconds, but they count as used.
   */
  let allowed = longest;
  const left = ref(longest);

  const series = useQuestionSeries<DrillQuestion>({
    onOpen() {
      answer.value = '';
      const extra = series.index.value === 0 ? lookAround - Math.round((Date.now() - openedAt) / 1000) : 0;
      left.value = allowed = longest + Math.max(0, extra);
      haltClock();
      stopClock = every(1000, tick);
    },
    onJudged(isRight) {
      haltClock();
      onJudged(isRight);
      if (isOneWord) pageEvents.emit('dataFromPageB', { message: 'dataFromMatch', val: currentWord });
    },
    onEnd: () => (isOneWord ? page.back() : endList()),
  });

  let stopClock: Stop | undefined;
  function haltClock() {
    stopClock?.();
    stopClock = undefined;
  }
  function tick() {
    if (pause.paused.value) return;
    left.value--;
    checkTime();
  }
  /** An answer that is being sent is not sent again. If it does not arrive, the pupil can send it once more. */
  function checkTime() {
    if (left.value > 0) return;
    haltClock();
    void submit();
  }

  const pause = useNetworkPause(left, checkTime);
  /** True if no clock was running when the network was lost. The loss then costs no time. */
  let isFree = false;
  function onNetworkChange(event: NetworkChangeEvent) {
    if (!event.isConnected && !pause.paused.value) isFree = !stopClock || left.value > longest;
    pause.onNetworkChange(isFree ? { ...event, disconnectDuration: 0 } : event);
  }

  function submit({ isPass = false } = {}) {
    const sent = {
      answer: isPass ? '' : answer.value,
      use_time: Math.min(longest, allowed - left.value),
    };
    return series.answer(async ({ game_id }) => {
      onSend();
      const { code, msg, data } = await $http.submitGameAnswer({ game_id, ...sent });
      if (code === 200) return { isRight: isCorrect(data.is_correct), isLast: isOneWord };
      toast(msg);
      return undefined;
    });
  }
  const { question, isOpen, isHeld } = series;
  useSecondChance(() => isHeld.value, submit);

  async function endList() {
    const { code } = await $http.play_done({ play_id });
    return code === 200 && leaveList();
  }

  function leaveList() {
    if (isTest) return page.redirect('/pages/train/element/elementTrainSettlement', { level_id, stageType });
    pageEvents.emit('dataFromPageC', { message: 'playDone' });
    return owner === 'element'
      ? page.back()
      : page.redirect('/pages/reviewTrain/elementTrainSettlement', { playId: play_id, stageType });
  }

  const questions = useLoad(
    (): Promise<ApiResponse<DrillList & { play_id?: Numeric }>> =>
      isTest
        ? $http.createFinalTest({ level_id, game_keys })
        : $http.createGameByWords({ play_id, words, exec_type: isOneWord ? 1 : 2, game_keys }),
    {
      use(data) {
        names.value = data;
        play_id = data.play_id ?? play_id; // a final test has a play of its own
        // The list may be finished already, if the pupil reloads the page while the last verdict is shown.
        if (data.game_list.length > 0) series.begin(data.game_list);
        else void leaveList();
      },
    },
  );

  const secondsLeft = computed(() => Math.min(longest, left.value));
  const isTyped = computed(() => !!question.value && typedKinds.includes(question.value.game_type));
  return reactive({
    questions,
    names,
    question,
    index: series.index,
    count: computed(() => series.questions.value.length),
    verdict: series.verdict,
    isOpen,
    isHeld,
    canSend: computed(() => series.phase.value === 'answering'),
    isTyped,
    isOneWord,
    answer,
    /** The text in the answer box while nothing is typed. */
    emptyAnswer,
    secondsLeft,
    /** The text of the clock: 60s, 09s, 0s. */
    time: computed(() => `${secondsLeft.value && String(secondsLeft.value).padStart(2, '0')}s`),
    /** The remaining time, in per cent. */
    timeLeft: computed(() => (100 * secondsLeft.value) / longest),

    choose(value: string) {
      if (isOpen.value) answer.value = value;
    },
    type(key: string) {
      if (!isOpen.value || !isTyped.value) return;
      const { game_type, question: text } = question.value!;
      const room = game_type === 'fill_word' ? text.split('_').length - 1 : Infinity;
      answer.value = typeKey(answer.value, key).slice(0, room);
    },
    submit,
    onNetworkChange,
  });
}
export type Drill = ReturnType<typeof useDrill>;
