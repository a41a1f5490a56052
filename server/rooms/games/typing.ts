import { isAnswer } from '../answers.ts';
import type { Stretch } from '../period.ts';
import { typeAsRobot } from '../robots.ts';
import type { Seat } from '../seat.ts';
import type { LetterVerb, Table } from '../table.ts';

const longest = 50;

/**
 * A player types a whole word and submits it. Resolves to the word. All players see his letters. Each letter gives him
 * new time, and when the time is up, the typed letters count. If he submits a text, that text counts instead, because a
 * broken connection may have lost or repeated letters. `robotText` is what a robot types.
 */
export const typeWord = (table: Table, time: Stretch, seat: Seat, verb: LetterVerb, robotText: string) =>
  time.period<string>(Infinity, async (typing) => {
    const { word } = table;
    typeAsRobot(typing, seat, word, robotText, verb);
    for (let typed = ''; ; table.show('', { _inputting_content: typed })) {
      const letter = await table.act<string>(typing, seat, table.secondsToAct, (turn) => {
        table.hearLetters(turn, seat, verb, (key) => typed.length < longest && turn.end(key));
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
