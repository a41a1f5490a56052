/*
 * Checks the tables of characters and words, the puzzles dealt from them, and the voice that reads
 * them. The first tests prove rules of the data on which the later ones and the puzzles build,
 * such as enough entries per level and six different wrong tiles per word. The voice is tested
 * through its phoneme notation, and the clips through requests to the real route.
 */
import espeak from 'espeak-ng';
import fastify from 'fastify';
import { expect, test, vi } from 'vitest';
import { readChinese } from '../voice/chinese.ts';
import { characterRoutes } from './clips.ts';
import { dealHalves, dealWords, halfPuzzle } from './puzzles.ts';
import { soundWords, splitCharacters, type Entry } from './tables.ts';

const levels = [1, 2, 3, 4];
const entries: readonly Entry[] = [...splitCharacters, ...soundWords];

/** The names of the entries that break a rule. */
const against = <One extends Entry>(list: readonly One[], rule: (entry: One) => boolean) =>
  list.filter((entry) => !rule(entry)).map(({ text }) => text);

test('every level has enough entries of both kinds, and no entry is repeated', () => {
  const perLevel = (list: readonly Entry[]) =>
    levels.map((level) => list.filter((entry) => entry.level === level).length);
  // The later test deals 49 different characters of one level, so fewer than 49 would break it.
  expect(Math.min(...perLevel(splitCharacters))).toBeGreaterThanOrEqual(50);
  expect(Math.min(...perLevel(soundWords))).toBeGreaterThanOrEqual(30);
  expect(new Set(entries.map(({ text }) => text)).size).toBe(entries.length);
});

test('each sentence contains its entry, and no definition does', () => {
  expect(against(entries, ({ text, sentence }) => sentence.includes(text))).toEqual([]);
  expect(against(entries, ({ text, definition }) => !definition.includes(text))).toEqual([]);
  // One syllable per character, parted by single spaces: a word of two characters needs two.
  expect(against(entries, ({ text, pinyin }) => pinyin.split(' ').length === text.length)).toEqual([]);
});

test('each character has two halves, and each word six other tiles', () => {
  // Spreading counts code points, so a rare half that takes two UTF-16 units still counts as one.
  const isOne = (half: string) => [...half].length === 1;
  expect(against(splitCharacters, ({ halves }) => halves.length === 2 && halves.every(isOne))).toEqual([]);
  // Two characters and twice three others make the eight tiles. A word that repeats its character
  // would give seven and fail.
  const isWhole = ({ text, soundAlike }: (typeof soundWords)[number]) =>
    soundAlike.every(({ length }) => length === 3) && new Set(text + soundAlike.join('')).size === 8;
  expect(against(soundWords, isWhole)).toEqual([]);
});

test.each(['radical', 'component'] as const)('the tiles for a %s contain only one right answer', (asked) => {
  for (const character of splitCharacters) {
    const { answer, question, tiles } = halfPuzzle(character, asked);
    expect(new Set(tiles).size, character.text).toBe(8);
    expect(tiles).toContain(answer);
    expect(tiles.filter((tile) => tile !== answer && character.alsoFit.includes(tile))).toEqual([]);
    // Puts the answer into the empty side of the question. With the halves 日 and 月, asking for 日
    // gives “,月”, which becomes “日,月”.
    expect(character.halves.join()).toBe(question!.replace(/^(?=,)|(?<=,)$/, answer));
  }
});

test('near misses replace one character by another one that sounds alike', () => {
  const puzzle = dealWords([3], 1)[0]!;
  const { soundAlike } = soundWords.find(({ text }) => text === puzzle.answer)!;
  const [first, second] = puzzle.answer;
  // The order matters: first the three words with another first character, then the three with
  // another second one.
  expect(puzzle.slips).toEqual([
    ...[...soundAlike[0]!].map((other) => other + second),
    ...[...soundAlike[1]!].map((other) => first + other),
  ]);
});

test('a match has the entries whose last use is longest ago', () => {
  const seen = Array.from({ length: 7 }, () => dealHalves('radical', [2], 7)).flat();
  expect(new Set(seen.map(({ entry }) => entry.text)).size).toBe(49);
  // A level above the highest is lowered to 4, so asking for level 7 still deals seven words.
  expect(
    dealWords([7], 7).map(({ entry }) => entry.level),
    'there are four levels',
  ).toEqual(Array(7).fill(4));
});

/** The sounds that the voice makes from some texts, in the voice's own notation. */
async function soundsOf(texts: string[]) {
  const script = readChinese(texts.join('\n'));
  // The options make espeak write phonemes to a file in its in-memory file system and play no
  // sound. After “--”, a text that starts with a hyphen is not taken for an option.
  const { FS } = await espeak({ arguments: ['-v', 'cmn', '-qx', '--phonout', 'said', '--', script] });
  return new TextDecoder().decode(FS.readFile('said'));
}

test('the voice can read all texts, and never switches to English', async () => {
  const texts = entries.flatMap(({ definition, sentence }) => [definition, sentence]);
  for (let at = 0; at < texts.length; at += 250) {
    const sounds = await soundsOf(texts.slice(at, at + 250));
    // Tones are written as digits. Without this check, empty output would pass the next one.
    expect(sounds).toMatch(/\d/);
    expect(sounds.match(/.*\(en\).*/g)).toBeNull();
  }
}, 30_000);

test('characters with several pronunciations are read as their words need', async () => {
  // 教 has the first tone in 教我 and the fourth in 教室; 数 has the third in 数星星 and the fourth in 数学.
  const sounds = await soundsOf(['教我，教室，数星星，数学']);
  expect(sounds).toMatch(/Au55.*Au51.*s.'u21.*s.'u51/s);
});

test('there are clips for characters, and for nothing else', async () => {
  vi.setConfig({ testTimeout: 30_000 });
  const app = fastify();
  await app.register(characterRoutes);
  const ask = (file: string) => app.inject(`/cdn/characters/${encodeURIComponent(file)}`);
  const clip = await ask('明-pinyin.mp3');
  expect(clip.headers['content-type']).toBe('audio/mpeg');
  expect(clip.rawPayload.length).toBeGreaterThan(2000);
  // These lack a kind, name a property that objects inherit, name a word outside the tables, or
  // have no text.
  for (const file of ['明.mp3', '明-constructor.mp3', '你好-pinyin.mp3', '-pinyin.mp3'])
    expect((await ask(file)).statusCode, file).toBe(404);
});
