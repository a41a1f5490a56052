import { shallowRef } from 'vue';

export interface ToastMessage {
  text: string;
  icon?: 'success' | 'error';
  /** Distance from the top, for pages with text to read in the upper third. */
  top?: string;
}

export const toastMessage = shallowRef<ToastMessage>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short message over the page. It replaces the message before it. */
export function toast(
  text: string,
  { duration = 2000, ...look }: Omit<ToastMessage, 'text'> & { duration?: number } = {},
) {
  if (!text) return;
  clearTimeout(timer);
  toastMessage.value = { text, ...look };
  timer = setTimeout(() => (toastMessage.value = undefined), duration);
}
