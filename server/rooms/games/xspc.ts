/*
 * Plays a spelling game with a buzzer, word by word. For each word playWord gives the clues,
 * counts down and then starts the clock, under which the first to buzz spells and, if he fails,
 * the other player has the last chance. The exported record joins the texts that explain the game
 * to its play function, which hands playWord to playRounds with up to seven words of the room.
 */
import { clueItem } from '../../words/puzzles.ts';
import { countDown, playRounds, tellAnswer } from '../rounds.ts';
import type { Table } from '../table.ts';
import { giveClues, spellByLetters } from './clues.ts';
import type { Game } from './game.ts';

/** The player who buzzes first spells the word. If he fails, the other player has a turn. */
async function playWord(table: Table) {
  await giveClues(table);
  await countDown(table, 60);
  // Solved means that one of the two spellings returned 'to the end'. Otherwise the answer is told
  // below.
  const isSolved = await table.runClock(80, '_downtime60', async (time) => {
    const first = await table.buzz(time);
    table.show('【抢答成功】', table.turnOf(first));
    if ((await spellByLetters(table, time, first)) === 'to the end') return true;
    const other = await table.passTurn(time, first);
    return (await spellByLetters(table, time, other, { isLastChance: true })) === 'to the end';
  });
  if (!isSolved) await tellAnswer(table);
}

export const xspc: Game = {
  remark:
    '根据三条线索猜单词，抢答成功后逐个字母拼写！一场比赛共7个单词。\n\n' +
    '拼对单词较多的选手得3分，另一位得1分；平局各得1分；都没有拼对则不得分。',
  steps: [
    '线索一：单词的首字母和字母个数。3秒后出现线索二：第二个字母和词性。再过3秒，发音官朗读释义。',
    '3秒倒计时结束，抢答按钮亮起。谁先按下，谁就来拼写！',
    '逐个字母拼写，每一步都要在5秒内完成，联机比赛为8秒。每个字母都会马上判断对错。',
    '拼错或超时，对方获得拼写整个单词的机会。两位都没有拼对，就进入下一个单词。',
  ],
  pictures: [
    ['a _ _ _ _', 'a *p _ _ _', 'speaker-high-volume red-apple'],
    ['stopwatch', '3 2 1', 'panda bell rabbit-face'],
    ['panda speech-balloon', 'a p *p _ _', 'keyboard stopwatch'],
    ['panda cross-mark', 'right-arrow rabbit-face check-mark-button', 'a p p l e'],
  ],
  play: (match) =>
    playRounds(match, {
      items: match.room.words.slice(0, 7).map((word) => clueItem(word, 1)),
      play: playWord,
      buzzWithin: 30,
    }),
};
