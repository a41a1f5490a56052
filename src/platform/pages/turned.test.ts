import { expect, test, vi } from 'vitest';

vi.stubGlobal('matchMedia', () => ({ matches: true }));
const boxes = new Map<Element, DOMRect>();
Element.prototype.getBoundingClientRect = function () {
  return boxes.get(this)!;
};
const { turnTouches } = await import('./turned.ts');

test('on a turned page, touches and positions are converted to the direction of the page', () => {
  const element = (parent: Element, ...box: [number, number, number, number]) => {
    const made = parent.appendChild(document.createElement('div'));
    boxes.set(made, new DOMRect(...box));
    return made;
  };
  const upright = element(document.body, 0, 0, 375, 667);
  const page = element(document.body, 0, 0, 375, 667);
  page.className = 'turned';
  const slider = element(page, 100, 50, 20, 400); // 400 px long, from top to bottom of the phone
  turnTouches();

  const { left, top, width, height } = slider.getBoundingClientRect();
  expect([left, top, width, height]).toEqual([50, 255, 400, 20]);
  expect(upright.getBoundingClientRect().height).toBe(667);

  const heard: number[][] = [];
  const listen = (event: Event) => {
    const { clientX, clientY } = (event as TouchEvent).touches[0]!;
    heard.push([clientX, clientY]);
  };
  const touch = { clientX: 110, clientY: 250 }; // halfway along the slider
  for (const target of [slider, upright]) {
    target.addEventListener('touchmove', listen);
    const lists = { touches: [touch], targetTouches: [touch], changedTouches: [touch] };
    target.dispatchEvent(Object.assign(new Event('touchmove', { bubbles: true }), lists));
  }
  expect(heard).toEqual([
    [250, 265],
    [110, 250],
  ]);
});
