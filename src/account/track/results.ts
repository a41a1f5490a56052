import type { ApiResponse } from '@contract/index.ts';
import type { PlanAnswer } from '@contract/records/plan.ts';
import type { AnswerRow, ResultSection } from '@contract/records/results.ts';
import type { TourDetail, TrainingDetail } from '@contract/records/track.ts';
import { $http } from '@/core/http.ts';
import { changed, listOf } from '@/core/reply.ts';
import { stored } from '@/core/stored.ts';
import type { Query } from '@/platform/pages/index.ts';

/** The pupil's result in a match, a game or a study day. Each kind fills different fields. */
export interface Result {
  player?: { name: string; grade: string };
  /** Per cent of all questions. */
  rate?: { right: number; wrong: number };
  figures?: { name: string; value: string | number }[];
  promotion?: '已晋级' | '未晋级' | '查询中';
  sections?: ResultSection[];
  /** Points for a right answer that has none of its own. */
  perPoint?: number;
  words?: PlanAnswer[];
}

function rateOf(right: number, total: number) {
  const percent = (count: number) => (total ? Math.round((100 * count) / total) : 0);
  return { right: percent(right), wrong: percent(total - right) };
}

/** Servers may leave out any of these fields. */
export const ofMatch = ({
  user_info: player,
  user_match_info: match,
  event_detail_data: detail,
  user_game_list,
}: Partial<TourDetail>): Result => ({
  player: { name: player?.username ?? '', grade: player?.grade ?? '' },
  figures: [
    { name: '总分', value: match?.point ?? '--' },
    { name: '排名', value: match?.ranking || '--' },
    { name: '答题时间', value: detail ? `${detail.total_use_time}s` : '--' },
  ],
  promotion: match?.is_promotion ? '已晋级' : match?.is_promotion === false ? '未晋级' : '查询中',
  sections: listOf<ResultSection | null>(user_game_list).flatMap((game) =>
    game ? { ...game, user_answer: listOf<AnswerRow>(game.user_answer) } : [],
  ),
  perPoint: detail?.per_point,
});

export const ofGame = ({ game_alias, user_answer, event_detail_data }: TrainingDetail): Result => {
  const { per_point, answer_success_num, total_question_num, total_point, total_use_time } =
    event_detail_data;
  return {
    rate: rateOf(answer_success_num, total_question_num),
    figures: [
      { name: '总分', value: total_point },
      { name: '完成时间', value: `${total_use_time}s` },
    ],
    sections: [{ game_alias, game_short_name: '', user_answer: listOf(user_answer) }],
    perPoint: per_point,
  };
};

export function ofDay({ record }: { record?: string }): Result {
  const words = listOf<PlanAnswer>(record);
  return { rate: rateOf(words.filter(({ isCorrect }) => !isCorrect).length, words.length), words };
}

/** The tapped entry is removed once it is read, because the next visit stores its own. */
function takeTapped() {
  const tapped = stored.get('training_result_data');
  stored.remove('training_result_data');
  return tapped;
}

/**
 * For each kind of page, the function that loads the result; undefined if the page does not know which result to load.
 */
export const results = {
  match: ({ id }: Query) =>
    id ? () => changed($http.ajax_event_tour_detail({ user_match_id: id }), ofMatch) : undefined,
  game() {
    const tapped = takeTapped();
    if (!tapped || !('type' in tapped)) return undefined;
    const { id, type } = tapped;
    return () => changed($http.ajax_game_train_detail({ user_game_id: id, type }), ofGame);
  },
  day() {
    const tapped = takeTapped();
    return tapped && (() => changed($http.getZinPlanLogInfo({ id: tapped.id }), ofDay));
  },
} satisfies Record<string, (query: Query) => (() => Promise<ApiResponse<Result>>) | undefined>;

/** A right answer's own points come first, then the game's points per answer, then the default of the game. */
export const earnedWith =
  (perPoint = 0) =>
  ({ point }: AnswerRow, alias: ResultSection['game_alias']) =>
    point || perPoint || (/^(chllk|pcjj)\d/.test(alias) ? 1 : 2);
