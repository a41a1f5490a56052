import type { GameAlias } from '../../contract/games.ts';
import type { GameMode, GroupInfo, PlayMode, RoomFrame, TestWord } from '../../contract/rooms.ts';
import { loggedIn } from './login.ts';
import { pupil } from './pupil.ts';
import { openDevice, shown } from './road.ts';

/** A pupil with a separate device, who knows the words of the game. `site` is the app's address. */
export async function player(
  phone: string,
  server: string,
  alias: GameAlias = 'pcjj',
  open = openDevice,
  site = server,
) {
  const { user, ask, createRoom } = await pupil(phone, server);
  const page = await open(await loggedIn(phone, server, {}, site));
  const screen = shown(page);
  const keyboard = screen.getByRole('group', { name: '字母键盘', disabled: false });

  let words: TestWord[] = [];
  let index = 0;
  let last: Partial<RoomFrame> = {};
  page.on('websocket', (socket) =>
    socket.on('framereceived', ({ payload }) => {
      const frame = JSON.parse(String(payload)) as RoomFrame;
      words = frame._test_wordlist ?? words;
      index = Number(frame._currentWordIndex ?? index);
      if (frame._wordlist) last = frame;
    }),
  );

  const tap = (name: string, exact = false) => screen.getByRole('button', { name, exact }).tap();
  const key = (letter: string) => keyboard.getByRole('button', { name: letter, exact: true });

  return {
    page,
    screen,
    keyboard,
    tap,
    /** Opens the lobby from the list of games. A new pupil has to close the rules there. */
    async openGame(mode: PlayMode, { rules = '关闭', game = '拼词竞技' } = {}) {
      await page.goto(`${site}/pages/games/index`);
      const cell = screen.getByRole('button', { name: game });
      await cell.waitFor();
      const width = page.viewportSize()!.width;
      while ((await cell.boundingBox())!.x > width) {
        await screen.getByRole('button', { name: '下一页' }).first().dispatchEvent('click');
        await page.waitForTimeout(600); // the honeycomb shows its next page
      }
      await cell.tap();
      await tap(mode);
      await tap(rules);
    },
    roomNumber: async () => (await screen.getByText(/房间号：\d+/).innerText()).match(/\d+/)![0],

    ask,
    createRoom,

    /** Takes a seat, opens the game page, and waits until the page hears the room. */
    async enter({ id }: GroupInfo, game_mode: GameMode = '拼词竞技|联机模式') {
      const room = await ask('checkBeforeEnterRoom', { group_id: id });
      const query = new URLSearchParams({ group_info: JSON.stringify(room), game_mode });
      const heard = page.waitForEvent('websocket').then((socket) => socket.waitForEvent('framereceived'));
      await page.goto(`${site}/pages/games/${alias}/game_${alias}?${query}`);
      await heard;
      await screen.getByRole('status').waitFor({ state: 'detached' });
    },

    words: () => words.map(({ word }) => word),

    /** The last state of the table, in games with rounds. */
    table: () => last,

    /** Waits for this player's turn, and resolves to the word. */
    async myTurn() {
      await keyboard.waitFor({ timeout: 30_000 }); // the other players may use their whole time
      const word = words[index]!;
      if (word.user_id !== user.id) throw new Error(`It is not the turn of ${user.username}.`);
      return word.word;
    },
    /**
     * Taps the first letter on the screen and types the others on a hardware keyboard, because many taps take
     * too long.
     */
    async type(text: string) {
      await key(text[0]!).tap();
      await page.keyboard.type(text.slice(1));
    },
    async submit() {
      await screen.getByRole('button', { name: '提交' }).tap();
      await keyboard.waitFor({ state: 'detached' });
    },
  };
}
export type Player = Awaited<ReturnType<typeof player>>;

export const right = (word: string) => word;
export const wrong = (word: string) => `${word}x`;
export const nothing = () => undefined;

/** Answers one word after the other. If there is no answer, it waits until the time is over. */
export async function spell(
  { myTurn, type, submit, keyboard }: Player,
  answers: ((word: string) => string | undefined)[],
) {
  for (const answerTo of answers) {
    const answer = answerTo(await myTurn());
    if (answer) {
      await type(answer);
      await submit();
    } else await keyboard.waitFor({ state: 'detached' });
  }
}
