import type { ApiResponse } from '@contract/index.ts';
import type { MatchType } from '@contract/records/event.ts';
import type { AiResult, AnswerRow, ResultSection, StageResult } from '@contract/records/results.ts';
import { $http } from '@/core/http.ts';
import { changed } from '@/core/reply.ts';
import type { Query } from '@/platform/pages/index.ts';
import { pointsKinds } from '../points/kinds.ts';

/** The data of a result page. */
export interface Results {
  matchType: MatchType;
  score: number;
  /** The name of the player or the game, and a line below it. */
  name: string;
  note: string;
  sections: ResultSection[];
}

interface Sheet {
  title: string;
  isLight?: boolean;
  load: (query: Query) => Promise<ApiResponse<Results>>;
  /** The points for a right answer. */
  earns: (row: AnswerRow, alias: ResultSection['game_alias']) => number;
  notices?: string[];
}

const ofStage = (data: StageResult): Results => ({
  matchType: data.match_type,
  score: data.user_match_info.point,
  name: data.user_event_info.username,
  note: data.grades_info.title,
  sections: data.user_answer,
});

const countRight = (section?: ResultSection) =>
  section?.user_answer.filter(({ ok_status }) => ok_status).length ?? 0;

const ofAiGame = (data: AiResult): Results => ({
  matchType: data.game_info.alias in pointsKinds ? 'jfcgs' : 'jjtzs',
  score: countRight(data.user_answer[0]),
  name: data.game_info.short_name,
  note: data.game_info.en_name,
  sections: data.user_answer,
});

const stage = {
  title: '结果查询',
  load: ({ match_id = '' }) => changed($http.ajax_user_answer_info({ match_id }), ofStage),
  earns: ({ point }) => point || 1,
  notices: ['您已答完本阶段所有题目', '晋级结果等待组委会公布'],
} satisfies Sheet;

const ai = {
  title: 'Zin竞技',
  load: ({ user_game_id = '' }) => changed($http.ajax_ai_game_user_answer_info({ user_game_id }), ofAiGame),
  earns: () => 1,
} satisfies Sheet;

/** The differences between the result pages. */
const sheets = {
  stage,
  series: {
    ...stage,
    load: ({ match_id = '', session_token = '' }) =>
      changed($http.ajax_series_user_answer_info({ match_id, session_token }), ofStage),
  },
  ai,
  /** The result of a set of questions. Timed games give two points for each answer there. */
  aiSet: { ...ai, isLight: true, earns: (_, alias) => (alias in pointsKinds ? 1 : 2) },
} satisfies Record<string, Sheet>;
export type SheetName = keyof typeof sheets;
export const sheetOf = (name: SheetName): Sheet => sheets[name];
