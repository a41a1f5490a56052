import type { AnswerGroup, PointsAlias, PointsGame } from '../../contract/records/points.ts';
import type { AnswerRow, ResultSection } from '../../contract/records/results.ts';
import type {
  GamePlace,
  MatchGame,
  StageAnswer,
  TimedAlias,
  WordAudio,
} from '../../contract/records/stage.ts';
import { withoutHost } from '../http/hosts.ts';
import { note } from '../notebook/notebook.ts';
import { newId } from '../store/index.ts';
import { clip } from '../words/record.ts';
import { refusal } from './refusal.ts';
import { kinds, type Question } from './kinds/index.ts';
import type { GamePaper } from './paper.ts';

interface Answer {
  /** The position of the question. */
  index: number;
  /** Empty if there was no answer. */
  text: string;
  isRight: boolean;
  /** The remaining seconds. */
  left: number;
  /** The answer was typed, but the time ended before the player submitted it. */
  isUnsent?: true;
  /** The pupil's notebook contains this answer. */
  isNoted?: true;
}

/** The game of one player. Its id is also that of the player's room. */
export interface PlayedGame extends GamePaper {
  id: number;
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** The player has opened the game and reads the instructions. Its clock is not running yet. */
  isOpened?: boolean;
  answers: Answer[];
  startedAt?: number;
  endedAt?: number;
  /**
   * No further answer counts, because the player has seen the right answers or has ended the game without starting it.
   */
  isSolved?: boolean;
}

export const openGame = (paper: GamePaper): PlayedGame => ({
  ...paper,
  id: newId('competition games', 100_001),
  status: 0,
  answers: [],
});

export const hasBegun = ({ status }: PlayedGame) => status > 0;

/** After the end of a game, answers that were being sent count for this time, in milliseconds. */
const grace = 60_000;

/**
 * A page that was offline or on a sleeping device can show more time than the server. Its answers are accepted for this
 * time after the end, in milliseconds.
 */
const patience = 5 * 60_000;

/** The end of a game with one clock. The clock also runs while no page shows the game. */
const timeUp = ({ alias, seconds, startedAt }: PlayedGame) =>
  startedAt && kinds[alias].hasOneClock ? startedAt + seconds * 1000 : Infinity;

const none = ['未作答', '-'];

type SentAnswer = Record<keyof Omit<StageAnswer, 'wordUrl' | 'submit_time'>, unknown>;

const isAnswer = (
  { questions }: PlayedGame,
  answer: SentAnswer,
): answer is SentAnswer & Pick<StageAnswer, 'current_index' | 'submit_answer'> =>
  Number.isInteger(answer.current_index) &&
  questions[answer.current_index as number] !== undefined &&
  typeof answer.submit_answer === 'string' &&
  answer.submit_answer.length <= 200;

/** Stores an answer. It is right only if both the device and the server say so. A repeated answer counts once. */
export function takeAnswer(game: PlayedGame, answer: SentAnswer) {
  if (!isAnswer(game, answer)) throw refusal('数据异常，请重新提交');
  const { current_index: index, submit_answer, ok_status } = answer;
  if (game.status === 0) throw refusal('比赛未开始');
  if (game.isSolved || (game.endedAt && Date.now() - game.endedAt > grace)) return;
  if (Date.now() > timeUp(game) + patience) throw refusal('本题型的时间已经用完');

  const { isOneGrid, isRight } = kinds[game.alias];
  const text = none.includes(submit_answer) ? '' : withoutHost(submit_answer); // some answers are URLs of pictures
  if (game.answers.some((known) => (isOneGrid ? known.text === text : known.index === index))) return;
  game.answers.push({
    index,
    text,
    isRight: Boolean(ok_status) && isRight(game.questions[index]!, text),
    left: Math.min(game.seconds, Math.max(0, Number(answer.current_time) || 0)),
  });
}

export function startGame(game: PlayedGame) {
  game.startedAt ??= Date.now();
  if (game.status === 0) game.status = 1;
  endForgotten([game]);
}

export function endGame(game: PlayedGame) {
  // No answer can be on its way for a game that was never started.
  if (game.status === 0) game.isSolved = true;
  game.endedAt ??= Date.now();
  game.status = 2;
}

/** The time when games were last played, or 0 if it is unknown. */
export function playedAt(games: PlayedGame[]) {
  const starts = games.flatMap(({ startedAt }) => startedAt ?? []);
  return Math.max(0, ...(starts.length > 0 ? starts : games.flatMap(({ endedAt }) => endedAt ?? [])));
}

/** The longest time for a game played alone, in milliseconds. Such games have no breaks. */
const playedWithin = 30 * 60_000;
export const isUnderWay = (game: PlayedGame) =>
  game.status === 1 && Date.now() < Math.min((game.startedAt ?? 0) + playedWithin, timeUp(game) + patience);

/** Ends a game because the player sees the right answers. */
export function solveGame(game: PlayedGame) {
  game.status = 2;
  game.isSolved = true;
}

/**
 * Adds the answered words to the pupil's notebook after the end of all games, because the notebook would help during
 * them. Returns whether there were new ones.
 */
export function noteWords(
  pupil: number,
  games: PlayedGame[],
  isOver = games.every(({ status }) => status === 2),
) {
  if (!isOver) return false;
  let hasNew = false;
  for (const { questions, answers } of games.filter(({ alias }) => !kinds[alias].isOneGrid))
    for (const answer of answers.filter(({ text, isNoted }) => text && !isNoted)) {
      answer.isNoted = hasNew = true;
      note(pupil, questions[answer.index]!.word, 'game', answer.isRight);
    }
  return hasNew;
}

/** Ends games whose time has run out while their player was away. Returns whether there were any. */
export function endForgotten(games: PlayedGame[]) {
  const forgotten = games.filter((game) => game.status === 1 && Date.now() >= timeUp(game));
  for (const game of forgotten) game.status = 2;
  return forgotten.length > 0;
}

function readGroups(user_answer: unknown) {
  try {
    const groups = JSON.parse(String(user_answer)) as (AnswerGroup | null)[];
    return groups.map((group) => ({
      game: Number(group?.group_id ?? group?.user_game_id),
      items: [...(group?.test_wordlist ?? [])],
    }));
  } catch {
    return [];
  }
}
type AnswerSet = ReturnType<typeof readGroups>;

/** Reads the part of a submitted set that belongs to these games. */
export function readSet(games: PlayedGame[], user_answer: unknown): AnswerSet {
  const groups = readGroups(user_answer).filter(({ items }) => items.length > 0);
  if (groups.length === 0) throw refusal('数据异常，请重新提交');
  const own = groups.filter(({ game }) => games.some(({ id }) => id === game));
  if (own.length === 0) throw refusal('这份答卷属于已结束的一局，请返回后重新进入');
  return own;
}

/**
 * Stores the answers of a whole set. The set contains much data that only the device needs, and only the answers are
 * read. A repeated set changes nothing.
 */
export function takeSet(games: PlayedGame[], groups: AnswerSet) {
  for (const game of games.filter(({ status }) => status !== 2)) {
    startGame(game);
    for (const item of groups.filter((group) => group.game === game.id).flatMap(({ items }) => items)) {
      const { id, submit_answer = '', current_time = 0, ok_status = 0 } = item ?? {};
      const answer = {
        current_index: Number(id) - 1,
        current_time,
        submit_answer,
        ok_status,
      };
      if (submit_answer && isAnswer(game, answer)) takeAnswer(game, answer);
    }
    endGame(game);
  }
}

/** The player's position in a game, where the page continues after a reload or a visit to the lobby. */
export function placeOf(game: PlayedGame): GamePlace {
  const { alias, seconds, status, answers } = game;
  const next = Math.max(-1, ...answers.map(({ index }) => index)) + 1;
  const left = Math.ceil((timeUp(game) - Date.now()) / 1000);
  return {
    status,
    current_index: status === 0 ? -1 : kinds[alias].isOneGrid ? 0 : next,
    current_time: Math.min(seconds, Math.max(1, left)), // 0 would mean the full time
  };
}

const audioOf = ({ word }: Question): WordAudio => ({
  word: { url: clip(word) },
  definition: { url: clip(word, '-definition') },
  sentence: { url: clip(word, '-sentence') },
});

const basicsOf = ({ id, alias, seconds, questions }: PlayedGame) => ({
  id,
  test_time_length: seconds,
  game_name: kinds[alias].name,
  test_wordlist: questions.map((question, place) => ({
    ...question,
    id: place + 1,
    word_audio: audioOf(question),
  })),
});

/** The data of a timed game for its page. */
export const timedGame = (game: PlayedGame, alias: TimedAlias): MatchGame => ({
  ...basicsOf(game),
  game_alias: alias,
  name: kinds[alias].name,
  en_name: kinds[alias].enName,
  word_label: game.theme ?? '',
  ...placeOf(game),
});

/** The data of questions of one kind for the answer sheet. */
export const pointsGame = (game: PlayedGame, alias: PointsAlias): PointsGame => ({
  ...basicsOf(game),
  alias,
  game_id: game.id,
  game_remark: kinds[alias].remark ?? '',
});

export const pointsOf = (games: PlayedGame[]) =>
  games.reduce((sum, { alias, answers }) => {
    const right = answers.filter(({ isRight }) => isRight);
    return sum + right.length * kinds[alias].point;
  }, 0);

/** The seconds that a player has used. A question without an answer counts with its full time. */
export const secondsOf = (games: PlayedGame[]) =>
  games.reduce((sum, { alias, seconds, questions, answers }) => {
    const left = answers.map((answer) => answer.left);
    if (kinds[alias].isOneGrid) return sum + seconds;
    if (kinds[alias].hasOneClock)
      return sum + seconds - (answers.length < questions.length ? 0 : left.at(-1)!);
    return sum + seconds * questions.length - left.reduce((all, one) => all + one, 0);
  }, 0);

/** All questions of a game in their order, with the player's answers. */
function rowsOf({ alias, questions, answers }: PlayedGame): AnswerRow[] {
  const { point, solution, isOneGrid } = kinds[alias];
  return questions.flatMap((question, place) => {
    const given: (Answer | undefined)[] = answers.filter(({ index }) => index === place);
    const shown = given.length > 0 ? given : [undefined];
    return shown.map((answer) => ({
      ...question,
      wordUrl: isOneGrid ? '' : clip(question.word),
      submit_answer: answer?.text ?? '',
      success_item: solution(question),
      ok_status: answer?.isRight ? 1 : 0,
      point,
      is_submit: answer && !answer.isUnsent ? 1 : 0,
    }));
  });
}

export const resultsOf = (games: PlayedGame[]): ResultSection[] =>
  games.map((game) => ({
    game_alias: game.alias,
    game_short_name: kinds[game.alias].name,
    user_answer: rowsOf(game),
  }));
