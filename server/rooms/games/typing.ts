import type { RoomVerb } from '../../../contract/rooms.ts';
import { isAnswer } from '../answers.ts';
import type { Stretch } from '../period.ts';
import { typeAsRobot } from '../robots.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';

type LetterVerb = Extract<RoomVerb, `点击字母按键${string}`>;

const longest = 50;

/**
 * Somebody types a whole word and hands it in; completes with it. Everybody sees his letters. Each of them gives him new
 * time, and what stands there when that is over counts. What he hands in is his answer, though: a line that dies and
 * comes back may have lost letters, or bring them twice. `robotText` is what he types if he is a robot.
 */
export const typeWord = (table: Table, time: Stretch, seat: Seat, verb: LetterVerb, robotText: string) =>
  time.period<string>(Infinity, async (typing) => {
    const { word } = table;
    typeAsRobot(typing, seat, word, robotText, verb);
    for (let typed = ''; ; table.show('', { _inputting_content: typed })) {
      const letter = await table.act<string>(typing, seat, table.secondsToAct, (turn) => {
        const mayFollow = (key = '') => /^[a-z]$/.test(key) && typed.length < longest;
        turn.hear(verb, ([, about, key]) => about === word && mayFollow(key) && turn.end(key), seat);
        turn.hear(
          '提交答案',
          ([, about, text = '']) => {
            if (about !== word || !isAnswer(text)) return;
            if (text !== typed) table.show('', { _inputting_content: (typed = text) });
            turn.end();
          },
          seat,
        );
      });
      if (!letter) return typed;
      typed += letter;
    }
  });
