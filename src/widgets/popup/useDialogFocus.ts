import { onBeforeUnmount, onMounted, type Ref } from 'vue';

/** All elements that can get the focus. Vant's switches and sliders have a `tabindex`. */
const controls = ['button', 'input', 'textarea', 'select', 'a[href]', '[tabindex="0"]']
  .map((name) => `${name}:not([disabled], [tabindex="-1"])`)
  .join();

/**
 * Moves the focus into a dialog, so that the user does not type into the page behind it, and gives it back when
 * the dialog closes. The returned handler is for the Tab key: it keeps the focus inside the dialog.
 */
export function useDialogFocus(box: Readonly<Ref<HTMLElement | null>>) {
  const before = document.activeElement as HTMLElement | null;
  onMounted(() => {
    if (!box.value!.contains(document.activeElement)) box.value!.focus({ preventScroll: true });
  });
  // A dialog that replaces this one reads the focus before this one is unmounted.
  onBeforeUnmount(() => before?.focus({ preventScroll: true }));

  return (event: KeyboardEvent) => {
    const stops = [box.value!, ...box.value!.querySelectorAll<HTMLElement>(controls)];
    const step = event.shiftKey ? -1 : 1;
    const next = stops.indexOf(document.activeElement as HTMLElement) + step;
    event.preventDefault();
    (stops[next] ?? stops.at(step > 0 ? 1 : -1) ?? box.value!).focus();
  };
}
