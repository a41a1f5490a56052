/*
 * Makes and judges the questions of points rounds. `ask` turns a word into a stored question, and
 * `isRight` later judges an answer from that question alone. Kinds with options spread `chosen`
 * and compare with `success_item`, while typed and tiled kinds spread `written` and compare with
 * the whole word. A kind's own `fits` keeps out words for which its `ask` would lack material.
 */
import type { PointsAlias } from '../../../contract/records/points.ts';
import { mixedUp, shuffled } from '../../random.ts';
import { isEnglish } from '../../words/dictionary.ts';
import { pickWords, words } from '../../words/index.ts';
import { areAlike } from '../../words/meanings.ts';
import { misspellings } from '../../words/misspelling.ts';
import { pictureOf } from '../../words/pictures.ts';
import { isOneOf } from '../../words/questions.ts';
import type { QuestionKind, Question } from './kind.ts';
import { spelt } from './spelt.ts';

/** Four options in random order, one of them right. */
function options(right: string, wrong: string[]) {
  // The first three wrong options are used, so callers put the best ones first. With fewer than
  // three, some items stay undefined.
  const [item1, item2, item3, item4] = shuffled([right, ...wrong.slice(0, 3)]);
  return { item1, item2, item3, item4, success_item: right };
}

/** The settings of questions with one right option. */
const chosen = {
  point: 1,
  fits: spelt.fits,
  solution: ({ success_item = '' }: Question) => success_item,
  // An exact comparison, unlike `same` for typed words: the answer is one of the given options.
  isRight: ({ success_item }: Question, answer: string) => answer === success_item,
};

/** The settings of questions whose answer is the whole word. */
const written = { ...spelt, point: 1 };

const vowels = /[aeiouy]/g;
/**
 * Consonants have to go first: "ap" becomes "ac" and then "vc". In the other order the new "v"
 * would itself be turned into "c".
 */
const shapeOf = (letters: string) => letters.replaceAll(/[^aeiouy]/g, 'c').replaceAll(vowels, 'v');

/** Letters from inside a word. The question leaves out only their first occurrence. */
function gapIn(word: string) {
  const length = word.length < 5 ? 1 : 2;
  // The gap starts after the first letter and can reach the end. For "apple" the gap has 2 letters
  // and the start is 1, 2 or 3, which gives "pp", "pl" or "le".
  const start = 1 + Math.floor(Math.random() * (word.length - length));
  return word.slice(start, start + length);
}

/** Wrong letters for a gap, which form no existing word. Those that look like the right ones come first. */
function wrongFillings(word: string, gap: string) {
  // Takes runs of the gap's length from real words, so that the wrong letters look natural. For a
  // gap of 2, "apple" gives "ap", "pp" and "pl".
  const others = pickWords({ count: 200 }).flatMap(({ spelling }) =>
    Array.from(spelling.slice(gap.length), (_, start) => spelling.slice(start, start + gap.length)),
  );
  const isAlike = (letters: string) => shapeOf(letters) === shapeOf(gap);
  // A filling that forms another English word would be a second right answer. The sort is stable,
  // so fillings of the same shape come first and otherwise keep their random order.
  return [...new Set(others)]
    .filter((letters) => letters !== gap && !isEnglish(word.replace(gap, letters)))
    .toSorted((one, two) => Number(isAlike(two)) - Number(isAlike(one)));
}

const pictured = words.filter(pictureOf);

function cut(word: string, longest: number) {
  const pieces: string[] = [];
  // The body runs before the step, so the last piece exists when its length is added. With
  // `longest` 3, "planet" may become "pl", "ane" and "t".
  for (let start = 0; start < word.length; start += pieces.at(-1)!.length)
    pieces.push(word.slice(start, start + 1 + Math.floor(Math.random() * longest)));
  return pieces;
}

/** Cuts a word into three or more pieces, in an order that does not show the word. */
export function tiles(word: string, longest: number) {
  let pieces = cut(word, longest);
  // This ends only for words of three or more letters, which the `fits` of the tiled kinds
  // guarantees.
  while (pieces.length < 3) pieces = cut(word, longest);
  return mixedUp(pieces);
}

/** The parts of a points round. */
const parts = {
  meanings: { icon: 'chllk', name: '词汇连连看', en_name: 'Words and Meanings' },
  contest: { icon: 'pcjj', name: '拼词竞技', en_name: 'Word Competition' },
  blocks: { icon: 'lxch', name: '字块拼词', en_name: 'Spell with Blocks' },
};

type PointsKind = QuestionKind & Required<Pick<QuestionKind, 'part'>>;

const tiled = (name: string, enName: string, longest: number, mostLetters: number): PointsKind => ({
  ...written,
  part: parts.blocks,
  name,
  enName,
  remark: '听发音，按顺序点选字母块，拼出这个单词',
  // Replaces the `fits` from `written`, so it has to stand after the spread, and it must check
  // `byEar` again.
  fits: ({ byEar: isByEar, spelling }) => isByEar && spelling.length > 3 && spelling.length <= mostLetters,
  ask: ({ spelling }) => ({ word: spelling, word_split: tiles(spelling, longest) }),
});

/** The questions of a points round. */
export const pointsKinds: Record<PointsAlias, PointsKind> = {
  chllk1: {
    ...chosen,
    part: parts.meanings,
    name: '看词选图',
    enName: 'Word and Picture',
    remark: '选出和单词意思相符的图片，再点一次确认',
    fits: (word) => pictureOf(word) !== undefined,
    ask(word) {
      const right = pictureOf(word)!;
      // Pictures of words with a similar meaning are left out, as they could pass for right
      // answers.
      const wrong = pictured.filter((other) => !areAlike(other, word) && !isOneOf(word, other));
      const others = new Set(shuffled(wrong).flatMap((other) => pictureOf(other) ?? []));
      // Another word may share the right picture, which would then appear twice among the options.
      others.delete(right);
      return { word: word.spelling, ...options(right, [...others]) };
    },
  },
  chllk2: {
    ...chosen,
    part: parts.meanings,
    name: '看词选义',
    enName: 'Word and Meaning',
    remark: '选出单词的中文意思，再点一次确认',
    ask(word) {
      const { spelling, chinese, level, partOfSpeech } = word;
      // Words of the same level, with those of the same part of speech moved to the front, so that
      // the options are hard to tell apart by their form.
      const others = pickWords({ level, count: 400, all: true })
        .filter((other) => !areAlike(other, word))
        .toSorted(
          (one, two) => Number(two.partOfSpeech === partOfSpeech) - Number(one.partOfSpeech === partOfSpeech),
        );
      // Different words can have the same Chinese meaning, and the set keeps each meaning once.
      const meanings = new Set(others.map((other) => other.chinese));
      return { word: spelling, ...options(chinese, [...meanings]) };
    },
  },
  chllk3: {
    ...chosen,
    part: parts.meanings,
    name: '补全单词',
    enName: 'Missing Letters',
    remark: '选出单词缺少的字母，再点一次确认',
    fits: ({ byEar: isByEar, spelling }) => isByEar && spelling.length > 3,
    ask({ spelling }) {
      const gap = gapIn(spelling);
      return { word: spelling, ...options(gap, wrongFillings(spelling, gap)) };
    },
  },
  pcjj1: {
    ...chosen,
    part: parts.contest,
    name: '听音选词',
    enName: 'Listen and Choose',
    remark: '听发音，选出拼写正确的单词，再点一次确认',
    // Three misspellings are the least that fill the four options.
    fits: ({ byEar: isByEar, spelling }) => isByEar && misspellings(spelling).length >= 3,
    ask: ({ spelling }) => ({ word: spelling, ...options(spelling, misspellings(spelling)) }),
  },
  pcjj2: {
    ...written,
    part: parts.contest,
    name: '听音填空',
    enName: 'Listen and Fill In',
    remark: '听发音，填上单词缺少的字母',
    // `success_item` holds the missing letters for the page. The judging comes from `written` and
    // expects the whole word.
    ask: ({ spelling }) => ({ word: spelling, success_item: gapIn(spelling) }),
  },
  pcjj3: {
    ...written,
    part: parts.contest,
    name: '听音拼写',
    enName: 'Listen and Spell',
    remark: '听发音，拼写整个单词',
  },
  xcpc: tiled('字块拼词', 'Spell with Blocks', 3, 12),
  lxpc: tiled('字母拼词', 'Spell with Letters', 1, 7),
};
