/**
 * On an upright phone, a landscape page and its overlays are turned by 90 degrees. The code of the page does
 * not need to know this: touches and positions are converted, and measured from the corner of the page.
 */
const isUpright = matchMedia('(orientation: portrait)');
const measure = Element.prototype.getBoundingClientRect;

/** The box of the turned page or overlay that contains an element. */
function turnedScreen(target: EventTarget | null) {
  const screen = isUpright.matches && target instanceof Element && target.closest('.turned');
  return screen ? measure.call(screen) : undefined;
}

interface Point {
  clientX: number;
  clientY: number;
}

/** In a turned page, the page's top is the right side of the screen, and its left side is the screen's top. */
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
  if (event instanceof MouseEvent) return define(event, turn(event, screen)); // pointer events are mouse events too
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

/** Converts touches and positions in turned pages. Called when the first landscape page opens. */
export function turnTouches() {
  for (const name of events) addEventListener(name, turnEvent, { capture: true, passive: true });
  Element.prototype.getBoundingClientRect = function () {
    const box = measure.call(this);
    const screen = turnedScreen(this);
    return screen ? new DOMRect(box.top - screen.top, screen.right - box.right, box.height, box.width) : box;
  };
}
