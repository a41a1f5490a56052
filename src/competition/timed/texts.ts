import type { TimedAlias } from '@contract/records/stage.ts';

/** What the introduction says; every second piece stands out. */
export const intros: Record<TimedAlias, string[]> = {
  jspc: ['请在规定的时间内拼写更多的英文单词吧！'],
  hysc: ['请先选出错误单词的选项，再给出正确单词的拼写！'],
  cytz: ['请根据发音官的单词发音拼写出正确的单词吧'],
  jggpc: [
    '根据九宫格内的字母尽可能拼出更多单词，注意单词要包含中心字母呦，每个单词字母只能用一次，并且组成单词的字母数量要大于2。',
  ],
  xspc: ['根据发音官给出的线索拼写出', '完整', '单词！'],
};
