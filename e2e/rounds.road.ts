import { afterAll, beforeAll, test, vi } from 'vitest';
import type { GameAlias } from '../contract/games.ts';
import type { GameMode, RoundItem } from '../contract/rooms.ts';
import { wordsInGrid } from '../server/words/grids.ts';
import { findWord } from '../server/words/index.ts';
import { player, type Player } from './support/player.ts';
import { expectSeen, lowPhone, openDevice, pressTwice } from './support/road.ts';
import { startServer } from './support/server.ts';
import { lookBack } from './support/track.ts';

/** The differences between games in rounds. Each game that has a page has a row. */
interface Game {
  alias: GameAlias;
  mode: GameMode;
  /** Answers the question in this player's turn. */
  answer: (player: Player, isRight: boolean) => Promise<void>;
  /** The text that the other player sees while a player who has buzzed gives no answer. */
  silence?: string;
}

/** Spells the word, or types a wrong first letter. */
async function spell({ page, keyboard, table }: Player, isRight: boolean) {
  await keyboard.waitFor();
  const { _word: word = '' } = table();
  await page.keyboard.type(isRight ? word : [...'xyz'].find((letter) => !word.includes(letter))!);
}

/** Chooses tiles and submits them. */
async function pickTiles({ screen, table, tap }: Player, isRight: boolean) {
  const submit = screen.getByRole('button', { name: '提交' });
  await submit.waitFor();
  const { _word: word = '', _choice: tiles = [] } = table();
  const wrong = tiles.find(({ value }) => !word.includes(value))!.value;
  for (const tile of isRight ? word : word.slice(1) + wrong) {
    await tap(tile, true);
    await screen.getByRole('button', { name: tile, pressed: true }).waitFor();
  }
  await submit.tap();
}

const games: Game[] = [
  {
    alias: 'xspc',
    mode: 'raza|联机模式',
    answer: spell,
  },
  {
    alias: 'hysc',
    mode: 'rado|联机模式',
    async answer({ tap, table, keyboard, page, screen }, isRight) {
      await screen.getByText('请选择错拼单词').first().waitFor();
      const { _item: item = 0, _word: word = '' } = table();
      await tap(String(isRight ? item : (item % 4) + 1), true);
      if (!isRight) return;
      await keyboard.waitFor();
      await page.keyboard.type(word);
      await screen.getByLabel(word, { exact: true }).waitFor();
      await tap('提交');
    },
  },
  { alias: 'sqpp', mode: 'dore|联机模式', answer: pickTiles },
  { alias: 'mlbs', mode: 'ziva|联机模式', answer: pickTiles },
  { alias: 'fktyz', mode: 'ziror|联机模式', answer: pickTiles },
  { alias: 'nwwd', mode: 'roda|联机模式', answer: spell, silence: '请重新抢答' },
];

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  server = await startServer({ gameSpeed: 4 });
});
afterAll(() => server.stop());

const buzz = ({ page, screen }: Player) =>
  pressTwice(page, screen.getByRole('button', { name: '抢答', disabled: false }));
const score = ({ screen }: Player, name: string, count: number) =>
  screen.getByRole('listitem').filter({ hasText: name }).getByText(`正确：${count}`).waitFor();

async function startMatch(alias: GameAlias, mode: GameMode) {
  const [host, guest] = await Promise.all(
    ['13900000001', '13900000002'].map((phone) =>
      player(phone, server.address, alias, (options) => openDevice({ ...options, viewport: lowPhone })),
    ),
  );
  const room = await host!.createRoom({ matchType: alias, game_mode: mode, people_num: 2, type_id: 4001 });
  await Promise.all([host!.enter(room, mode), guest!.enter(room, mode)]);
  await guest!.tap('Prepare');
  await host!.screen.getByText('未准备').waitFor({ state: 'detached' });
  await host!.tap('Start');
  return [host!, guest!] as const;
}

test.each(games)(
  'two pupils play $mode: right and wrong answers, none at all, and one leaves',
  async ({ alias, mode, answer, silence = '您开始作答' }) => {
    const [host, guest] = await startMatch(alias, mode);

    await buzz(host);
    await guest.screen.getByText('对方答题阶段').waitFor();
    await expectSeen(host.screen.locator('.answer, .numbers, .tiles'));
    await answer(host, true);
    await score(guest, '林小雨', 1);

    await buzz(guest);
    await answer(guest, false);
    await answer(host, true);
    await score(guest, '林小雨', 2);

    await buzz(guest);
    await host.screen.getByText(silence).waitFor();

    await guest.tap('返回');
    await guest.tap('是');
    await host.screen.getByRole('dialog', { name: '优胜' }).waitFor();
    await host.tap('确定');
    await host.screen.getByRole('row').getByText(host.words()[0]!).first().waitFor();
  },
  3 * 60_000,
);

/** Games in which both players spell at the same time. */
test.each<[GameMode, GameAlias, result: (word: string) => string]>([
  ['极速拼词|联机模式', 'jspc', () => '正确单词：1个'],
  ['词源挑战|联机模式', 'cytz', (word) => word],
])('two pupils play %s: one is right, one is wrong and leaves', async (mode, alias, result) => {
  const [host, guest] = await startMatch(alias, mode);
  const spell = async ({ keyboard, type, words, submit }: Player, ending = '') => {
    await keyboard.waitFor();
    await type(words()[0]! + ending);
    await submit();
  };
  await Promise.all([spell(host), spell(guest, 'x')]);
  await host.keyboard.waitFor(); // for the next word
  await guest.tap('返回');
  await guest.tap('是');
  await host.screen.getByRole('dialog', { name: '优胜' }).waitFor();
  await host.tap('确定');
  const row = (text: string) => host.screen.getByRole('row').getByText(text).first().waitFor();
  const [word] = host.words() as [string];
  await row(result(word));
  await lookBack(host.page, 1, `${mode.split('|')[0]}对战`);
  await row(word);
});

test('two pupils make words of nine letters, until one of them uses all nine', async () => {
  const players = await startMatch('jggpc', 'rodez|联机模式');
  const [host, guest] = players;
  const [{ word, item_4: centre = '' }] = await vi.waitUntil(
    () => host.table()._wordlist as [RoundItem],
    20_000,
  );
  const words = wordsInGrid({ word: findWord(word)!, centre });
  for (const [player, text] of [
    [host, words.at(-1)!],
    [guest, words.at(-1)!], // found already
    [guest, word],
  ] as const) {
    await buzz(player);
    await player.keyboard.waitFor();
    await player.page.keyboard.type(text);
    await Promise.all(players.map(({ screen }) => screen.getByLabel(text, { exact: true }).waitFor()));
    await expectSeen(player.screen.locator('.answer'));
    await player.tap('提交');
  }
  await host.screen.getByRole('dialog', { name: '完成' }).getByText('陈子涵').waitFor();
  await guest.screen.getByRole('dialog', { name: '优胜' }).waitFor();
  await host.tap('确定');
  await host.screen.getByRole('row', { name: `2 ${word} 正确`, exact: true }).waitFor();
});

test('two pupils spell a word in turn: one makes a mistake, and the other spells the whole word', async () => {
  const players = await startMatch('zmjl', '字母接龙|联机模式');
  const first = await Promise.any(players.map((player) => player.keyboard.waitFor().then(() => player)));
  const second = players.find((player) => player !== first)!;
  const { _word: word = '' } = first.table();
  await first.page.keyboard.press(word[0]!);
  await spell(second, false);
  await second.screen.getByText('对方获得全拼机会').waitFor();

  await first.screen.getByRole('button', { name: '提交' }).waitFor();
  await first.page.keyboard.type(word);
  await second.screen.getByLabel(word, { exact: true }).waitFor();
  await first.tap('提交');
  await second.screen.getByText('正确：2').waitFor();

  await second.tap('返回');
  await second.tap('是');
  await first.screen.getByRole('dialog', { name: '优胜' }).waitFor();
  await first.tap('确定');
  await first.screen.getByText(word, { exact: true }).first().waitFor();
});
