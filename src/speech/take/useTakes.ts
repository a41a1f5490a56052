import { onScopeDispose, reactive } from 'vue';
import type { EvaluationRequest, EvaluationResult } from '@contract/records/assessment.ts';
import { showLoading } from '@/platform/overlays/loading.ts';
import { noMicrophone } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { brokenLine, longestTake, startTake, type Trouble } from './take.ts';

/** How the tests differ in what happens around a take. */
export interface TakeRules {
  /** What a pupil sees while his score is awaited: nothing else, a line of text, or only the record button. */
  wait: 'covered' | 'told' | 'free';
  /** The pupil reads what was heard as his answer. */
  showsText?: boolean;
  /** Each failure has words of its own. */
  tellsAll?: boolean;
}

interface Options {
  rules: TakeRules;
  /** What the answer is compared with; nothing while there is no question. */
  request: () => EvaluationRequest | undefined;
  /** All sounds of the page: they would be judged as the pupil's voice. */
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

/** The spoken answers of a page, one take after the other. */
export function useTakes({ rules, request, hush, onVerdict }: Options) {
  const state = reactive({
    step: 'rest' as 'rest' | 'opening' | 'recording' | 'waiting',
    secondsLeft: longestTake,
    /** Of the last take that was judged; it stays in sight while another one is spoken. */
    verdict: undefined as EvaluationResult | undefined,
    /** Where that take is stored. It may come a moment after the verdict. */
    address: '',
    /** The recording waits for a broken connection. */
    isBroken: false,
    /** The pupil keeps the microphone to himself. */
    isRefused: false,
  });
  let take: ReturnType<typeof startTake> | undefined;
  let uncover: (() => void) | undefined;

  /** While the connection is broken no mask lies over the page: the pupil may not want to wait. */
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
          if (isJudged) forget(); // the take could not be stored, and cannot be handed in
          tell(trouble, message);
        },
      },
    );
  }

  /** Whatever runs is over, and nothing more is heard of it. */
  function end() {
    take?.end();
    take = undefined;
    rest();
  }
  onScopeDispose(end);

  /** The shown verdict goes. */
  function forget() {
    Object.assign(state, { verdict: undefined, address: '' });
  }

  return {
    state,
    waitingText,
    brokenLine,
    /** The record button, or the space bar. */
    press() {
      if (state.step === 'recording') return void take?.stop();
      if (state.step === 'rest' || (state.step === 'waiting' && rules.wait === 'free')) begin();
    },
    /** Back to the question as if nothing had been said. */
    reset() {
      end();
      forget();
    },
  };
}
