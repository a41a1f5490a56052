import { computed, ref, watch } from 'vue';
import { useHold } from '@/widgets/useHold.ts';

const wait = 60;

/** Blocks the next SMS code for a minute and shows the remaining seconds on the button's label. */
export function useResend() {
  const { left, start: hold, release } = useHold(wait + 1);
  const label = ref('获取验证码');
  watch(left, (seconds) => {
    if (seconds <= wait) label.value = seconds > 0 ? `重新发送验证码(${seconds})` : '重新获取验证码';
  });
  return { MoCodeMsg: label, MoDisabled: computed(() => left.value > 0), hold, release };
}
