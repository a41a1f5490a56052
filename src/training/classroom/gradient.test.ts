import { expect, test } from 'vitest';
import { gradientOf } from './gradient.ts';

test.each([
  [undefined, '#268e99, #3eb561'],
  [' , ,', '#268e99, #3eb561'],
  ['red', 'red, red'],
  ['red, ,blue,green', 'red, blue'],
])('the colours %j make the ground %s', (colours, ground) =>
  expect(gradientOf(colours)).toBe(`linear-gradient(135deg, ${ground})`),
);
