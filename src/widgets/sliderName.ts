/** Names a Vant slider for those who hear the page: `v-slider-name="'音量'"`. By itself it names only its frame. */
export const vSliderName = (slider: HTMLElement, { value }: { value: string }) =>
  slider.querySelector('[role=slider]')?.setAttribute('aria-label', value);
