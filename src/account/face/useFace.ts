import { ref } from 'vue';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { faceCapture, type FaceAction } from '@/platform/bridges/face/faceCapture.ts';
import { isOutOfReach, onlyOverHttps, permissions } from '@/platform/bridges/permissions.ts';
import { platform } from '@/platform/device.ts';
import { askModal } from '@/platform/overlays/modal.ts';

/** Movements that prove a live person is in front of the camera. They are required when a photo is stored. */
export const livelyActions: FaceAction[] = ['Eye', 'Mouth', 'HeadLeft', 'HeadRight'];

/** Stores a photo of a user's face for later logins. */
export async function storeFace(user_id: number, base64: string) {
  const photo = `data:image/jpg;base64,${base64}`;
  const reply = await $http.saveAvatarInfo({ base64: photo, user_id }).catch(() => undefined);
  const isStored = reply?.code === 200;
  return { isStored, result: isStored ? '面容采集成功' : '面容采集失败，请重试' };
}

export const hasFace = (avatar: string | undefined) => Boolean(avatar) && avatar !== '无';

/** Messages by the camera's error code. */
const failures: Record<number, string> = {
  [-2]: '检测超时，请重试',
  [-3]: '未检测到面容，请重试',
  [-4]: '已取消面容采集',
};

/** Takes a photo of a face after the user has agreed. `use` gets the JPEG as Base64 text. */
export function useFace(liveArray: FaceAction[], use: (base64: string) => unknown) {
  const isAsking = ref(false);
  const result = ref('');
  const faceResult = ref('');

  async function capture() {
    const outcome = await faceCapture.take({ liveArray, liveRandom: true, detectTimeOut: 15 });
    if (outcome.code === 1) {
      faceResult.value = `data:image/jpg;base64,${outcome.base64}`;
      await use(outcome.base64);
    } else if (outcome.code === -5) await askAgain(outcome.never);
    else if (outcome.code === 0 && isOutOfReach()) result.value = onlyOverHttps;
    else result.value = failures[outcome.code] ?? '面容采集失败，请重试';
  }

  async function askAgain(never: boolean) {
    const isWilling = await askModal({
      title: '权限受限',
      text: `您拒绝了一些权限，可能导致该服务无法正常使用，请${never ? '前往设置' : '授予'}！`,
      confirm: never ? '前往设置' : '确认',
      cancel: '取消',
    });
    if (isWilling) await (never ? permissions.openSettings() : capture());
  }

  /**
   * Before the first photo the app asks for consent. iOS shows its own question only once, so there the app asks again
   * until the camera is allowed.
   */
  async function start() {
    const isAgreed = stored.get('notFirstFace') === '1';
    if (isAgreed && (!platform.isIOS || (await permissions.state('camera')) === 'granted')) await capture();
    else isAsking.value = true;
  }

  async function agree() {
    isAsking.value = false;
    stored.set('notFirstFace', '1');
    await capture();
  }

  const refuse = () => (isAsking.value = false);

  return { isAsking, result, faceResult, start, agree, refuse };
}
