import { kinds } from './kinds/index.ts';
import type { GamePaper } from './paper.ts';

/** What a robot has earned in a match. */
export interface Rival {
  name: string;
  points: number;
  seconds: number;
}

/** From the weakest to the best. They are the same in all matches. */
const names =
  '小豆子 米粒儿 圆圆 乐乐 朵朵 阿布 团子 小满 糖糖 可可 果果 多多 安安 闹闹 芽芽 豆包 点点 星星 小鹿 橙子 毛毛 嘟嘟 小树'.split(
    ' ',
  );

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
  names.map((name, place) => {
    const results = games.map((game) => playGame(game, 0.2 + (0.7 * place) / names.length));
    return {
      name,
      points: results.reduce((sum, { points }) => sum + points, 0),
      seconds: results.reduce((sum, { seconds }) => sum + seconds, 0),
    };
  });
