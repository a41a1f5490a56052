import type { RoomVerb } from '../../contract/rooms.ts';
import { oneOf } from '../random.ts';
import { misspelt } from '../words/misspelling.ts';
import type { Stretch } from './period.ts';
import { isRobot, type Seat } from './seat.ts';

const names = ['小豆子', '米粒儿', '圆圆', '乐乐', '朵朵', '阿布', '团子', '小满'];

export const robotName = (taken: string[]) => oneOf(names.filter((name) => !taken.includes(name)));

/**
 * How well robots play in one match: about as well as its pupils. Before their first answers, pupils are taken for good
 * players.
 */
export class Skill {
  private answers = 4;
  private right = 3;

  /** Counts the answer of a pupil. Answers of robots do not count. */
  note(seat: Seat, isRight: boolean) {
    if (isRobot(seat)) return;
    this.answers += 1;
    if (isRight) this.right += 1;
  }

  /** Whether a robot's next answer is right. A lower `ease` makes this less likely. */
  succeeds(ease = 1) {
    return Math.random() < ease * Math.min(0.9, Math.max(0.3, this.right / this.answers));
  }

  spell(word: string, ease?: number) {
    return this.succeeds(ease) ? word : misspelt(word);
  }
}

/**
 * A robot thinks, types at the speed of a pupil, and submits. The steps keep their order, however late the timers are.
 */
export async function typeAsRobot(
  period: Stretch,
  seat: Seat,
  word: string,
  text: string,
  verb: Extract<RoomVerb, `点击字母按键${string}`> = '点击字母按键',
  haste = 1,
) {
  if (!isRobot(seat)) return;
  await period.wait((1.5 + Math.random() * 2) / haste);
  for (const letter of text)
    await period.robotSends(seat, (0.25 + Math.random() * 0.4) / haste, verb, 0, word, letter);
  await period.robotSends(seat, 1 / haste, '提交答案', 0, word, text);
}
