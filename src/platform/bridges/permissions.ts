import { isPhoneApp, platform } from '../device.ts';
import { askModal } from '../overlays/modal.ts';

/** Browsers let users choose pictures without a permission. Only a phone can refuse the album. */
export type Device = 'camera' | 'microphone' | 'album';

/** The user's permissions for the camera, the microphone and the album. */
export interface Permissions {
  /** "prompt" before the user was asked, "denied" if the system will not ask again. */
  state(device: Device): Promise<PermissionState>;
  /** Lets the system ask the user, if it still does. */
  ask(device: Device): Promise<PermissionState>;
  /** Opens the settings where the user can change the permissions. */
  openSettings(): Promise<void>;
}

/** On http pages, browsers offer no camera and no microphone, even if the user would allow them. */
export const isOutOfReach = () => !navigator.mediaDevices;
export const onlyOverHttps = '这个网址不是 https 开头的，浏览器不让它使用摄像头和麦克风。';

async function state(device: Device): Promise<PermissionState> {
  if (device === 'album') return 'granted';
  if (isOutOfReach()) return 'prompt'; // "denied" would send the user to settings that do not help
  try {
    return (await navigator.permissions.query({ name: device as PermissionName })).state;
  } catch {
    return 'prompt'; // some browsers cannot tell, and Android's web view has no `permissions`
  }
}

export const permissions: Permissions = {
  state,
  async ask(device) {
    try {
      const stream = await navigator.mediaDevices.getUserMedia({
        video: device === 'camera',
        audio: device === 'microphone',
      });
      stream.getTracks().forEach((track) => track.stop());
      return 'granted';
    } catch {
      return state(device);
    }
  },
  async openSettings() {
    if (isPhoneApp() && platform.isIOS) return location.assign('app-settings:');
    const place = isPhoneApp() ? '打开手机设置里的 Tavrin' : '点地址栏旁边的网站设置图标';
    const text = isOutOfReach() ? onlyOverHttps : `请${place}，允许使用摄像头和麦克风，再试一次。`;
    await askModal({ title: '权限设置', text });
  },
};
