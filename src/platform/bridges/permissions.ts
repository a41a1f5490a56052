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

/** Browsers keep camera and microphone from pages that came over http, whatever the user says. */
export const isOutOfReach = () => !navigator.mediaDevices;
export const onlyOverHttps = '这个网址不是 https 开头的，浏览器不让它使用摄像头和麦克风。';

async function state(device: Device): Promise<PermissionState> {
  if (device === 'album') return 'granted';
  if (isOutOfReach()) return 'prompt'; // "denied" would send him to settings that change nothing
  try {
    return (await navigator.permissions.query({ name: device as PermissionName })).state;
  } catch {
    return 'prompt'; // not every browser tells, and the web view of Android has not even the question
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
