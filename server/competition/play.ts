import type { AnswerRow, ResultSection } from '../../contract/records/results.ts';
import type { StageAnswer } from '../../contract/records/stage.ts';
import { Refusal } from '../http/handlers.ts';
import { newId } from '../store/index.ts';
import { kinds } from './kinds/index.ts';
import type { GamePaper } from './paper.ts';

interface Answer {
  /** The place of its question. */
  index: number;
  /** Empty when there was none. */
  text: string;
  isRight: boolean;
  /** The seconds that were left. */
  left: number;
}

/** One game as one player plays it. Its id is that of his room. */
export interface PlayedGame extends GamePaper {
  id: number;
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  answers: Answer[];
  endedAt?: number;
}

export const openGame = (paper: GamePaper): PlayedGame => ({
  ...paper,
  id: newId('competition games', 100_001),
  status: 0,
  answers: [],
});

/** Answers that were on their way when a game ended still count for so long. */
const grace = 60_000;

const none = ['未作答', '-'];

/** What devices send says who answered what; whether it is right is judged here too. The same answer counts once. */
export function takeAnswer(game: PlayedGame, answer: StageAnswer) {
  const { current_index: index, submit_answer, ok_status } = answer;
  const question = game.questions[index];
  if (!question || typeof submit_answer !== 'string' || submit_answer.length > 100)
    throw new Refusal('数据异常，请重新提交');
  if (game.status === 0) throw new Refusal('比赛未开始');
  if (game.endedAt && Date.now() - game.endedAt > grace) return;

  const { isOneGrid, isRight } = kinds[game.alias];
  const text = none.includes(submit_answer) ? '' : submit_answer;
  if (game.answers.some((known) => (isOneGrid ? known.text === text : known.index === index))) return;
  game.answers.push({
    index,
    text,
    isRight: Boolean(ok_status) && isRight(question, text),
    left: Math.min(game.seconds, Math.max(0, Number(answer.current_time) || 0)),
  });
}

export function startGame(game: PlayedGame) {
  if (game.status === 0) game.status = 1;
}

export function endGame(game: PlayedGame) {
  game.endedAt ??= Date.now();
  game.status = 2;
}

/** Where a game that was left goes on. */
export function progressOf({ alias, seconds, answers }: PlayedGame) {
  const last = answers.at(-1);
  if (!last || kinds[alias].isOneGrid) return { current_index: -1, current_time: seconds };
  // A time of 0 would stand for all of it.
  return {
    current_index: Math.max(...answers.map(({ index }) => index)) + 1,
    current_time: Math.max(1, last.left),
  };
}

export const pointsOf = (games: PlayedGame[]) =>
  games.reduce((sum, { alias, answers }) => {
    const right = answers.filter(({ isRight }) => isRight);
    return sum + right.length * kinds[alias].point;
  }, 0);

export const wordClip = (word: string, kind = '') => `/cdn/qox/word/alvoice/${word}${kind}.mp3`;

/** All questions of a game in their order, with what the player made of them. */
function rowsOf({ alias, questions, answers }: PlayedGame): AnswerRow[] {
  const { point, solution, isOneGrid } = kinds[alias];
  return questions.flatMap((question, place) => {
    const given: (Answer | undefined)[] = answers.filter(({ index }) => index === place);
    const shown = given.length > 0 ? given : [undefined];
    return shown.map((answer) => ({
      ...question,
      wordUrl: isOneGrid ? '' : wordClip(question.word),
      submit_answer: answer?.text ?? '',
      success_item: solution(question),
      ok_status: answer?.isRight ? 1 : 0,
      point,
      is_submit: answer ? 1 : 0,
    }));
  });
}

export const resultsOf = (games: PlayedGame[]): ResultSection[] =>
  games.map((game) => ({
    game_alias: game.alias,
    game_short_name: kinds[game.alias].name,
    user_answer: rowsOf(game),
  }));
