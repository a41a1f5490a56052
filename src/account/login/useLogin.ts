import { ref, watch } from 'vue';
import type { LoginRequest } from '@contract/records/user.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { finishLogin } from '@/core/session.ts';
import { isPhoneNumber } from '@/core/util/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { useResend } from './useResend.ts';

/** The steps of logging in. `onType` runs each time the user has to type a code or a password. */
export function useLogin(onType: () => void) {
  const { open } = usePage();
  const timers = useTimers();

  const phoneNumber = ref('');
  /** 1 asks for the phone number, 2 for the SMS code, 3 for the password. */
  const signType = ref<1 | 2 | 3>(1);
  const check = ref(false);
  const Showboxval = ref('');
  const password = ref('');
  const { MoCodeMsg, MoDisabled, hold, release } = useResend();

  const alone = oneAtATime();

  function isReady() {
    if (!check.value) toast('请阅读并同意《用户注册协议》、《用户隐私政策》');
    else if (!isPhoneNumber(phoneNumber.value)) toast('请输入正确的手机号！');
    else return true;
    return false;
  }

  function sendCode() {
    if (!isReady() || MoDisabled.value) return;
    void alone(async () => {
      const { code } = await $http.sendSmsCode({ phone: phoneNumber.value });
      if (code !== 200) return;
      toast('短信验证码发送成功，请注意查收');
      hold();
      signType.value = 2;
      onType();
    });
  }

  const logIn = (request: LoginRequest, typed: typeof password) =>
    alone(async () => {
      const reply = await $http.appLogin(request).catch(() => undefined); // the request has shown its error
      const isRight = reply?.code === 200;
      if (isRight && (await finishLogin(reply.data))) return;
      // The server has used up a right code, and may have done so without a response.
      if ((isRight || !reply) && request.login_type === 'code') release();
      typed.value = '';
      onType();
    });

  let stopWaiting: Stop | undefined;
  function logInByCode() {
    stopWaiting?.();
    void logIn({ phone: phoneNumber.value, sms_code: Showboxval.value, login_type: 'code' }, Showboxval);
  }
  watch(Showboxval, (code) => {
    if (code.length === 4) stopWaiting = timers.after(200, logInByCode);
  });

  function askPassword() {
    if (!isReady()) return;
    password.value = '';
    signType.value = 3;
  }

  function logInByPassword() {
    void logIn({ phone: phoneNumber.value, password: password.value, login_type: 'password' }, password);
  }

  function logInByFace() {
    if (!isReady()) return;
    void alone(async () => {
      const phone = phoneNumber.value;
      const { code, msg } = await $http.checkFaceLogin({ phone });
      if (code === 200) await open('/pages/tabbar/userCenter/baiduface', { phone });
      else toast(msg);
    });
  }

  return {
    phoneNumber,
    signType,
    check,
    Showboxval,
    password,
    MoCodeMsg,
    MoDisabled,
    submit: () => [sendCode, logInByCode, logInByPassword][signType.value - 1]!(),
    sendCode,
    askPassword,
    logInByFace,
  };
}
