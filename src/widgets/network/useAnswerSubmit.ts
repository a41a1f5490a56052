import { computed, readonly, ref, shallowRef, type Ref } from 'vue';
import { busyCode, refusedCode, type RequestOf } from '@contract/index.ts';
import { $http, isOutOfReach } from '@/core/http.ts';
import { platform } from '@/platform/device.ts';
import { isOnline } from '@/platform/network.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers } from '@/platform/timers.ts';
import { useNetworkPause } from './useNetworkPause.ts';

type SubmitOperation = 'ajax_submit' | 'ajax_ai_game_53_submit';

const noNetwork = '网络已断开，请检查网络设置';

/** Without a network, the message must not say that the server is busy. */
const askRetry = () =>
  askModal({
    ...(isOnline()
      ? { title: '系统繁忙', text: '当前访问人数较多，请稍后重新尝试' }
      : { title: '提示', text: noNetwork }),
    confirm: '重试',
    cancel: '取消',
  });

/**
 * Repeats a call that the game needs, until it succeeds or the player cancels. After a refusal, `afterRefusal`
 * decides whether the game continues.
 */
export async function insist(
  call: () => Promise<{ code: number; msg: string }>,
  afterRefusal = () => false,
): Promise<boolean> {
  const reply = await call().catch(() => undefined); // the player has already seen a message
  if (reply?.code === 200) return true;
  if (reply?.code !== refusedCode) return (await askRetry()) && insist(call, afterRefusal);
  toast(reply.msg);
  return afterRefusal();
}

/** Sends an answer until the server has accepted it or the player cancels. */
async function deliver<Name extends SubmitOperation>(
  operation: Name,
  answer: RequestOf<Name>,
  onRefused?: () => void,
): Promise<boolean> {
  if (!isOnline()) {
    toast(platform.isIOS ? '网络不稳定，正在重试...' : noNetwork);
    return false;
  }
  try {
    const { code, msg } = await $http[operation](answer);
    if (code === 200) return true;
    if (code !== busyCode) {
      toast(msg || '提交失败');
      if (code === refusedCode) onRefused?.();
      return false;
    }
  } catch (failure) {
    if (!isOutOfReach(failure)) {
      toast('提交失败，请重试');
      return false;
    }
    if (!isOnline()) return deliver(operation, answer); // shows a message, and the answer stays pending
  }
  return (await askRetry()) && deliver(operation, answer, onRefused);
}

/**
 * Sends the answers of a timed game one by one. The countdown stops while an answer is being sent and while
 * there is no network. An answer that did not arrive is kept, and the player can send it again when the network
 * is back.
 */
export function useAnswerSubmit<Name extends SubmitOperation>(
  operation: Name,
  {
    downtime,
    onResent,
    onRefused,
  }: {
    downtime: Ref<number>;
    onResent: () => void;
    /** Called when the server says that the game is over. */
    onRefused?: () => void;
  },
) {
  const { after } = useTimers();
  const submitting = ref(false);
  const pending = shallowRef<RequestOf<Name>>();
  const held = ref(false);
  let asking = false;
  const { paused, onNetworkChange } = useNetworkPause(downtime, () => void offerAgain());

  async function submitAnswer(answer: RequestOf<Name>) {
    pending.value = answer;
    held.value = submitting.value = true;
    const taken = await deliver(operation, answer, onRefused);
    submitting.value = false;
    if (taken) {
      pending.value = undefined;
      held.value = false;
    }
    return taken;
  }

  async function offerAgain() {
    if (submitting.value) return; // the answer may still arrive
    held.value = false;
    const answer = pending.value;
    if (!answer || asking) return;
    asking = true;
    const again = await askModal({
      title: '提示',
      text: '网络已恢复，是否重新提交上一题答案？',
      confirm: '重新提交',
      cancel: '取消',
      // The countdown continues meanwhile, and its end sends the answer.
      isObsolete: () => submitting.value || !pending.value,
    });
    asking = false;
    if (!again || !(await submitAnswer(answer))) return;
    toast('提交成功！');
    after(1000, onResent);
  }

  return {
    submitting: readonly(submitting),
    /** The countdown's tick does nothing while this is true. */
    timerPaused: computed(() => paused.value || held.value),
    submitAnswer,
    /** The player continues without the pending answer. */
    giveUp() {
      pending.value = undefined;
      held.value = false;
    },
    /** For the network monitor of the page. */
    onNetworkChange,
  };
}
