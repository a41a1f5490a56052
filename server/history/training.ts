import type { AnswerRow, ResultSection } from '../../contract/records/results.ts';
import type { TrainingDetail, TrainingTrackItem } from '../../contract/records/track.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { solvedAiGame } from '../competition/aiGames.ts';
import { kinds } from '../competition/kinds/index.ts';
import { pointsOf, resultsOf, secondsOf } from '../competition/play.ts';
import { dateOf } from '../dates.ts';
import { games } from '../games/catalog.ts';
import { Refusal } from '../http/handlers.ts';
import { latestFirst, roomPlays, soloPlays, timeOf, type RoomPlay, type SoloPlay } from './history.ts';

/** In games with one clock for all words, the player has not seen the words without an answer. */
const wasSeen = ({ game_alias }: ResultSection, { is_submit }: AnswerRow) =>
  is_submit === 1 || !kinds[game_alias].hasOneClock || kinds[game_alias].isOneGrid;

export function countRight(sections: ResultSection[]) {
  const answers = sections.flatMap((section) => section.user_answer.filter((row) => wasSeen(section, row)));
  const answer_success_num = answers.filter(({ ok_status }) => ok_status).length;
  return {
    total_question_num: answers.length,
    answer_success_num,
    accuracy: answers.length > 0 ? Math.round((100 * answer_success_num) / answers.length) : 0,
  };
}

/** The answers of a match in a room are only available if its room is known. */
const canBeSeen = (play: RoomPlay | SoloPlay) =>
  play.kind === 'room' ? play.room !== undefined : play.isOver;

/** Games played alone are listed under the room game with the same alias, without the digit at its end. */
const roomGameOf = ({ game }: RoomPlay | SoloPlay) =>
  games.find(({ alias }) => alias === game.alias.replace(/\d$/, ''))?.id;

export function trainingTrack(
  pupil: number,
  { game_id, search_date }: Record<'game_id' | 'search_date', unknown>,
): TrainingTrackItem[] {
  const found = latestFirst<RoomPlay | SoloPlay>([...roomPlays(pupil), ...soloPlays(pupil)]).filter(
    (play) =>
      canBeSeen(play) &&
      (!game_id || roomGameOf(play) === Number(game_id)) &&
      (!search_date || dateOf(play.at).startsWith(String(search_date))),
  );
  return found.map((play) => ({
    ...(play.kind === 'room' ? { id: play.room!, type: 2 } : { id: play.id, type: 1 }),
    game_alias: play.game.alias,
    game_name: play.name,
    time: timeOf(play),
  }));
}

export function trainingResult(user: UserInfo, user_game_id: unknown): TrainingDetail {
  const play = soloPlays(user.id).find(({ id, isOver }) => isOver && id === Number(user_game_id));
  if (!play) throw new Refusal('没有找到这次训练的成绩');
  const game = solvedAiGame(user, play.id);
  const sections = resultsOf([game]);
  const [{ game_alias, user_answer }] = sections as [ResultSection];
  const { accuracy: _, ...counts } = countRight(sections);
  return {
    game_alias,
    user_answer,
    event_detail_data: {
      ...counts,
      per_point: kinds[game.alias].point,
      total_point: pointsOf([game]),
      total_use_time: Math.round(secondsOf([game])),
    },
  };
}
