/** Milliseconds in which nobody can see something new and decide to press it. */
const glance = 300;
/** Pixels between two presses of a finger that stays at one place. */
const wobble = 24;
/** It blocks the controls under it for a moment only, so pupils still aim at them. */
const loadingMask = '.overlays > .mask';

/** The last press that was not dropped. Each dropped press renews `at`, so that the finger has to rest. */
let last: { at: number; x: number; y: number; control?: Element; state?: string | null } | undefined;

/** Whether a fold is open or a letter tile is laid. A second press would undo this before anybody has seen it. */
const stateOf = (control?: Element) =>
  control?.getAttribute('aria-expanded') ?? control?.getAttribute('data-laid');

/** A wheel is one control, because its rows move when one of them is tapped. */
function controlAt(x: number, y: number) {
  const element = document.elementsFromPoint(x, y).find((one) => !one.closest(loadingMask));
  return element?.closest('.van-picker-column') ?? element?.closest('button, a, label, [role]') ?? element;
}

/**
 * Whether the finger is still where it pressed last, but the control that it pressed there is gone or covered, or its
 * state has changed.
 */
function isUnseen({ timeStamp, clientX, clientY, target }: MouseEvent) {
  // The roads start a new clock on some open pages, so the last press may seem to be in the future.
  if (!last?.control || Math.abs(timeStamp - last.at) > glance) return false;
  if (Math.hypot(clientX - last.x, clientY - last.y) > wobble) return false;
  const touched = target as Element;
  if (touched.closest(loadingMask)) return false;
  if (last.control.contains(touched)) return stateOf(last.control) !== last.state;
  return !last.control.contains(controlAt(last.x, last.y) ?? null);
}

function drop(event: Event) {
  event.stopImmediatePropagation();
  event.preventDefault(); // a tick box would change
}

/**
 * Children press twice. When the first press has opened, closed or replaced something, the second press would hit
 * what has just appeared: a key, "取消", the shade of a new popup. It is dropped. So is the click at the end of a
 * press that has already changed the screen when it began.
 *
 * Must be called before `turnTouches`, whose listener changes the positions of the events.
 */
export function dropSecondPresses() {
  addEventListener(
    'pointerdown',
    (event) => {
      const { timeStamp: at, clientX: x, clientY: y } = event;
      if (last && isUnseen(event)) {
        last.at = at;
        drop(event);
      } else {
        const control = controlAt(x, y);
        last = { at, x, y, control, state: stateOf(control) };
      }
    },
    true,
  );
  // The click of a screen reader or of a key has no pointer, and its `detail` is 0.
  addEventListener('click', (event) => event.detail > 0 && isUnseen(event) && drop(event), true);
}
