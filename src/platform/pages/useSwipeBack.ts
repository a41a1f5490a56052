import type { Ref } from 'vue';
import { useEventListener } from '@vueuse/core';
import { isPhoneApp, platform } from '../device.ts';
import { backRefused, goBack, type Page } from './stack.ts';

const edge = 24;
const far = 80;

/**
 * A swipe from the left edge closes a page, as is usual on phones, unless the page forbids it or is in
 * landscape. Browsers on iPhones and iPads have their own swipe back, and both together would close two pages.
 */
export function useSwipeBack(
  frame: Readonly<Ref<HTMLElement | null>>,
  { route, landscape }: Page,
  isZoomed: Readonly<Ref<boolean>>,
) {
  if (route.noSwipeBack || (platform.isIOS && !isPhoneApp())) return;
  let start: Touch | undefined;

  const options = { passive: true };
  useEventListener(
    frame,
    'touchstart',
    ({ touches: [touch, ...others] }) => {
      const isAtEdge = touch!.clientX - frame.value!.getBoundingClientRect().left < edge;
      const isFree = others.length === 0 && !landscape.value && !isZoomed.value;
      start = isAtEdge && isFree ? touch : undefined;
    },
    options,
  );
  useEventListener(
    frame,
    'touchend',
    ({ changedTouches: [end] }) => {
      const across = start ? end!.clientX - start.clientX : 0;
      const isSwipe = across > far && across > 2 * Math.abs(end!.clientY - start!.clientY);
      start = undefined;
      if (isSwipe && !backRefused()) void goBack();
    },
    options,
  );
  useEventListener(frame, 'touchcancel', () => (start = undefined), options);
}
