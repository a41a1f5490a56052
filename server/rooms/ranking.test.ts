/*
 * Finishes real rooms with made-up rankings and checks what the leaderboard makes of them: which
 * game its filter puts first, whose points it adds up, and how it orders equal sums. The tests
 * share accounts and stored points, so each one plays different games to keep its sums apart.
 */
import { expect, test } from 'vitest';
import type { GameMode } from '../../contract/rooms.ts';
import { findAccount } from '../accounts/accounts.ts';
import { openDemoAccounts } from '../accounts/demo.ts';
import { games } from '../games/catalog.ts';
import { commonSources } from '../games/sources.ts';
import { playable } from './games/index.ts';
import { rankFilters, rankPlayers } from './ranking.ts';
import { openRoom } from './rooms.ts';

await openDemoAccounts();
const player = (phone: string) => findAccount(phone)!.info;

function play(mode: GameMode, ...scores: [number, number][]) {
  // A mode begins with the name of its game, so the prefix is enough to find the game.
  const game = games.find(({ name }) => mode.startsWith(name))!;
  const ranking = scores.map(([user_id, score]) => ({ id: 1, user_id, username: '', score }));
  const options = { game, rules: playable[game.alias], mode, peopleNum: 2 };
  openRoom({ ...options, source: commonSources(game.alias)[0]! }).finish(['#比赛结束#'], {}, { ranking });
}

test('the leaderboard opens with the game in which a pupil has earned his latest points', () => {
  const pupil = player('13900000004');
  const first = () => rankFilters(pupil).config_3[0]!.name;
  expect(first()).toBe('拼词竞技');
  play('极速拼词|联机模式', [pupil.id, 3]);
  // Neither this match nor the next moves its game to the front, because this one earns nothing
  // and the next is practice.
  play('raza|联机模式', [pupil.id, 0]);
  play('词源挑战|训练模式', [pupil.id, 3]);
  expect(first()).toBe('极速拼词');
});

test('the leaderboard adds up the points of online matches that fit the filters', () => {
  const [anna, bert, teacher] = ['13900000001', '13900000002', '13900000009'].map(player);
  // The teacher's city now differs from Anna's, so the ranking by city leaves the teacher out,
  // while the one for the whole country does not.
  teacher!.city = '';
  // Anna's 4 and 6 add up to 10. The 9 points of user id 0 are dropped before anything is stored,
  // and Bert stays at 5 because practice enters no sum.
  play('拼词竞技|联机模式', [anna!.id, 4], [bert!.id, 5], [0, 9]);
  play('拼词竞技|联机模式', [anna!.id, 6], [teacher!.id, 14]);
  play('拼词竞技|训练模式', [bert!.id, 100]);

  // Anna is the one who asks, so areas are measured by her profile: '1' compares everyone, '3'
  // needs her province and city, and '5' also her area and school.
  const rank = (config_2: string, config_2_1 = '', config_2_2 = '') =>
    rankPlayers({ config_1: '1', config_2, config_3: '1', config_2_1, config_2_2 }, anna!).map(
      ({ user_id, total_point }) => [user_id, total_point],
    );
  const [annas, berts, teachers] = [
    [anna!.id, 10],
    [bert!.id, 5],
    [teacher!.id, 14],
  ];
  expect(rank('1')).toEqual([teachers, annas, berts]);
  expect(rank('3')).toEqual([annas, berts]);
  expect(rank('1', bert!.grade, bert!.classes)).toEqual([berts]);
  expect(rank('1', '12')).toEqual([]);

  expect(rank('5')).toEqual([annas, berts]);
  bert!.area = '别的区';
  expect(rank('5'), 'schools of one name are not one school').toEqual([annas]);
  anna!.school_name = teacher!.school_name = '';
  expect(rank('5'), 'nor are those without one').toEqual([]);
});

test('pupils with equal points stand in the same order each time', () => {
  const [first, second] = ['13900000002', '13900000003'].map(player);
  // The points of the second pupil are stored first, so the expected order can only come from the
  // user ids that break the tie.
  play('字母接龙|联机模式', [second!.id, 3], [first!.id, 3]);
  const config_3 = String(games.find(({ name }) => name === '字母接龙')!.id);
  const board = rankPlayers(
    { config_1: '1', config_2: '1', config_3, config_2_1: '', config_2_2: '' },
    first!,
  );
  expect(board.map(({ user_id }) => user_id)).toEqual([first!.id, second!.id]);
});
