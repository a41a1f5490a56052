import { ref } from 'vue';
import { useTimers, type Stop } from '@/platform/timers.ts';

const wait = 60;

/** Holds back the next SMS code for a minute, and says so on the label of the action that sends it. */
export function useResend() {
  const timers = useTimers();
  const MoCodeMsg = ref('获取验证码');
  const MoDisabled = ref(false);

  function hold() {
    const start = Date.now();
    MoDisabled.value = true;
    const stop: Stop = timers.every(1000, () => {
      // By the clock: pupils leave the app to read the message, and timers rest meanwhile.
      const MoMsgWait = wait + 1 - Math.floor((Date.now() - start) / 1000);
      MoCodeMsg.value = MoMsgWait > 0 ? `重新发送验证码(${MoMsgWait})` : '重新获取验证码';
      if (MoMsgWait > 0) return;
      MoDisabled.value = false;
      stop();
    });
  }

  return { MoCodeMsg, MoDisabled, hold };
}
