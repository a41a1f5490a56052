import { onScopeDispose, ref, type Ref } from 'vue';

export type CameraState = 'starting' | 'running' | 'refused' | 'missing';

/** Shows the camera in a video element until the component is unmounted. */
export function useCamera(video: Readonly<Ref<HTMLVideoElement | null>>, facing: 'user' | 'environment') {
  const state = ref<CameraState>('starting');
  let stream: MediaStream | undefined;
  let over = false;
  const stop = () => stream?.getTracks().forEach((track) => track.stop());
  onScopeDispose(() => {
    over = true;
    stop();
  });

  async function start() {
    try {
      stream = await navigator.mediaDevices.getUserMedia({
        video: { facingMode: facing, width: { ideal: 1280 }, height: { ideal: 720 } },
      });
      if (over) return stop();
      video.value!.srcObject = stream;
      await video.value!.play();
      state.value = 'running';
    } catch (problem) {
      state.value = (problem as DOMException).name === 'NotAllowedError' ? 'refused' : 'missing';
    }
  }

  return { state, start };
}
