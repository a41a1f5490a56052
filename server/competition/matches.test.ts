import { expect, test } from 'vitest';
import { stages } from './contests.ts';
import { paperOf, takePaper } from './matches.ts';

test('a match that has got other games draws its words anew, until somebody plays with them', () => {
  const stage = stages.get(3051)!;
  const changed = { ...stage, plans: stage.plans.slice(1) };
  const kindsOf = (one = stage) => paperOf(one, 4001).games.map(({ alias }) => alias);
  const planned = (one = stage) => one.plans.map(({ alias }) => alias);

  expect(kindsOf()).toEqual(planned());
  expect(kindsOf(changed)).toEqual(planned(changed));
  takePaper(changed, 4001);
  expect(kindsOf()).toEqual(planned(changed));
});
