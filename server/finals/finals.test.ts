import { beforeAll, expect, test } from 'vitest';
import { desk, press, pupil, useFinals } from './testing.ts';

useFinals();
const together = 3023;
const onStage = 3063;
const group = 3172;

const ada = pupil('13900000001');
const ben = pupil('13900000002');
const cleo = pupil('13900000005');

const admit = (match: number, phone: string, isIn = true) =>
  press('referee/admit', { final: `${match}-${group}`, phone, isIn: String(isIn) });

async function sitDown({ ask }: typeof ada, match_id: number) {
  await ask('bindDevice', { group_id: group, device_no: 'A1' });
  const { data } = await ask('getFinalMatchInfo', { match_id, group_id: group });
  return data.group_info!.id;
}

beforeAll(async () => {
  for (const match of [together, onStage]) {
    await press('matches/start', { match: String(match) });
    for (const phone of ['13900000001', '13900000002']) await admit(match, phone);
  }
});

test('a code from the referee is not enough to enter, and the message gives the reason', async () => {
  const enter = async (match_id: number, group_id?: number) => {
    const { msg, data } = await cleo.ask('getFinalMatchInfo', { match_id, group_id });
    return msg || data;
  };
  expect(await enter(together, group)).toBe('请先完成比赛报名');
  await admit(together, '13900000005', false);
  expect(await enter(together, group)).toBe('您已弃赛，不可参与比赛。');
  await admit(together, '13900000005');
  expect(await enter(together, 3173)).toContain('请扫描本组别的二维码');
  expect(await enter(together)).toMatchObject({ promotion_status: 1, match_info: { status: 1 } });
  expect(await enter(together)).not.toHaveProperty('group_info');
  expect((await cleo.ask('ajax_match_info', { match_id: together })).code).toBe(402);
  await admit(together, '13900000005', false);
});

test('all players answer the same word at the same time, and the results show their answers', async () => {
  const id = await sitDown(ada, together);
  expect(await sitDown(ben, together)).toBe(id);
  const record = async ({ ask }: typeof ada) => await ask('getGroupInfoAIRyjfs', { group_id: id });
  const lines = [await ada.connect(id), await ben.connect(id)] as const;

  for (let word = 0; word < 6; word++) {
    await Promise.all(lines.map((line) => line.next('ryjfs_start_answer')));
    const { data } = await record(ada);
    const { word: asked } = data.answer_user_data!;
    expect(data).toMatchObject({ game_status: 'ANSWERING', game_info: { id: 10010 } });
    expect((await record(ben)).data.answer_user_data).toMatchObject({ word: asked });
    lines[0].say('ryjfs_submit_answer', { input_content: asked.toUpperCase(), word: asked });
    lines[0].say('ryjfs_submit_answer', { input_content: 'late', word: asked });
    lines[1].say('ryjfs_input_content', { content: 'abc', word: asked });
    if (word > 0) lines[1].say('ryjfs_submit_answer', { input_content: 'abc', word: asked });
    else await lines[1].next('answer_downtime');
    if (word === 0) expect((await record(ben)).data.pcjj_inputting_content).toBe('abc');
    expect(await lines[1].next('播放错误音频提示start')).toMatchObject({ _word_info: { word: asked } });
    lines[1].say('ryjfs_submit_answer', { input_content: asked, word: asked }); // after the end of the time
  }
  await lines[0].next('结束比赛');

  expect((await ada.ask('getFinalMatchInfo', { match_id: together })).data.match_info.status).toBe(2);
  const { data } = await ada.ask('getRyjfsResult', { match_id: together });
  expect(data).toMatchObject({ point: 6, is_promotion: 1 });
  expect(data.round_list).toHaveLength(6);
  const { round_list, point } = (await ben.ask('getRyjfsResult', { match_id: together })).data;
  expect(point).toBe(0);
  expect(round_list.map(({ answer, is_submit }) => `${answer}${is_submit}`)).toEqual([
    'abc0',
    ...Array.from({ length: 5 }, () => 'abc1'),
  ]);
});

test('players are called up one after the other, and the referee leads', async () => {
  const final = `${onStage}-${group}`;
  const referee = (wish: string, login = 0) =>
    press('referee/press', { final, press: wish, login: String(login) });
  await referee('sit');
  const id = await sitDown(ada, onStage);
  await sitDown(ben, onStage);
  const lines = [await ada.connect(id), await ben.connect(id)] as const;
  const statusOf = async ({ ask }: typeof ada) =>
    (await ask('getGroupInfoAIRyjfs', { group_id: id })).data.game_status;

  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(lines[0].frames, 'the match waits for the referee').toEqual([]);
  await referee('start');
  await lines[0].next('wzbzbs_user_prepare');
  expect(await statusOf(ada)).toBe('USER_PREPARE');
  expect(await statusOf(ben)).toBe('INIT');
  await referee('start');
  await lines[0].next('wzbzbs_start_answer');
  const { data } = await ada.ask('getGroupInfoAIRyjfs', { group_id: id });
  lines[0].say('wzbzbs_play_definition', { word: data.answer_user_data!.word });
  await lines[0].next('wzbzbs_play_definition');
  lines[1].say('wzbzbs_input_content', { content: 'xyz', word: data.answer_user_data!.word });
  lines[0].say('wzbzbs_input_content', { content: 'abc', word: data.answer_user_data!.word });
  await lines[0].next('answer_downtime');
  expect(JSON.parse(await desk(`referee/state?final=${final}`))).toMatchObject({
    isLed: true,
    word: data.answer_user_data!.word,
    players: [{ typed: 'abc', state: 'called' }, { login: ben.id }],
  });
  await referee('reset_word');
  await lines[0].next('RESET_REFEREE');
  const { data: reset } = await ada.ask('getGroupInfoAIRyjfs', { group_id: id });
  expect(reset.answer_user_data!.word).not.toBe(data.answer_user_data!.word);

  await referee('reject', ada.id);
  expect(await lines[1].next('UNPROMOTED_REFEREE')).toMatchObject({ data: { user_id: ada.id } });
  await admit(onStage, '13900000002', false);
  await lines[1].next('结束比赛');
  expect((await ben.ask('getFinalMatchInfo', { match_id: onStage })).data.promotion_status).toBe(-1);
  await referee('end_match');
  await lines[0].next('结束比赛');
  const result = (await ada.ask('getRyjfsResult', { match_id: onStage })).data;
  expect(result).toMatchObject({ is_promotion: 2, round_list: [{ answer: '', is_submit: 0 }] });
  expect((await ben.ask('getRyjfsResult', { match_id: onStage })).code, 'the player got no word').toBe(402);
});

test('a new run of a stage ends its matches, and removes the waiting players', async () => {
  const stage = { match: String(onStage) };
  await press('referee/press', { final: `${onStage}-${group}`, press: 'leave' });
  const begin = async () => {
    await press('matches/start', stage);
    await admit(onStage, '13900000001');
    const id = await sitDown(ada, onStage);
    return { id, line: await ada.connect(id) };
  };
  await press('matches/afresh', stage);
  const first = await begin();
  await first.line.next('wzbzbs_start_answer');
  await press('matches/end', stage);
  expect(await sitDown(ada, onStage), 'players keep their seats after the end').toBe(first.id);
  expect((await ada.ask('getRyjfsResult', { match_id: onStage })).code, 'the word is still open').toBe(402);
  await press('matches/afresh', stage);
  await first.line.next('结束比赛');

  const second = await begin();
  expect(second.id).not.toBe(first.id);
  await press('matches/submit_all', stage);
  await second.line.next('结束比赛');
});
