import { expect, test } from 'vitest';
import type { Numeric } from '../contract/records/room.ts';
import { openStars, star } from './support/classroom.ts';
import { installClock, pass } from './support/clock.ts';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

const level_id = '1-animals-1';

/** Finishes a group without a reading, and with all questions skipped. */
async function skipGroup(ask: Awaited<ReturnType<typeof pupil>>['ask'], group_id: Numeric) {
  const { play_id, word_list } = await ask('getGroupDetail', { group_id });
  const { game_list } = await ask('createGameByWords', { play_id, words: '', exec_type: 2, game_keys: '' });
  for (const { game_id } of game_list) await ask('submitGameAnswer', { game_id, answer: '', use_time: 1 });
  await ask('play_done', { play_id });
  return word_list;
}

test('a pupil goes through the words of a stage, and looks at all earlier results', async () => {
  const { ask } = await pupil('13900000002', address);
  const group_id = `${level_id}-1`;
  const word_list = await skipGroup(ask, group_id);
  const readings = async () => {
    const { play_record_list } = await ask('get_play_record_detail', { level_id, group_id, play_id: '' });
    const first = { level_id, group_id, play_id: play_record_list.at(-1)!.id };
    const { play_record_card } = await ask('get_play_record_detail', first);
    return play_record_card.follow_list!.filter(({ follow_read }) => follow_read).length;
  };
  // the demo pupil's readings start with the server
  await expect.poll(readings, { timeout: 60_000 }).toBe(word_list.length);

  const page = await openDevice(await loggedIn('13900000002', address));
  const here = shown(page);
  await openStars(page);
  expect(await star(page, 1).getByText('88').count()).toBe(1);
  await star(page, 3).tap();
  await page.getByText('请先通关前方关卡！').waitFor();

  await here.getByText('单词一览').tap();
  await here.getByRole('button', { name: 'animal', exact: true }).tap();
  const speaker = here.getByRole('button', { name: '播放单词' });
  await speaker.tap();
  await here.locator('[aria-label=播放单词][aria-pressed=true]').waitFor();
  await here.getByRole('button', { name: '下一项' }).tap();
  await here.getByText('dog', { exact: true }).waitFor();
  expect(await speaker.getAttribute('aria-pressed')).toBe('false');
  await page.goBack();
  await here.getByRole('button', { name: 'animal', exact: true }).waitFor();
  await page.goBack();

  await here.getByText('关卡轨迹').tap();
  await here.getByText('轨迹', { exact: true }).waitFor();
  await star(page, 1).tap();
  await here.getByText('未跟读').first().waitFor();
  await here.getByRole('button', { name: '>' }).tap();
  await page.getByRole('dialog').getByRole('listitem').nth(1).getByRole('button').tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await here.getByText('未跟读').first().waitFor({ state: 'detached' });
  const own = here.getByRole('button', { name: '播放我的跟读' }).first();
  await own.tap();
  await expect.poll(() => own.getAttribute('aria-pressed')).toBe('true');
  await expect.poll(() => own.getAttribute('aria-pressed'), { timeout: 10_000 }).toBe('false');

  await here.getByRole('button', { name: '下一组' }).tap();
  await here.getByText('bird', { exact: true }).first().waitFor();
  await here.getByRole('button', { name: '下一组' }).tap();
  await page.getByText('当前是最后一组').waitFor();
  await here.getByText('Final Test').waitFor();
}, 120_000);

test('another pupil sees none of these results, and earns the next star alone', async () => {
  const phone = '13900000006';
  const page = await openDevice(await loggedIn(phone, address));
  const here = shown(page);
  const tap = (name: string) => here.getByRole('button', { name }).tap();
  await openStars(page);
  expect(await here.getByAltText('已点亮').count()).toBe(1);
  await tap('关卡轨迹');
  await here.getByText('轨迹', { exact: true }).waitFor();
  expect(await here.getByAltText('已点亮').count()).toBe(0);
  await star(page, 1).tap();
  await page.getByText('此关卡还未生成轨迹！').waitFor();
  await page.goBack();

  const { ask } = await pupil(phone, address);
  const { groups } = await ask('getLevelDetailList', { level_id });
  for (const { id } of groups.slice(0, -1)) await skipGroup(ask, id);
  await installClock(page);
  await star(page, 1).tap();
  await tap('开始答题');
  for (let number = 1; number <= 8; number++) {
    await here.getByText(`${number}/8`, { exact: true }).waitFor();
    await tap('跳过');
    await here.getByText('Oops!').waitFor();
    await pass(page, 2);
  }
  await here.getByText('Learning Report').waitFor();
  await here.getByText('0分').waitFor();
  await tap('答题卡');
  await page.locator('[data-path$=answerSheet]').waitFor(); // the page before has the same button
  await tap('最终测验');
  await here.getByText('未作答').nth(7).waitFor();
  for (const path of ['answerSheet', 'elementTrainSettlement', 'elementTrainLevel']) {
    await page.goBack();
    await page.locator(`[data-path="pages/train/element/${path}"]`).waitFor({ state: 'detached' });
  }
  await expect.poll(() => here.getByAltText('已点亮').count()).toBe(2);
}, 60_000);
