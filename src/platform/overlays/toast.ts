import { shallowRef } from 'vue';

export interface ToastMessage {
  text: string;
  icon?: 'success' | 'error';
}

export const toastMessage = shallowRef<ToastMessage>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** A short message over the page; a new one takes the place of the last. */
export function toast(
  text: string,
  { icon, duration = 2000 }: { icon?: 'success' | 'error'; duration?: number } = {},
) {
  if (!text) return;
  clearTimeout(timer);
  toastMessage.value = { text, icon };
  timer = setTimeout(() => (toastMessage.value = undefined), duration);
}
