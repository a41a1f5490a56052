import { pairs, pairWords, wordsOf, type Root } from '../roots.ts';
import { meaningsOf, type RootWord } from '../words.ts';

/** How each kind of question is shown and answered. */
const looks = {
  词义单选题: 'text',
  词根拆分题: 'text',
  语境词义题: 'text',
  例句理解题: 'text',
  看图识词: 'pictures',
  词根连线配对: 'matching',
  拼写填空: 'typing',
} as const;

export interface RootDrillQuestion {
  type: keyof typeof looks;
  question: string;
  /** The options, without their letters. */
  options?: string[];
  /** Names of pictures to choose from. */
  imgOptions?: string[];
  /** Each item with the index of its partner in `rightList`. */
  leftList?: { label: string; ans: number }[];
  rightList?: { label: string }[];
  /** The index of the right option or picture. */
  correctIndex: number;
  /** The text that is shown as the right answer. */
  answer: string;
  analysis: string;
}

export const lookOf = ({ type }: RootDrillQuestion) => looks[type];

export const letterOf = (index: number) => 'ABCD'[index]!;

/** A question whose right option is the one at `correctIndex`. */
const choice = (
  type: RootDrillQuestion['type'],
  question: string,
  options: string[],
  analysis: string,
  correctIndex = 1,
): RootDrillQuestion => ({
  type,
  question,
  options,
  correctIndex,
  answer: letterOf(correctIndex),
  analysis,
});

const uniform = {
  meaning: choice(
    '词义单选题',
    '单词 uniform 中，词根 uni- 的含义是？',
    ['否定', '单一、统一', '两个', '重复'],
    'uni- 表示“单一、统一”，不是否定前缀 un-。',
  ),
  split: choice(
    '词根拆分题',
    '单词 uniform 由哪两部分组成？',
    ['un+iform', 'uni+form', 'unif+orm', 'u+niform'],
    'uni(单一)+form(外形)：外形统一的衣服就是校服。不要拆成否定前缀 un-。',
  ),
  phrase: choice(
    '语境词义题',
    '短语 school uniform 的意思是？',
    ['学校大门', '校服', '校规', '校车'],
    'uniform 作名词时表示“校服、制服”。',
  ),
  sentence: choice(
    '例句理解题',
    'All students wear uniform. 这句话的意思是？',
    ['学生们都不穿校服', '所有学生都穿统一的服装', '只有一个学生穿校服', '学生们穿各种各样的衣服'],
    'uni- 表示“统一”：大家穿得一样。它不是否定前缀 un-。',
  ),
};

/** The two words whose questions are written by hand. */
const ownPools: Record<string, RootDrillQuestion[]> = {
  uniform: [
    uniform.meaning,
    uniform.split,
    uniform.phrase,
    uniform.sentence,
    {
      type: '看图识词',
      question: '哪一张图片表示 uniform？',
      imgOptions: ['uniform', 'unicorn', 'unique', 'universe'],
      correctIndex: 0,
      answer: '第一张（统一校服学生）',
      analysis: '学生们穿得一模一样，这就是 uniform。',
    },
  ],
  unit: [
    choice(
      '词义单选题',
      '单词 unit 的中文意思是？',
      ['联合', '单元、单位', '独特', '宇宙'],
      'unit 是组成整体的“一个”部分：单元、单位。',
    ),
    choice(
      '词根拆分题',
      '单词 unit 的核心词根是？',
      ['un-', 'uni-', 'it-', 'nit-'],
      'unit 来自 uni-（单一），不是否定前缀 un-。',
    ),
    choice(
      '语境词义题',
      '课本里的 Unit 6 是什么意思？',
      ['六本课本', '第六单元', '第六页', '六个单词'],
      'Unit 后面加数字表示“第几单元”。',
    ),
    choice(
      '例句理解题',
      'This is a small unit. 这句话的意思是？',
      ['这是一所小学校', '这是一个小的组成单位', '这不是一个单位', '这里有两个小单位'],
      'a small unit 是“一个小单元、小单位”；uni- 表示“一个”，不是否定。',
    ),
    {
      type: '看图识词',
      question: '哪一张图片和 unit（单元）有关？',
      imgOptions: ['unit', 'tree', 'house', 'car'],
      correctIndex: 0,
      answer: '第一张（书本单元封面）',
      analysis: '课本由一个个单元组成。',
    },
  ],
};

/** Possible meanings of a prefix. */
const glosses = ['单一', '两个', '三个', '否定', '重复'];

const partOfSpeech = ({ define }: RootWord) => define.split('.')[0];

/** Words whose roots have another meaning, so that their meanings are always wrong for this word. */
function strangers(word: RootWord, root: Root) {
  const all = pairs.flatMap((pair) => (pair.latin.gloss === root.gloss ? [] : pairWords(pair)));
  const from = 3 * wordsOf(root).indexOf(word); // otherwise all words would get the same wrong answers
  const turned = [...all.slice(from), ...all.slice(0, from)];
  const isAlike = (other: RootWord) => partOfSpeech(other) === partOfSpeech(word);
  return [...turned.filter(isAlike), ...turned.filter((other) => !isAlike(other))];
}

/**
 * The questions of all other words, made from the word's data. The place of the right answer differs between words and
 * between questions, but not between attempts.
 */
function madeFor(target: RootWord, root: Root): RootDrillQuestion[] {
  const { word, define, phrase, sentence, meaning, split } = target;
  const { gloss, lookalikes } = root;
  const others = strangers(target, root);
  const shift = wordsOf(root).indexOf(target);

  const rows: [
    RootDrillQuestion['type'],
    question: string,
    right: string,
    wrong: string[],
    analysis: string,
  ][] = [
    [
      '词义单选题',
      `单词 ${word} 的核心词根是什么意思？`,
      gloss,
      glosses.filter((other) => other !== gloss),
      `${word} 的词根是 ${root.root}，表示“${gloss}”。`,
    ],
    [
      '词根拆分题',
      `单词 ${word} 来自哪个词根？`,
      `${root.root}（${gloss}）`,
      lookalikes,
      `${word} = ${split}`,
    ],
    [
      '语境词义题',
      `短语 ${phrase} 中，${word} 的意思是？`,
      meaningsOf(target),
      others.map(meaningsOf),
      `${word}：${define}`,
    ],
    [
      '例句理解题',
      `${sentence} 这句话的意思是？`,
      meaning,
      others.map((other) => other.meaning),
      `${word}：${define}`,
    ],
    ['看图识词', `哪一张图片表示 ${word}？`, word, others.map((other) => other.word), `${word}：${define}`],
  ];
  return rows.map(([type, question, right, wrong, analysis], number) => {
    const place = (shift + number) % 4;
    const options = [...wrong.slice(0, place), right, ...wrong.slice(place, 3)];
    const asked = choice(type, question, options, analysis, place);
    if (type !== '看图识词') return asked;
    return { ...asked, options: undefined, imgOptions: options, answer: `第${'一二三四'[place]}张` };
  });
}

export const wordQuestions = (word: RootWord, root: Root) => ownPools[word.word] ?? madeFor(word, root);

/** The five questions on all roots of a level. */
export const unitQuestions: RootDrillQuestion[] = [
  uniform.meaning,
  uniform.split,
  {
    type: '词根连线配对',
    question: '请将下列词根与对应含义连线配对',
    leftList: [
      { label: 'uni-', ans: 0 },
      { label: 'bi-', ans: 1 },
      { label: 'tri-', ans: 2 },
      { label: 'mono-', ans: 0 },
      { label: 'di-', ans: 1 },
    ],
    rightList: [{ label: '一' }, { label: '二' }, { label: '三' }],
    correctIndex: -1,
    answer: 'uni-/mono-→一, bi-/di-→二, tri-→三',
    analysis: '数字词根成对出现：拉丁语 uni-、bi-，希腊语 mono-、di-；tri- 两边都一样。',
  },
  uniform.phrase,
  uniform.sentence,
];
