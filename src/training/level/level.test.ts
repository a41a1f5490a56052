import { createPinia, setActivePinia } from 'pinia';
import { effectScope } from 'vue';
import { beforeEach, expect, test, vi } from 'vitest';
import type { GroupProgress } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { useLevel } from './useLevel.ts';

const page = { query: {} as Record<string, string> };
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  usePage: () => page,
}));

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const words: Record<string, string[]> = { 5: ['ant', 'bee', 'ant'], 6: ['cat', 'dog'], 7: [] };
/** The words that the server has noted as drilled. */
let done: Record<string, string[]>;
let play: number;
const levelDetail = vi.spyOn($http, 'getLevelDetailList');

function groupsAre(progress: GroupProgress[]) {
  const groups = progress.map((one, index) => ({ id: [5, 6, 0][index]!, name: '', progress: one }));
  levelDetail.mockResolvedValue(reply({ title: '', en_title: '', word_count: 5, groups }));
}
async function open(query: Record<string, string> = {}) {
  page.query = query;
  const level = effectScope().run(() => useLevel('element'))!;
  await level.load();
  return level;
}

beforeEach(() => {
  done = {};
  play = 1;
  setActivePinia(createPinia());
  vi.spyOn($http, 'getGroupDetail').mockImplementation(async ({ group_id }) =>
    reply({
      play_id: play,
      word_list: words[group_id]!.map((word) => ({ word })) as never,
      done_words: done[group_id] ?? [],
    }),
  );
});

test.each<[GroupProgress[], string | undefined, string, string]>([
  [['2', '1', '-1'], undefined, '6', '1/2'],
  [['2', '2', '1'], undefined, '0', '1/5'],
  [['2', '1', '2'], undefined, '0', '1/5'],
  [['2', '2', '-1'], undefined, '0', '1/5'],
  [['2', '1', '-1'], '5', '5', '1/3'],
  [['2', '1', '1'], '0', '0', '1/5'],
])('of groups in the states %j with the wish %j the level opens %s', async (progress, wish, id, counter) => {
  groupsAre(progress);
  const level = await open(wish ? { group_id: wish } : {});
  expect([level.groupId, level.counter, level.isTest]).toEqual([id, counter, id === '0']);
});

test('a pupil who comes back to a group goes on with the first word that he has not drilled', async () => {
  groupsAre(['1', '1', '-1']);
  done = { 5: ['ant'] };
  const level = await open({ group_id: '5' });
  expect([level.counter, level.hasNext]).toEqual(['2/3', false]);
});

test('each group keeps its own finished words, and a word counts once', async () => {
  groupsAre(['1', '1', '-1']);
  const level = await open({ group_id: '5' });
  expect(level.hasNext).toBe(false);
  level.finishWord('ant');
  expect([level.index, level.hasNext]).toEqual([1, false]);
  level.step(-1);
  expect([level.hasNext, toastMessage.value?.text]).toEqual([true, '当前是第一个词']);
  level.finishWord('ant');
  expect(level.index, 'nothing new').toBe(0);

  await level.openGroup(6);
  expect([level.hasNext, level.isComplete]).toEqual([false, false]);
  done = { 5: ['ant'] };
  await level.openGroup(5);
  level.finishWord('bee');
  expect(level.isComplete).toBe(true);

  groupsAre(['2', '1', '-1']);
  level.finishGroup();
  expect([level.groupId, level.word]).toEqual([undefined, undefined]);
  await level.load();
  expect([level.groupId, level.isComplete]).toEqual(['6', false]);
});

test.each([
  ['stays where it is while its play goes on', 1, '5', '2/3'],
  ['gives way to the next one when the server has finished its play', 2, '6', '1/2'],
])('when the page shows again, a group %s', async (_, now, id, counter) => {
  groupsAre(['2', '1', '-1']);
  const level = await open({ group_id: '5' });
  level.finishWord('ant');
  play = now;
  await level.load();
  expect([level.groupId, level.counter]).toEqual([id, counter]);
});

test('a group without words shows a message', async () => {
  groupsAre(['1', '1', '-1']);
  const level = await open();
  await level.openGroup(7);
  expect([level.counter, level.word, level.isComplete]).toEqual(['0/0', undefined, false]);
  expect(toastMessage.value?.text).toBe('当前组词库中还未录入单词！');
});
