import type { Locator, Page } from 'playwright-core';
import type { MatchGame, StageWord } from '../../contract/records/stage.ts';
import { pass } from './clock.ts';
import { right } from './player.ts';
import { shown } from './road.ts';

/** The text that the player has to type for a word. */
const spelling = ({ game_alias }: MatchGame, { word }: StageWord) =>
  (game_alias === 'xspc' ? word.slice(2) : word).toLowerCase();

/**
 * Plays timed games on a page with a fake clock, installed before the page opens. Minutes pass in a moment, but
 * the test still waits for everything that the pupil waits for.
 */
export function timedPlayer(page: Page) {
  const screen = shown(page);
  const keyboard = screen.getByRole('group', { name: '字母键盘', disabled: false });
  const button = (name: string) => screen.getByRole('button', { name, exact: true });
  /** Advances the clock until an element is visible. */
  async function until(place: Locator) {
    for (let tries = 0; !(await place.isVisible()); tries++) {
      if (tries > 400) throw new Error(`Nothing happens any more: ${await screen.innerText()}`);
      await pass(page, 1);
    }
  }

  const game = () => page.evaluate<MatchGame>(() => JSON.parse(localStorage.getItem('ai_gameObject')!));

  /** The word of the current question. */
  async function word() {
    const { test_wordlist } = await game();
    return test_wordlist[parseInt(await screen.getByText(/^\d+\/\d+$/).innerText()) - 1]!;
  }

  async function type(text: string) {
    await until(keyboard);
    for (const letter of text) await button(letter).dispatchEvent('pointerdown');
  }

  /** Types an answer to the next word, but does not submit it. */
  async function write(change: (word: string) => string) {
    await until(keyboard.or(button('1')));
    const current = await game();
    const asked = await word();
    if (current.game_alias === 'hysc') await button(String(asked.item)).tap();
    await type(change(spelling(current, asked)));
    return asked;
  }

  return {
    page,
    screen,
    keyboard,
    button,
    until,
    game,
    word,
    type,
    write,
    async answer(change: (word: string) => string) {
      const asked = await write(change);
      const taken = page.waitForResponse(/_submit$/);
      await button('提交').tap();
      await taken;
      return asked;
    },
  };
}
export type TimedPlayer = ReturnType<typeof timedPlayer>;

/** Confirms the last popup of a game. */
export async function finish({ until, button }: TimedPlayer) {
  await until(button('确定'));
  await button('确定').tap();
}

/** Plays all games of a stage without a mistake, skips ten words, and opens the results. */
export async function playAll(player: TimedPlayer) {
  const { screen, game, answer, until, button, keyboard } = player;
  await screen.getByText('点击进入比赛').tap();
  let points = 0;
  for (const name of ['极速拼词', 'rado', '词源挑战', 'rodez', 'raza']) {
    await until(screen.getByRole('heading', { name, level: 2 })); // the introduction
    const { test_wordlist } = await game();
    const answered = name === '极速拼词' ? 2 : test_wordlist.length;
    for (let count = 0; count < answered; count++) await answer(right);
    points += answered * (name === 'rodez' ? 1 : 2);
    if (answered < test_wordlist.length) {
      await until(keyboard);
      for (let count = answered; count < test_wordlist.length; count++) await button('PASS').tap();
      await until(button('立刻去下一题'));
      await button('立刻去下一题').tap();
    }
  }
  await finish(player);
  await screen.getByText(`分数${points}`).waitFor();
}
