import { expect, test } from 'vitest';
import type { StageWord, TimedAlias } from '../contract/records/stage.ts';
import { loggedIn } from './support/login.ts';
import { right } from './support/player.ts';
import { pupil } from './support/pupil.ts';
import { address, openDevice } from './support/road.ts';
import { timedPlayer, type TimedPlayer } from './support/timed.ts';

async function open(phone: string, place: string) {
  const page = await openDevice(await loggedIn(phone));
  await page.clock.install();
  await page.goto(`${address}${place}`);
  return timedPlayer(page);
}

/** Sets a game up as a pupil does, with as few words as possible. */
async function setUp(alias: TimedAlias) {
  const { ask } = await pupil('13900000004', address);
  const hub = await ask('getAjaxZinNaojingGameList', undefined);
  const game = hub
    .flatMap(({ list }) => list)
    .find((one) => one.type === 'zinesports' && one.alias === alias);
  const query = new URLSearchParams({ game_info: JSON.stringify(game) });
  const player = await open('13900000004', `/pages/esports/ai_games/create_room?${query}`);
  const { screen } = player;
  await screen.getByRole('button', { name: '小学中年级组' }).tap();
  await screen.getByRole('button', { name: '确认难度' }).tap();
  if (alias !== 'jggpc') await screen.locator('.van-slider').tap({ position: { x: 1, y: 4 } });
  await screen.getByRole('button', { name: '确认创建' }).tap();
  return player;
}

async function finish({ until, button }: TimedPlayer) {
  await until(button('确定'));
  await button('确定').tap();
}

const wrong = (word: string) => 'q'.repeat(word.length);

/** What the sheet of a game says of one answer; without one, nothing was answered. */
function lineOf(alias: TimedAlias, { word, item, line_2 = [] }: StageWord, answer?: string) {
  const points = answer === word.toLowerCase() ? 1 : 0;
  if (alias === 'hysc') return `选手作答：${answer ? `${item}&${answer}` : ''}`;
  if (alias === 'jggpc') return `选手作答：${answer} 得分：${points}`;
  return [alias === 'xspc' ? line_2.join(' ') : word, answer ?? '未作答', word, points].join('\t');
}

test('whoever plays alone reads on the sheet what he answered', async () => {
  const play = async (alias: TimedAlias) => {
    const player = await setUp(alias);
    const { answer, until, keyboard, button, type, word, screen } = player;
    const first = await answer(right);
    const second = await answer(wrong);
    const given = alias === 'xspc' ? second.word.slice(0, 2) : '';
    const lines = [
      lineOf(alias, first, first.word.toLowerCase()),
      lineOf(alias, second, given + wrong(second.word.slice(given.length))),
    ];
    // The last one runs out of time; speed spelling leaves out what nobody got to.
    if (alias === 'jspc') await until(keyboard);
    if (alias === 'jspc') await button('PASS').tap();
    if (alias === 'xspc') await type('q'); // nobody has to hear all clues first
    if (['cytz', 'xspc', 'hysc'].includes(alias)) {
      await until(screen.getByText('3/3'));
      lines.push(lineOf(alias, await word()));
    }
    await finish(player);
    const answers = screen.locator('tbody tr').or(screen.getByText('选手作答：'));
    await expect.poll(() => answers.allInnerTexts(), { message: alias, timeout: 20_000 }).toEqual(lines);
  };
  await Promise.all((['jspc', 'cytz', 'xspc', 'hysc', 'jggpc'] as const).map(play));
}, 120_000);
