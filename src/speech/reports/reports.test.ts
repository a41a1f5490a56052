import { expect, test } from 'vitest';
import type { MissionAnswer } from '@contract/records/assessment.ts';
import { moodOf } from '../tests/tests.ts';
import { summarise, verdictOf } from './reports.ts';
import { starsOf } from './stars.ts';

const answer = (overall: number, pron = overall): MissionAnswer => ({
  evaluating: JSON.stringify({
    result: { overall, details: { multi_dim: { pron, cnt: 100, grammar: 50, flu: 0 } } },
  }),
  answerRadio: '',
  totalScore: overall,
  missionInfo: '{}',
});

test('a report rounds averages down and ignores unreadable answers', () => {
  const { total, marks, answers } = summarise([
    answer(80),
    answer(79, 60),
    { ...answer(0), evaluating: '{' },
  ]);
  expect([total, answers.length, marks.map(({ score }) => score)]).toEqual([79, 2, [70, 100, 50, 0]]);
  expect(summarise([]).total).toBeUndefined();
});

test.each([
  [0, '还需要努力，再试一次吧！', '', 'ku'],
  [20, '还需要努力，再试一次吧！', '★', 'fanu'],
  [45.5, '还需要努力，再试一次吧！', '★★½', 'keai'],
  [79, '很不错呦，继续努力！', '★★★½', 'bixin'],
  [80, '非常不错，再接再厉！', '★★★★', 'jubei'],
  [100, '非常不错，再接再厉！', '★★★★★', 'jubei'],
])('%d points: %s %s', (score, words, stars, mood) => {
  const signs = { full: '★', half: '½', empty: '' };
  const shown = starsOf(score).map((star) => signs[star as keyof typeof signs]);
  expect([verdictOf(score), shown.join(''), moodOf(score)]).toEqual([words, stars, `donghua_${mood}`]);
});
