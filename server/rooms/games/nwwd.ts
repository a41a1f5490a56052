import { ownFirst } from '../../games/sources.ts';
import { findWord } from '../../words/index.ts';
import { clueItem } from '../../words/puzzles.ts';
import { answerAbout, isThing } from '../../words/questions.ts';
import type { Stretch } from '../period.ts';
import type { Room } from '../room.ts';
import { countDown, playRounds, tellAnswer } from '../rounds.ts';
import type { Seat } from '../seat.ts';
import { patience, type Table } from '../table.ts';
import { giveClues, spellByLetters, type LetterEar } from './clues.ts';
import type { Game } from './game.ts';

/** Seconds until the first letter, with time to think and to ask. */
const secondsToThink = 20;
/** The longest time that a question and its answer pause the clock of a turn. */
const secondsToAsk = 20;

/** The rooms in which a player is asking a question, each with its hidden word. */
const questions = new WeakMap<Room, { asker: Seat; word: string }>();

/** The answer to a player's question about the word. Only the player who may ask at this moment gets a real one. */
export function replyTo(room: Room, userId: number, question: string) {
  const { asker, word = '' } = questions.get(room) ?? {};
  const subject = findWord(word);
  return subject && asker?.userId === userId ? answerAbout(subject, question) : 'maybe';
}

/** All players see that a player is asking, and then that he waits for the answer. */
async function hearQuestion(table: Table, time: Stretch, asker: Seat, count: number) {
  const { room } = table.match;
  questions.set(room, { asker, word: table.word });
  table.show('提问start成功', { _ask_status: 1, _ai_status: 0 });
  await time.period(secondsToAsk, (question) => {
    question.hear('提问完毕，ai思考中', () => table.show('', { _ask_status: 0, _ai_status: 1 }), asker);
    question.hear('AIend', () => table.show('', { _ai_status: 0 }), asker);
    question.hear('提问end', () => question.end(), asker);
    question.endWithout(asker, patience);
  });
  questions.delete(room);
  table.show('提问end成功', { _ask_status: 0, _ai_status: 0, _ask_num: count });
}

/**
 * The player who buzzed first may ask before each letter, as often as he likes. The other player has heard all answers,
 * and may ask once before he begins.
 */
function hearWithQuestions(table: Table, time: Stretch, seat: Seat, isLastChance = false): LetterEar {
  let asked = 0;
  return async (typed, hear) => {
    const field = typed ? '_downtime5' : '_downtime20';
    for (let left = typed ? table.secondsToAct : secondsToThink; ;) {
      const given = await table.act<string>(
        time,
        seat,
        left,
        (turn) => {
          turn.everySecond(() => left--);
          const mayAsk = !isLastChance || (asked === 0 && !typed);
          if (mayAsk) turn.hear('提问start', () => turn.end('?'), seat);
          hear(turn);
        },
        field,
      );
      if (given !== '?') return given;
      await hearQuestion(table, time, seat, ++asked);
    }
  };
}

async function playWord(table: Table) {
  await giveClues(table);
  await countDown(table, 120);
  const isSolved = await table.runClock(120, '_downtime120', async (time) => {
    const spell = (seat: Seat, isLastChance?: true) =>
      spellByLetters(table, time, seat, {
        isLastChance,
        hearLetter: hearWithQuestions(table, time, seat, isLastChance),
        silence: '【20秒内未作答】',
      });
    for (let first = await table.buzz(time); ; first = await table.buzzAgain(time)) {
      table.show('【抢答成功】', { ...table.turnOf(first), _ask_num: 0 });
      const result = await spell(first);
      if (result === 'to the end') return true;
      if (result === 'nowhere') continue;
      const other = await table.passTurn(time, first, { _ask_num: 0 });
      return (await spell(other, true)) === 'to the end';
    }
  });
  if (!isSolved) await tellAnswer(table);
}

/** Words that can be found by asking come first. */
const wordsOf = ({ words, options }: Room) =>
  words
    .filter(({ spelling }) => spelling.length > 3)
    .toSorted(ownFirst(options.source, isThing))
    .slice(0, 5);

export const nwwd: Game = {
  remark:
    '根据线索猜单词，还可以用英语提问！一场比赛共5个单词。\n\n' +
    '拼对单词较多的选手得3分，另一位得1分；平局各得1分；都没有拼对则不得分。',
  steps: [
    '三条线索：单词的首字母和字母个数，最后一个字母和词性，发音官朗读的释义。',
    '3秒倒计时结束，抢答按钮亮起。谁先按下，谁就先答题！',
    '点击Speech，在10秒内用英语提一个问题，比如“Is it an animal?”，小蜜蜂会回答yes、no或者maybe。',
    '20秒内开始拼写，每个字母都会马上判断对错。拼错或超时，对方获得拼写的机会，他也可以先提一个问题。',
  ],
  pictures: [
    ['t _ _ _ _', 't _ _ _ *r', 'speaker-high-volume tiger-face'],
    ['stopwatch', '3 2 1', 'panda bell rabbit-face'],
    ['panda studio-microphone', 'honeybee speech-balloon'],
    ['t i *g _ _', 'keyboard stopwatch', 'panda right-arrow rabbit-face'],
  ],
  play: (match) =>
    playRounds(match, {
      items: wordsOf(match.room).map((word) => clueItem(word, word.spelling.length - 1)),
      play: playWord,
      buzzWithin: 30,
    }),
};
