/*
 * Plays rounds in which the player who buzzes first has to pick the misspelt one of four words and
 * then spell it right. itemsOf makes the items from the words of the room, and playWord runs the
 * clock of one round. It hands the turn of the first player to haveGo, and after a failure that of
 * the other player. haveGo resolves to true only for a right spelling, which ends the round. Each
 * result is noted for the records and shown to the players.
 */
import type { RoomFrame, RoomTags } from '../../../contract/rooms.ts';
import { ownFirst } from '../../games/sources.ts';
import { oneOf, shuffled } from '../../random.ts';
import { clearlyMisspelt, misspelt } from '../../words/misspelling.ts';
import { misspeltItem } from '../../words/puzzles.ts';
import type { Stretch } from '../period.ts';
import type { Room } from '../room.ts';
import { countDown, playRounds, tellAnswer } from '../rounds.ts';
import { prepareClips } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';
import type { Game } from './game.ts';
import { typeWord } from './typing.ts';

/**
 * The list gives both the values that pick compares with and the type Choice, so the two cannot
 * differ.
 */
const numbers = [1, 2, 3, 4] as const;
type Choice = (typeof numbers)[number];

/** A player picks the word that he thinks is misspelt. */
const pick = (table: Table, time: Stretch, seat: Seat, robotPick: Choice) =>
  table.act<Choice>(time, seat, table.secondsToAct, (turn) => {
    const verb = '点击数字选项并判断';
    // The number arrives as text. Anything but 1 to 4 is ignored, and the turn goes on.
    const hear = ([said]: string[]) => {
      const number = numbers.find((one) => String(one) === said);
      if (number) turn.end(number);
    };
    turn.hear(verb, hear, seat);
    // The robot sends the same verb as a player, after a delay from 1.5 to just under 3.5.
    turn.robotSends(seat, 1.5 + Math.random() * 2, verb, robotPick);
  });

/** The turn of one player. He finds the misspelt word and spells it right. If he fails, the other player has a turn. */
async function haveGo(table: Table, time: Stretch, seat: Seat, isLastChance = false) {
  const { match, item, word } = table;
  const fail = (tag: RoomTags, more?: Partial<RoomFrame>) => {
    table.show(tag, { _ok_status: 0, _downtime5: 0, ...more });
    return false;
  };
  const wanted = item.item as Choice;
  // Drawn before the turn, because it decides both the pick and the spelling. A robot that slips
  // in the pick never gets to spell; one that slips in the spelling picks the right number first.
  const robotSlip = match.skill.succeeds() ? undefined : oneOf(['pick', 'spelling'] as const);

  // The wanted number is left out, so that a slip is really wrong: if 2 is wanted, the robot picks
  // 1, 3 or 4.
  const robotPick = robotSlip === 'pick' ? oneOf(numbers.filter((number) => number !== wanted)) : wanted;
  const number = await pick(table, time, seat, robotPick);
  // No number means that the time ran out. A Choice is never 0, so a real pick cannot end up here.
  if (!number) {
    table.note(seat, '', false);
    return fail('【5秒内未作答】');
  }
  const picked = item[`item_${number}`]!;
  if (number !== wanted) {
    table.note(seat, '', false, { picked });
    // The pair is the word he picked and the misspelt one he should have picked.
    table.noteLetters(seat, picked, item[`item_${wanted}`]!);
    const tag = isLastChance ? '【选择错误，重新开始抢答】' : '【选择错误，对方开始选择】';
    return fail(tag, { _select_item: number });
  }

  table.show('【选择正确，开始拼写】', { _select_item: number });
  const robotText = robotSlip === 'spelling' ? misspelt(word, picked) : word;
  // Without a text the answer is empty, which differs from the word and therefore counts as wrong.
  const text = (await typeWord(table, time, seat, '点击字母按键', robotText)) ?? '';
  const isRight = text === word;
  table.note(seat, text, isRight, { picked });
  // Compares place by place: braed for bread gives a with e and e with a. A surplus letter, as in
  // breadx, is paired with an empty string, and letters missing at the end are not noted.
  for (const [place, letter] of [...text].entries()) table.noteLetters(seat, letter, word[place] ?? '');
  if (!isRight)
    return fail(isLastChance ? '【回答错误】' : ['【提交拼词错误，对方开始选择】', '【回答错误】']);
  table.show('【回答正确】', { _ok_status: 1, _downtime5: 0 });
  return true;
}

/** When both players have failed, they may buzz again until the time is up. */
async function playWord(table: Table) {
  prepareClips(table.word);
  // Sent at the start of each turn, because the turn before may have left its picked number in
  // _select_item.
  const untouched = { _item: table.item.item, _select_item: 0 };
  await countDown(table, 60);
  const isSolved = await table.runClock(60, '_downtime60', async (time) => {
    // Only a right spelling leaves this loop. Otherwise the end has to come from runClock, and
    // isSolved is then not true.
    for (let first = await table.buzz(time); ; first = await table.buzzAgain(time)) {
      table.show('【抢答成功】', { ...table.turnOf(first), ...untouched });
      if (await haveGo(table, time, first)) return true;
      if (await haveGo(table, time, await table.passTurn(time, first, untouched), true)) return true;
    }
  });
  if (!isSolved) await tellAnswer(table);
}

/**
 * Each misspelt word is shown among three right ones. Misspellings that clearly show the intended word are used first.
 */
function itemsOf({ words, options }: Room) {
  // Worked out once per word, so that the sorting and the item use the same misspelling. Undefined
  // means that there is no clear one, and misspelt then supplies another.
  const slips = new Map(words.map((word) => [word, clearlyMisspelt(word.spelling)]));
  const sorted = words
    .filter(({ spelling }) => spelling.length > 3)
    .toSorted(ownFirst(options.source, (word) => slips.get(word) !== undefined));
  // The right words come from behind the first seven, so none of them is the question of another
  // round. Seven items need 21. With 13 words here, the first four items use 12, and the fifth
  // takes the last one and the first two again.
  const others = shuffled(sorted.slice(7).map(({ spelling }) => spelling));
  return sorted.slice(0, 7).map((word) => {
    const right = others.splice(0, 3);
    // used again only after all others, because a player who remembers the word knows that it is right
    others.push(...right);
    return misspeltItem(word, slips.get(word) ?? misspelt(word.spelling), right);
  });
}

export const hysc: Game = {
  remark:
    '四个单词中，有一个拼错了。火眼金睛的你，快把它找出来，再把它拼对！一场比赛共7轮，每轮60秒。\n\n' +
    '拼对单词较多的选手得3分，另一位得1分；平局各得1分；都没有拼对则不得分。',
  steps: [
    '每轮出现四个单词，编号1到4，其中一个拼错了。3秒倒计时结束，抢答按钮亮起！',
    '抢答成功后，在5秒内点击错词的编号，联机比赛为8秒。',
    '选对了，就拼写这个单词的正确形式，然后点击“提交”。每个字母都要在5秒内输入，联机比赛为8秒。',
    '选错、拼错或超时，轮到对方选择。两位都没有答对，就重新抢答，直到时间用完。',
  ],
  pictures: [
    ['a p p l e', 'b r e *e d', 'w a t e r', 'm i l k'],
    ['panda bell', '1 *2 3 4', 'stopwatch'],
    ['b r e *a d', 'keyboard'],
    ['panda cross-mark', 'right-arrow rabbit-face check-mark-button'],
  ],
  play: (match) =>
    playRounds(match, {
      items: itemsOf(match.room),
      play: playWord,
      buzzWithin: 30,
      timesBuzz: true,
      robotsBuzzAfter: 4, // the players first have to read four words
    }),
};
