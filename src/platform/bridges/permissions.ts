import { isPhoneApp, platform } from '../device.ts';
import { askModal } from '../overlays/modal.ts';

/** Browsers let users choose pictures without asking; only a phone can say no to the album. */
export type Device = 'camera' | 'microphone' | 'album';

/** What the user lets the app do with the device. */
export interface Permissions {
  /** "prompt" before he was asked, "denied" when the system will not ask him again. */
  state(device: Device): Promise<PermissionState>;
  /** Has the system ask him, if it still does. */
  ask(device: Device): Promise<PermissionState>;
  /** Leads to the place where he can change his mind. */
  openSettings(): Promise<void>;
}

const state = async (device: Device): Promise<PermissionState> =>
  device === 'album'
    ? 'granted'
    : navigator.permissions.query({ name: device as PermissionName }).then(
        (status) => status.state,
        () => 'prompt' as const, // not every browser tells
      );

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
    await askModal({ title: '权限设置', text: `请${place}，允许使用摄像头和麦克风，再试一次。` });
  },
};
