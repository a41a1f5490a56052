import { onMounted, onUnmounted, type Ref } from 'vue';

/** Everything that takes the focus, native or not: Vant's switches and sliders do so by their `tabindex`. */
const controls = ['button', 'input', 'textarea', 'select', 'a[href]', '[tabindex="0"]']
  .map((name) => `${name}:not([disabled], [tabindex="-1"])`)
  .join();

/**
 * Takes the keyboard's focus into a dialog, so that nobody types into the page behind it, and gives it back in the end.
 * The returned handler belongs on the dialog's Tab key and lets the focus go round within.
 */
export function useDialogFocus(box: Readonly<Ref<HTMLElement | null>>) {
  const before = document.activeElement as HTMLElement | null;
  onMounted(() => {
    if (!box.value!.contains(document.activeElement)) box.value!.focus({ preventScroll: true });
  });
  onUnmounted(() => before?.focus({ preventScroll: true }));

  return (event: KeyboardEvent) => {
    const stops = [box.value!, ...box.value!.querySelectorAll<HTMLElement>(controls)];
    const step = event.shiftKey ? -1 : 1;
    const next = stops.indexOf(document.activeElement as HTMLElement) + step;
    event.preventDefault();
    (stops[next] ?? stops.at(step > 0 ? 1 : -1) ?? box.value!).focus();
  };
}
