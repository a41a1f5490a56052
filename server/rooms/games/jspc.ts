import type { SeatInfo, TestWord } from '../../../contract/rooms.ts';
import { topicNames } from '../../words/names.ts';
import { cardsOf, isAnswer, spells } from '../answers.ts';
import type { Match } from '../match.ts';
import { bestOf, rank, type Outcome } from '../outcome.ts';
import type { Period } from '../period.ts';
import type { Room } from '../room.ts';
import { prepareClips } from '../scenes.ts';
import { isHere, isRobot, seatInfo, type Seat } from '../seat.ts';
import type { Game } from './game.ts';

const length = 15;
const seconds = 120;
/** The number of seconds after which the clock starts by itself, if no page has started it. */
const patience = 10;
/** The number of seconds offline after which the others no longer wait for a player. */
const longestAbsence = 20;

/** The progress of one player in the list. */
interface Sheet {
  seat: Seat;
  /** The answers by word. A right answer is stored in the word's own spelling. */
  answers: Map<string, { text: string; left: number }>;
  isDone: boolean;
}

/** A player who has answered everything may leave. His result still counts. */
const isInPlay = ({ seat, isDone }: Sheet) => isHere(seat) || isDone;

const listOf = (room: Room): TestWord[] =>
  room.words.slice(0, length).map(({ spelling }, index) => ({ word: spelling, no: index + 1 }));

const rightWords = ({ answers }: Sheet) =>
  [...answers].reduce((count, [word, { text }]) => count + (text === word ? 1 : 0), 0);

const sheetInfo = (sheet: Sheet, more: Partial<SeatInfo> = {}) =>
  seatInfo(sheet.seat, { status: sheet.isDone ? 100 : 5, yes_num: rightWords(sheet), ...more });

const answerList = ({ answers }: Sheet) =>
  [...answers].map(([word, { text, left }]) => [left, word, text].join(':'));

function outcomeOf(sheets: Sheet[], words: string[]): Outcome {
  const answerOf = (seat: Seat, word: string) => {
    const answer = sheets.find((sheet) => sheet.seat === seat)!.answers.get(word)?.text ?? '';
    return { answer, ok_status: answer === word ? (1 as const) : (0 as const) };
  };
  return {
    ranking: rank(sheets.map((sheet) => ({ ...sheet, count: rightWords(sheet) }))),
    answers: cardsOf(
      sheets.map(({ seat }) => seat),
      words,
      answerOf,
    ),
  };
}

/** Runs one clock for all players, until all have answered everything. */
function race(match: Match, time: Period, sheets: Sheet[], words: string[]) {
  let passed = 0;
  const awaited = () =>
    sheets.filter(({ seat }) => isHere(seat) && match.room.absenceOf(seat) < longestAbsence);
  const isOver = () => awaited().every(({ isDone }) => isDone);

  /** Robots are about as fast as the pupils, and faster when pupils wait for them. */
  function pace() {
    const pupils = awaited().filter(({ seat }) => !isRobot(seat));
    if (pupils.every(({ isDone }) => isDone)) return 0.3;
    const answered = pupils.reduce((sum, { answers }) => sum + answers.size, 0);
    const usual = answered > 0 ? (passed * pupils.length) / answered : 8;
    return Math.min(12, Math.max(5, usual)) * (0.75 + Math.random() / 2);
  }
  function promptRobot({ seat, answers }: Sheet) {
    const word = words[answers.size];
    if (word) time.robotSends(seat, pace(), '提交答案', 0, word, match.skill.spell(word), answers.size);
    else time.robotSends(seat, 0, '题已答完', passed);
  }

  const showClock = () => match.show('#120秒倒计时#', { _downtime120: passed });
  showClock();
  time.everySecond((second) => {
    passed = second;
    showClock();
    if (isOver()) time.end();
  });
  time.hear('离开房间', () => isOver() && time.end());
  time.hear('提交答案', ([, word = '', text = ''], seat) => {
    const sheet = sheets.find((one) => one.seat === seat)!;
    if (!words.includes(word) || sheet.answers.has(word) || !isAnswer(text)) return;
    const isRight = spells(text, word);
    sheet.answers.set(word, { text: isRight ? word : text, left: seconds - passed });
    match.skill.note(seat, isRight);
    match.show('提交答案', {}, [seat]);
    promptRobot(sheet);
  });
  time.hear('题已答完', (_, seat) => {
    const sheet = sheets.find((one) => one.seat === seat)!;
    if (sheet.answers.size < words.length) return;
    sheet.isDone = true;
    if (isOver()) time.end();
    else match.show('题已答完');
  });
  sheets.forEach(promptRobot);
}

/**
 * All players spell the same list, each at his own speed. Passed words come back at the end of the list, which only the
 * page keeps track of.
 */
async function play(match: Match) {
  const list = listOf(match.room);
  const words = list.map(({ word }) => word);
  const sheets: Sheet[] = match.players.map((seat) => ({ seat, answers: new Map(), isDone: false }));

  match.state = (seat) => ({
    _test_wordlist: list,
    _current_index: sheets.find((sheet) => sheet.seat === seat)!.answers.size - 1,
    _total_user_info: sheets
      .filter(isInPlay)
      .map((sheet) => sheetInfo(sheet, sheet.seat === seat ? { answer_list: answerList(sheet) } : {})),
  });
  match.breakOff = () => {
    const outcome = outcomeOf(sheets, words);
    const _total_user_info = sheets.filter(isInPlay).map((sheet) => sheetInfo(sheet, { status: 100 }));
    match.finish('题已答完', { _total_user_info, _best_user_info: bestOf(outcome)._best_user_info }, outcome);
  };
  match.hasResult = () => sheets.some(({ seat, isDone }) => isDone && !isRobot(seat));
  match.hear('离开房间', () => sheets.filter(isInPlay).length < 2 && match.breakOff());

  await match.period(patience, (before) => before.hear('答题开始', () => before.end()));
  await match.period(seconds, (time) => race(match, time, sheets, words));
  match.breakOff();
}

/** The topic that all words of a room share, if there is one. */
function labelOf({ words }: Room) {
  const topics = new Set(words.slice(0, length).map(({ topic }) => topic));
  const [topic] = topics;
  return topics.size === 1 && topic ? { test_attribute: 'categorize', test_label: topicNames[topic] } : {};
}

export const jspc: Game = {
  remark:
    '大家同时拼写同一份词单，比一比谁在120秒内拼对的单词最多！\n\n' +
    '拼对单词最多的选手得3分，其他选手各得1分；并列第一时，大家各得1分；都没有拼对则不得分。',
  steps: [
    '所有座位坐满、所有选手都准备好以后，房主点击“开始”。倒计时结束，发音官读出第一个单词。',
    '听单词，用键盘拼出来，再点击“提交”。没听清？点击“Word”再听一遍。字母不能删除，想好了再按！',
    '遇到难词，点击“PASS”先跳过。它会排到词单的最后，等你拼完其他单词再回来。',
    '120秒内，词单上的15个单词拼得越多越好。所有人都拼完，或者时间到，比赛就结束了。',
  ],
  pictures: [
    ['panda fox rabbit-face bear', '3 2 1', 'speaker-high-volume'],
    ['ear red-apple', 'a p p *l _', 'keyboard'],
    ['s e p _ _ _', 'thinking-face counterclockwise-arrows-button'],
    ['stopwatch 1 2 0', 'check-mark-button check-mark-button check-mark-button', 'trophy'],
  ],
  needsAll: true,
  lobby: (room) => ({ _test_wordlist: listOf(room), _current_index: -1 }),
  prepare: (room) => listOf(room).forEach(({ word }) => prepareClips(word)),
  details: (room) => ({ test_wordlist: listOf(room), ...labelOf(room) }),
  play,
};
