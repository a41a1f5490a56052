import type { SeatInfo } from '../../../contract/rooms.ts';
import { shuffled } from '../../random.ts';
import type { Match, Outcome } from '../match.ts';
import { robotSpelling } from '../robots.ts';
import { correct, prepareClips, showRoundResult, typeAsRobot } from '../scenes.ts';
import { isHere, isRobot, seatInfo, type Seat } from '../seat.ts';
import type { Game } from './game.ts';

/** One player's word in one round. */
interface Turn {
  round: number;
  seat: Seat;
  word: string;
  /** False for a pupil who is out and goes on for practice. */
  competes: boolean;
  typed: string;
  answer?: string;
  isOver: boolean;
}

const isAnswer = (text: string) => /^[a-z]{1,50}$/i.test(text);
const isRight = ({ word, answer }: Turn) => answer?.toLowerCase() === word;

const turnInfo = (turn: Turn): SeatInfo => {
  const right = isRight(turn) ? 1 : 0;
  return seatInfo(turn.seat, {
    status: 4,
    answer: turn.answer ?? '',
    is_submit: turn.isOver ? 1 : 0,
    ok_status: right,
    is_promotion: right,
  });
};

/** Completes with what the speller submits; the others see his letters, and hear the clips that he asks for. */
const hearAnswer = (match: Match, turn: Turn) =>
  match.period<string>(60, (period) => {
    const { seat, word } = turn;
    const { everySecond, hear, end } = period;
    const type = (letter: string) => {
      turn.typed += letter;
      match.tellOthers(seat, `keydown_${letter}`);
    };
    everySecond((passed) => match.tell('#60秒倒计时#', { _downtime60: passed }));
    if (isRobot(seat)) return typeAsRobot(period, robotSpelling(word), type);

    hear('离开房间', () => end(), seat);
    for (const clip of ['play_word', 'play_definition', 'play_sentence']) {
      hear(clip, () => match.tellOthers(seat, clip), seat);
    }
    /** Hears what the speller does about this word; what he did about an earlier one comes too late. */
    const hearSpelling = (verb: string, act: (text: string) => void) =>
      hear(verb, (_, [, about, text = '']) => about === word && act(text), seat);
    hearSpelling('点击字母按键', (letter) => {
      if (/^[a-z]$/.test(letter) && isAnswer(turn.typed + letter)) type(letter);
    });
    hearSpelling('删除字母按键', (rest) => {
      if (!turn.typed.startsWith(rest)) return;
      turn.typed = rest;
      match.tellOthers(seat, `delKey_${rest}`);
    });
    hearSpelling('提交答案', (answer) => isAnswer(answer) && end(answer));
  });

async function playTurn(match: Match, turn: Turn) {
  const { seat, word } = turn;
  match.tell('重置时间');
  match.tell('play_word', { _gameStatus: 5 });
  await match.wait(2);
  if (seat.hasLeft) return;
  turn.answer = await hearAnswer(match, turn);
  turn.isOver = true;
  if (seat.hasLeft) return;

  const result = { _ok_status: isRight(turn) ? 1 : 0 } as const;
  if (isRobot(seat)) match.tell('#机器人提交答案#', result);
  else if (turn.answer) match.tellOthers(seat, '#其他真人提交答案#', result);
  match.tell('【个人作答】答题结束');
  await match.wait(1.5);
  if (!isRight(turn)) await correct(match, word);
}

async function playRound(match: Match, turns: Turn[]) {
  const { name, enName } = match.room.options.source;
  let current = 0;
  match.state = () => ({
    _round: turns[0]!.round,
    _test_wordlist: turns.map(({ word, seat }) => ({ word, user_id: seat.userId })),
    _currentWordIndex: current,
    _total_user_info: turns.map(turnInfo),
    _inputting_content: turns[current]!.typed,
    _zubieName: name,
    _zubieEnName: enName,
  });
  match.show('本轮信息：轮次', { _gameStatus: 4 });

  for (const [index, turn] of turns.entries()) {
    if (turn.seat.hasLeft) continue;
    prepareClips(turn.word, turns[index + 1]?.word);
    current = index;
    if (index > 0) match.show('');
    await playTurn(match, turn);
  }
  match.tell('', { _total_user_info: turns.map(turnInfo) });
}

/** Three words are worth nothing yet; from then on every three words make each of them worth a point more. */
const pointsFor = (rightWords: number) => rightWords * Math.floor(Math.max(0, rightWords - 1) / 3);

function outcomeOf(turns: Turn[], champion?: Seat): Outcome {
  const seats = [...new Set(turns.map(({ seat }) => seat))];
  const ranking = seats.map((seat) => {
    const own = turns.filter((turn) => turn.seat === seat && turn.competes);
    const yes_num = own.filter(isRight).length;
    return {
      id: seat.id,
      user_id: seat.userId,
      username: seat.username,
      yousheng: seat === champion ? (1 as const) : (0 as const),
      round: own.at(-1)!.round,
      yes_num,
      score: pointsFor(yes_num),
    };
  });
  return {
    ranking: ranking.toSorted(
      (one, two) => two.yousheng - one.yousheng || two.round - one.round || two.yes_num - one.yes_num,
    ),
    answers: turns
      .filter(({ isOver }) => isOver)
      .map((turn) => ({
        user_id: turn.seat.userId,
        round: turn.round,
        word: turn.word,
        answer: turn.answer ?? '',
        ok_status: isRight(turn) ? 1 : 0,
      })),
  };
}

/** The last frame of a match; nobody is the champion when the words did not suffice. */
function end(match: Match, turns: Turn[], champion?: Seat) {
  const seats = match.players.map((seat) =>
    seatInfo(seat, { status: 100, yousheng: seat === champion ? 1 : 0 }),
  );
  match.end(
    champion ? '比赛结束：冠军出来啦' : '无法分出胜负',
    { _total_user_info: seats },
    outcomeOf(turns, champion),
  );
}

/**
 * Everybody spells a word, and who spells it right goes on to the next round. The last one gets the champion word:
 * if he misses it, he competes again with those who failed before him. When nobody is right, all try again.
 */
async function play(match: Match) {
  const { words, room } = match;
  const played: Turn[] = [];
  let competing = shuffled(match.players);
  let beaten: Seat[] = [];
  if (words.length < competing.length * 2) return match.end('单词不够，无法比赛');

  for (let round = 1; ; round++) {
    const forPractice =
      room.options.request?.pcjj_mode === '完整模式'
        ? room.people.filter((seat) => !competing.includes(seat))
        : [];
    const spellers = [...competing, ...forPractice];
    if (words.length < spellers.length) return end(match, played);
    const turns = spellers.map((seat) => ({
      round,
      seat,
      word: words.pop()!.spelling,
      competes: competing.includes(seat),
      typed: '',
      isOver: false,
    }));
    played.push(...turns);
    await playRound(match, turns);

    const here = competing.filter(isHere);
    const right = here.filter((seat) => turns.some((turn) => turn.seat === seat && isRight(turn)));
    if (competing.length === 1 && right.length === 1) return end(match, played, right[0]);
    await showRoundResult(match, round, turns.map(turnInfo));
    match.tell('该轮结束');
    await match.wait(1.5);

    if (right.length > 0) [competing, beaten] = [right, here.filter((seat) => !right.includes(seat))];
    else competing = competing.length === 1 ? [...here, ...beaten] : here;
    competing = competing.filter(isHere);
    if (competing.length === 0) competing = match.players;
  }
}

export const pcjj: Game = {
  remark:
    '大家轮流听单词、拼单词，拼对的选手进入下一轮。最后留下的一位挑战冠军词汇，拼对就是冠军！\n\n' +
    '拼对1至3个单词不计分；4至6个，每个计1分；7至9个，每个计2分；以此类推。',
  steps: [
    '所有选手都准备好以后，房主点击“开始”。谁先拼、谁后拼，由抽签决定。',
    '轮到你时，先听发音官读单词，再在60秒内用键盘拼出来。没听清？可以再听一遍单词、释义或者例句。',
    '拼对晋级，拼错或超时淘汰。如果这一轮没有人拼对，大家就再来一轮。',
    '只剩一位选手时，他要拼冠军词汇。拼对就是冠军；拼错了，就回去和上一轮被淘汰的选手再比一次。',
  ],
  play,
};
