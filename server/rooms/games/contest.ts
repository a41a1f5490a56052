import type { RoomFrame, SeatInfo } from '../../../contract/rooms.ts';
import { shuffled } from '../../random.ts';
import { wordSeconds } from '../../voice/index.ts';
import type { Word } from '../../words/index.ts';
import { misspelt } from '../../words/misspelling.ts';
import { isAnswer, spells } from '../answers.ts';
import type { Match } from '../match.ts';
import type { Outcome } from '../outcome.ts';
import type { Period, Stretch } from '../period.ts';
import { typeAsRobot } from '../robots.ts';
import { correct, listen, prepareClips, showRoundResult } from '../scenes.ts';
import { isHere, isRobot, seatInfo, type Seat } from '../seat.ts';

/** One player's word in one round. */
export interface Turn {
  round: number;
  seat: Seat;
  word: string;
  /** False for an eliminated pupil who goes on for practice. */
  competes: boolean;
  /** True for the last word of a robot, which it always spells right. */
  isFinale: boolean;
  /** The turn of a lone pupil. This robot is right exactly when the pupil was, so that both stay in the match. */
  partner?: Turn;
  /**
   * Like `partner`, for finals with several robots. This robot misses its word if the pupil has missed his. Otherwise
   * the pupil would be out at once.
   */
  example?: Turn;
  typed: string;
  answer?: string;
  isOver: boolean;
  /** The referee's decision whether the player goes on. It counts more than the answer. */
  ruling?: boolean;
}

/** How the turns of a contest are played and announced. Rooms differ from finals with a referee. */
export interface Lead {
  /** The last round, if no player wins before. */
  mostRounds: number;
  /** Listens to commands about the whole round. */
  open?: (round: Period<void>) => void;
  /** Plays one turn to its end. `draw` returns another word for it. */
  playTurn: (during: Stretch, turn: Turn, draw: () => string) => Promise<void>;
  /** The fields that frames have here besides those of every contest. */
  state?: (turns: Turn[], turn: Turn) => Partial<RoomFrame>;
  end: (match: Match, played: Turn[], champions: Seat[]) => void;
}

/**
 * The number of rounds in a row without a right answer after which the best player so far wins. If there was no right
 * word at all, there is no champion. Only in practice a robot may still win then.
 */
const mostFailures = 3;
/** The number of words after which the best of the remaining players win. They take five to ten minutes. */
const mostWords = 40;
/**
 * In each round robots are less often right, by this factor. So a pupil who makes no mistakes wins before he gets
 * tired.
 */
const tiring = 0.94;
/** Eliminated pupils practise at least up to this round, even if the match has been won before. */
const practiceRounds = 5;
/** The least number of words for a lone pupil, whatever the robots do. Fewer words earn no points. */
const leastWords = 4;
/** The champion word is the longest of this number of words. */
const championWords = 8;

/** How many seconds the others wait for a speller who is offline. */
const patience = 20;

export const isRight = ({ word, answer }: Turn) => spells(answer, word);

/** Whether a player stays in the match after a turn. */
export const goesOn = (turn: Turn) => turn.ruling ?? isRight(turn);

const turnInfo = (turn: Turn): SeatInfo => {
  const right = isRight(turn) ? 1 : 0;
  return seatInfo(turn.seat, {
    status: turn.competes ? 4 : 100,
    answer: turn.answer ?? '',
    is_submit: turn.isOver ? 1 : 0,
    ok_status: right,
    is_promotion: goesOn(turn) ? 1 : 0,
  });
};

/**
 * With several robots a pupil would wait a minute for his next word. So the robots type faster, and their mistakes are
 * not corrected.
 */
const isCrowd = ({ players }: Match) => players.filter(isRobot).length > 1;

function robotText({ skill }: Match, { word, round, isFinale, partner, example }: Turn) {
  if (isFinale) return word;
  if (partner) return isRight(partner) ? word : misspelt(word);
  if (example && !isRight(example)) return misspelt(word);
  return skill.spell(word, tiring ** round);
}

const clips = ['play_word', 'play_definition', 'play_sentence', 'play_partofspeech'] as const;

interface Ears {
  /** Lets the others hear a clip that the speller has asked for. */
  relay: (clip: (typeof clips)[number]) => void;
  type: (text: string) => void;
  erase: (rest: string) => void;
}

/** Listens to the speller until he submits his answer. Commands about an earlier word are ignored. */
export function hearSpeller(period: Period<string>, turn: Turn, { relay, type, erase }: Ears) {
  const { match } = period;
  const { seat, word } = turn;
  const hear = (verb: '点击字母按键' | '删除字母按键' | '提交答案', act: (text: string) => void) =>
    period.hear(verb, ([, about, text = '']) => about === word && act(text), seat);
  period.endWithout(seat, patience);
  for (const clip of clips) period.hear(clip, () => relay(clip), seat);
  hear('点击字母按键', type);
  hear('删除字母按键', erase);
  hear('提交答案', (answer) => isAnswer(answer) && period.end(answer));
  void typeAsRobot(period, seat, word, robotText(match, turn), '点击字母按键', isCrowd(match) ? 2 : 1);
}

/** All players hear the word. The speller hears it read slowly. */
export async function sayWord(during: Stretch, { seat, word }: Turn) {
  during.match.show('重置时间');
  during.match.show('play_word', { _gameStatus: 5 });
  await listen(during, () => wordSeconds(isRobot(seat) ? `${word}.mp3` : `${word}-reading.mp3`));
}

/** Tells all players whether the speller was right, and how the word is spelt. */
export async function closeTurn(during: Stretch, turn: Turn) {
  const { match } = during;
  const { seat, word } = turn;
  turn.isOver = true;
  if (seat.hasLeft) return;
  match.skill.note(seat, isRight(turn));
  const result = { _ok_status: isRight(turn) ? 1 : 0 } as const;
  if (isRobot(seat)) match.show('#机器人提交答案#', result);
  else if (turn.answer) match.show('#其他真人提交答案#', result, match.othersThan(seat));
  match.show('【个人作答】答题结束');
  await during.wait(1.5);
  if (!isRight(turn) && !(isRobot(seat) && isCrowd(match))) await correct(during, word);
}

async function playRound(match: Match, lead: Lead, turns: Turn[], draw: () => string) {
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
    ...lead.state?.(turns, turns[current]!),
  });
  match.show('本轮信息：轮次', { _gameStatus: 4 });

  await match.period(Infinity, async (round) => {
    lead.open?.(round);
    for (const [index, turn] of turns.entries()) {
      if (turn.seat.hasLeft) continue;
      prepareClips(turn.word);
      const next = turns[index + 1];
      if (next) prepareClips(next.word, 'reading');
      current = index;
      if (index > 0) match.show('');
      await lead.playTurn(round, turn, draw);
    }
  });
}

/** Up to 3 right words earn no points. 4 to 6 words earn 1 point each, 7 to 9 words earn 2 points each, and so on. */
const pointsFor = (rightWords: number) => rightWords * Math.floor(Math.max(0, rightWords - 1) / 3);

/** A champion earns at least as much as the winner of any other game, even if his rival has failed at once. */
const fewestForChampion = 3;

const rightWords = (turns: Turn[], seat: Seat) =>
  turns.filter((turn) => turn.seat === seat && turn.competes && isRight(turn)).length;

/** The players, the best one first, and all answers. */
export function outcomeOf(turns: Turn[], champions: Seat[]): Outcome {
  const seats = [...new Set(turns.map(({ seat }) => seat))];
  const ranking = seats.map((seat) => {
    const yes_num = rightWords(turns, seat);
    const isChampion = champions.includes(seat);
    return {
      id: seat.id,
      user_id: seat.userId,
      username: seat.username,
      yousheng: isChampion ? (1 as const) : (0 as const),
      round: turns.findLast((turn) => turn.seat === seat && turn.competes)!.round,
      yes_num,
      score: Math.max(pointsFor(yes_num), isChampion && yes_num > 0 ? fewestForChampion : 0),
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

/** The players with the most right words. */
function leaders(played: Turn[], seats: Seat[]) {
  const most = Math.max(...seats.map((seat) => rightWords(played, seat)));
  return seats.filter((seat) => rightWords(played, seat) === most);
}

/** Words that have not been played yet. If only one player is left, the first of them is the champion word. */
function drawWords({ room }: Match, played: Turn[], count: number, harder: number, isLast: boolean) {
  if (played.length === 0) return room.words;
  const isNew = ({ spelling }: Word) => played.every(({ word }) => word !== spelling);
  const words = room.options.source.pick(played.length + count + championWords, harder).filter(isNew);
  if (!isLast) return words;
  const byLength = words
    .slice(0, championWords)
    .toSorted((one, other) => other.spelling.length - one.spelling.length);
  return [...new Set([byLength[0]!, ...words])];
}

interface Draw {
  competing: Seat[];
  /** Eliminated pupils. */
  practising?: Seat[];
  harder?: number;
  isFinale?: boolean;
}

/** Gives each player a word. Pupils spell before robots, so that they do not have to wait. */
function drawTurns(
  match: Match,
  played: Turn[],
  { competing, practising = [], harder = 0, isFinale = false }: Draw,
): Turn[] {
  const spellers = [...competing, ...practising];
  const words = drawWords(match, played, spellers.length, Math.floor(harder), competing.length === 1);
  const round = (played.at(-1)?.round ?? 0) + 1;
  const turns = spellers
    .map((seat, index): Turn => {
      const word = words[index]!.spelling;
      return { round, seat, word, competes: competing.includes(seat), isFinale, typed: '', isOver: false };
    })
    .toSorted((one, other) => Number(isRobot(one.seat)) - Number(isRobot(other.seat)));
  const robots = turns.filter(({ competes, seat }) => competes && isRobot(seat));
  if (isLone(match) && round < leastWords) {
    const own = turns.find(({ competes, seat }) => competes && !isRobot(seat));
    if (match.room.options.final) for (const turn of robots) turn.example = own;
    const last = robots.at(-1);
    if (last) last.partner = own;
  }
  prepareClips(turns[0]!.word, 'reading');
  return turns;
}

const isLone = ({ room }: Match) => room.people.length === 1 && room.players.length > 1;

/** Eliminated pupils, as long as they may play on. */
const practisingIn = ({ room }: Match, competing: Seat[]) =>
  room.options.playsOn ? room.people.filter((seat) => !competing.includes(seat)) : [];

/** Shows the result of a round. It marks the players who compete in the next round. */
const showResult = (match: Match, turns: Turn[], goOn: Seat[]) =>
  showRoundResult(
    match,
    4,
    turns[0]!.round,
    turns.map((turn) => ({ ...turnInfo(turn), is_promotion: goOn.includes(turn.seat) ? 1 : 0 })),
  );

/** After the match is decided, eliminated pupils play the words that they have not had yet. */
async function practise(match: Match, lead: Lead, played: Turn[], champions: Seat[], harder: number) {
  const draw = () => drawWords(match, played, 1, Math.floor(harder), false)[0]!.spelling;
  for (;;) {
    const practising = practisingIn(match, champions);
    const { round } = played.at(-1)!;
    if (practising.length === 0 || round >= practiceRounds) return;
    const last = played.filter((turn) => turn.round === round);
    const turns = drawTurns(match, played, { competing: [], practising, harder });
    await showResult(match, last, champions);
    played.push(...turns);
    await playRound(match, lead, turns, draw);
  }
}

/**
 * All players spell a word, and those who are right go on to the next round. The last one gets the champion word. If he
 * misses it, he competes again with the players who failed before him. If no player is right, all try again.
 */
export async function playContest(match: Match, lead: Lead) {
  const played: Turn[] = [];
  let competing = shuffled(match.players);
  let beaten: Seat[] = [];
  let [harder, failures] = [0, 0];
  match.breakOff = () => lead.end(match, played, []);
  const finish = async (champions: Seat[]) => {
    await practise(match, lead, played, champions, harder);
    lead.end(match, played, champions);
  };
  const draw = () => drawWords(match, played, 1, Math.floor(harder), competing.length === 1)[0]!.spelling;

  for (let turns = drawTurns(match, played, { competing }); ;) {
    const { round } = turns[0]!;
    played.push(...turns);
    await playRound(match, lead, turns, draw);

    const here = competing.filter(isHere);
    const right = here.filter((seat) => turns.some((turn) => turn.seat === seat && goesOn(turn)));
    if (competing.length === 1 && right.length === 1) return finish(right);
    if (right.length > 0) beaten = here.filter((seat) => !right.includes(seat));
    else if (competing.length === 1)
      here.push(...beaten.filter((seat) => isHere(seat) && !here.includes(seat)));
    const goOn = [right, here, match.players].find((seats) => seats.length > 0)!;

    failures = right.length > 0 ? 0 : failures + 1;
    harder = Math.max(0, harder + (right.length > 0 ? 0.5 : -0.5));
    const best = leaders(played, goOn).filter((seat) => rightWords(played, seat) > 0);
    const robots = goOn.filter(isRobot);
    const isLong = round >= lead.mostRounds || played.length >= mostWords;
    const isStuck = failures >= mostFailures && !(isLone(match) && round < leastWords);
    const robotMayWin = match.room.isPractice && robots.length > 0;
    if (isLong || (isStuck && (best.length > 0 || !robotMayWin))) return finish(best);

    // Pupils do not want to watch robots for long. When only robots are left, the best of them wins with the next word.
    const isWatched =
      robots.length === goOn.length && (!match.room.options.playsOn || round >= practiceRounds);
    const isFinale = isWatched || isStuck;
    competing = isFinale ? leaders(played, robots).slice(0, 1) : goOn;
    const last = turns;
    turns = drawTurns(match, played, {
      competing,
      practising: practisingIn(match, competing),
      harder,
      isFinale,
    });
    await showResult(match, last, competing);
  }
}
