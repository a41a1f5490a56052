import { expect, test } from 'vitest';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById, createAccount } from '../accounts/accounts.ts';
import { organised, revival, schoolTour, type Stage } from './contests.ts';
import { admit, keepEntry, latestEntry, openEntry } from './entries.ts';
import { endMatch, lead, publish, startMatch } from './matches.ts';
import { beginAfresh, standingsOf, tellOutcome } from './rankings.ts';
import { rankingOf } from './report.ts';

const [first, last] = revival.stages as [Stage, Stage];

/** Submits a stage with `count` right answers. */
function play(stage: Stage, info: UserInfo, count: number) {
  const entry = openEntry(stage, info);
  for (const game of entry.games) game.status = 2;
  const { questions, answers } = entry.games[0]!;
  for (const index of questions.slice(0, count).keys())
    answers.push({ index, text: 'right', isRight: true, left: 0 });
  keepEntry(info.id, entry);
}

test('a player gets the same place as on the ranking page, also after a new run of the stages', () => {
  lead(revival, true); // no robots
  [first, last].forEach(startMatch);
  const earned = [
    [2, 1],
    [0, 2],
    [1, 0],
    [0, 0],
  ] as const;
  const players = earned.map(([one, two], place) => {
    const { info } = createAccount(`1560000005${place}`, { grade: '3' });
    play(first, info, one);
    play(last, info, two);
    return info.id;
  });
  endMatch(last);
  publish(last);
  const { group } = latestEntry(last, players[0]!)!;
  expect(standingsOf(last, group).map(({ userId }) => userId)).toEqual(players);

  const { run } = latestEntry(last, players[0]!)!;
  const outcomes = () => players.map((player) => tellOutcome(last, player, run));
  const expected = [true, true, false, false].map((isPromoted, place) => ({
    ranking: place + 1,
    isPromoted,
  }));
  expect(outcomes()).toEqual(expected);
  [first, last].forEach(beginAfresh);
  openEntry(last, accountById(players[0]!)!.info); // the player comes back on the next date
  expect(outcomes()).toEqual(expected);
});

test('without an organiser, robots fill the ranking, so the first pupil to finish is not always promoted', () => {
  lead(revival, false);
  startMatch(last);
  const pupils = Array.from({ length: 12 }, (_, place) => {
    const { info } = createAccount(`156000006${10 + place}`, { grade: '3' });
    const entry = openEntry(last, info);
    entry.games[0]!.status = 1;
    keepEntry(info.id, entry);
    return info;
  });
  play(last, pupils[0]!, 0);
  expect(tellOutcome(last, pupils[0]!.id)).toEqual({ ranking: 10, isPromoted: false });
});

test('the winners of a final come first, then points and time count, and robots play only against a single pupil', () => {
  const [points, , final] = schoolTour.stages as [Stage, Stage, Stage];
  [points, final].forEach(startMatch);
  const group = () => standingsOf(final, latestEntry(final, players[0]!)!.group);
  const results = [
    { count: 2, left: 10 },
    { count: 0, left: 0, hasWon: true },
    { count: 2, left: 20 },
    { count: 1, left: 50 },
    { count: 1, left: 0, hasWon: true },
  ];
  const players: number[] = [];
  for (const [place, { count, left, hasWon }] of results.entries()) {
    const { info } = createAccount(`1560000007${place}`, { grade: '3' });
    play(points, info, 2 * place); // does not count
    const entry = openEntry(final, info);
    const [game] = entry.games;
    const question = latestEntry(points, info.id)!.games[0]!.questions[0]!;
    for (const index of [0, 1]) {
      game!.questions.push(question);
      game!.answers.push({ index, text: 'any', isRight: index < count, left });
    }
    game!.status = 2;
    keepEntry(info.id, { ...entry, hasWon });
    players.push(info.id);
    if (place === 0) expect(group()).toHaveLength(10);
  }
  const order = [4, 1, 2, 0, 3].map((place) => players[place]);
  expect(group().map(({ userId }) => userId)).toEqual(order);
  expect(group()[0]).toMatchObject({ points: 1, total: 1 });
  for (const player of order.slice(0, 4)) admit(final, player!, false);
  expect(group(), 'no robots take the places of withdrawn players').toMatchObject([{ userId: order[4] }]);
});

test('in a printed ranking, pupils with the same name are told apart by as few digits as possible', () => {
  const [stage] = organised.stages as [Stage];
  startMatch(stage);
  const pupils = [
    ['15600081234', '小雨'],
    ['15600001234', '小雨'],
    ['15600005678', '小雨'],
    ['15600009999', '小明'],
    ['15600007777', '小\uFE0F雨'], // looks the same
  ] as const;
  for (const [phone, username] of pupils) play(stage, createAccount(phone, { username, grade: '3' }).info, 0);
  const printed = rankingOf(stage).match(/小\uFE0F?[雨明].*?(?=\t)/gu);
  expect(printed?.toSorted()).toEqual([
    '小明',
    '小雨（尾号01234）',
    '小雨（尾号5678）',
    '小雨（尾号81234）',
    '小\uFE0F雨（尾号7777）',
  ]);
});
