/*
 * Merges the teaching texts of each root with its graded words, and groups the roots into pairs of
 * a Latin and a Greek one with the same meaning. The pairs are built once, when the module loads,
 * from keys such as "latin uni-" that both tables share. Lookups start from these pairs: a page's
 * query is matched to a pair by root name, then to one root and one level in it. Unknown or absent
 * values fall back to the first pair, the Latin root and level1, so a page gets a root to show in
 * any case.
 */
import type { Query } from '@/platform/pages/index.ts';
import { gradedWords, levelKeys, type LevelKey, type RootKey, type RootWord } from './words.ts';

/**
 * The same strings are the first part of a RootKey, the keys of a pair and the value of rootType
 * in a page's query, so they must change together.
 */
export type Source = 'latin' | 'greek';

/** The texts for the two languages of roots. Exams ask for the Latin ones. */
export const sources = {
  latin: { language: '拉丁语', tag: '中考/高考必考', voice: '拉丁语词根发音' },
  greek: { language: '古希腊语', tag: '拓展词根', voice: '希腊语词根发音' },
};

interface RootFacts {
  phonetic: string;
  /** The meaning in one word. */
  gloss: string;
  /**
   * Longer than the gloss, with a note in brackets on whether exams ask for this meaning.
   */
  desc: string;
  /** Prefixes that are easily confused with this one, with their meanings. */
  lookalikes: [string, string, string];
  /**
   * Four lines in display order. Each text carries its own number, so moving one means renumbering
   * it.
   */
  explainList: [string, string, string, string];
  wordBreakList: { word: string; break: string; meaning: string }[];
  /**
   * correctIdx counts from 0: for uni- it is 1, which points at "单一" in the options. Reordering
   * the options means changing it too.
   */
  practice: { question: string; options: string[]; correctIdx: number; analysis: string };
}

export interface Root extends RootFacts {
  /**
   * The name with its hyphen but without the language, such as "uni-". It isn't unique: "tri-" is
   * both a Latin and a Greek root, and only the source tells them apart.
   */
  root: string;
  source: Source;
  /**
   * The very arrays of gradedWords, not copies, so a change made here would show up there too.
   */
  levels: Record<LevelKey, RootWord[]>;
}

/**
 * Typed by RootKey, so a root added to gradedWords doesn't compile until it has its facts here.
 */
const facts: Record<RootKey, RootFacts> = {
  'latin uni-': {
    phonetic: 'ˈjuːni',
    gloss: '单一',
    desc: '单一、一个（中高考核心必考含义）',
    lookalikes: ['un-（否定）', 'under-（在下面）', 'up-（向上）'],
    explainList: [
      '1. 来源：拉丁语 unus，意思是“单一、一个”。',
      '2. 考情：中考、高考都要求掌握的高频前缀。',
      '3. 用法：放在单词开头，表示“单一的、统一的”。',
      '4. 注意：uni- 不是否定前缀 un-，不要混淆！',
    ],
    wordBreakList: [
      { word: 'uniform', break: 'uni(单一) + form(形状)', meaning: '统一的；校服' },
      { word: 'unilateral', break: 'uni(单一) + lateral(边)', meaning: '单边的，单方面的' },
    ],
    practice: {
      question: '单词 unilateral 中，词根 uni- 的含义是？',
      options: ['否定', '单一', '两个', '向上'],
      correctIdx: 1,
      analysis: 'uni- 表示“单一、一个”；表示否定的前缀是 un-。',
    },
  },
  'greek mono-': {
    phonetic: 'ˈmɒnəʊ',
    gloss: '单一',
    desc: '单独、唯一（学术拓展含义）',
    lookalikes: ['micro-（微小）', 'multi-（许多）', 'mis-（错误）'],
    explainList: [
      '1. 来源：古希腊语 monos，意思是“单独、唯一”。',
      '2. 考情：拓展词汇，认识即可，不考拼写。',
      '3. 用法：多见于学术和文学词汇。',
      '4. 出现：高中阅读中的超纲词。',
    ],
    wordBreakList: [
      { word: 'monologue', break: 'mono(单一) + logue(说话)', meaning: '独白' },
      { word: 'monopoly', break: 'mono(单一) + poly(卖)', meaning: '垄断' },
    ],
    practice: {
      question: '单词 monologue 中，词根 mono- 的含义是？',
      options: ['许多', '单一', '错误', '微小'],
      correctIdx: 1,
      analysis: 'mono- 表示“单独、唯一”；含 mono- 的单词不考拼写，认识即可。',
    },
  },
  'latin bi-': {
    phonetic: 'baɪ',
    gloss: '两个',
    desc: '两个、双（中高考核心必考含义）',
    lookalikes: ['be-（使成为）', 'bio-（生命）', 'by-（旁边）'],
    explainList: [
      '1. 来源：拉丁语 bis，意思是“两次、两个”。',
      '2. 考情：中考、高考常见前缀，bicycle 是必考词。',
      '3. 用法：放在单词开头，表示“两个的、双的”。',
      '4. 注意：biology（生物学）里是 bio-（生命），不是 bi-！',
    ],
    wordBreakList: [
      { word: 'bicycle', break: 'bi(两个) + cycle(轮子)', meaning: '自行车' },
      { word: 'bilingual', break: 'bi(两个) + lingual(语言的)', meaning: '会说两种语言的' },
    ],
    practice: {
      question: '单词 bilingual 中，词根 bi- 的含义是？',
      options: ['生命', '旁边', '两个', '单一'],
      correctIdx: 2,
      analysis: 'bi- 表示“两个、双”；表示“生命”的是 bio-。',
    },
  },
  'greek di-': {
    phonetic: 'daɪ',
    gloss: '两个',
    desc: '两个、二（学术拓展含义）',
    lookalikes: ['dis-（否定）', 'de-（去掉）', 'dia-（穿过）'],
    explainList: [
      '1. 来源：古希腊语 dis，意思是“两次、两个”。',
      '2. 考情：拓展词汇，认识即可，不考拼写。',
      '3. 用法：多见于化学和语言学词汇。',
      '4. 注意：dislike（不喜欢）里是否定前缀 dis-，不是 di-！',
    ],
    wordBreakList: [
      { word: 'dioxide', break: 'di(两个) + oxide(氧化物)', meaning: '二氧化物' },
      { word: 'dilemma', break: 'di(两个) + lemma(前提)', meaning: '进退两难' },
    ],
    practice: {
      question: '单词 dioxide 中，词根 di- 的含义是？',
      options: ['两个', '否定', '穿过', '去掉'],
      correctIdx: 0,
      analysis: 'di- 表示“两个”：二氧化物含有两个氧原子；表示否定的前缀是 dis-。',
    },
  },
  'latin tri-': {
    phonetic: 'traɪ',
    gloss: '三个',
    desc: '三个、三（中高考核心必考含义）',
    lookalikes: ['trans-（横穿）', 'try-（尝试）', 're-（重新）'],
    explainList: [
      '1. 来源：拉丁语 tres，意思是“三”。',
      '2. 考情：中考、高考常见前缀，triangle 是必考词。',
      '3. 用法：放在单词开头，表示“三个的、三重的”。',
      '4. 注意：trip（旅行）和 trick（把戏）里没有词根 tri-！',
    ],
    wordBreakList: [
      { word: 'triangle', break: 'tri(三个) + angle(角)', meaning: '三角形' },
      { word: 'triple', break: 'tri(三个) + ple(倍)', meaning: '三倍的；三重的' },
    ],
    practice: {
      question: '单词 triangle 中，词根 tri- 的含义是？',
      options: ['尝试', '两个', '横穿', '三个'],
      correctIdx: 3,
      analysis: 'tri- 表示“三个”：三角形有三个角。',
    },
  },
  'greek tri-': {
    phonetic: 'traɪ',
    gloss: '三个',
    desc: '三个、三（学术拓展含义）',
    lookalikes: ['tele-（远）', 'trans-（横穿）', 'therm-（热）'],
    explainList: [
      '1. 来源：古希腊语 treis，意思是“三”，和拉丁语 tres 是近亲。',
      '2. 考情：拓展词汇，认识即可，不考拼写。',
      '3. 用法：后面多接希腊语词根，如 pod（脚）、logy（故事）。',
      '4. 出现：高中阅读中的体育、艺术和科学话题。',
    ],
    wordBreakList: [
      { word: 'tricycle', break: 'tri(三个) + cycle(轮子)', meaning: '三轮车' },
      { word: 'tripod', break: 'tri(三个) + pod(脚)', meaning: '三脚架' },
    ],
    practice: {
      question: '单词 tripod 中，词根 tri- 的含义是？',
      options: ['远', '三个', '两个', '热'],
      correctIdx: 1,
      analysis: 'tri- 表示“三个”：三脚架有三只脚。',
    },
  },
};

const rootOf = (key: RootKey): Root => {
  // "latin uni-" becomes "latin" and "uni-". The cast isn't checked at run time, so keys need a
  // known language, one space and then the root.
  const [source, root] = key.split(' ') as [Source, string];
  return { root, source, levels: gradedWords[key], ...facts[key] };
};

/** A Latin root, and the Greek one that means the same. */
type Pair = Record<Source, Root>;
/**
 * The order of the arguments matters: both have the type RootKey, so the compiler wouldn't notice
 * a Latin and a Greek key that are swapped.
 */
const pair = (latin: RootKey, greek: RootKey): Pair => ({ latin: rootOf(latin), greek: rootOf(greek) });

/**
 * The first pair is also the fallback of pairOf, so putting another one in front changes what
 * pages without a known root show.
 */
export const pairs = [
  pair('latin uni-', 'greek mono-'),
  pair('latin bi-', 'greek di-'),
  pair('latin tri-', 'greek tri-'),
];

/** The pair that contains a root. Pages opened without a root get the first pair. */
export const pairOf = (name = '') =>
  pairs.find(({ latin, greek }) => [latin.root, greek.root].includes(name)) ?? pairs[0]!;

/**
 * Anything but exactly "greek" counts as Latin, including a missing value.
 */
export const sourceOf = (text = ''): Source => (text === 'greek' ? 'greek' : 'latin');

/**
 * Goes through the levels in order, level1 first, and keeps the table's order within each. The
 * last word of mono- is therefore "monocycle", the only one in its level3.
 */
export const wordsOf = ({ levels }: Root) => Object.values(levels).flat();
/**
 * Latin words come first. For the first pair that makes 14 words of uni- and then 4 of mono-.
 */
export const pairWords = ({ latin, greek }: Pair) => [...wordsOf(latin), ...wordsOf(greek)];

/** The root and the words of a word's page, read from its query. */
export function wordPlace({ rootName, rootType, levelKey }: Query) {
  const pair = pairOf(rootName);
  // The root of the asked language is tried first, which matters for "tri-", where both roots
  // match by name. The other two entries help when rootType is missing or doesn't fit: "mono-"
  // without a type tries uni- twice and then finds the Greek root. An unknown name matches none
  // and ends at the Latin root of the first pair.
  const root =
    [pair[sourceOf(rootType)], pair.latin, pair.greek].find(({ root }) => root === rootName) ?? pair.latin;
  // Searching the known keys, instead of casting the query text, guarantees that the level exists
  // in root.levels. "level9" or no value gives level1.
  const level = levelKeys.find((key) => key === levelKey) ?? 'level1';
  return { root, levelKey: level, words: root.levels[level] };
}

/** The roots of a level. So far every level of every category shows the roots for numbers. */
export const rootList = [
  { root: 'uni-', desc: '单一，一个', word1: 'uniform', word2: 'unilateral' },
  { root: 'mono-', desc: '单一，单个', word1: 'monologue', word2: 'monopoly' },
  { root: 'bi-', desc: '两个，双', word1: 'bicycle', word2: 'bilingual' },
  { root: 'di-', desc: '两个，二', word1: 'dioxide', word2: 'dilemma' },
  { root: 'tri-', desc: '三，三个', word1: 'triangle', word2: 'tricycle' },
];
