import { expect, test } from 'vitest';
import type { LevelGroup, RoomPlan, WordLibrary } from '@contract/records/room.ts';
import type { OpenedGame } from '../useGame.ts';
import { creators } from './creators.ts';
import { groupFor, isOpenTo, levelOf, missingChoice, requestOf, type RoomForm } from './roomForm.ts';

const creator = creators.pcjj.practice;
const groups = [1, 2, 3, 4].map(
  (level) =>
    ({
      id: 10 + level,
      sort_number: level,
      title: `第${level}组`,
      name: `组${level}`,
      enName: `G${level}`,
    }) as LevelGroup,
);
const library = { id: 'topic-animals', name: '动物', title: '动物词库', type: 'animals' } as WordLibrary;
const plan: RoomPlan = { id: 12, name: '动物朋友', type: 'month' };
const opened = {
  game: { alias: 'pcjj' },
  game_info: { id: 1 },
  game_mode: '拼词竞技|训练模式',
} as OpenedGame;

const form = (choices: Partial<RoomForm>): RoomForm => ({
  mode: creator.modes[0]!,
  difficulty: creator.difficulties[0]!,
  tab: 'words',
  ratings: [],
  people: 4,
  pwd: '',
  ...choices,
});

test.each([
  ['1', 1, 11],
  ['4', 2, 12],
  ['8', 4, 14],
  ['11', 5, 11],
  ['', 5, 11],
])('a pupil of grade "%s" has level %i and finds group %i chosen', (grade, level, group) => {
  expect(levelOf(creator.groups, grade)).toBe(level);
  expect(groupFor(level, groups)!.id).toBe(group);
});

test('pupils may take the group of their level and the open one', () => {
  expect(groups.map((group) => isOpenTo(2, group))).toEqual([false, true, false, true]);
});

test.each<[string, Partial<RoomForm>, string]>([
  ['a group', { group: groups[0] }, ''],
  ['a library', { library }, ''],
  ['no words at all', {}, '请选择组别'],
  ['a plan', { tab: 'plan', plan }, ''],
  ['no plan, but a group on the other tab', { tab: 'plan', group: groups[0] }, '请选择计划'],
])('with %s the page asks for "%s"', (_, choices, missing) => {
  expect(missingChoice(form(choices))).toBe(missing);
});

test('a room is asked for with the words that were chosen last', () => {
  expect(requestOf(form({ group: groups[1] }), opened)).toEqual({
    matchType: 'pcjj',
    pcjj_mode: '完整模式',
    pcjj_level: '初选级',
    game_id: 1,
    people_num: 4,
    pwd: '',
    zubieName: '组2',
    zubieEnName: 'G2',
    type_id: 12,
    ciku_ids: 12,
    ciku_type: 'default',
    ciku_ratings: '',
    game_mode: '拼词竞技|训练模式',
    groupname: '拼词竞技|训练模式|完整模式|初选级|第2组',
  });
  expect(requestOf(form({ library, ratings: ['一级', '三级'] }), opened)).toMatchObject({
    type_id: 'topic-animals',
    zubieEnName: 'animals',
    ciku_type: 'other',
    ciku_ratings: '一级,三级',
    groupname: '拼词竞技|训练模式|完整模式|初选级|动物词库',
  });
  expect(requestOf(form({ tab: 'plan', plan, group: groups[1] }), opened)).toMatchObject({
    plan_id: 12,
    plan_name: '动物朋友',
    plan_type: 'month',
    type_id: 12,
  });
  expect(requestOf(form({ plan, group: groups[1] }), opened)).not.toHaveProperty('plan_id');
});
