import { expect, test } from 'vitest';
import type { FaceAction } from './faceCapture.ts';
import { hasMoved, isDark } from './movement.ts';

const size = { width: 6, height: 20 };

/** A grey picture whose rows from `from` to `to` have another brightness. */
function picture(grey: number, from = 0, to = 0, other = 0) {
  const data = new Uint8ClampedArray(4 * size.width * size.height).fill(grey);
  data.fill(other, 4 * size.width * from, 4 * size.width * to);
  return { ...size, data } as ImageData;
}

test.each<[string, ImageData, FaceAction[]]>([
  ['nothing', picture(100), []],
  ['only noise', picture(102), []],
  ['the eyes', picture(100, 6, 9, 130), ['Eye']],
  ['the mouth', picture(100, 13, 17, 60), ['Mouth']],
  ['the whole head', picture(130), ['Eye', 'Mouth', 'HeadLeft', 'HeadRight']],
])('when %s moves, the actions done are these', (_, now, done) => {
  const actions: FaceAction[] = ['Eye', 'Mouth', 'HeadLeft', 'HeadRight'];
  expect(actions.filter((action) => hasMoved(action, picture(100), now))).toEqual(done);
});

test('a covered lens shows no face', () => {
  expect(isDark(picture(12))).toBe(true);
  expect(isDark(picture(90))).toBe(false);
});
