/**
 * A landscape page lies on its side on an upright phone, and so do the overlays above it. Whatever runs there shall not
 * notice: it finds touches and places as on a screen that lies the same way, measured from the corner of the page.
 */
const isUpright = matchMedia('(orientation: portrait)');
const measure = Element.prototype.getBoundingClientRect;

/** The box of the screen that an element lies on its side in. */
function turnedScreen(target: EventTarget | null) {
  const screen = isUpright.matches && target instanceof Element && target.closest('.turned');
  return screen ? measure.call(screen) : undefined;
}

interface Point {
  clientX: number;
  clientY: number;
}

/** The page's top is on the right, and its left side above. */
const turn = ({ clientX, clientY }: Point, screen: DOMRect) => {
  const x = clientY - screen.top;
  const y = screen.right - clientX;
  return { clientX: x, clientY: y, pageX: x, pageY: y };
};

const define = (event: Event, values: object) => {
  for (const [name, value] of Object.entries(values)) Object.defineProperty(event, name, { value });
};

function turnEvent(event: Event) {
  const screen = turnedScreen(event.target);
  if (!screen) return;
  if (event instanceof MouseEvent) return define(event, turn(event, screen)); // pointers are mice too
  const { touches, targetTouches, changedTouches } = event as TouchEvent;
  const lists = { touches, targetTouches, changedTouches };
  for (const [name, list] of Object.entries(lists)) {
    const turned = [...list].map((touch) => ({
      identifier: touch.identifier,
      target: touch.target,
      ...turn(touch, screen),
    }));
    define(event, { [name]: turned });
  }
}

const events = [
  'touchstart',
  'touchmove',
  'touchend',
  'touchcancel',
  'click',
  'mousedown',
  'mousemove',
  'mouseup',
].concat(['pointerdown', 'pointermove', 'pointerup', 'pointercancel']);

/** Has touches and places in turned screens read as their pages expect, from the first landscape page on. */
export function turnTouches() {
  for (const name of events) addEventListener(name, turnEvent, { capture: true, passive: true });
  Element.prototype.getBoundingClientRect = function () {
    const box = measure.call(this);
    const screen = turnedScreen(this);
    return screen ? new DOMRect(box.top - screen.top, screen.right - box.right, box.height, box.width) : box;
  };
}
