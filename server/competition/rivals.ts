import { kinds } from './kinds/index.ts';
import type { GamePaper } from './paper.ts';

/** The result of a robot in a match. */
export interface Rival {
  name: string;
  points: number;
  seconds: number;
}

/**
 * The share of right answers of each robot, the same in all matches. Weak and strong robots alternate, because a
 * ranking may need only the first few.
 */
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
    // In a grid a robot finds only some of the words. Other questions have one answer.
    const given = known.length > 1 ? known.slice(0, 2 + Math.round(skill * 10 * Math.random())) : known;
    return given.map((text) => isRight(question, Math.random() < skill ? text : ''));
  });
  const share = 1 - skill * (0.3 + 0.4 * Math.random());
  return {
    points: answers.filter(Boolean).length * point,
    seconds: Math.round(hasOneClock ? seconds : seconds * questions.length * share),
  };
}

/**
 * The results of the robots in a match. They give a single pupil rivals, and their answers are judged like those of
 * pupils.
 */
export const makeRivals = (games: GamePaper[]): Rival[] =>
  Object.entries(skills).map(([name, skill]) => {
    const results = games.map((game) => playGame(game, skill));
    return {
      name,
      points: results.reduce((sum, { points }) => sum + points, 0),
      seconds: results.reduce((sum, { seconds }) => sum + seconds, 0),
    };
  });
