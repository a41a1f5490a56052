import { mount, type VueWrapper } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { $http } from '@/core/http.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { registerPages, relaunch } from '@/platform/pages/index.ts';
import { accountRoutes } from '../routes.ts';

registerPages(accountRoutes);

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const switches = {
  saoyisao_login: 0,
  face_login: 1,
  internet_speed_tip_status: 1,
  internet_speed_tip_interval: 2,
} as const;

let app: VueWrapper;
const agent = vi.spyOn(navigator, 'userAgent', 'get');

async function openLogin(userAgent = 'Android') {
  agent.mockReturnValue(userAgent);
  await relaunch('/pages/login/login');
  await vi.advanceTimersByTimeAsync(0);
}
const button = (text: string) => app.findAll('button').find((one) => one.text().includes(text));

async function sendCode() {
  await app.get('input').setValue('15800000001');
  await app.get('[role=checkbox]').trigger('click');
  await app.get('form').trigger('submit');
  await vi.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  vi.useFakeTimers();
  setActivePinia(createPinia());
  vi.spyOn($http, 'getConfigInfo').mockResolvedValue(reply(switches));
  vi.spyOn($http, 'sendSmsCode').mockResolvedValue(reply(null));
  vi.spyOn($http, 'appLogin').mockResolvedValue(reply({}, 500));
  app = mount(PageStack, { attachTo: document.body });
});
afterEach(() => {
  app.unmount();
  vi.useRealTimers();
});

test('the next SMS code can be requested after a minute, in every step', async () => {
  await openLogin();
  await sendCode();
  const label = () => app.get('.resend').text();
  expect(label()).toBe('获取验证码');
  await vi.advanceTimersByTimeAsync(1000);
  expect(label()).toBe('重新发送验证码(60)');
  await button('上一步')!.trigger('click');
  await vi.advanceTimersByTimeAsync(59_000);
  expect(label()).toBe('重新发送验证码(1)');
  await app.get('form').trigger('submit');
  expect($http.sendSmsCode).toHaveBeenCalledTimes(1);

  await vi.advanceTimersByTimeAsync(1000);
  await app.get('form').trigger('submit');
  await vi.advanceTimersByTimeAsync(0);
  expect($http.sendSmsCode).toHaveBeenCalledTimes(2);
  expect(label()).toBe('重新获取验证码');

  await vi.advanceTimersByTimeAsync(61_000);
  const resend = app.get<HTMLElement>('.resend');
  resend.element.focus();
  await resend.trigger('click');
  await vi.advanceTimersByTimeAsync(0);
  expect(document.activeElement?.getAttribute('aria-label'), 'typing goes on').toBe('验证码');
});

test('the fourth digit starts one login, with the digits that are in the boxes a moment later', async () => {
  await openLogin();
  await sendCode();
  const boxes = app.get('[aria-label=验证码]');
  const sent = () => vi.mocked($http.appLogin).mock.calls.map(([request]) => request);
  await boxes.setValue('12a345');
  await vi.advanceTimersByTimeAsync(100);
  await boxes.setValue('123');
  await vi.advanceTimersByTimeAsync(100);
  expect(sent()).toEqual([{ phone: '15800000001', sms_code: '123', login_type: 'code' }]);
  expect((boxes.element as HTMLInputElement).value).toBe('');

  await boxes.setValue('5678');
  await app.get('form').trigger('submit');
  await vi.advanceTimersByTimeAsync(1000);
  expect(sent()).toHaveLength(2);
});

test.each([
  ['without a response', () => vi.mocked($http.appLogin).mockRejectedValueOnce({ errMsg: 'request:fail' })],
  [
    "whose user's record is lost twice",
    () => {
      vi.mocked($http.appLogin).mockResolvedValueOnce(reply({ token: 'a' }));
      vi.spyOn($http, 'getUserInfo').mockRejectedValue({ errMsg: 'request:fail' });
    },
  ],
])('after a login %s the user can request a new code at once', async (_, fail) => {
  await openLogin();
  await sendCode();
  fail();
  await app.get('[aria-label=验证码]').setValue('1234');
  await vi.advanceTimersByTimeAsync(5000);
  vi.mocked($http.sendSmsCode).mockClear();
  await app.get('.resend').trigger('click');
  await vi.advanceTimersByTimeAsync(0);
  expect($http.sendSmsCode).toHaveBeenCalledOnce();
});

test.each([
  ['Android', true],
  ['iPhone', false],
])('logging in by face on %s: %s', async (userAgent, offered) => {
  await openLogin(userAgent);
  expect(Boolean(button('面容登录'))).toBe(offered);
});
