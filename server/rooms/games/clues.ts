import type { RoomTag, RoomTags } from '../../../contract/rooms.ts';
import { wordSeconds } from '../../voice/index.ts';
import type { Period, Stretch } from '../period.ts';
import { listen, prepareClips } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';

/** Shared by the games in which a word is guessed from clues and spelt letter by letter. */

/** Gives two letters and the definition, one after the other. */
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

/** Listens for the next letter of the speller. Resolves to undefined when no letter comes in time. */
export type LetterEar = (typed: string, hear: (turn: Period<string>) => void) => Promise<string | undefined>;

interface Spelling {
  /** True when the other player has already failed. */
  isLastChance?: boolean;
  hearLetter?: LetterEar;
  /** The tag for a speller who has not even begun. */
  silence?: RoomTag;
}

/**
 * A player spells the word, and each letter is judged at once. Resolves to how far he got. The tag of a miss says
 * whether the other player now gets a chance.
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
      // A slow connection or a long touch easily sends a letter twice. That is no mistake.
      const isMeant = (key: string) => key === wanted || key !== typed.at(-1);
      table.hearLetters(turn, seat, '点击字母按键并判断', (key) => isMeant(key) && turn.end(key));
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
        _inputting_content: text, // shows the wrong letter to the speller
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
