/*
 * Checks the word bank as data, as well as the functions that read it, pick from it and build
 * games on it. Helpers and a table of rules judge one word at a time, and the first test applies
 * them to the whole bank, so a new entry can fail here without any change of code. The later tests
 * mix such sweeps with a few fixed examples. Several sweeps collect what fails and expect an empty
 * list, so that a failure names the culprits.
 */
import { icons } from '@iconify-json/fluent-emoji-flat';
import fastify from 'fastify';
import { expect, test } from 'vitest';
import { findWord, levels, pickWords, words, type Word } from './index.ts';
import { isEnglish } from './dictionary.ts';
import { grids, isInGrid, wordsInGrid } from './grids.ts';
import { clearlyMisspelt, misspellings } from './misspelling.ts';
import { pictureOf, pictureRoutes } from './pictures.ts';
import { readTable } from './table.ts';

const tokens = (text: string) => text.match(/[a-z]+/gi) ?? [];

/** "Celebration" would reveal "celebrate", and "ground" half of "playground". */
function givesAway(definition: string, spelling: string) {
  if (spelling.length < 3) return false;
  const word = spelling.toLowerCase();
  // The lookbehind leaves at least three letters: "celebrate" becomes "celebrat", with which
  // "celebration" starts, but "king" stays whole because only "k" stands before "ing".
  const stem = word.replace(/(?<=...)(ation|ing|ful|ous|ion|er|or|al|ly|e|y)$/, '');
  // Parts from inside the word count only from four letters on, so "the" does not give away
  // "weather".
  return tokens(definition.toLowerCase()).some(
    (token) => token.startsWith(stem) || token.endsWith(stem) || (token.length > 3 && word.includes(token)),
  );
}

/**
 * Long vowels and diphthongs come before the single vowels, so that "eɪ" matches once and counts
 * as one syllable.
 */
const vowel = /[iuɑɔɜ]ː|[aeɔ]ɪ|[ao]ʊ|[æeiuəɪʊʌ]/g;
const consonant = /tʃ|dʒ|[bdfhjklmnprstvwzðŋɡʃʒθ]/g;

function isPlausibleIpa(phonetics: string) {
  const syllables = phonetics.match(vowel)?.length ?? 0;
  const stresses = phonetics.match(/ˈ/g)?.length ?? 0;
  const rest = phonetics.replaceAll(vowel, '').replaceAll(consonant, '').replaceAll(/[ˈˌ ]/g, '');
  // A symbol that neither pattern knows would remain beside the slashes. "/ˈkʌlər/" has two vowels
  // and one main stress and shrinks to "//", so it passes. A word of one syllable must have no
  // main stress mark.
  return rest === '//' && stresses === (syllables > 1 ? 1 : 0);
}

/**
 * Padding and the spaces put for punctuation give a word at either end of the text a neighbour to
 * match. The lookarounds consume nothing, so the pieces of the split are one more than the
 * matches. "My dog's dog." has "dog" twice; capitals must agree.
 */
const timesIn = (text: string, spelling: string) =>
  ` ${text.replaceAll(/[^\w' -]/g, ' ')} `.split(new RegExp(`(?<=[ '])${spelling}(?=[ '])`)).length - 1;

/**
 * Each key becomes part of the fault message. The rule "once in the bank" compares objects, so of
 * two entries with the same spelling at least one fails.
 */
const rules: Record<string, (word: Word) => boolean> = {
  'spelling: letters, as schoolbooks write them': ({ spelling }) =>
    /^[a-z]+(?:[ '-][a-z]+)*$/i.test(spelling),
  'spelling: once in the bank': (word) => findWord(word.spelling) === word,
  'phonetics: IPA between slashes, one main stress': ({ phonetics }) => isPlausibleIpa(phonetics),
  'chinese: short and in Chinese': ({ chinese }) => /^[\p{Script=Han}；（）…A-Z]{1,12}$/u.test(chinese),
  'definition: ends with one full stop': ({ definition }) => /^[A-Z][^.]+\.$/.test(definition),
  'definition: keeps the secret': ({ definition, spelling }) => !givesAway(definition, spelling),
  'example: 5 to 14 words': ({ example }) => /^(\S+ ){4,13}\S+[.!?]$/.test(example),
  'example: has the word once': ({ example, spelling }) => timesIn(example, spelling) === 1,
  'Chinese texts: sentences in Chinese': ({ definitionChinese, exampleChinese }) =>
    [definitionChinese, exampleChinese].every(
      (text) => /\p{Script=Han}.*[。！？”]$/u.test(text) && !/[,.?!;]/.test(text),
    ),
  'picture: is in the icon set': ({ picture }) => picture === undefined || picture in icons.icons,
};

test('every word follows every rule', () => {
  const faults = words.flatMap((word) =>
    Object.entries(rules)
      .filter(([, keepsRule]) => !keepsRule(word))
      .map(([rule]) => `${word.spelling}: ${rule}`),
  );
  expect(faults).toEqual([]);
});

test('retired and respelt words are still found, because the records of pupils name them', () => {
  expect(findWord('ghoul')?.chinese).toBe('食尸鬼；恶鬼');
  expect(words).not.toContain(findWord('ghoul'));
  expect(findWord('arctic')?.spelling).toBe('Arctic');
  // Capitals still separate two entries of the bank, although "arctic" finds "Arctic".
  expect([findWord('May')?.chinese, findWord('may')?.chinese]).toEqual(['五月', '可以；也许']);
});

test('an error in a table names its line', () => {
  const line =
    'colour | noun | /ˈkʌlər/ | 颜色 | art | French | zk gk | 900 | or color | | Red or blue. | 红或蓝。 | A. | 一。';
  expect(readTable(`# comment\n${line}\n`, 3)).toMatchObject([
    { spelling: 'colour', otherSpelling: 'color', byEar: false, exams: ['zk', 'gk'], level: 3 },
  ]);
  expect(() => readTable(`# comment\n${line.replace('noun', 'nuon')}`, 3)).toThrow(
    /^level3.txt, line 2: "nuon"/,
  );
  // Dropping the empty column leaves 13 of the 14 that a row needs.
  expect(() => readTable(line.replace('| |', '|'), 3)).toThrow('line 1: 13 columns');
});

test('every level and every origin has enough words for a game', () => {
  for (const level of levels) expect(pickWords({ level, count: 1000 }).length).toBeGreaterThan(100);
  for (const origin of new Set(words.map((word) => word.origin))) {
    expect(words.filter((word) => word.origin === origin).length, origin).toBeGreaterThan(3);
  }
});

test('picked words match the options, do not repeat, and are the same for the same random numbers', () => {
  // Each call starts a new sequence from the same seed, so both picks below draw equal numbers.
  const numbers = () => {
    let seed = 7;
    return () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  };
  const choice = { level: 2, topic: 'food', count: 8 } as const;
  const picked = pickWords({ ...choice, random: numbers() });
  expect(new Set(picked).size).toBe(8);
  expect(picked.every((word) => word.level === 2 && word.topic === 'food')).toBe(true);
  expect(pickWords({ ...choice, random: numbers() })).toEqual(picked);

  const all = pickWords({ count: 10_000 });
  // Without "all", only words that can be spelt by ear are picked. Sets are compared because the
  // order is random.
  expect(new Set(all)).toEqual(new Set(words.filter(({ byEar }) => byEar)));
  expect(all).toHaveLength(new Set(all).size);
  expect(pickWords({ count: 10_000, all: true })).toHaveLength(words.length);
});

test('every word has misspellings, and none of them is a real word', () => {
  const fails = words.filter(({ byEar, spelling }) => {
    const wrong = misspellings(spelling);
    const enough = spelling.length > 3 ? 3 : 1;
    return byEar && (wrong.length < enough || wrong.some((text) => text === spelling || isEnglish(text)));
  });
  expect(fails.map(({ spelling }) => spelling)).toEqual([]);
  expect(misspellings('six')).not.toContain('sex');
  const likely = { knife: 'nife', friend: 'freind', beautiful: 'beautifull', different: 'diffrent' };
  for (const [word, slip] of Object.entries(likely)) expect(misspellings(word)).toContain(slip);
  // No slip may be clear enough, so callers must expect undefined.
  expect(clearlyMisspelt('post'), 'pust, which may be past').toBeUndefined();
  expect(clearlyMisspelt('bookshelf')).toBeDefined();
});

test('no misspelling contains an obscene word', () => {
  const obscene = /arse|cock|cunt|fag|fart|fuck|penis|porn|pussy|shit|slut|tits|titt|\b(?:cok|hiv|sex)\b/;
  // A word that itself contains such a string, like "peacock", is exempt, since its misspellings
  // would often keep it.
  const fails = words.flatMap(({ spelling }) =>
    misspellings(spelling).filter((text) => obscene.test(text) && !obscene.test(spelling)),
  );
  expect(fails).toEqual([]);
});

test('every grid of nine letters contains 20 to 80 words', () => {
  const unfit = grids.filter((grid) => {
    const found = wordsInGrid(grid);
    // The word that forms the grid must come first in its own list; 20 and 80 are both allowed.
    return found[0] !== grid.word.spelling || found.length < 20 || found.length > 80;
  });
  expect(unfit.map(({ word }) => word.spelling)).toEqual([]);
  expect(new Set(grids.map(({ word }) => word)).size).toBe(grids.length);
  expect(grids.filter(({ word }) => word.level < 5).length).toBeGreaterThan(24);
});

test('a word in a grid contains the centre letter, uses no cell twice and is not offensive', () => {
  const grid = { word: findWord('classroom')!, centre: 's' };
  const texts = ['classroom', 'class', 'cross', 'moss', 'room', 'as', 'sass', 'ass', 'cssr'];
  // "room" lacks the centre letter, and "sass" needs three of the two cells with "s". The letters
  // of "as" and "cssr" fit, yet both are refused, so fitting letters are not enough.
  expect(texts.filter((text) => isInGrid(grid, text))).toEqual(['classroom', 'class', 'cross', 'moss']);
  const chocolate = { word: findWord('chocolate')!, centre: 'a' };
  expect(isInGrid(chocolate, 'cola'), 'a word that is not so common').toBe(true);
});

test('pictures are SVG at an address of their own', async () => {
  const app = fastify().register(pictureRoutes);
  const { headers, body } = await app.inject(pictureOf(findWord('apple')!)!);
  expect(headers['content-type']).toBe('image/svg+xml');
  expect(body).toMatch(/^<svg xmlns="[^"]+" viewBox="0 0 32 32">.+<\/svg>$/);
  expect((await app.inject('/cdn/qox/word/picture/nothing.svg')).statusCode).toBe(404);
});
