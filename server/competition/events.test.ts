/*
 * Plays whole competitions through the handlers of `competitionAreas`: pupils sign up, unlock
 * events with codes, hand in answers and see results, while the organiser starts, stops and
 * publishes matches. A request goes through `call` with the token of a login, and the organiser's
 * side goes through `press` and `desk`. `setOf` builds the submitted sets from the game list of an
 * earlier reply, so a lobby has to be read before a set can be made. Accounts and matches keep
 * their state between the steps, which makes the order of the steps part of each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { profileCode } from '../../contract/index.ts';
import type { MyRanking, RankRow } from '../../contract/records/event.ts';
import type { EventInfo } from '../../contract/records/home.ts';
import type { AnswerGroup, PointsGame, PointsWord } from '../../contract/records/points.ts';
import { createAccount, findAccount, openSession } from '../accounts/accounts.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { competitionAreas } from './index.ts';

const { call, press, desk } = tryAreas(...competitionAreas);
const tokenOf = (phone: string) => openSession(findAccount(phone)!).token;
const token = tokenOf('13900000001');
const other = tokenOf('13900000002');

// The revival test raises the speed to 500 and 1000, and without this reset the tests after it
// would run at that speed.
beforeEach(() => {
  settings.gameSpeed = 3;
});

/**
 * The answer to these is compared with `word`. The others are compared with `success_item`.
 */
const wholeWord = ['pcjj2', 'pcjj3', 'xcpc', 'lxpc'];

/** A set as devices submit it, with answers from `answer`. */
const setOf = (games: PointsGame[], answer: (word: PointsWord, alias: string) => string | undefined) =>
  JSON.stringify(
    games.map(
      ({ id, game_id, alias, test_wordlist }) =>
        ({
          game_id,
          group_id: id,
          alias,
          test_wordlist: test_wordlist.map((word) => {
            // An undefined answer disappears in `JSON.stringify`, so the server gets a word
            // without the field, and with a false `ok_status`.
            const submit_answer = answer(word, alias);
            // Only the first occurrence is replaced: "apple" with the gap "pp" is sent as "a_
            // _le". The submitted word therefore differs from the one in the game list.
            const shown = alias === 'chllk3' ? word.word.replace(word.success_item!, '_ _') : word.word;
            return {
              ...word,
              word: shown,
              submit_answer,
              ok_status: submit_answer !== undefined,
              current_time: 5,
            };
          }),
        }) as unknown as AnswerGroup,
    ),
  );
/**
 * `pcjj2` has a `success_item` too, the missing letters, but its right answer is the whole word.
 * The list has to be checked first.
 */
const right = (word: PointsWord, alias: string) =>
  wholeWord.includes(alias) ? word.word : word.success_item;

test('a pupil joins a point, signs up with a code, and plays a points round', async () => {
  const match_id = 3011;
  const list = (await call('getEventList', { keyword: '', page: 1, limit: 10 }, token)).data as {
    list: EventInfo[];
  };
  expect(list.list).toHaveLength(10);
  const next = (await call('getEventList', { keyword: '', page: 2, limit: 10 }, token)).data as typeof list;
  expect(next.list.length).toBeGreaterThan(0);
  // Both pages are joined, so the check covers the step from one page to the next as well.
  // `toSorted` has no comparator here and compares the times as text.
  const days = [...list.list, ...next.list].map(({ start_time }) => start_time);
  expect(days, 'sorted by date').toEqual(days.toSorted());
  const first = [...list.list, ...next.list].find(({ id }) => id === 301);
  expect((await call('checkPointUser', { code: first!.point_id! }, token)).data).toBeNull();
  expect((await call('addPointUser', { code: 'kelt201' }, token)).data, 'the join code').toEqual({
    event_id: 301,
  });
  expect((await call('checkPointUser', { code: first!.point_id! }, token)).data).toEqual({ event_id: 301 });
  // Joining counts for one account: the second login still gets null after the first has joined.
  expect((await call('checkPointUser', { code: first!.point_id! }, other)).data).toBeNull();

  // A function, because the card is read again after the code is used, when `jiaofei_status` has
  // changed from 0 to 1.
  const card = async () => (await call('getAjaxInfo', { event_id: 301 }, token)).data;
  expect(await card()).toMatchObject({ jiaofei_status: 0, province: '北京市', city: '', invite_no: 'YQ301' });
  expect(await call('getAjaxMatchInfo', { match_id }, token)).toMatchObject({
    code: 402,
    msg: '请先完成比赛报名',
  });
  const unlock = (ticket_no: string, from = token) =>
    call('unlockCodeProduct', { ticket_no, invite_no: 'YQ301' }, from);
  expect((await unlock('12345')).code).toBe(402);
  const code = await desk('events?code=301');
  // This is the live record that the handlers read, so a new grade applies to the next request.
  // The old grade must be put back, as a later test plays with the same account.
  const { info: elder } = findAccount('13900000002')!;
  const { grade } = elder;
  elder.grade = '8';
  expect((await unlock(code, other)).msg).toBe('您的年级不在本场赛事的参赛范围内');
  elder.grade = grade;
  // The refusal for the grade has not used up the code, so the first player can still redeem it.
  expect((await unlock(code)).code).toBe(200);
  expect((await unlock(code)).code, 'repeated after a lost response').toBe(200);
  expect((await unlock(code, other)).code, 'a code is valid for one player').toBe(402);
  expect((await card()).jiaofei_status).toBe(1);

  const info = async () => (await call('getAjaxMatchInfo', { match_id }, token)).data;
  // This reply is from before the start, and its game list also supplies the sets that are handed
  // in after the start. The start must not deal new questions.
  const waiting = await info();
  expect(waiting).toMatchObject({
    match_info: { status: 0, name: '积分闯关赛' },
    round_list: [
      { icon: 'chllk', status: 0, user_round_info: { status: 1 } },
      { icon: 'pcjj', status: 0, user_round_info: { status: 0 } },
    ],
  });
  const set = setOf(waiting.game_list, right);
  const handIn = (user_answer: string, from = token) =>
    call('subAjaxRoundInfo', { match_id, user_answer }, from);
  expect((await handIn(set)).code, 'before the start').toBe(402);
  await press('matches/start', { match: String(match_id) });
  // This has to follow the organiser's start: the handler does nothing while the status of the
  // stage is not 1.
  await call('ajax_jifen_start', { match_id }, token);
  expect((await handIn('no set')).code).toBe(402);
  expect((await handIn('[]')).code, 'a set without a question').toBe(402);
  // The two refused sets have not ended the round, as both parts are still open.
  expect((await info()).round_list.map(({ status }) => status)).toEqual([1, 1]);

  // The wrong answers of this set carry a true `ok_status`, as `setOf` sets it for whatever answer
  // is present. It is a claim of the device and not a judgement.
  const claims = setOf(waiting.game_list, (word, alias) =>
    alias === 'pcjj3' ? 'wrong' : right(word, alias),
  );
  // The two sets are sent without waiting for the first reply, as by a device that repeats a
  // request. There must be one result, and it must have 10 points.
  await Promise.all([handIn(claims), handIn(set)]);
  expect((await info()).round_list.map(({ status }) => status)).toEqual([2, 2]);
  const result = (await call('ajax_user_answer_info', { match_id }, token)).data;
  expect(result).toMatchObject({ match_type: 'jfcgs', user_match_info: { point: 10 } });
  // The first three belong to the part `chllk` of the round list, and the last three to `pcjj`.
  expect(result.user_answer.map(({ game_alias }) => game_alias)).toEqual([
    'chllk1',
    'chllk2',
    'chllk3',
    'pcjj1',
    'pcjj2',
    'pcjj3',
  ]);

  const [tab] = (await call('getRankTypeList', { event_id: 301 }, token)).data;
  expect(tab).toMatchObject({
    title: '小学中年级组',
    match_list: [{ name: '积分闯关赛' }, { name: '晋级挑战赛' }, { name: '王者争霸赛' }],
  });
  const page = async (number: number) =>
    (await call('getRankUerList', { page: number, limit: 10, match_id, grades: tab!.id }, token)).data as {
      user_list: RankRow[];
      mine_ranking_info: MyRanking;
    };
  const { user_list: rows, mine_ranking_info } = await page(1);
  expect(rows, 'robots fill the ranking').toHaveLength(10);
  // With ten rows on the first page and none here, the ranking has exactly ten players, the pupil
  // among them.
  expect((await page(2)).user_list).toEqual([]);
  // The comparator is needed because the default order is that of text, which would put 9 above
  // 10.
  expect(rows.map(({ total_point }) => total_point)).toEqual(
    rows.map(({ total_point }) => total_point).toSorted((one, two) => two - one),
  );
  const { ranking } = mine_ranking_info;
  // Ranks count from 1 and rows from 0, so rank 3 is found at index 2.
  expect(rows[ranking - 1]).toMatchObject({ user_info: { user_name: '林小雨' }, point: 10 });

  const stages = (await call('getAjaxEventInfo', { event_id: 301 }, token)).data;
  expect(stages.map(({ match_type, status }) => [match_type, status])).toEqual([
    ['jfcgs', 2],
    ['jjtzs', 0],
    ['wzzbs', 0],
  ]);
  // The finished first stage has opened the second one, without a press of `matches/publish`.
  expect((await call('ajax_match_info', { match_id: 3012 }, token)).data).toMatchObject({
    promotion_status: 1,
  });
});

test('a player who is stopped by the organiser can also play the next stage', async () => {
  const enter = (match_id: number) => call('ajax_match_info', { match_id }, other);
  await call('unlockCodeProduct', { ticket_no: await desk('events?code=306'), invite_no: 'YQ306' }, other);
  await enter(3061);
  await press('matches/start', { match: '3061' });
  // The second stage names the one that is missing. The same request succeeds below, once the
  // first stage has ended for this player.
  expect(await enter(3062)).toMatchObject({ code: 402, msg: '请先完成上一阶段的比赛：积分闯关赛' });
  await call('ajax_jifen_start', { match_id: 3061 }, other);
  // The player has started the games but handed in nothing. The end comes from the organiser
  // alone.
  await press('matches/submit_all', { match: '3061' });
  expect((await enter(3062)).data).toMatchObject({ promotion_status: 1 });
});

test('two players of a series share a device and have separate sessions', async () => {
  const match_id = 3041;
  // Each request here carries the login of the device's owner. The phone selects the player, and
  // the returned `session_token` stands for that player in the requests that follow.
  const checkIn = async (phone: string) => {
    const { data } = await call('matchClientLock', { event_id: 304, phone, client_device_id: '1' }, token);
    const { session_token, player } = data;
    expect(player.phone).toBe(phone);
    expect((await call('matchClientStart', { session_token }, token)).code).toBe(200);
    return session_token;
  };
  await press('matches/start', { match: String(match_id) });
  const results = [];
  for (const phone of ['13900000004', '13900000006']) {
    const session_token = await checkIn(phone);
    const event = async () =>
      (await call('getSeriesEventInfo', { event_id: 304, session_token }, token)).data;
    // For the second player this shows that the code of the first, redeemed with the same login,
    // has not carried over.
    expect((await event()).jiaofei_status).toBe(0);
    await call('unlockCodeProduct', { ticket_no: await desk('events?code=304'), invite_no: 'YQ304' }, token);
    expect((await event()).jiaofei_status, 'the code counts for the player, not for the login').toBe(1);

    const info = (await call('getSeriesAjaxMatchInfo', { match_id, session_token }, token)).data;
    // The player whose phone ends in 4 answers everything right and the other leaves everything
    // blank, which gives the 16 and 0 points below.
    const user_answer = setOf(info.game_list, phone.endsWith('4') ? right : () => undefined);
    expect((await call('subSeriesAjaxRoundInfo', { match_id, session_token, user_answer }, token)).code).toBe(
      200,
    );
    const result = await call('ajax_series_user_answer_info', { match_id, session_token }, token);
    results.push(result.data.user_match_info.point);
    // The session itself is valid, but it was opened for event 304, so a match of another event
    // has to refuse it.
    const foreign = await call('getSeriesAjaxMatchInfo', { match_id: 3211, session_token }, token);
    expect(foreign.code, 'another event').toBe(402);
  }
  expect(results).toEqual([16, 0]);
  expect(
    (await call('getSeriesAjaxEventInfo', { event_id: 304, session_token: 'invented' }, token)).code,
  ).toBe(402);
  expect(await desk('events')).toContain('校园拼词挑战赛: 2 joined, 2 checked in');
});

test("an organisation's code opens its event", async () => {
  const open = (code: { token?: string; unlock_code?: string }) =>
    call('orgQrcodeResolve', { token: '', unlock_code: '', ...code }, token);
  expect((await open({})).code).toBe(402);
  // Two ways lead to the same event: its code in `token`, or a code from the desk in
  // `unlock_code`. Each case fills one field and leaves the other at its default.
  for (const code of [{ token: 'YQ341' }, { unlock_code: await desk('events?code=341') }]) {
    const { data } = await open(code);
    expect(data).toMatchObject({
      event_id: 341,
      match_stage_list: [{ match_type: 'jfcgs' }],
    });
  }
});

test('players who are out can return through both phases of the revival', async () => {
  const { data } = await call('ajax_resurrection_event_info', { event_id: 303 }, token);
  const { match_list } = data as { match_list: { id: number; name: string }[] };
  expect(match_list.map(({ name }) => name)).toEqual(['积分闯关赛', '晋级挑战赛']);
  // The check of the names has proved that there are exactly two phases, which the cast tells the
  // compiler.
  const [one, two] = match_list.map(({ id }) => id) as [number, number];
  const status = async (match_id: number) =>
    ((await call('ajax_resurrection_match_status', { match_id }, token)).data as { status: number }).status;
  const outcome = async (match_id: number) =>
    (await call('ajax_resurrection_event_promotion_result', { match_id }, token)).data;

  // The high speed lets the first phase start by its own clock while `expect.poll` waits below.
  // Nobody presses start for it.
  settings.gameSpeed = 500;
  const info = (await call('getAjaxMatchInfo', { match_id: one }, token)).data;
  expect(info).toMatchObject({ race_no: '001', event_info: { is_resurrection_event: 1 } });
  expect(await call('ajax_match_2_promotion_status', { match_id: two }, token)).toMatchObject({
    code: 402,
    msg: '请先完成上一阶段的比赛：积分闯关赛',
  });
  await expect.poll(() => status(one)).toBe(1);

  // Slow again, so that the phase is still open when the set arrives.
  settings.gameSpeed = 3;
  await call('subAjaxRoundInfo', { match_id: one, user_answer: setOf(info.game_list, right) }, token);
  expect(await status(one)).toBe(2);
  // The value is 0 until the result is published, then 1 for a player who goes on, and 2 for one
  // who is out, as at the end of this test.
  expect((await outcome(one)).is_promotion, 'not published yet').toBe(0);
  await press('matches/publish', { match: String(one) });
  expect(await outcome(one)).toMatchObject({
    is_promotion: 1,
    point: 12,
    ranking: expect.any(Number),
    user_time: 220,
  });

  expect((await call('ajax_match_2_promotion_status', { match_id: two }, token)).data).toBe(1);
  await press('matches/start', { match: String(two) });
  const { game_list } = (await call('ajax_match_info', { match_id: two }, token)).data;
  // Each game is started and ended without an answer, so the player has taken part and has 0
  // points.
  for (const { group_id = 0 } of game_list) {
    await call('ajax_start', { group_id }, token);
    await call('ajax_end', { group_id }, token);
  }
  // The result of the second phase comes with the clock and not with a press, so the speed is
  // raised and the outcome is polled until it appears.
  settings.gameSpeed = 1000;
  await expect
    .poll(() => outcome(two), { message: 'without any answers' })
    .toMatchObject({ is_promotion: 2, point: 0 });
});

test('a new pupil has to complete the profile before playing, and then plays in the own grade group', async () => {
  const phone = '15600000081';
  const account = createAccount(phone);
  const own = openSession(account).token;
  const weekly = () => call('ajax_match_info', { match_id: 3051, chouti: 0 }, own);
  // The phone stays the same and the login varies, since the reply to an incomplete profile
  // depends on who is logged in.
  const checkIn = (login: string) =>
    call('matchClientLock', { event_id: 304, phone, client_device_id: '1' }, login);
  const revival = () => call('getAjaxMatchInfo', { match_id: 3031 }, own);
  const msg = '请先完善个人信息';
  for (const enter of [weekly, revival, () => checkIn(own)])
    expect(await enter()).toMatchObject({ code: profileCode, msg });
  // The message is the same but the code is not `profileCode`: the profile that is incomplete
  // belongs to the player and not to this login.
  expect(await checkIn(token), "the profile of the device's user is complete").toMatchObject({
    code: 402,
    msg,
  });

  // The session was opened before this change and goes on working, as requests read the account's
  // current record.
  Object.assign(account.info, { user_name: '小九', grade: '6', info_completed: 1 });
  expect((await weekly()).data.match_info).toMatchObject({ grade_name: '小学高年级组' });
  for (const enter of [revival, () => checkIn(own), () => checkIn(token)])
    expect((await enter()).code).toBe(200);
});
