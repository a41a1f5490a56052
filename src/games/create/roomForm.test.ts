import { expect, test } from 'vitest';
import type { GameAlias } from '@contract/games.ts';
import type { LevelGroup, RoomPlan, WordLibrary } from '@contract/records/room.ts';
import { gameByAlias } from '../catalog.ts';
import type { OpenedGame } from '../useGame.ts';
import { creators, sharedCreators, type Creator } from './creators.ts';
import { isOpenTo, missingChoice, requestOf, type RoomForm } from './roomForm.ts';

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
const opened = (alias: GameAlias, game_mode: string) =>
  ({ game: gameByAlias(alias), game_info: { id: 1 }, game_mode }) as OpenedGame;

const form = (choices: Partial<RoomForm>, { modes, difficulties }: Creator = creator): RoomForm => ({
  mode: modes[0]!,
  difficulty: difficulties[0],
  tab: 'words',
  ratings: [],
  people: 4,
  pwd: '',
  ...choices,
});

test('pupils may take the group of their level and the open one', () => {
  expect(groups.map((group) => isOpenTo(2, group))).toEqual([false, true, false, true]);
});

test.each<[string, Partial<RoomForm>, string]>([
  ['a group', { group: groups[0] }, ''],
  ['a library without a rating', { library }, '请至少选择一个词库等级'],
  ['a library', { library, ratings: ['一级'] }, ''],
  ['no words at all', {}, '请选择组别'],
  ['a plan', { tab: 'plan', plan }, ''],
  ['no plan, but a group on the other tab', { tab: 'plan', group: groups[0] }, '请选择计划'],
])('with %s the page asks for "%s"', (_, choices, missing) => {
  expect(missingChoice(form(choices), creator)).toBe(missing);
});

test('the request for a room contains the words that were chosen last', () => {
  const contest = opened('pcjj', '拼词竞技|训练模式');
  expect(requestOf(form({ group: groups[1] }), creator, contest)).toEqual({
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
  expect(requestOf(form({ library, ratings: ['一级', '三级'] }), creator, contest)).toMatchObject({
    type_id: 'topic-animals',
    zubieEnName: 'animals',
    ciku_type: 'other',
    ciku_ratings: '一级,三级',
    groupname: '拼词竞技|训练模式|完整模式|初选级|动物词库',
  });
  expect(requestOf(form({ tab: 'plan', plan, group: groups[1] }), creator, contest)).toMatchObject({
    plan_id: 12,
    plan_name: '动物朋友',
    plan_type: 'month',
    type_id: 12,
  });
  expect(requestOf(form({ plan, group: groups[1] }), creator, contest)).not.toHaveProperty('plan_id');
});

const words = ['zubieName', 'zubieEnName', 'type_id', 'ciku_ids', 'ciku_type', 'ciku_ratings'];

test.each<[GameAlias, Creator, string, string, string[]]>([
  ['xspc', sharedCreators.practice, 'raza|训练模式', 'raza|组2', ['pcjj_level', ...words]],
  ['xspc', creators.xspc.online, 'raza|联机模式', 'raza|联机模式|第2组', words],
  ['jspc', creators.jspc.online, '极速拼词|联机模式', '极速拼词|组2', ['pcjj_level', ...words]],
  [
    'cytz',
    creators.cytz.online,
    '词源挑战|联机模式',
    '词源挑战|联机模式|传统模式|初选级|第2组',
    ['type_id', 'origins'],
  ],
  ['mlbs', creators.mlbs.practice, 'ziva|训练模式', 'ziva|训练模式|完整模式|初选级|第2组', ['type_id']],
])('%s asks for no more than its page offers', (alias, row, mode, groupname, fields) => {
  const request = requestOf(form({ group: groups[1] }, row), row, opened(alias, mode));
  expect(request.groupname).toBe(groupname);
  const always = ['matchType', 'game_id', 'people_num', 'pwd', 'game_mode', 'groupname'];
  expect(Object.keys(request).toSorted()).toEqual([...always, ...fields].toSorted());
});
