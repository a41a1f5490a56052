import { expect, test, vi } from 'vitest';
import type { EvaluationResult, SpokenKind } from '../../contract/records/assessment.ts';
import { tryAreas } from '../http/testing.ts';
import { wordsOf } from '../speech/language.ts';
import { pronunciations } from '../speech/pronunciation.ts';
import { say } from '../speech/testing.ts';
import { recordingArea } from '../uploads/recordings.ts';
import { assessmentArea } from './handlers.ts';
import { resultsOf } from './results.ts';
import { subjects } from './subjects.ts';
import { tasks } from './tasks.ts';

const server = tryAreas(assessmentArea, recordingArea);

function pupil(phone: string) {
  const { id, send, ask } = server.pupil(phone);
  return {
    id,
    send,
    ask,
    record: async (said: string) =>
      `http://10.0.0.2:5173${(await send('ajax_save_mp3', { base64: (await say(said)).toString('base64') })).data}`,
  };
}
const first = { pageNum: 1, pageSize: 20 };
const kinds = Object.keys(tasks) as SpokenKind[];

test(
  "a finished task needs the pupil's own recording and has the score that the server gives it",
  { timeout: 60_000 },
  async () => {
    const { id, ask, send, record } = pupil('13900000001');
    const other = pupil('13900000003');
    const list = async (who = ask) => (await who('getTavrIconicLiteracy', first)).list;
    expect(
      (await list()).map((task) => [task.finishStatus, task.expireStatus, task.nearExpire]).slice(0, 3),
    ).toEqual([
      [0, true, false],
      [0, false, true],
      [0, false, false],
    ]);
    const { note } = await ask('getTavrIconicLiteracyInfo', { id: 2 });
    expect(await ask('getTavrIconicLiteracyInfo', { id: 2 })).not.toHaveProperty('tavrMissionAnswers');

    // The server ignores this score from the app.
    const boast = { result: { overall: 100, details: [] }, userAnswer: 'my words' };
    const answerRadio = await record(note.split('. ', 2).join('. '));
    const sheet = { missionId: 2, userAnswers: [{ answer: JSON.stringify(boast), answerRadio }] };
    expect((await other.send('submitTavrIconicLiteracy', sheet)).code).toBe(400);
    expect((await send('submitTavrIconicLiteracy', { ...sheet, userAnswers: [] })).code).toBe(400);
    expect((await send('submitTavrIconicLiteracy', sheet)).code).toBe(200);

    const [kept] = (await ask('getTavrIconicLiteracyInfo', { id: 2 })).tavrMissionAnswers!;
    const { result, userAnswer } = JSON.parse(kept!.evaluating) as EvaluationResult;
    expect(userAnswer).toBe('my words');
    expect(kept!.totalScore).toBe(result!.overall);
    expect(result!.overall).toBeGreaterThan(20);
    expect(result!.overall).toBeLessThan(95);
    expect((await list())[1]).toMatchObject({ finishStatus: 1 });
    const { title } = (await list())[1]!;
    expect(resultsOf(id)).toEqual([{ kind: '识图叙事', title, score: Math.floor(kept!.totalScore) }]);
    expect((await list(other.ask))[1]).toMatchObject({ finishStatus: 0 });
  },
);

test('in each week one task is due soon and the previous one is overdue, and all levels have words', async () => {
  const { ask } = pupil('13900000004');
  const places = new Set<number>();
  vi.useFakeTimers({ toFake: ['Date'] });
  for (let week = 0; week < 40; week++) {
    const { list } = await ask('getTavrRecognitionLiteracy', { pageNum: 1, pageSize: 30 });
    const pressing = list.findIndex(({ nearExpire }) => nearExpire);
    expect(list.flatMap(({ expireStatus }, index) => (expireStatus ? index : []))).toEqual([
      (pressing + list.length - 1) % list.length,
    ]);
    expect(list.filter(({ nearExpire }) => nearExpire)).toHaveLength(1);
    places.add(pressing);
    expect(new Set(list.map(({ title }) => title.split(' · ')[1])).size).toBe(8);
    vi.setSystemTime(Date.now() + 7 * 24 * 3600_000);
  }
  vi.useRealTimers();
  expect(places.size).toBe(30);
});

test('the ids by which answers are stored stay with their tasks', () => {
  const idsOf = (kind: SpokenKind) => tasks[kind].map(({ id }) => id);
  for (const kind of kinds) expect(idsOf(kind), kind).toHaveLength(new Set(idsOf(kind)).size);
  const ofFirstLists = idsOf('scfy').filter((id) => id < 1000);
  expect(ofFirstLists).toEqual(Array.from({ length: 141 }, (_, index) => index + 1));
  const titleOf = (kind: SpokenKind, wanted: number) => tasks[kind].find(({ id }) => id === wanted)?.title;
  expect(kinds.map((kind) => titleOf(kind, 12))).toEqual([
    '学校运动会',
    '形容词 · 一级',
    '学生会竞选',
    '难忘的旅行',
  ]);
});

test('tasks are listed in pages and found by title', async () => {
  const { ask } = pupil('13900000001');
  const lengths = [];
  for (const pageNum of [1, 2, 3]) {
    lengths.push((await ask('getTavrRecognitionLiteracy', { pageNum, pageSize: 20 })).list.length);
  }
  expect(lengths).toEqual([20, 10, 0]);
  const found = await ask('getTavrLecture', { ...first, title: '宠物' });
  expect(found.list.map(({ title }) => title)).toEqual(['我的宠物']);
});

test('all words of good answers have a pronunciation, and each good answer contains its key words', () => {
  for (const { answer, more, keyWords } of subjects) {
    const said = [answer, ...more].flatMap(wordsOf);
    expect(said.filter((word) => pronunciations(word).length === 0)).toEqual([]);
    for (const word of keyWords) expect(answer.toLowerCase()).toContain(wordsOf(word).at(-1));
  }
  const answers = Object.values(tasks).flatMap((kind) => kind.flatMap(({ questions }) => questions));
  expect(new Set(answers.map(({ wanted }) => JSON.stringify(wanted))).size).toBe(answers.length);
});
