import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import type { GameAlias } from '@contract/games.ts';
import type { LetterChainCell, RoomAnswerItem, RoomRankEntry } from '@contract/records/room.ts';
import { cards, practiceSheet, type Card } from './cards.ts';
import LetterRounds from './LetterRounds.vue';
import { rankings } from './rankings.ts';

test('all winners of the spelling competition have the first place, wherever they are listed, and only they get gold', () => {
  const entries = [{ yousheng: 0 }, { yousheng: 1 }, { yousheng: 1 }, { yousheng: 0 }] as RoomRankEntry[];
  const ranks = entries.map(rankings.pcjj.rank);
  expect(ranks.map(({ place }) => place)).toEqual([1, 1, 1, 4]);
  expect(ranks.map(({ isGold }) => isGold)).toEqual([false, true, true, false]);
});

test.each<[GameAlias, Partial<RoomAnswerItem>, boolean]>([
  ['xspc', { word: 'apple', answer: 'Apple' }, false],
  ['nwwd', { word: 'apple', answer: 'Apple' }, true],
  ['fktyz', { word: '公式', answer: '公式', ok_status: 0 }, false],
])('the card of %s judges %j: %s', (alias, item, isRight) => {
  expect(cards[alias]!.isRight(item as RoomAnswerItem)).toBe(isRight);
});

test('right words are counted after a practice', () => {
  const answers = [1, 0, 1].map((ok_status) => ({ ok_status })) as RoomAnswerItem[];
  const summary = ({ summary: tell }: Card, mode?: string) => tell !== 'origin' && tell(answers, mode);
  expect(summary(cards.jspc!, '极速拼词|训练模式')).toBe('正确单词：2 / 3');
  expect(summary(cards.jspc!)).toBe('');
  expect(summary(practiceSheet)).toBe('正确单词：2/3个');
});

test('letters show whose they are, and whether they are right', () => {
  const cell = (user_group_id: number, user_answer: string, zmjl_answer: string): LetterChainCell => ({
    user_group_id,
    user_answer,
    zmjl_answer,
    ok_status: user_answer === zmjl_answer ? 1 : 0,
  });
  const cells = [
    cell(1, 'a', 'a'),
    cell(1, 'x', 'b'),
    cell(2, 'b', 'b'),
    cell(2, 'bee', 'bee'),
    cell(2, '', 'c'),
  ];
  const shown = mount(LetterRounds, { props: { rounds: [cells], seatId: 1 } }).findAll('span');
  expect(shown.map((span) => [span.text(), ...span.classes()])).toEqual([
    ['a', 'right'],
    ['x-', 'wrong'],
    ['b'],
    ['bee', 'wrong'],
    ['-'],
  ]);
});
