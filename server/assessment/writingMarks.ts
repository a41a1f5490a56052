/*
 * Turns a composition into a list of marks with a remark in Chinese for each dimension.
 * markWriting first brings the punctuation to ASCII, then derives the words, the sentences and one
 * value, sense, that tells how well the sentences read. Content, expression and vocabulary are
 * scored on their own and then adjusted by sense, while grammar starts from sense and subtracts
 * its mistakes. The two marks for speech are only rescaled.
 */
import type { WritingScore } from '../../contract/records/assessment.ts';
import { markContent } from '../speech/content.ts';
import { wordsOf } from '../speech/language.ts';
import { senseOf, sensible } from '../speech/marks.ts';
import { fullWordsOf } from '../speech/shortForms.ts';
import { isSaid, small } from '../speech/wording.ts';
import { compositions, type Composition } from './compositions.ts';
import { slipsIn } from './slips.ts';

/** The constants of the marking. */
const figures = {
  /** Per cent that a mistake costs, divided by the number of words: 2 per cent in a text of 100 words. */
  slip: 200,
  /** The full mark needs this many different content words, as a share of the task's length. */
  vocabulary: 0.45,
  /** The full mark needs this share of sentences with different first words. */
  beginnings: 0.5,
};

const links = new Set(
  'and but because so then when if that who which however first second third also although though while after before until since whether finally'.split(
    ' ',
  ),
);

const sentencesOf = (text: string) =>
  text.split(/[.?!\n]+/).filter((sentence) => wordsOf(sentence).length > 0);
/**
 * Stops at 1, so a longer text earns nothing beyond the full mark. A full value of 0 counts as
 * reached, which expression relies on for tasks that want no linking words.
 */
const share = (value: number, full: number) => Math.min(1, full > 0 ? value / full : 1);
const quoted = (texts: string[], between = '、') => texts.map((text) => `“${text}”`).join(between);

/** The pronunciation and fluency of dictated parts. */
export interface Spoken {
  pron: number;
  flu: number;
}

type Mark = Pick<WritingScore, 'score' | 'evaluate'>;
const comment = (score: number, good: string, fair: string, poor: string) =>
  score >= 0.8 ? good : score >= 0.6 ? fair : poor;

function content(said: string[], task: Composition): Mark {
  const { length, keyWords } = task;
  // Quality and length multiply: a content mark of 90 for 40 words, where the task asks for 80,
  // gives 0.45.
  const score = (markContent(said, task) / 100) * share(said.length, length);
  const missing = keyWords.filter((word) => !isSaid(word, said));
  // Length comes first: a text that is too short hears about its missing key words only once it is
  // long enough.
  const more =
    said.length < length
      ? `现在有 ${said.length} 个词，写到 ${length} 个词左右会更完整。`
      : missing.length > 0
        ? `还可以用上 ${quoted(missing)}。`
        : '再多写一些细节会更好。';
  return {
    score,
    evaluate: comment(score, '内容切题，也很完整。', `内容切题。${more}`, `内容还不够完整。${more}`),
  };
}

/** A longer list of mistakes would discourage the pupil. */
const mostTold = 6;

function grammar(text: string, sense: number, { length }: Composition): Mark {
  const slips = slipsIn(text);
  const count = wordsOf(text).length;
  // Five mistakes in 50 words cost 5 * 200 / 100 / 50 = 0.2. The floor of 20 words keeps one
  // mistake in a five-word text at 0.1, not 0.4.
  const loss = (slips.length * figures.slip) / 100 / Math.max(20, count);
  // A third of the task's length is enough here, because content already marks the full length.
  const score = Math.max(0, sense - loss) * share(count, length / 3);
  const told = slips
    .slice(0, mostTold)
    .map(({ wrong, right }) =>
      right.length > 0 ? `“${wrong}”应为${quoted(right, '或')}` : `“${wrong}”拼写有误`,
    );
  if (slips.length > mostTold) told.push(`另外还有 ${slips.length - mostTold} 处`);
  return {
    score,
    evaluate:
      told.length > 0
        ? ['请检查：', ...told].join('\n')
        : comment(
            score,
            '读起来很通顺。',
            '大部分句子通顺，再读一遍会更好。',
            '有些句子不太通顺，试着写短一点的句子。',
          ),
  };
}

function expression(text: string, said: string[], task: Composition): Mark {
  const sentences = sentencesOf(text);
  const beginnings = new Set(sentences.map((sentence) => wordsOf(sentence)[0]));
  const used = new Set(said.filter((word) => links.has(word)));
  // The place in the list sets the demand: the first two tasks want no linking words, the one at
  // index 5 wants two. indexOf compares identity, so the task must be the object from
  // compositions; a copy gives -1 and wants none.
  const wanted = Math.floor(compositions.indexOf(task) / 2);
  const linked = share(used.size, wanted);
  const style = 0.5 * linked + 0.5 * share(beginnings.size / sentences.length, figures.beginnings);
  const score = style * share(said.length, task.length);
  const unused = ['because', 'but', 'when', 'so', 'if'].filter((word) => !used.has(word)).slice(0, 3);
  const tip = linked < 1 ? `可以用 ${unused.join('、')} 等词把句子连起来。` : '试着换一换句子的开头。';
  // A high style with a lower score means that only length is lacking, so the remark asks for more
  // sentences and not for variety.
  return {
    score,
    evaluate:
      score >= 0.8 ? '句子有变化，读起来很流畅。' : style >= 0.8 ? '句子有变化。再多写几句，会更精彩。' : tip,
  };
}

function vocabulary(said: string[], { length }: Composition): Mark {
  const different = new Set(said.filter((word) => !small.has(word)));
  // A task of 80 words needs 36 different content words; 18 of them give 0.5.
  const score = share(different.size, figures.vocabulary * length);
  return {
    score,
    evaluate: `用了 ${different.size} 个不同的实词。${comment(score, '词汇很丰富！', '再换几个新词会更生动。', '试着用上更多学过的词。')}`,
  };
}

const voice = (mark: number, good: string, fair: string, poor: string): Mark => ({
  score: mark / 100,
  evaluate: comment(mark / 100, good, fair, poor),
});

/** Chinese keyboards type “，” and “。”, and phones type “’”. Accents are left out, so that "café" is a known word. */
const inAscii = (written: string) =>
  written
    .replace(/[‘’]/g, "'")
    .replace(/[“”]/g, '"')
    .replaceAll('。', '. ')
    .normalize('NFKD')
    .replace(/\p{Mark}/gu, '');

/** Marks a composition. The marks for speaking exist only if parts of it were dictated. */
export function markWriting(written: string, task: Composition, spoken?: Spoken): WritingScore[] {
  // Must come before the words and sentences are taken. NFKD also turns full-width “？” and “！”
  // into the ASCII marks at which sentencesOf splits.
  const text = inAscii(written);
  const said = fullWordsOf(text);
  const sense = senseOf(sentencesOf(text), task);
  const inSense = (mark: Mark): Mark => ({ ...mark, score: sensible(mark.score, sense) });
  // Gives a list of one row or none, so that spreading it leaves out the speech marks of a text
  // that was only typed.
  const row = (title: string, enTitle: string, description: string, mark: Mark | undefined) =>
    mark ? [{ title, enTitle, description, ...mark }] : [];
  return [
    ...row(
      '发音维度',
      'Pronunciation Dimension',
      '口述时每个音是否清楚、准确',
      spoken &&
        voice(
          spoken.pron,
          '发音清楚、准确。',
          '发音大体清楚，个别音再练一练。',
          '跟着示范多读几遍，把每个音读清楚。',
        ),
    ),
    ...row('内容维度', 'Content Dimension', '是否切题，内容是否完整', inSense(content(said, task))),
    ...row('语法维度', 'Grammar Dimension', '句子是否正确、通顺', grammar(text, sense, task)),
    ...row(
      '表达维度',
      'Expression Dimension',
      '句子是否有变化，前后是否连贯',
      inSense(expression(text, said, task)),
    ),
    ...row(
      '流利度',
      'Fluency',
      '口述时是否连贯，速度是否合适',
      spoken &&
        voice(
          spoken.flu,
          '说得很流利。',
          '说得比较流利，停顿可以再少一些。',
          '先想好整句话，再一口气说出来。',
        ),
    ),
    ...row('词汇量', 'Vocabulary', '用词是否丰富', inSense(vocabulary(said, task))),
  ];
}
