/*
 * Drives the requests for games played alone through their handlers: create a game, start it, send
 * answers, end it and read back the marked rows. open creates one game and returns functions bound
 * to its id, so a test reads as a sequence of requests. The tests share one pupil and whatever
 * earlier tests stored for that pupil, so notebook counts are compared with a reading taken
 * beforehand. Reading the rows also solves the game on the server, so it comes last unless its
 * effect on later answers is being tested.
 */
import { expect, test, vi } from 'vitest';
import type { AiPointsGame } from '../../contract/records/points.ts';
import type { AnswerRow } from '../../contract/records/results.ts';
import type { AiGameRequest, MatchGame, StageAnswer } from '../../contract/records/stage.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { gameArea } from '../games/handlers.ts';
import { tryAreas } from '../http/testing.ts';
import { tallies } from '../notebook/notebook.ts';
import { settings } from '../settings.ts';
import { commonWords } from '../words/dictionary.ts';
import { aiGameArea } from './aiGames.ts';

settings.gameSpeed = 3;
const { call } = tryAreas(aiGameArea, gameArea);
const tokenOf = (phone: string) => openSession(findAccount(phone)!).token;
const token = tokenOf('13900000001');

/**
 * Valid for games 101 to 104 as it stands: five words lie within the limits of each, and 3172 is
 * an official group, which needs no ratings. The server replies with its own library names, not
 * with the two sent here.
 */
const usual: AiGameRequest = {
  game_id: 101,
  test_word_num: 5,
  ciku_ids: '3172',
  ciku_type: 'other',
  ciku_ratings: '',
  zubieName: 'anything',
  zubieEnName: 'anything',
};

async function open(request: Partial<AiGameRequest>) {
  const { code, msg, data } = await call('createAiGameTestRoom', { ...usual, ...request }, token);
  expect([code, msg]).toEqual([200, '']);
  const [game] = data.game_list as MatchGame[];
  const user_game_id = game!.id;
  // The defaults describe a first answer that the device rates as right, so a test passes just the
  // fields that matter to it.
  const send = (answer: Partial<StageAnswer>, from = token) =>
    call(
      'ajax_ai_game_53_submit',
      {
        user_game_id,
        current_index: 0,
        current_time: 9,
        submit_answer: '',
        ok_status: 1,
        submit_time: 0,
        ...answer,
      },
      from,
    );
  return {
    game: game!,
    send,
    start: () => call('ajax_ai_game_53_start', { user_game_id }, token),
    end: () => call('ajax_ai_game_53_end', { user_game_id }, token),
    async rows() {
      const reply = await call('ajax_ai_game_user_answer_info', { user_game_id }, token);
      return reply.data.user_answer[0]!.user_answer;
    },
  };
}

const summary = (rows: AnswerRow[]) => rows.map((row) => [row.submit_answer, row.ok_status]);

// The form of a right answer differs by kind: the first accepts upper case, the third wants the
// word without its first two letters, and the fourth joins the position of the mistake and the
// correct word, such as 2&apple.
test.each<[string, game_id: number, right: (game: MatchGame) => string]>([
  ['jspc', 101, ({ test_wordlist: [first] }) => first!.word.toUpperCase()],
  ['cytz', 102, ({ test_wordlist: [first] }) => first!.word],
  ['xspc', 103, ({ test_wordlist: [first] }) => first!.word.slice(2)],
  ['hysc', 104, ({ test_wordlist: [first] }) => `${first!.item}&${first!.word}`],
])('%s: an answer is right if device and server agree, and counts once', async (alias, game_id, right) => {
  const { game, send, start, end, rows } = await open({ game_id });
  expect(game).toMatchObject({ game_alias: alias, current_index: -1, zubieName: '小学中年级组' });
  expect(game.test_wordlist).toHaveLength(5);
  const answer = right(game);

  expect((await send({ submit_answer: answer })).code, 'before the start').toBe(402);
  await start();
  expect((await send({ submit_answer: answer })).code).toBe(200);
  // A repeat for the same index gets 200 but changes nothing: the first row below still holds the
  // original answer.
  expect((await send({ submit_answer: 'another' })).code, 'repeated after a lost response').toBe(200);
  // The device claims success here, since ok_status defaults to 1, but the server finds the word
  // wrong. The next line is the reverse: a correct word that the device marks as wrong. Both rows
  // end with 0.
  await send({ current_index: 1, submit_answer: 'zzz' });
  await send({ current_index: 2, submit_answer: game.test_wordlist[2]!.word, ok_status: 0 });
  await send({ current_index: 3, submit_answer: '未作答', ok_status: 0 });
  // Five words have the indices 0 to 4, so 5 is refused.
  expect((await send({ current_index: 5 })).code).toBe(402);
  expect((await send({ current_index: 4 }, tokenOf('13900000002'))).code, 'another player').toBe(402);
  await end();
  expect(summary(await rows())).toEqual([
    [answer, 1],
    ['zzz', 0],
    [game.test_wordlist[2]!.word, 0],
    ['', 0],
    ['', 0],
  ]);
});

test('a grid accepts each of its words once', async () => {
  // This kind allows exactly one grid, so the usual count of 5 would be refused.
  const { game, send, start, end, rows } = await open({ game_id: 105, test_word_num: 1 });
  const [{ word, item_4 = '' } = { word: '' }] = game.test_wordlist;
  await start();
  const foreign = [...commonWords].find(
    (text) => text.length === 5 && ![...text].every((one) => word.includes(one)),
  )!;
  // Five answers leave three rows: repeats are dropped for right and wrong words alike.
  for (const submit_answer of [word, word, foreign, `${item_4}zz`, foreign]) await send({ submit_answer });
  await end();
  expect(summary(await rows())).toEqual([
    [word, 1],
    [foreign, 0],
    [`${item_4}zz`, 0],
  ]);
});

test('an answer that was being sent when the game ended still counts, and a later one does not', async () => {
  const { game, send, start, end, rows } = await open({});
  await start();
  await end();
  const answers = game.test_wordlist.map(({ word }) => word);
  await send({ submit_answer: answers[0] });
  // Five minutes after the end, the request still gets 200, but its word is not counted. Faking
  // nothing but Date leaves real timers and promises working.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 5 * 60_000 });
  expect((await send({ current_index: 1, submit_answer: answers[1] })).code).toBe(200);
  vi.useRealTimers();
  expect((await rows()).map(({ ok_status }) => ok_status)).toEqual([1, 0, 0, 0, 0]);
});

test('the notebook gets the answers after the end of the game, and each answer only once', async () => {
  const { id } = findAccount('13900000001')!.info;
  const { game, send, start, end, rows } = await open({});
  const [first, second] = game.test_wordlist.map(({ word }) => word) as [string, string];
  const triesOf = (word: string) => tallies(id, ['game']).get(word) ?? { tries: 0, right: 0 };
  const before = [triesOf(first), triesOf(second)] as const;
  await start();
  await send({ submit_answer: `${first}x` });
  expect(triesOf(first)).toEqual(before[0]);
  await end();
  await send({ current_index: 1, submit_answer: second }); // it was being sent
  // Ending, the late answer and this reading each pass the game to the notebook, yet the counts
  // below rise by just one per word.
  await rows();
  expect(triesOf(first)).toEqual({ ...before[0], tries: before[0].tries + 1 });
  expect(triesOf(second)).toEqual({ tries: before[1].tries + 1, right: before[1].right + 1 });
});

test('a player who has seen the right answers can no longer answer', async () => {
  const { game, send, start, rows } = await open({});
  await start();
  await send({ submit_answer: game.test_wordlist[0]!.word });
  const seen = await rows();
  await send({ current_index: 1, submit_answer: seen[1]!.word });
  expect((await rows()).map(({ ok_status }) => ok_status)).toEqual([1, 0, 0, 0, 0]);
  // Starting again does not reopen the game: 2 is also the status that closeAiGame sets.
  expect((await start()).data).toMatchObject({ status: 2 });
});

test('the words of a speed game share a topic, and the hidden mistake is among three correct words', async () => {
  const speed = await open({ game_id: 101, ciku_ids: '3173', test_word_num: 12 });
  const labels = speed.game.test_wordlist.map((word) => word.categorize_or_contain);
  expect(new Set(labels).size).toBe(1);
  expect(labels[0]).toMatch(/^分类：./);
  const origin = await open({ game_id: 102, ciku_ids: 'topic-food', ciku_ratings: '二级,三级' });
  expect(origin.game).toMatchObject({ zubieName: '美食', word_label: expect.stringMatching(/语$/) });

  for (const word of (await open({ game_id: 104 })).game.test_wordlist) {
    const shown = [word.item_1, word.item_2, word.item_3, word.item_4];
    expect(new Set(shown).size).toBe(4);
    expect(shown).not.toContain(word.word);
    // item is the position of the misspelt word, counted from 1, so 2 means shown[1]. toContain
    // leaves room for correct words that commonWords lacks too.
    expect(
      shown.filter((text) => !commonWords.has(text!)),
      shown.join(),
    ).toContain(shown[Number(word.item) - 1]);
  }
});

test('all answers to a set of questions are submitted together', async () => {
  const { data } = await call('createAiGameTestRoom', { ...usual, game_id: 112, test_word_num: 6 }, token);
  const { game_list, test_time_length2 } = data;
  const [game] = game_list as [AiPointsGame];
  expect(game).toMatchObject({ alias: 'chllk2', game_alias: 'chllk2', game_name: '看词选义' });
  expect(test_time_length2).toBe(20);
  const user_game_id = game.id;
  // Only the first question gets an answer. The others claim ok_status true without one, and the
  // server must still mark them 0.
  const test_wordlist = game.test_wordlist.map((word, place) => ({
    ...word,
    submit_answer: place === 0 ? word.success_item : undefined,
    ok_status: true,
  }));
  const user_answer = JSON.stringify([{ user_game_id, alias: game.alias, test_wordlist }]);
  expect((await call('subAjaxAigameInfo', { user_game_id, user_answer }, token)).code).toBe(200);
  const reply = await call('ajax_ai_game_user_answer_info', { user_game_id }, token);
  const { game_info, user_answer: sections } = reply.data;
  expect(game_info.alias).toBe('chllk2');
  expect(sections[0]!.user_answer.map(({ ok_status }) => ok_status)).toEqual([1, 0, 0, 0, 0, 0]);
});

// Each row changes one field of the usual request. Game 101 takes at most 30 words, and a topic
// library needs ratings, which the usual request leaves empty.
test.each<[string, Partial<AiGameRequest>]>([
  ['an unknown game', { game_id: 1 }],
  ['too many words', { test_word_num: 1000 }],
  ['an unknown library', { ciku_ids: 'mine' }],
  ['a library without its ratings', { ciku_ids: 'topic-food' }],
])('no AI game with %s', async (_, request) => {
  expect((await call('createAiGameTestRoom', { ...usual, ...request }, token)).code).not.toBe(200);
});

test("games played alone list the group of the pupil's grade first, and then all others", async () => {
  const { data } = await call('getAllOrlentThesaurusList', undefined, token);
  // The pupil's group moves to the front, and the others keep their order.
  expect(data.map(({ id }) => id)).toEqual(['3172', '3171', '3173', '3174', '3175']);
});
