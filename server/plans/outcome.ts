import type { TestOutcome } from '../../contract/records/plan.ts';
import { dateOf } from '../dates.ts';
import { dailyWords } from './book.ts';
import { pointsFor, type Effort } from './efforts.ts';
import { pointsOf } from './points.ts';

function closing(pupil: number, share: number) {
  if (share === 1) return '全部拼对，太棒了！';
  if (share >= 0.8) return '离满分只差一点点，继续加油！';
  if (dailyWords.get(pupil)) return '拼错的单词会再来找你，多练几次就记住了。';
  return '拼错的单词记在“我的生词本”里。在那里开启生词打卡，它们会再来找你。';
}

/** The result of a test. The total of points is the one directly after the test. */
export function outcomeOf(pupil: number, effort: Effort, right: string[]): Omit<TestOutcome, 'errorWord'> {
  const words = effort.right + effort.wrong;
  const [year, month, day] = (effort.day?.date ?? dateOf(effort.at)).split('-');
  return {
    correctRate: `${Math.round((100 * effort.right) / words)}%`,
    pointsVariety: pointsFor(effort),
    integral: pointsOf(pupil, effort.at),
    msg: closing(pupil, effort.right / words),
    yearAndMonth: `${year}年${month}月`,
    day: `${day}日`,
    learningWordCount: words,
    masterWord: right,
  };
}
