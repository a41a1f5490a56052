import { onScopeDispose, reactive } from 'vue';
import type { EvaluationRequest, EvaluationResult } from '@contract/records/assessment.ts';
import { showLoading } from '@/platform/overlays/loading.ts';
import { noMicrophone, recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { brokenLine, longestTake, startTake, type TakeStep, type Trouble } from './take.ts';

/** The differences between the tests in how they handle a take. */
export interface TakeRules {
  /** What the page shows while a score is awaited: a loading mask, a line of text, or only the record button. */
  wait: 'covered' | 'told' | 'free';
  /** The page shows the recognised text as the pupil's answer. */
  showsText?: boolean;
  /** Each kind of failure has its own message. */
  tellsAll?: boolean;
}

interface Options {
  rules: TakeRules;
  /** The expected answer; undefined while there is no question. */
  request: () => EvaluationRequest | undefined;
  /** Stops all sounds of the page, which the microphone would record. */
  hush?: () => void;
  onVerdict?: (verdict: EvaluationResult) => void;
}

const waitingText = 'AI语音智能评测中...';
const unjudged = '评测失败，请重试';
const texts: Partial<Record<Trouble, string>> = {
  connect: '链接失败，请重试！',
  sign: '签名失败，请重试！',
  request: '请求失败，请重试',
  stop: '上传失败，请重试',
};

/** The spoken answers of a page, one take at a time. */
export function useTakes({ rules, request, hush, onVerdict }: Options) {
  recorder.prepare();
  const state = reactive({
    step: 'rest' as TakeStep,
    secondsLeft: longestTake,
    /** The score of the last scored take. It stays visible during the next recording. */
    verdict: undefined as EvaluationResult | undefined,
    /** The address of that take's recording. It may arrive shortly after the score. */
    address: '',
    /** The recording waits for a broken connection. */
    isBroken: false,
    /** The user has refused access to the microphone. */
    isRefused: false,
  });
  let take: ReturnType<typeof startTake> | undefined;
  let uncover: (() => void) | undefined;

  /** Shows or hides the loading mask. It stays hidden while the connection is broken, so that the pupil can leave. */
  function cover() {
    uncover?.();
    uncover = undefined;
    if (rules.wait === 'covered' && state.step === 'waiting' && !state.isBroken)
      uncover = showLoading(waitingText);
  }

  function rest() {
    Object.assign(state, { step: 'rest', secondsLeft: longestTake, isBroken: false });
    cover();
  }

  function tell(trouble?: Trouble, message = '') {
    if (trouble === 'refused') state.isRefused = true;
    else if (trouble === 'missing') toast(noMicrophone);
    else if (trouble === 'record') toast('录音失败，请重试！', { duration: 2500 });
    else if (trouble) toast((rules.tellsAll && texts[trouble]) || unjudged);
    else toast(message);
  }

  function begin() {
    const wanted = request();
    if (!wanted) return;
    end();
    hush?.();
    state.step = 'opening';
    let address = '';
    let isJudged = false;
    const show = () => isJudged && (state.address = address);
    take = startTake(
      wanted,
      { storesLater: rules.wait === 'free', givesUp: rules.wait !== 'free' },
      {
        onStart: () => (state.step = 'recording'),
        onSecond: (left) => (state.secondsLeft = left),
        onStop() {
          state.step = 'waiting';
          cover();
        },
        onBreak() {
          state.isBroken = true;
          cover();
          toast(brokenLine, { duration: 4000 });
        },
        onMend() {
          state.isBroken = false;
          cover();
        },
        onStored(stored) {
          address = stored;
          show();
        },
        onVerdict(verdict) {
          rest();
          isJudged = true;
          state.verdict = { ...verdict, userAnswer: rules.showsText ? (verdict.result!.text ?? '') : '' };
          show();
          onVerdict?.(state.verdict);
        },
        onFail(trouble, message) {
          rest();
          if (isJudged) forget(); // a score without a stored take cannot be submitted
          tell(trouble, message);
        },
      },
    );
  }

  /** Ends the current take. No event of that take follows. */
  function end() {
    take?.end();
    take = undefined;
    rest();
  }
  onScopeDispose(end);

  function forget() {
    Object.assign(state, { verdict: undefined, address: '' });
  }

  return {
    state,
    waitingText,
    brokenLine,
    /** For a tap on the record button or the space bar. */
    press() {
      if (state.step === 'recording') return void take?.stop();
      if (state.step === 'rest' || (state.step === 'waiting' && rules.wait === 'free')) begin();
    },
    /** Returns to the question as if the pupil had not answered. */
    reset() {
      end();
      forget();
    },
  };
}
