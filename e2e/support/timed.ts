import type { Locator, Page } from 'playwright-core';
import type { MatchGame, StageWord } from '../../contract/records/stage.ts';
import { shown } from './road.ts';

/** A word as its game wants it typed. */
const spelling = ({ game_alias }: MatchGame, { word }: StageWord) =>
  (game_alias === 'xspc' ? word.slice(2) : word).toLowerCase();

/**
 * Plays timed games on a page whose clock was installed before it opened: minutes pass in a moment, and everything is
 * still waited for that the pupil waits for.
 */
export function timedPlayer(page: Page) {
  const screen = shown(page);
  const keyboard = screen.getByRole('group', { name: '字母键盘', disabled: false });
  const button = (name: string) => screen.getByRole('button', { name, exact: true });
  /** Second by second, as countdowns tick; all the pictures in between are left out. */
  async function pass(seconds: number) {
    for (let second = 0; second < seconds; second++) await page.clock.fastForward(1000);
  }

  /** Lets the clock run until something is there. */
  async function until(place: Locator) {
    for (let tries = 0; !(await place.isVisible()); tries++) {
      if (tries > 400) throw new Error(`Nothing happens any more: ${await screen.innerText()}`);
      await pass(1);
    }
  }

  const game = () => page.evaluate<MatchGame>(() => JSON.parse(localStorage.getItem('ai_gameObject')!));

  /** The word that is asked for. */
  async function word() {
    const { test_wordlist } = await game();
    return test_wordlist[parseInt(await screen.getByText(/^\d+\/\d+$/).innerText()) - 1]!;
  }

  async function type(text: string) {
    await until(keyboard);
    for (const letter of text) await button(letter).dispatchEvent('pointerdown');
  }

  /** Types an answer to the next word, without handing it in. */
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
    pass,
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
