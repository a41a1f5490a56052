import type { SeatInfo } from '../../../contract/rooms.ts';
import { wordSeconds } from '../../voice/index.ts';
import { cardsOf, isAnswer, spells } from '../answers.ts';
import type { Match } from '../match.ts';
import { bestOf, rank, type Outcome } from '../outcome.ts';
import { typeAsRobot } from '../robots.ts';
import { correct, listen, prepareClips, showRoundResult } from '../scenes.ts';
import { isAway, isRobot, seatInfo, type Seat } from '../seat.ts';
import type { Game } from './game.ts';

const rounds = 10;
/** The number of seconds offline after which the others no longer wait for a player. */
const longestAbsence = 10;

/** One word, with the answers of all players. */
interface Round {
  word: string;
  /** The letters typed so far, for players who come back. */
  typed: Map<Seat, string>;
  answers: Map<Seat, string>;
}

const isRight = ({ word, answers }: Round, seat: Seat) => spells(answers.get(seat), word);
const rightWords = (played: Round[], seat: Seat) => played.filter((round) => isRight(round, seat)).length;

/** All players spell at the same time. Resolves when all have answered or their time is up. */
const hearAnswers = (match: Match, round: Round) =>
  match.period(30, (time) => {
    const { word, typed, answers } = round;
    const isDone = (seat: Seat) => answers.has(seat) || match.room.absenceOf(seat) >= longestAbsence;
    const endWhenDone = () => match.players.every(isDone) && time.end();

    time.everySecond((passed) => {
      match.tell('#30秒倒计时#', { _downtime30: passed });
      endWhenDone();
    });
    time.hear('离开房间', endWhenDone);
    time.hear('点击字母按键', ([, about, letter = ''], seat) => {
      const text = (typed.get(seat) ?? '') + letter;
      if (about === word && letter.length === 1 && isAnswer(text)) typed.set(seat, text);
    });
    /** When all pupils have answered, robots answer quickly. */
    function hurryRobots() {
      if (!match.room.people.every(isDone)) return;
      for (const seat of match.players.filter((one) => !answers.has(one)))
        time.robotSends(seat, 0.3 + Math.random() / 2, '提交答案', 0, word, match.skill.spell(word));
    }
    time.hear('提交答案', ([, about, text = ''], seat) => {
      if (about !== word || answers.has(seat) || !isAnswer(text)) return;
      answers.set(seat, text);
      match.skill.note(seat, isRight(round, seat));
      match.tell('submit', {}, [seat]);
      const tag = isRobot(seat) ? '#机器人提交答案#' : '#其他真人提交答案#';
      match.tell(tag, { _ok_status: isRight(round, seat) ? 1 : 0 }, match.othersThan(seat));
      endWhenDone();
      if (!isRobot(seat)) hurryRobots();
    });
    for (const seat of match.players) typeAsRobot(time, seat, word, match.skill.spell(word));
  });

async function playWord(match: Match, round: Round) {
  const { word } = round;
  prepareClips(word);
  match.show('本轮信息：轮次');
  match.tell('重置时间');
  match.tell('play_word#start');
  // the clip says the word twice, so the clock may start during its last second
  await listen(match, () => wordSeconds(`${word}-reading.mp3`), 1);
  match.tell('play_word#end');
  await hearAnswers(match, round);
  // A missing answer becomes an empty one. Otherwise a player who comes back now would find the word open, and hear it
  // during the results.
  for (const seat of match.players) if (!round.answers.has(seat)) round.answers.set(seat, '');
  match.tell('【个人作答】答题结束');
  await match.wait(1); // time to see the verdict
}

/** Shows the result, while players who were wrong hear how the word is spelt. */
async function closeRound(match: Match, round: Round, number: number, seats: SeatInfo[]) {
  const { word } = round;
  const isMissed = match.room.people.some((seat) => !isAway(seat) && !isRight(round, seat));
  await Promise.all([
    isMissed && correct(match, word),
    showRoundResult(match, 3, number, seats, { _word: word }),
  ]);
  match.tell('该轮结束');
}

function outcomeOf(players: Seat[], played: Round[]): Outcome {
  const words = played.map(({ word }) => word);
  return {
    ranking: rank(players.map((seat) => ({ seat, count: rightWords(played, seat) }))),
    answers: cardsOf(players, words, (seat, _, number) => {
      const round = played[number - 1]!;
      return { answer: round.answers.get(seat) ?? '', ok_status: isRight(round, seat) ? 1 : 0 };
    }),
  };
}

/** All players spell the same words, which come from one language. No player is eliminated. */
async function play(match: Match) {
  const { players, room } = match;
  const { name: _zubieName, enName: _zubieEnName } = room.options.source;
  const words = room.words.slice(0, rounds).map(({ spelling }) => spelling);
  const played: Round[] = [];

  const seats = (more: Partial<SeatInfo> = {}) =>
    match.players.map((seat) => {
      const round = played.at(-1)!;
      return seatInfo(seat, {
        status: 5,
        yes_num: rightWords(played, seat),
        answer: round.answers.get(seat) ?? '',
        is_submit: round.answers.has(seat) ? 1 : 0,
        ok_status: isRight(round, seat) ? 1 : 0,
        is_promotion: 1,
        cytz_finished: 0,
        ...more,
      });
    });
  match.state = (seat) => ({
    _round: played.length,
    _test_wordlist: words.map((word) => ({ word })),
    _total_user_info: seats(),
    _inputting_content: played.at(-1)!.typed.get(seat) ?? '',
    _zubieName,
    _zubieEnName,
  });
  match.breakOff = () => {
    const outcome = outcomeOf(players, played);
    const _total_user_info = seats({ status: 100, cytz_finished: 1 });
    const _best_user_list = bestOf(outcome).best_user_list;
    match.finish(['#比赛结束#', '#比赛统计#'], { _total_user_info, _best_user_list }, outcome);
  };
  match.hear('离开房间', () => match.players.length < 2 && match.breakOff());

  for (const [index, word] of words.entries()) {
    played.push({ word, typed: new Map(), answers: new Map() });
    const round = played.at(-1)!;
    await playWord(match, round);
    const next = words[index + 1];
    if (next) prepareClips(next, 'reading');
    await closeRound(match, round, played.length, seats());
  }
  match.breakOff();
}

export const cytz: Game = {
  remark:
    '英语单词来自世界各地！每场比赛的10个单词都来自同一种语言，大家同时听、同时拼。\n\n' +
    '拼对单词最多的选手得3分，其他选手各得1分；并列第一时，大家各得1分；都没有拼对则不得分。',
  steps: [
    '创建房间时选择词源，比如法语或者拉丁语。同一个词源的单词，拼写常有相同的规律。',
    '发音官读出单词，所有选手同时拼写，每个单词有30秒。没听清？可以再听单词、释义或者例句。',
    '字母不能删除，想好了再按！拼完点击“提交”。所有人都提交了，这一轮就提前结束。',
    '没有人会被淘汰。拼完10个单词，看看谁拼对的最多！',
  ],
  pictures: [
    ['globe-showing-europe-africa', 'croissant spaghetti sushi', 'scroll'],
    ['speaker-high-volume', 'panda fox rabbit-face', 'stopwatch 3 0'],
    ['c a f *e', 'keyboard check-mark-button'],
    ['1 2 3 … 1 0', 'trophy', 'fox party-popper'],
  ],
  details: ({ options }) => ({ cytz_originsName: options.source.origin ?? 'null' }),
  play,
};
