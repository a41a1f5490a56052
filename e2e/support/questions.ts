/*
 * Answers questions by reading the solution from the data that the app keeps on the device. The
 * stored set is looked up for the page on display, and its first question with ok_status 0 is
 * taken as the visible one. The kind of question then decides whether tiles are tapped, letters
 * typed or an option chosen.
 */
import type { Page } from 'playwright-core';
import type { GameTopicData, QuestionItem } from '../../contract/records/points.ts';
import { shown } from './road.ts';

/** The question set of the visible page as the device stores it, and the number of all stored files. */
export const keptOn = (page: Page) =>
  page.evaluate(async () => {
    const here = JSON.stringify(history.state).replaceAll(/[^A-Za-z0-9]/g, '_');
    // The owner is the part of the key between the optional number and the last @:
    // 'gameTopicData_12_abc@1' gives 'abc'. It must occur in the history state, where other
    // characters than letters and digits have become underscores.
    const key = Object.keys(localStorage).find((name) => {
      const owner = /^gameTopicData(?:_\d+_)?(.+)@/.exec(name)?.[1];
      return owner && here.includes(owner);
    });
    const set = key ? (JSON.parse(localStorage[key] as string) as GameTopicData) : undefined;
    const opening = indexedDB.open('saved files');
    await new Promise((resolve) => opening.addEventListener('success', resolve));
    const counting = opening.result.transaction('files').objectStore('files').count();
    await new Promise((resolve) => counting.addEventListener('success', resolve));
    opening.result.close();
    return { set, files: counting.result };
  });

/** The indexes of the tiles that make a word, in their order. */
function tilesOf(word: string, pieces: string[], used: number[] = []): number[] | undefined {
  // Goes back when a piece leads nowhere: for 'abc' with 'a', 'ab', 'c', tile 0 leaves 'bc', which
  // nothing fits, so the result is [1, 2].
  if (!word) return used;
  for (const [place, piece] of pieces.entries()) {
    if (used.includes(place) || !word.startsWith(piece)) continue;
    const rest = tilesOf(word.slice(piece.length), pieces, [...used, place]);
    if (rest) return rest;
  }
  return undefined;
}

/**
 * Letters at the places of the underscores: 'apple' with 'a__le' gives 'pp'.
 */
const missing = ({ word, org_word = '' }: QuestionItem) =>
  [...word].filter((_, place) => org_word[place] === '_').join('');

/** Answers the visible question, right or wrong. */
export async function answer(page: Page, isRight = true) {
  const { set } = await keptOn(page);
  const question = set!.questionList.find(({ ok_status }) => ok_status === 0)!;
  const { alias, word, word_split, childen, success_item } = question;
  const screen = shown(page);
  if (word_split) {
    const tiles = tilesOf(word, word_split)!;
    const board = screen.getByRole('group', { name: '字母块' }).getByRole('button');
    // A wrong answer leaves out the first tile.
    for (const tile of isRight ? tiles : tiles.slice(1)) await board.nth(tile).tap();
  } else if (alias === 'pcjj2' || alias === 'pcjj3') {
    const letters = alias === 'pcjj2' ? missing(question) : word;
    await page.keyboard.type(isRight ? letters : 'x'.repeat(letters.length));
  } else {
    // Finds the first option whose correctness matches isRight. It is tapped twice, and this
    // branch returns without the submit button.
    const option = screen
      .locator('main button[aria-pressed]')
      .nth(childen!.findIndex(({ item }) => (item === success_item) === isRight));
    await option.tap();
    return option.tap();
  }
  return screen.getByRole('button', { name: '提交' }).tap();
}
