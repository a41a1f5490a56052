/*
 * Checks the clip timing by stepping each state from its start to its end with both sets of clips,
 * then checks which names from a page may interrupt a clip.
 */
import { expect, test } from 'vitest';
import { costumeClips, follow, idle, plainClips, step, type MascotState, type Playing } from './clips.ts';

const run = (playing: Playing, steps: number, clips = costumeClips) => {
  for (let n = 0; n < steps; n++) playing = step(playing, clips);
  return playing;
};

test.each([
  // state, steps of a pass in costume and without, next state
  ['donghua_daiji', 54, 40, 'donghua_daiji'],
  ['donghua_shuohua', 56, 53, 'donghua_shuohua'],
  ['donghua_keai', 51, 33, 'donghua_daiji'],
  ['donghua_ku', 71, 66, 'donghua_daiji'],
  ['donghua_fanu', 100, 100, 'donghua_daiji'],
  ['donghua_bixin', 101, 167, 'donghua_daiji'],
  ['donghua_jubei', 66, 139, 'donghua_jubei'],
] as const)(
  '%s runs through in %i steps, or %i on the plain bee, and leads to %s',
  (state, long, plain, next) => {
    for (const [clips, steps] of [
      [costumeClips, long],
      [plainClips, plain],
    ] as const) {
      // One step short of the end, so the next step must leave the clip. Ten cells at 0.2 take 51
      // steps, not 50, because the rounded sum is still just below 10.
      const last = run(follow(idle, state), steps - 1, clips);
      expect(last).toMatchObject({ state, pass: 0 });
      expect(Math.floor(last.at)).toBe(clips[state].cells - 1);
      expect(step(last, clips)).toEqual({ state: next, at: 0, pass: next === state ? 1 : 0 });
    }
  },
);

test.each<[name: string, expected: MascotState, starts: boolean]>([
  ['donghua_ku', 'donghua_ku', true],
  ['donghua_shuohua', 'donghua_shuohua', true],
  ['', 'donghua_daiji', true],
  ['donghua_tiaowu', 'donghua_shuohua', false],
  ['toString', 'donghua_shuohua', false],
])('a page that names "%s" in the middle of a word sees %s', (name, expected, starts) => {
  // Twenty steps move `at` to about 4, so a restart differs from an unchanged clip, even for the
  // same state.
  const speaking = run(follow(idle, 'donghua_shuohua'), 20);
  expect(follow(speaking, name)).toEqual(starts ? { state: expected, at: 0, pass: 0 } : speaking);
});
