import type { UserInfo } from '../../contract/records/user.ts';
import { demoAccount } from '../accounts/demo.ts';
import { keepAiGame, openAiGame } from '../competition/aiGames.ts';
import { contestById, isFinal } from '../competition/contests.ts';
import { keepEntry, openEntry } from '../competition/entries.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import { startMatch } from '../competition/matches.ts';
import { endGame, startGame, takeAnswer, type PlayedGame } from '../competition/play.ts';
import { beginAfresh } from '../competition/rankings.ts';
import { addDays, dateOf, noonOf, weekdayOf } from '../dates.ts';
import { games } from '../games/catalog.ts';
import { commonSources } from '../games/sources.ts';
import { cardsOf } from '../rooms/answers.ts';
import { playable } from '../rooms/games/index.ts';
import { rank, withoutPoints } from '../rooms/outcome.ts';
import { keepResult } from '../rooms/records.ts';
import { robotName } from '../rooms/robots.ts';
import { openRoom } from '../rooms/rooms.ts';
import { newSeat } from '../rooms/seat.ts';
import { keptRecord } from '../store/index.ts';
import { misspelt } from '../words/misspelling.ts';

/** The time at which the demo pupil plays. */
const afternoon = (daysAgo: number) => noonOf(addDays(dateOf(Date.now()), -daysAgo)) + 4.5 * 3600_000;

/** A wrong answer to a question. */
function slipIn({ word, item, item1, item2, success_item, ...more }: Question) {
  if (item1) return item1 === success_item ? item2! : item1;
  if (item) return `${item}&${more[`item_${item}` as 'item_1']}`;
  return misspelt(word);
}

/** Answers as a pupil would, with every fourth answer wrong, and then moves the game to the given time. */
function play(game: PlayedGame, at: number) {
  const { alias, questions, seconds } = game;
  const { allAnswers, solution, hasOneClock, isOneGrid } = kinds[alias];
  startGame(game);
  questions.forEach((question, index) => {
    const isSlip = !isOneGrid && (index + game.id) % 4 === 0;
    const known = allAnswers?.(question) ?? [solution(question)];
    const current_time = Math.round(seconds * (hasOneClock ? 0.9 - (0.7 * index) / questions.length : 0.6));
    for (const submit_answer of isSlip ? [slipIn(question)] : known.slice(0, 6))
      takeAnswer(game, { current_index: index, current_time, submit_answer, ok_status: 1 });
  });
  endGame(game);
  Object.assign(game, { startedAt: at, endedAt: at + seconds * 1000 });
}

function practise(pupil: UserInfo, game_id: number, daysAgo: number) {
  const words = {
    ciku_ids: '3171',
    ciku_type: 'other',
    ciku_ratings: '',
    zubieName: '',
    zubieEnName: '',
  } as const;
  const test_word_num = game_id === 105 ? 1 : 6;
  const one = openAiGame({ game_id, test_word_num, ...words }, pupil);
  play(one.game, afternoon(daysAgo));
  keepAiGame(pupil, one);
}

/** A finished match against a robot in the pupil's own room. */
function train(pupil: UserInfo, daysAgo: number) {
  const game = games.find(({ alias }) => alias === 'jspc')!;
  const [source] = commonSources(game.alias);
  const seats = [newSeat(1, pupil.id, pupil.username), newSeat(2, 0, robotName([]))];
  const words = source!.pick(15).map(({ spelling }) => spelling);
  const isRight = (seat: number, round: number) => (round + daysAgo) % (5 - seat) > 0;
  const outcome = {
    ranking: rank(
      seats.map((seat) => ({ seat, count: words.filter((_, place) => isRight(seat.id, place + 1)).length })),
    ),
    answers: cardsOf(seats, words, ({ id }, word, round) =>
      isRight(id, round) ? { answer: word, ok_status: 1 } : { answer: misspelt(word), ok_status: 0 },
    ),
  };
  const room = openRoom({
    game,
    rules: playable[game.alias],
    mode: `${game.name}|训练模式`,
    peopleNum: 2,
    source: source!,
  });
  const finishedAt = afternoon(daysAgo) + 1800_000;
  Object.assign(room, { phase: 'finished', finishedAt, outcome: withoutPoints(outcome) });
  keepResult(room, outcome.ranking);
}

/**
 * Plays the stages of an event that need no referee, on a Saturday. Then the event is open to other players
 * again.
 */
function compete(pupil: UserInfo, event: number, weeksAgo: number) {
  contestById(event)
    ?.stages.filter((stage) => !isFinal(stage))
    .forEach((stage, place) => {
      const at = afternoon(weekdayOf(dateOf(Date.now())) + 1 + 7 * weeksAgo) + place * 1800_000;
      startMatch(stage);
      const entry = openEntry(stage, pupil);
      for (const game of entry.games) play(game, at);
      entry.handedInAt = at + 1200_000;
      keepEntry(pupil.id, entry);
      beginAfresh(stage);
    });
}

const demo = keptRecord('demo history', { isLaid: false });

/** Gives a demo pupil finished games and competitions, enough for more than one page of each track. */
export function layDemoHistory() {
  if (demo.isLaid) return;
  const pupil = demoAccount(1)!.info;
  [101, 102, 103, 104, 105, 111, 112, 113, 114].forEach((id, place) => practise(pupil, id, 3 + 5 * place));
  [2, 9, 16, 37].forEach((daysAgo) => train(pupil, daysAgo));
  [307, 308, 309, 310, 311, 312, 313, 314, 321, 325, 331, 332].forEach((id, weeksAgo) =>
    compete(pupil, id, weeksAgo),
  );
  demo.isLaid = true;
}
