/** Milliseconds in which nobody can see something new and decide to press it. */
const glance = 300;
/** Pixels between the presses of a finger that stays at one place. */
const wobble = 24;

interface Press {
  at: number;
  x: number;
  y: number;
  control: Element | null;
}

/** The last press that was meant. `at` is renewed by each press without effect, so that the finger has to rest. */
let last: Press | undefined;
let isDropped = false;

/** The control at a place of the screen. A wheel is one control, because its rows move when one of them is tapped. */
function controlAt(x: number, y: number) {
  const element = document.elementFromPoint(x, y);
  return element?.closest('.van-picker-column') ?? element?.closest('button, a, label, [role]') ?? element;
}

/** The screen has changed under a finger that presses again. Another key of a keyboard is no change. */
function isUnseen({ timeStamp, clientX, clientY }: PointerEvent) {
  if (!last?.control || Math.abs(timeStamp - last.at) > glance) return false;
  if (Math.hypot(clientX - last.x, clientY - last.y) > wobble) return false;
  return !last.control.contains(document.elementFromPoint(last.x, last.y));
}

/**
 * Children press twice. When the first press has opened, closed or replaced something, the second press would hit
 * what has just appeared: a key, "取消", the shade of a new popup. It is dropped, wherever it lands.
 */
export function dropSecondPresses() {
  addEventListener(
    'pointerdown',
    (event) => {
      const { timeStamp, clientX, clientY } = event;
      const control = controlAt(clientX, clientY);
      isDropped = isUnseen(event);
      if (isDropped) event.stopImmediatePropagation();
      // The loading mask hides the control for a moment. After it, the control can be pressed again.
      if (last && (isDropped || control?.matches('[role=status]'))) last.at = timeStamp;
      else last = { at: timeStamp, x: clientX, y: clientY, control };
    },
    true,
  );
  addEventListener(
    'click',
    (event) => {
      if (!isDropped || event.detail === 0) return; // a screen reader's click has no pointer
      event.stopImmediatePropagation();
      event.preventDefault(); // a tick box would change
    },
    true,
  );
  addEventListener('pointercancel', () => (last = undefined), true); // the finger has scrolled the page
}
