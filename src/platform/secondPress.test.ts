import { expect, test } from 'vitest';
import { dropSecondPresses } from './secondPress.ts';

document.body.innerHTML = `
  <button>抢答</button> <button>g</button> <button>h</button> <button>NEXT</button>
  <ul class="van-picker-column"><li>一年级</li><li>二年级</li></ul>
  <div class="overlays"><p class="mask">加载中</p></div>`;
const find = (text: string) =>
  [...document.querySelectorAll('button, li, p')].find((one) => one.textContent === text)!;

/** happy-dom has no layout. This is what lies at each place of the screen, from the top. */
let screen: Record<number, string[]> = {};
document.elementsFromPoint = (x) => (screen[x] ?? []).map(find);
dropSecondPresses();

let heard: string[] = [];
for (const type of ['pointerdown', 'click'])
  document.body.addEventListener(type, ({ target }) =>
    heard.push(`${type} ${(target as Element).textContent}`),
  );

let now = 0;
function send(type: 'pointerdown' | 'click', x: number, detail = 1) {
  const event = new PointerEvent(type, { bubbles: true, clientX: x, detail });
  Object.defineProperty(event, 'timeStamp', { value: now });
  find(screen[x]![0]!).dispatchEvent(event);
}

/** Each step waits, changes the screen at some places, and presses one of them. */
type Step = [wait: number, change: Record<number, string[]>, place?: number];

test.each<[string, Step[], heard: string[]]>([
  [
    'twice on a button that opens the keyboard',
    [
      [0, { 0: ['抢答'] }],
      [180, { 0: ['g'] }],
    ],
    ['抢答'],
  ],
  [
    'again and again, and once more after a rest',
    [
      [0, { 0: ['抢答'] }],
      [180, { 0: ['g'] }],
      [180, {}],
      [310, {}],
    ],
    ['抢答', 'g'],
  ],
  [
    'later',
    [
      [0, { 0: ['抢答'] }],
      [310, { 0: ['g'] }],
    ],
    ['抢答', 'g'],
  ],
  [
    'at another place',
    [
      [0, { 0: ['抢答'] }],
      [100, { 0: ['g'], 40: ['h'] }, 40],
    ],
    ['抢答', 'h'],
  ],
  [
    'the same key, and the key beside it',
    [
      [0, { 0: ['g'], 20: ['h'] }],
      [70, {}],
      [70, {}, 20],
    ],
    ['g', 'g', 'h'],
  ],
  [
    'the row below in a wheel',
    [
      [0, { 0: ['一年级'] }],
      [70, { 0: ['二年级'] }],
    ],
    ['一年级', '二年级'],
  ],
  [
    'through the loading mask',
    [
      [0, { 0: ['NEXT'] }],
      [900, { 0: ['加载中', 'NEXT'] }],
      [100, { 0: ['NEXT'] }],
    ],
    ['NEXT', '加载中', 'NEXT'],
  ],
  [
    'something that opens after the loading mask',
    [
      [0, { 0: ['NEXT'] }],
      [900, { 0: ['加载中', 'NEXT'] }],
      [100, { 0: ['g'] }],
    ],
    ['NEXT', '加载中'],
  ],
])('a finger presses %s', (_, steps, expected) => {
  heard = [];
  screen = {};
  now += 1000;
  for (const [wait, change, place = 0] of steps) {
    now += wait;
    Object.assign(screen, change);
    send('pointerdown', place);
    send('click', place);
  }
  expect(heard).toEqual(expected.flatMap((text) => [`pointerdown ${text}`, `click ${text}`]));
});

test('a press that changes the screen when it begins does not click what has appeared', () => {
  heard = [];
  now += 1000;
  screen = { 0: ['抢答'], 300: ['h'] };
  send('pointerdown', 0);
  screen[0] = ['NEXT'];
  send('click', 0, 0); // a screen reader, which has no pointer
  send('click', 0);
  send('pointerdown', 300); // the other thumb
  send('click', 300);
  expect(heard).toEqual(['pointerdown 抢答', 'click NEXT', 'pointerdown h', 'click h']);
});

test.each(['aria-expanded', 'data-laid'])('a second press does not undo %s', (state) => {
  const button = find('抢答');
  button.setAttribute(state, 'false');
  const turn = () => button.setAttribute(state, String(button.getAttribute(state) === 'false'));
  button.addEventListener('click', turn);
  now += 1000;
  screen = { 0: ['抢答'] };
  const states = [0, 180, 180, 310].map((wait) => {
    now += wait;
    send('pointerdown', 0);
    send('click', 0);
    return button.getAttribute(state);
  });
  expect(states).toEqual(['true', 'true', 'true', 'false']);
  button.removeEventListener('click', turn);
  button.removeAttribute(state);
});
