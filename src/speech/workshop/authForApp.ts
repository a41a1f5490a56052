import { permissions } from '@/platform/bridges/permissions.ts';
import { platform } from '@/platform/device.ts';
import { askModal } from '@/platform/overlays/modal.ts';

/** Asks for the microphone. After a refusal it explains the problem and opens the system's settings. */
export async function authForApp() {
  const state = await permissions.ask('microphone');
  if (state === 'granted') return true;
  const answer = state === 'denied' ? '被永久拒绝权限' : '未获得授权';
  await askModal(
    platform.isIOS
      ? { title: '权限未分配', text: '麦克风权限未授权，是否授予？', confirm: '确定' }
      : {
          title: '请进行授权',
          text: `麦克风权限${answer}，需要打开授权管理，开启该授权`,
          confirm: '确定',
        },
  );
  await permissions.openSettings();
  return false;
}
