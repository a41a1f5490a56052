/** Gives a Vant slider a name for screen readers: `v-slider-name="'音量'"`. Vant itself only names the frame. */
export const vSliderName = (slider: HTMLElement, { value }: { value: string }) =>
  slider.querySelector('[role=slider]')?.setAttribute('aria-label', value);
