import { shallowRef } from 'vue';

export interface ToastMessage {
  text: string;
  icon?: 'success' | 'error';
  /** Its place from the top, where a page has something to read in the upper third. */
  top?: string;
}

export const toastMessage = shallowRef<ToastMessage>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** A short message over the page; a new one takes the place of the last. */
export function toast(
  text: string,
  { duration = 2000, ...look }: Omit<ToastMessage, 'text'> & { duration?: number } = {},
) {
  if (!text) return;
  clearTimeout(timer);
  toastMessage.value = { text, ...look };
  timer = setTimeout(() => (toastMessage.value = undefined), duration);
}
