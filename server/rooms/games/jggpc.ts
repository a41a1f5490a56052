import type { GridWordResult } from '../../../contract/records/room.ts';
import type { WordSource } from '../../games/sources.ts';
import { dealer, oneOf, shuffled } from '../../random.ts';
import { familiarWords } from '../../words/dictionary.ts';
import { canLay, grids, isInGrid, wordsInGrid, type Grid } from '../../words/grids.ts';
import { gridItem } from '../../words/puzzles.ts';
import { isLetter } from '../answers.ts';
import type { Match } from '../match.ts';
import type { Period, Stretch } from '../period.ts';
import { typeAsRobot } from '../robots.ts';
import { countDown, playRounds } from '../rounds.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';
import type { Game } from './game.ts';

const secondsForWord = 20;

const dealFresh = dealer<Grid>();

/**
 * If fewer of the chosen words have a grid, grids of similar school levels are added. Otherwise the same grid would
 * come again too soon.
 */
const variety = 5;

function deal({ levels, isOwn }: WordSource) {
  const farFrom = ({ word }: Grid) => Math.min(...levels.map((level) => Math.abs(level - word.level)));
  const own = grids.filter(({ word }) => isOwn(word));
  const others = shuffled(grids.filter((grid) => !own.includes(grid)));
  const nearest = others.toSorted((one, other) => farFrom(one) - farFrom(other));
  return dealFresh([...own, ...nearest.slice(0, Math.max(0, variety - own.length))], 1)[0]!;
}

/**
 * The word of a robot: a short one that has not been tried yet. If it is to be wrong, it lacks the centre letter. Some
 * grids have only a few familiar words, so the robot then finds a less familiar one.
 */
function robotWord({ skill }: Match, grid: Grid, tried: Set<string>) {
  const isRight = skill.succeeds();
  const isLeft = (text: string) => text.length < 7 && !tried.has(text);
  const familiar = [...familiarWords].filter(
    (text) => isLeft(text) && text.includes(grid.centre) === isRight && canLay(grid, text),
  );
  const others = wordsInGrid(grid).filter(isLeft);
  return oneOf([familiar, others, [...tried]].find(({ length }) => length > 0)!);
}

/**
 * A player types a word and submits it. Letters that are not in the grid are ignored. When the time is up, the typed
 * letters count.
 */
async function typeWord(table: Table, time: Stretch, seat: Seat, grid: Grid, robotText: string) {
  let typed = '';
  const isDone = await table.act<true>(
    time,
    seat,
    secondsForWord,
    (turn) => {
      typeAsRobot(turn, seat, table.word, robotText, '点击字母按键');
      turn.hear(
        '点击字母按键',
        ([, , letter = '']) => {
          if (isLetter(letter) && canLay(grid, typed + letter))
            table.show('', { _inputting_content: (typed += letter) });
        },
        seat,
      );
      turn.hear(
        '提交答案',
        ([, , text = '']) => {
          // A broken connection may have lost or repeated letters, so the submitted text counts.
          if (text && text !== typed && canLay(grid, text))
            table.show('', { _inputting_content: (typed = text) });
          if (typed) turn.end(true);
        },
        seat,
      );
    },
    '_downtime20',
  );
  return { text: typed, isDone };
}

/** The reason why a word does not count. */
function faultOf(grid: Grid, text: string, tried: Set<string>) {
  if (text.length < 3) return '单词至少要有三个字母';
  if (!text.includes(grid.centre)) return '单词中没有中央字母';
  if (!isInGrid(grid, text)) return '词典里没有这个单词';
  return tried.has(text) ? '这个单词已经找到过了' : undefined;
}

/** The players buzz for one word after the other. Resolves to true when the word with all nine letters is found. */
async function findWords(table: Table, time: Period<boolean>, grid: Grid) {
  const tried = new Set<string>();
  for (let seat = await table.buzz(time); ; seat = await table.buzzAgain(time)) {
    table.show('【抢答成功】', { ...table.turnOf(seat), _downtime20: secondsForWord });
    const robotText = robotWord(table.match, grid, tried);
    const { text, isDone } = await typeWord(table, time, seat, grid, robotText);
    const fault = faultOf(grid, text, tried);
    const isRight = fault === undefined;
    const isWhole = isRight && text === table.word;
    table.note(seat, text, isRight, { points: isWhole ? 9 : 1 });
    if (text) tried.add(text);
    const verdict = isRight ? '【回答正确】' : '【回答错误】';
    const tag = !text ? '【20秒内未作答】' : isDone ? verdict : (['系统自动提交', verdict] as const);
    table.show(tag, { _word: text, _ok_status: isRight ? 1 : 0, _downtime20: 0, _note: text && fault });
    if (isWhole) return true;
  }
}

async function playGrid(table: Table, grid: Grid) {
  const { match } = table;
  await countDown(table, 180);
  const isWhole = await table.runClock(180, '_downtime180', (time) => findWords(table, time, grid));
  if (!isWhole) table.show('#该轮时间到#');
  await match.wait(2);
  table.finish(isWhole ? '最优答案，游戏结束' : undefined);
}

function play(match: Match) {
  const grid = deal(match.room.options.source);
  return playRounds(match, {
    items: [{ ...gridItem(grid), wordSize: grid.word.spelling.length }],
    play: (table) => playGrid(table, grid),
    ranksOnly: true,
    robotsBuzzAfter: 5,
    restsAfterMiss: true,
    seat: (seat, table) => ({ jggpc_point: table.pointsOf(seat) }),
    rank: (seat, table) => {
      const answers = table.answersOf(seat);
      return {
        yes_num: answers.filter(({ points }) => points > 0).length,
        list: answers
          .filter(({ text }) => text)
          .map(({ text, points }): GridWordResult => ({
            jggpc_inputting_content: text,
            ok_status: points > 0 ? 1 : 0,
          })),
      };
    },
  });
}

export const jggpc: Game = {
  remark:
    '九个字母，你能组成多少个单词？每个单词需包含中央字母，每个字母只使用一次。一场比赛180秒。\n\n' +
    '每找到一个新单词得1分；谁用上全部九个字母，就得9分，比赛马上结束！分数最高的选手获得3个积分，其他选手1个；平局各得1个；都没有找到则没有积分。',
  steps: [
    '九宫格里有九个字母，正中间的是中央字母。想一想，能组成哪些单词？',
    '想好一个单词，就在按钮亮起时抢答！',
    '在20秒内用键盘输入单词，然后点击“提交”。单词至少要有三个字母。',
    '已经找到过的单词不再得分。每次判断之后重新抢答，直到180秒用完。',
  ],
  pictures: [
    ['a r b', 's *k e', 't f a'],
    ['light-bulb', 'panda bell rabbit-face'],
    ['t a *k e', 'keyboard stopwatch'],
    ['panda t a *k e check-mark-button', 'rabbit-face t a *k e cross-mark'],
  ],
  play,
};
