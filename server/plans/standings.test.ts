/*
 * Checks how ladder totals come from stored efforts, and how the count of mastered words reacts to
 * answers in different places. Modules are imported inside the tests because standings.ts
 * calculates old totals while it loads, so the stored list and the date must be ready before that.
 * Each test has its own pupil number, which keeps the stored words and efforts apart.
 */
import { expect, test, vi } from 'vitest';
import type { Effort } from './efforts.ts';

vi.useFakeTimers({ toFake: ['Date'] });

test('efforts that an earlier version stored in one list still count', async () => {
  const store = await import('../store/index.ts');
  const day = (date: string) => ({ id: '', plan: '', date, isMadeUp: false });
  const at = Date.UTC(2027, 2, 10);
  const list: Effort[] = [
    { at, right: 3, wrong: 0, mastered: 3, day: day('2027-03-10') },
    { at, right: 2, wrong: 1, mastered: -1, day: day('2027-03-10') },
    { at, right: 5, wrong: 0 },
    { at, right: 5, wrong: 0, day: day('2027-02-28') },
  ];
  vi.setSystemTime(at);
  new store.KeptMap<number, Effort[]>('plan efforts').set(7, list);
  await store.saved();

  // The first start calculates the totals from the list, and the second one finds them stored.
  // Equal results show that nothing is added twice: 2 punches on one day, and 3 - 1 = 2 mastered
  // words. The effort of February is outside the period.
  for (const start of ['first', 'second']) {
    vi.resetModules();
    const { standingsIn } = await import('./standings.ts');
    const { effortsOf } = await import('./efforts.ts');
    expect(effortsOf(7), start).toEqual(list);
    expect(effortsOf(77)).toEqual([]);
    expect([...standingsIn({ from: '2027-03-01', to: '2027-08-31' })]).toEqual([
      [7, { punches: 2, mastered: 2, days: 1 }],
    ]);
    // Saves through the store that this start's modules use. After the reset, the outer `store` is
    // a separate instance.
    await (await import('../store/index.ts')).saved();
  }
  const { addEffort, standingIn } = await import('./standings.ts');
  addEffort(7, { at, right: 1, wrong: 0, day: day('2027-03-11') });
  expect(standingIn(7, { from: '2027-03-08', to: '2027-03-14' })).toEqual({
    punches: 3,
    mastered: 2,
    days: 2,
  });
});

test('a word that is forgotten in games and learned again in reviews counts once', async () => {
  const { noteAnswers } = await import('./standings.ts');
  const { note } = await import('../notebook/notebook.ts');
  const review = (isRight: boolean) => noteAnswers(8, 'review', [['bee', isRight]]);
  const learnAgain = () => Array.from({ length: 4 }, () => review(true));
  expect(review(true)).toBe(1);
  // `note` changes only the notebook, so the word stays on the ladder and learning it again adds
  // nothing.
  note(8, 'bee', 'game', false);
  expect(learnAgain()).toEqual([0, 0, 0, 0]);
  expect([review(false), ...learnAgain()], 'what a review takes away, another one gives back').toEqual([
    -1, 0, 0, 1, 0,
  ]);
});

test('ladders count a word learned elsewhere after a right answer here, and never subtract uncounted words', async () => {
  const { noteAnswers } = await import('./standings.ts');
  const { note } = await import('../notebook/notebook.ts');
  // Training does not put words on ladders. These notes must come before the first `noteAnswers`,
  // which takes in a pupil's earlier words only once.
  for (const word of ['ant', 'fly']) for (let times = 0; times < 4; times++) note(9, word, 'training', true);
  note(9, 'old', 'plan 3', true); // counted by an earlier version
  expect(noteAnswers(9, 'plan 3', [['ant', true]])).toBe(1);
  expect(noteAnswers(9, 'plan 3', [['ant', true]])).toBe(0);
  const wrong: [string, boolean] = ['fly', false];
  expect(noteAnswers(9, 'plan 3', [wrong, wrong]), 'it was not there').toBe(0);
  expect(noteAnswers(9, 'plan 3', [['old', true]])).toBe(0);
  expect(noteAnswers(9, 'plan 3', [['old', false]])).toBe(-1);
});
