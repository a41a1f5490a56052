import { wordClip } from '../../voice/index.ts';
import type { Stretch } from '../period.ts';
import { listen, prepareClips } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';

/** What the games share in which a word is guessed from clues, and spelt letter by letter. */

/** Two letters and the definition, one after the other. */
export async function giveClues(table: Table) {
  const { match, word } = table;
  prepareClips(word, 'definition');
  table.show('#即将开始此轮比赛#');
  for (const clue of ['#显示:线索1', '#显示:线索2']) {
    table.show(clue);
    await match.wait(3);
  }
  table.show('#显示:线索3');
  await listen(match, () => wordClip(`${word}-definition.mp3`));
}

/**
 * Somebody spells the word, and each letter is judged at once; completes with whether he got to its end. Everybody is
 * told of a miss in words that fit: the first one gives the other player his chance.
 */
export async function spellByLetters(table: Table, time: Stretch, seat: Seat, isLastChance = false) {
  const { match, word } = table;
  const robotText = match.skill.spell(word);
  let typed = '';
  while (typed !== word) {
    const wanted = word[typed.length]!;
    const given = await table.act<string>(time, seat, table.secondsToAct, (turn) => {
      turn.hear('点击字母按键并判断', ([, about, letter]) => about === word && turn.end(letter), seat);
      const next = robotText[typed.length];
      if (next) turn.robotSends(seat, typed ? 0.4 + Math.random() : 1.5, '点击字母按键并判断', 0, word, next);
    });
    table.noteLetters(seat, given ?? '', wanted);
    if (given !== wanted) {
      const late = given === undefined ? '【5秒内未作答】' : '';
      const wrong = late || `【回答错误】#字母单拼结果#-${seat.userId}-${given}-0-${wanted}`;
      table.note(seat, typed + (given ?? ''), false);
      table.show(isLastChance ? '【回答错误】' : wrong, { _ok_status: 0, _downtime5: 0 });
      return false;
    }
    typed += given;
    const isComplete = typed === word;
    if (isComplete) table.note(seat, typed, true);
    const clock = isComplete ? { _downtime5: 0 } : {};
    table.show('【回答正确】', { _ok_status: 1, _inputting_content: typed, ...clock });
  }
  return true;
}
