import { oneOf } from '../random.ts';
import { misspelt } from '../words/misspelling.ts';

const names = ['小豆子', '米粒儿', '圆圆', '乐乐', '朵朵', '阿布', '团子', '小满'];

export const robotName = (taken: string[]) => oneOf(names.filter((name) => !taken.includes(name)));

/** What a robot spells. Long words are harder; most of the time it is right. */
export const robotSpelling = (word: string) =>
  Math.random() < 0.95 - word.length * 0.035 ? word : misspelt(word);
