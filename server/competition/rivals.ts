import { kinds } from './kinds/index.ts';
import type { GamePaper } from './paper.ts';

/** What a robot has earned in a match. */
export interface Rival {
  name: string;
  points: number;
  seconds: number;
}

/** Weak and strong ones by turns, since only the first of them may be needed. They are the same in all matches. */
const skills = {
  小豆子: 0.35,
  橙子: 0.75,
  豆包: 0.55,
  米粒儿: 0.25,
  小树: 0.85,
  可可: 0.45,
  星星: 0.65,
  圆圆: 0.3,
  毛毛: 0.8,
  多多: 0.5,
};

function playGame({ alias, seconds, questions }: GamePaper, skill: number) {
  const { point, solution, allAnswers, isRight, hasOneClock } = kinds[alias];
  const answers = questions.flatMap((question) => {
    const known = allAnswers?.(question) ?? [solution(question)];
    // Of a whole grid nobody finds more than some; of a single answer there is all or nothing.
    const given = known.length > 1 ? known.slice(0, 2 + Math.round(skill * 10 * Math.random())) : known;
    return given.map((text) => isRight(question, Math.random() < skill ? text : ''));
  });
  const share = 1 - skill * (0.3 + 0.4 * Math.random());
  return {
    points: answers.filter(Boolean).length * point,
    seconds: Math.round(hasOneClock ? seconds : seconds * questions.length * share),
  };
}

/** Robots play every match, and are judged like everybody: so a lone pupil has rivals. */
export const makeRivals = (games: GamePaper[]): Rival[] =>
  Object.entries(skills).map(([name, skill]) => {
    const results = games.map((game) => playGame(game, skill));
    return {
      name,
      points: results.reduce((sum, { points }) => sum + points, 0),
      seconds: results.reduce((sum, { seconds }) => sum + seconds, 0),
    };
  });
