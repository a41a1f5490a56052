/*
 * Checks the message that `openSignUpProgram` leaves in the shared `toastMessage` for its possible
 * outcomes. The table mocks the two lookups of the bridge, and its rows fail at one check after
 * another in the order of the code, until the last row launches successfully.
 */
import { expect, test, vi } from 'vitest';
import { weChat, type ShareService } from '@/platform/bridges/weChat.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { openSignUpProgram } from './miniProgram.ts';

const failure = () => Promise.reject(new Error('no network'));
const service = (details: Partial<ShareService> = {}): ShareService => ({
  id: 'weixin',
  nativeClient: true,
  launchMiniProgram: async () => undefined,
  ...details,
});
const given = (value: unknown) => () => Promise.resolve(value as never);

// Has to run before the table below, which sets `opensPrograms` to true and does not set it back:
// `restoreAllMocks` undoes spies, not plain assignments.
test('the user is not asked to install a messenger that the app cannot open', async () => {
  await openSignUpProgram('/page');
  expect(toastMessage.value?.text).toBe('这里还打不开微信小程序');
});

test.each([
  ['微信登录初始化失败', failure, failure],
  ['请先安装微信', given(['qq']), failure],
  ['获取微信服务失败', given(['weixin']), failure],
  ['未找到微信服务', given(['weixin']), given([service({ id: 'qq' })])],
  ['微信服务未初始化', given(['weixin']), given([service({ nativeClient: false })])],
  ['跳转失败：no network', given(['weixin']), given([service({ launchMiniProgram: failure })])],
  ['跳转成功', given(['weixin']), given([service()])],
])('the user reads %s', async (text, providers, services) => {
  weChat.opensPrograms = true;
  vi.spyOn(weChat, 'loginProviders').mockImplementationOnce(providers);
  vi.spyOn(weChat, 'shareServices').mockImplementationOnce(services);
  await openSignUpProgram('/page');
  expect(toastMessage.value?.text).toBe(text);
  vi.restoreAllMocks();
});
