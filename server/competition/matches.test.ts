import { expect, test } from 'vitest';
import { stages } from './contests.ts';
import { paperOf, takePaper } from './matches.ts';

test('a match whose games have changed gets new words, unless players have already started', () => {
  const stage = stages.get(3051)!;
  const changed = { ...stage, plans: stage.plans.slice(1) };
  const kindsOf = (one = stage) => paperOf(one, 4001).games.map(({ alias }) => alias);
  const planned = (one = stage) => one.plans.map(({ alias }) => alias);

  expect(kindsOf()).toEqual(planned());
  expect(kindsOf(changed)).toEqual(planned(changed));
  takePaper(changed, 4001);
  expect(kindsOf()).toEqual(planned(changed));
});
