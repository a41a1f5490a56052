import { shuffled } from '../../random.ts';
import { wordSeconds } from '../../voice/index.ts';
import type { Match } from '../match.ts';
import type { Stretch } from '../period.ts';
import { playRounds, tellAnswer } from '../rounds.ts';
import { listen, prepareClips } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';
import type { Game } from './game.ts';
import { typeWord } from './typing.ts';

/**
 * The word is read out twice. Meanwhile the player who begins may ask to hear the word once more, or its definition.
 */
async function readOut(table: Table, first: Seat) {
  const { match, word } = table;
  for (const tag of ['#播放第一遍word#', '#播放第二遍word#'] as const) {
    table.show([tag, 'play_word'], { ...table.turnOf(first), _answer: '' });
    const wish = await match.period<'' | '-definition' | undefined>(Infinity, async (reading) => {
      reading.hear('play_word', () => reading.end(''), first);
      reading.hear('play_definition', () => reading.end('-definition'), first);
      await listen(reading, () => wordSeconds(`${word}.mp3`));
      return undefined;
    });
    if (wish === undefined) continue;
    match.show(wish ? 'play_definition' : 'play_word', {}, match.othersThan(first));
    await listen(match, () => wordSeconds(`${word}${wish}.mp3`));
  }
}

/**
 * Both players have spelt the word. If it has an odd number of letters, the second player gave one less. This player
 * gets one more, because otherwise the player who begins more often would win a match without mistakes.
 */
function noteTogether(table: Table, first: Seat) {
  const missing = table.word.length % 2;
  for (const player of table.match.players)
    table.note(player, table.word, true, { points: player === first ? 0 : missing });
}

/**
 * The players spell in turns, one letter each. Resolves to the player who fails, or to undefined when the word is
 * complete.
 */
async function spellInTurns(table: Table, time: Stretch, first: Seat, robotText: string) {
  const { match, word } = table;
  let seat = first;
  for (let typed = ''; typed !== word; seat = match.othersThan(seat)[0]!) {
    const wanted = word[typed.length]!;
    table.show('#比赛进行中#', { ...table.turnOf(seat), _inputting_content: typed, _answer: wanted });
    const given = await table.act<string>(time, seat, table.secondsToAct, (turn) => {
      table.hearLetters(turn, seat, '点击字母按键并判断', (letter) => turn.end(letter));
      const next = robotText[typed.length] ?? robotText.at(-1)!;
      turn.robotSends(seat, 0.8 + Math.random() * 1.4, '点击字母按键并判断', 0, word, next);
    });
    const isRight = given === wanted;
    typed += given ?? '';
    table.noteLetters(seat, given ?? '', wanted);
    table.note(seat, typed, isRight, { isPart: isRight });
    if (typed === word) noteTogether(table, first);
    const result = given ? `-${seat.userId}-${given}-${isRight ? 1 : 0}-${wanted}` : '未拼写';
    table.show(`#字母单拼结果#${result}`, {
      _ok_status: isRight ? 1 : 0,
      _inputting_content: typed,
      _downtime5: 0,
    });
    if (!isRight) return seat;
    if (typed !== word) await time.wait(0.4); // time to see the letter
  }
  return undefined;
}

/** The other player may spell the whole word. */
async function spellAlone(table: Table, time: Stretch, seat: Seat, robotText: string) {
  const { word } = table;
  const text = (await typeWord(table, time, seat, '点击字母按键不判断', robotText)) ?? '';
  const isRight = text === word;
  table.noteLetters(seat, text, word);
  table.note(seat, text, isRight);
  table.show('#单词整拼公布#', { _ok_status: isRight ? 1 : 0, _downtime5: 0 });
  return isRight;
}

async function playWord(table: Table, first: Seat) {
  const { match, word } = table;
  prepareClips(word, 'definition');
  await readOut(table, first);
  const robotText = match.skill.spell(word);
  const isSolved = await table.runClock(60, '_downtime60', async (time) => {
    const loser = await spellInTurns(table, time, first, robotText);
    if (!loser) return true;
    return spellAlone(table, time, await table.passTurn(time, loser, { _answer: word }), robotText);
  });
  if (!isSolved) await tellAnswer(table);
}

function play(match: Match) {
  const order = shuffled(match.players);
  return playRounds(match, {
    items: match.room.words
      .filter(({ spelling }) => spelling.length > 2)
      .slice(0, 7)
      .map(({ spelling: word }) => ({ word })),
    play: (table) => playWord(table, order[table.round % order.length]!),
    ranksOnly: true,
  });
}

export const zmjl: Game = {
  remark:
    '两位选手合拼一个单词，你一个字母，我一个字母！谁拼错了，对方就获得拼写整个单词的机会。一场比赛共7个单词。\n\n' +
    '每拼对一个字母计1个正确，拼对整个单词也计1个。两人一起拼完的单词，两人的正确数加得一样多。' +
    '正确较多的选手得3分，另一位得1分；平局各得1分。',
  steps: [
    '发音官读两遍单词。先拼的选手做好准备，还可以再听一遍单词，或者听释义。',
    '两位选手轮流拼写，每次一个字母。每个字母要在8秒内完成，整个单词限时60秒。',
    '拼错或超时，对方就获得全拼机会：从头拼写整个单词，然后点击“提交”。',
    '下一个单词换另一位选手先拼。',
  ],
  pictures: [
    ['speaker-high-volume red-apple', 'panda rabbit-face'],
    ['a *p _ _ _', 'panda right-arrow rabbit-face', 'stopwatch'],
    ['panda cross-mark', 'right-arrow rabbit-face', 'a p p l e'],
    ['rabbit-face right-arrow panda'],
  ],
  prepare: ({ words }) => prepareClips(words[0]!.spelling),
  play,
};
