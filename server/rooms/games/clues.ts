import type { RoomTag, RoomTags } from '../../../contract/rooms.ts';
import { wordSeconds } from '../../voice/index.ts';
import type { Period, Stretch } from '../period.ts';
import { listen, prepareClips } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';

/** What the games share in which a word is guessed from clues, and spelt letter by letter. */

/** Two letters and the definition, one after the other. */
export async function giveClues(table: Table) {
  const { match, word } = table;
  prepareClips(word, 'definition');
  table.show('#即将开始此轮比赛#');
  for (const clue of ['#显示:线索1', '#显示:线索2'] as const) {
    table.show(clue);
    await match.wait(3);
  }
  table.show('#显示:线索3');
  await listen(match, () => wordSeconds(`${word}-definition.mp3`));
}

/** Hears the next letter of whoever spells; with nothing when it does not come in time. */
export type LetterEar = (typed: string, hear: (turn: Period<string>) => void) => Promise<string | undefined>;

interface Spelling {
  /** The other player has failed already. */
  isLastChance?: boolean;
  hearLetter?: LetterEar;
  /** Tells everybody that he has not even begun. */
  silence?: RoomTag;
}

/**
 * Somebody spells the word, and each letter is judged at once; completes with how far he got. Everybody is told of a
 * miss in words that fit: the first one gives the other player his chance.
 */
export async function spellByLetters(
  table: Table,
  time: Stretch,
  seat: Seat,
  {
    isLastChance,
    hearLetter = (_, hear) => table.act<string>(time, seat, table.secondsToAct, hear),
    silence = '【5秒内未作答】',
  }: Spelling = {},
): Promise<'to the end' | 'to a miss' | 'nowhere'> {
  const { match, word } = table;
  const robotText = match.skill.spell(word);
  for (let typed = ''; ;) {
    const wanted = word[typed.length]!;
    const given = await hearLetter(typed, (turn) => {
      // On a slow line, or by a heavy finger, a letter easily comes twice. That is no mistake.
      const isMeant = (key = '') => /^[a-z]$/.test(key) && (key === wanted || key !== typed.at(-1));
      turn.hear(
        '点击字母按键并判断',
        ([, about, key]) => about === word && isMeant(key) && turn.end(key),
        seat,
      );
      const next = robotText[typed.length];
      if (next) turn.robotSends(seat, typed ? 0.4 + Math.random() : 1.5, '点击字母按键并判断', 0, word, next);
    });
    table.noteLetters(seat, given ?? '', wanted);
    if (given !== wanted) {
      prepareClips(word, 'error');
      const late = typed ? '【5秒内未作答】' : silence;
      const letter = `#字母单拼结果#-${seat.userId}-${given}-0-${wanted}` as const;
      const wrong: RoomTags = given ? ['【回答错误】', letter] : late;
      const text = typed + (given ?? '');
      table.note(seat, text, false);
      table.show(isLastChance ? '【回答错误】' : wrong, {
        _ok_status: 0,
        _inputting_content: text, // he sees which letter it was
        ...noClock,
      });
      return typed || given ? 'to a miss' : 'nowhere';
    }
    typed += given;
    const isComplete = typed === word;
    if (isComplete) table.note(seat, typed, true);
    table.show('【回答正确】', {
      _ok_status: 1,
      _inputting_content: typed,
      ...(isComplete && noClock),
    });
    if (isComplete) return 'to the end';
  }
}
const noClock = { _downtime5: 0, _downtime20: 0, _downtime_type: 0 } as const;
