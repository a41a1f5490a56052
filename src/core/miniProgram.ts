/*
 * Opens a page in the WeChat mini-program and shows a toast for success or failure. `launch`
 * checks one condition after another and returns the first problem as text; undefined means
 * success, and `openSignUpProgram` chooses the toast by it.
 */
import { weChat } from '@/platform/bridges/weChat.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { $config } from './settings.ts';

/** Opens the mini-program. Returns a message if this fails. */
async function launch(path: string) {
  if (!weChat.opensPrograms) return '这里还打不开微信小程序';
  // A rejection becomes undefined, but an empty list is truthy and goes on to the 'weixin' check,
  // so the two get different messages.
  const providers = await weChat.loginProviders().catch(() => undefined);
  if (!providers) return '微信登录初始化失败';
  if (!providers.includes('weixin')) return '请先安装微信';
  const services = await weChat.shareServices().catch(() => undefined);
  if (!services) return '获取微信服务失败';
  const service = services.find(({ id }) => id === 'weixin');
  if (!service) return '未找到微信服务';
  if (!service.nativeClient) return '微信服务未初始化';
  return service.launchMiniProgram({ id: $config.signUpMiniProgram, path, type: 0 }).then(
    () => undefined,
    (problem?: Error) => `跳转失败：${problem?.message || '未知错误'}`,
  );
}

/** Opens a page of the partner's mini-program for competition sign-ups. */
export async function openSignUpProgram(path: string) {
  const problem = await launch(path);
  if (problem) toast(problem);
  else toast('跳转成功', { icon: 'success' });
}
