/*
 * Describes the requests that go to the server with the role `esportsApi`; the small interfaces
 * hold the id and paging fields that many requests share, and rows combine them with `&`. Several
 * operations depend on an earlier reply. `startAssessment` returns the `attempt_id` that
 * `submitAssessmentAnswer` and `assessmentResult` require, and `createFinalTest` returns a
 * `play_id` of the kind that `createGameByWords` and `play_done` take. Rows whose paths begin with
 * `series/match_client` mostly add `SeriesPlayer` to the fields of their ordinary counterparts, so
 * a change to one family usually has to be weighed for the other.
 */
import type { PointRecord, UserCenter } from '../records/account.ts';
import type { PlayerSession, RevivalEntry } from '../records/codes.ts';
import type {
  EventDetails,
  ExamEntry,
  GameCategory,
  GrandSlamRegion,
  MatchStage,
  MyRanking,
  OrganisationEvent,
  PromotionResult,
  RankRow,
  RankTab,
  SeriesPlayer,
} from '../records/event.ts';
import type {
  ChampionshipRecord,
  FinalInfo,
  GroupMatchRecord,
  LastFrame,
  SeatResult,
} from '../records/final.ts';
import type { EventInfo, LearningTask, ReleaseNotice } from '../records/home.ts';
import type {
  AnswerVerdict,
  AssessmentRecord,
  AssessmentResult,
  CourseTree,
  LastStudy,
  Learner,
  LevelWordCards,
  QuestionSeries,
  SchoolBook,
  SelfAssessment,
  SeriesAnswer,
  TaskDetail,
  TaskOfLearner,
  ThesaurusCategory,
  ThesaurusGroup,
  ThesaurusOption,
  UnitDetail,
  UnitWordCards,
  WordCardDetail,
} from '../records/learning.ts';
import type { LevelInfo } from '../records/level.ts';
import type { RefundRecord } from '../records/order.ts';
import type {
  AreaIndex,
  AreaInfo,
  AreaNode,
  FinderQuery,
  MechanismInfo,
  Organisation,
  PlaceQuery,
  PointInfo,
} from '../records/places.ts';
import type { Favourite, FavouriteKind, FavouriteWord, MasteryCount, TestOutcome } from '../records/plan.ts';
import type { PointsInfo, SetOfAnswers } from '../records/points.ts';
import type { AiResult, StageResult } from '../records/results.ts';
import type { GameConfig, LibraryCategory, Numeric, RoomQuery } from '../records/room.ts';
import type {
  AiGameReply,
  AiGameRequest,
  OfficialLibrary,
  GamePlace,
  StageAnswer,
  StageInfo,
} from '../records/stage.ts';
import type {
  EventTrackItem,
  EventTrackQuery,
  EventTrackSummary,
  TourDetail,
  TrainingDetail,
  TrainingTrackItem,
  TrainingTrackQuery,
} from '../records/track.ts';
import type {
  DrillList,
  GameTypeOption,
  GroupDetail,
  GroupRecord,
  LevelDetail,
  LevelList,
  LevelResult,
  LevelWords,
  ProductCard,
  ReviewRecord,
  Stage,
  StageLevels,
  Verdict,
  WordReading,
} from '../records/training.ts';
import type { BookWord, WordRecord } from '../records/word.ts';
import type { Flag, UserInfo } from '../records/user.ts';
import type { RoomFrame } from '../rooms.ts';
import { loading, rowsOf } from '../operation.ts';

// The maker's competition server: events, matches, AI games, training, smart learning, tracks.
const { get, post } = rowsOf('esportsApi');

/**
 * The base of requests about one match, widened where a row needs more: `subAjaxRoundInfo` adds a
 * `SetOfAnswers`, and `subSeriesAjaxRoundInfo` adds a `SeriesPlayer` as well. Three rows send a
 * match id to `match/ajax_match_info` but declare different replies: `ajax_match_info` a
 * `StageInfo`, `getAjaxMatchInfo` a `PointsInfo` and `getFinalMatchInfo` a `FinalInfo`. The
 * compiler believes whichever name the caller picks, so the caller must know the kind of match
 * beforehand. The last of the three is also a GET, while the other two are POSTs, so the path
 * alone does not identify the operation.
 */
interface OfMatch {
  match_id: Numeric;
}
/** `group_id` is a grade group, from a scanned code, or the match in which the pupil has a seat. */
interface OfFinal extends OfMatch {
  /**
   * Used by `getFinalMatchInfo` and `getSeriesMatchInfo`. It is optional, while the inherited
   * `match_id` stays required, so a handler has to cope with a request that names the match alone.
   * The type does not show which of the two meanings a sent value has. Other rows use the same
   * field name differently: `ajax_join_room` and `bindDevice` require it, and in
   * `get_play_record_detail` it is a group of a training level, where an empty value selects the
   * first one. An id from one of these places must not be passed on to another merely because the
   * names agree.
   */
  group_id?: Numeric;
}
/**
 * An event is the level above a match: `getAjaxEventInfo` takes an event's id and returns its
 * `MatchStage` list, while `OfMatch` requests name a single match. Both ids are `Numeric`, so the
 * compiler catches a wrong field name but not an event's id stored in `match_id`. Scans and
 * sign-ups such as `addPointUser` return an `event_id` that can be sent on in this form.
 * `checkPointUser` can return null in place of the object, and callers have to test for that
 * before they read the id.
 */
interface OfEvent {
  event_id: Numeric;
}
/** Pages are counted from 1. */
interface Page {
  /**
   * These names are part of what the server receives, and not every list uses them:
   * `unitWordCards` sends `pageNum` and `pageSize`, and `get_train_word_list` sends `page` and
   * `page_size`. Such rows spell out their own fields and must not be switched to this interface
   * for the sake of uniformity. The interface of the same name in applets.ts is a different type,
   * also with `pageNum` and `pageSize`.
   */
  page: number;
  /**
   * The number of rows on a page. With a limit of 20, page 2 covers rows 21 to 40. `getBookList`
   * and `favoriteList` also return a `total`, from which the last page follows: a total of 45
   * makes three pages, the last with 5 rows. `getEventList`, `getSeriesEventList` and
   * `user_point_record` declare no total, and `getAjaxList` returns a bare array, so their callers
   * have to judge the end of the list from the rows that arrive.
   */
  limit: number;
}

/**
 * A row such as `play_done` becomes `{ verb: 'GET', role: 'esportsApi', path: 'level/play_done',
 * loading: true }`; without the second argument, `loading` is false. Some paths also occur in the
 * app server's table: `getGameConfigInfoAI` and `getGameConfigInfo` both have
 * `game/ajax_game_config_info`, and only the role tells them apart. Their names must stay
 * different, since contract/index.ts spreads this table last and a row here would replace its
 * namesake. Where a reply type includes null, as in `taskDetail` or `getCompetitionLatestInfo`, a
 * successful response can come without an object, so callers must check before reading its
 * members.
 */
export const esportsOperations = {
  ajax_ai_game_53_end: post<{ user_game_id: Numeric }, null>('aigame/ajax_ai_game_53_end', loading),
  ajax_ai_game_53_start: post<{ user_game_id: Numeric }, GamePlace>('aigame/ajax_ai_game_53_start', loading),
  ajax_ai_game_53_submit: post<StageAnswer & { user_game_id: Numeric }, null>(
    'aigame/ajax_ai_game_53_submit',
    loading,
  ),
  ajax_ai_game_user_answer_info: post<{ user_game_id: Numeric }, AiResult>(
    'aigame/ajax_ai_game_user_answer_info',
    loading,
  ),
  createAiGameTestRoom: post<AiGameRequest, AiGameReply>('aigame/ajax_create_room', loading),
  getOtherCikuList: get<{ pid: number }, LibraryCategory[]>('aigame/ajax_other_ciku_list', loading),
  getOtherCikuRatingList: get<{ ciku_id: Numeric }, string[]>('aigame/ajax_other_ciku_rating_list', loading),
  subAjaxAigameInfo: post<SetOfAnswers & { user_game_id: Numeric }, null>('aigame/ajax_submit_1', loading),

  releasePopup: get<void, ReleaseNotice>('app/release_popup'),

  /** The organisations of a district or of the whole country. */
  getOrganizationList: get<
    Partial<Pick<UserInfo, 'channel_province_code' | 'channel_city_code' | 'channel_area_code'>>,
    { items: Organisation[] }
  >('channel/get_channel_list', loading),

  /** Scores a stored recording of the word from 0 to 100. `passMark` is the least score that passes. */
  word_test: get<{ word: string; audio_data: string }, { score: number }>('chivox/word_test', loading),

  getCityData: get<void, AreaNode[]>('common/getAllAreaList'),
  getIpAdd: get<void, AreaInfo>('common/getIpAdd', loading),
  hotAreaList: get<void, AreaInfo[]>('common/hotAreaList', loading),
  initialLetterAreaList: get<void, AreaIndex>('common/initialLetterAreaList', loading),

  addPointUser: post<{ code: string }, { event_id: number }>('esportsMatch/addPointUser'),
  getAreaPointList: get<FinderQuery, { list: PointInfo[] }>('esportsMatch/areaPointList', loading),
  checkPointUser: post<{ code: string }, { event_id: number } | null>('esportsMatch/checkPointUser'),
  getMechanismList: get<FinderQuery, { list: MechanismInfo[] }>('esportsMatch/mechanismList', loading),
  getPointList: get<PlaceQuery & { mechanismId: Numeric }, { list: PointInfo[] }>(
    'esportsMatch/pointList',
    loading,
  ),

  getGrandSlamEventList: post<Page & { type: 'dmg' }, GrandSlamRegion[]>(
    'event/ajax_ai_game_event_list',
    loading,
  ),
  ajax_check_event_status: post<OfEvent, { level_status: Flag }>('event/ajax_check_event_status', loading),
  ajax_check_have_joined_resurrection_event: get('event/ajax_check_have_joined_resurrection_event', loading),
  ajax_event_and_product_info: post<{ inviteNo: string }, { event_info: { id: number } } | null>(
    'event/ajax_event_and_product_info',
  ),
  checkUserGroup: post<{ invite_no: string }, null>('event/ajax_event_check_user_grade'),
  getAjaxEventInfo: post<OfEvent, MatchStage[]>('event/ajax_event_info', loading),
  ajax_free_baoming_and_qiandao: post<{ invite_no: string; channel_key: string }, { event_id: number }>(
    'event/ajax_free_baoming_and_qiandao',
    loading,
  ),
  ajax_free_baoming_and_qiandao_at_step1: get<RevivalEntry, { event_id: number; point_id: string }>(
    'event/ajax_free_baoming_and_qiandao_at_step1',
    loading,
  ),
  ajax_free_baoming_and_qiandao_at_step2: get<RevivalEntry, { event_id: number; point_id: string }>(
    'event/ajax_free_baoming_and_qiandao_at_step2',
    loading,
  ),
  getAjaxInfo: post<OfEvent, EventDetails>('event/ajax_info', loading),
  getAjaxList: post<Page & { name: string; point_id: string; mechanism_id: string }, ExamEntry[]>(
    'event/ajax_list',
    loading,
  ),
  ajax_match_2_promotion_status: get<OfMatch, Flag>('event/ajax_match_2_promotion_status', loading),
  ajax_resurrection_event_info: get<
    OfEvent,
    { event_info: EventDetails; match_list: { id: number; name: string }[] }
  >('event/ajax_resurrection_event_info', loading),
  ajax_resurrection_event_promotion_result: get<OfMatch, PromotionResult>(
    'event/ajax_resurrection_event_promotion_result',
    loading,
  ),
  getEventList: get<Page & { keyword: string }, { list: EventInfo[] }>('event/get_event_list', loading),
  getMyEventEntry: get<void, { event?: EventInfo }>('event/get_my_event_entry'),

  ajax_event_tour_detail: get<{ user_match_id: Numeric }, TourDetail>(
    'eventtrack/ajax_event_tour_detail',
    loading,
  ),
  getCompetitionList: get<EventTrackQuery, { list: EventTrackItem[]; total: number }>(
    'eventtrack/ajax_event_track_list',
    loading,
  ),
  /** The events that the pupil took part in. */
  getMineEventList: get<void, { id: number; name: string }[]>('eventtrack/ajax_mine_event_list', loading),
  getCompetitionLatestInfo: get<void, EventTrackSummary | null>(
    'eventtrack/ajax_mine_latest_finished_event',
    loading,
  ),

  getGameConfigInfoAI: get<{ game_id: Numeric; game_mode: string }, GameConfig>(
    'game/ajax_game_config_info',
    loading,
  ),
  getAjaxZinNaojingGameList: post<void, GameCategory[]>('game/ajax_zin_naojing_game_list'),

  ajax_end: post<{ group_id: Numeric }, null>('group/ajax_game53_end', loading),
  ajax_start: post<{ group_id: Numeric }, GamePlace>('group/ajax_game53_start', loading),
  ajax_submit: post<StageAnswer & { group_id: Numeric }, null>('group/ajax_game53_submit', loading),
  getGroupInfoAI: get<RoomQuery, ChampionshipRecord, LastFrame<RoomFrame>>('group/ajax_group_info', loading),
  /** 1: the match of a final is over or does not exist. */
  getGroupValidStatusAI: get<{ group_id: Numeric }, Flag>('group/ajax_group_valid_status'),
  ajax_join_room: post<{ group_id: Numeric }, null>('group/ajax_join_room', loading),
  getGroupInfoAIRyjfs: get<{ group_id: Numeric; device_no?: string }, GroupMatchRecord, LastFrame>(
    'group/get_rypc_group_info',
    loading,
  ),

  /** The pupil's tests in a library, the latest first or stage by stage. */
  assessmentList: get<
    TaskOfLearner & Page & { sort_by: 'time_desc' | 'course_asc'; thesaurus_id: Numeric },
    { list: AssessmentRecord[]; thesaurus_type_name: string; thesaurus_name: string }
  >('korvo_learning/assessment_list'),
  assessmentResult: get<Learner & { attempt_id: Numeric }, AssessmentResult>(
    'korvo_learning/assessment_result',
  ),
  /** The course of a library. Pages that list a task's units send the library's id as `package_id`. */
  courseTree: get<TaskOfLearner & { thesaurus_id?: Numeric; package_id?: Numeric }, CourseTree>(
    'korvo_learning/course_tree',
  ),
  /** The words of a level. With a library's id as `level_id`, all words of that library. */
  levelWordCards: get<TaskOfLearner & Page & { level_id: Numeric }, LevelWordCards>(
    'korvo_learning/level_word_cards',
  ),
  myTasks: get<{ user_id: number }, { list: LearningTask[] }>('korvo_learning/my_tasks'),
  saveSelfAssessment: post<SelfAssessment, null>('korvo_learning/save_self_assessment'),
  startAssessment: post<TaskOfLearner & { assessment_id: Numeric }, QuestionSeries & { attempt_id: number }>(
    'korvo_learning/start_assessment',
  ),
  startCardTraining: post<
    TaskOfLearner & { unit_id: Numeric; word_id: Numeric },
    QuestionSeries & { no_audio: boolean }
  >('korvo_learning/start_card_training'),
  submitAssessmentAnswer: post<SeriesAnswer & { attempt_id: Numeric }, AnswerVerdict>(
    'korvo_learning/submit_assessment_answer',
  ),
  submitCardTrainingAnswer: post<SeriesAnswer, AnswerVerdict>('korvo_learning/submit_card_training_answer'),
  /** Without `assignment_id`, the latest task. */
  taskDetail: get<TaskOfLearner, TaskDetail | null>('korvo_learning/task_detail'),
  thesaurusCategories: get<TaskOfLearner, { list: ThesaurusCategory[]; last_study: LastStudy | null }>(
    'korvo_learning/thesaurus_categories',
  ),
  thesaurusGroups: get<TaskOfLearner & { category_code: string }, { list: ThesaurusGroup[] }>(
    'korvo_learning/thesaurus_groups',
  ),
  thesaurusList: get<
    TaskOfLearner & { category_code: string; thesaurus_type_code: string },
    { list: ThesaurusOption[] }
  >('korvo_learning/thesaurus_list'),
  unitDetail: get<TaskOfLearner & { unit_id: Numeric; thesaurus_id?: Numeric }, UnitDetail>(
    'korvo_learning/unit_detail',
  ),
  unitWordCards: get<Learner & { unit_id: Numeric; pageNum: number; pageSize: number }, UnitWordCards>(
    'korvo_learning/unit_word_cards',
  ),
  getWordDetail: get<
    Learner & { word_id: Numeric; unit_id?: Numeric; thesaurus_id?: Numeric },
    WordCardDetail
  >('korvo_learning/word_detail', loading),

  getBookList: get<Page, { list: SchoolBook[]; total: number }>('korvo_word/book_list', loading),
  /** `master` 0 leaves out mastered words. */
  favoriteList: get<
    Page & { user_id: number; collectType: FavouriteKind; master?: 0; word?: string },
    { list: Favourite[]; total: number }
  >('korvo_word/favorite_list', loading),
  /** Pages send the word's id under one of two names. */
  favoriteWord: post<FavouriteWord & { thesaurus_id: Numeric }, null>('korvo_word/favorite_word'),
  submitAnswer: post('korvo_word/submit_answer'),
  unFavoriteWord: post<FavouriteWord, null>('korvo_word/unfavorite_word'),

  createFinalTest: get<{ level_id: Numeric; game_keys: string }, DrillList & { play_id: Numeric }>(
    'level/create_final_test',
    loading,
  ),
  /** `words` and `game_keys` are lists joined by commas. `exec_type` is 1 for one word and 2 for a list. */
  createGameByWords: get<
    { play_id: Numeric; words: string; exec_type: Numeric; game_keys?: string },
    DrillList
  >('level/create_game_by_words', loading),
  create_words_review: post<{ words: string }, GroupDetail & { logo: string }>(
    'level/create_words_review',
    loading,
  ),
  levelDictWords: get<{ level_stage_id: Numeric }, StageLevels>('level/dict_levels', loading),
  get_available_game_types: get<void, { game_types: GameTypeOption[] }>(
    'level/get_available_game_types',
    loading,
  ),
  get_final_test_result: get<{ level_id: Numeric }, LevelResult>('level/get_final_test_result', loading),
  getGroupDetail: get<{ group_id: Numeric }, GroupDetail>('level/get_group_detail', loading),
  getLevelDetailList: get<{ level_id: Numeric }, LevelDetail>('level/get_level_detail', loading),
  getLevelList: get<{ stage_id: Numeric }, LevelList>('level/get_level_list', loading),
  /** An empty `group_id` means the first group. Without `play_id`, the latest play. */
  get_play_record_detail: get<{ level_id: Numeric; group_id: Numeric; play_id?: Numeric }, GroupRecord>(
    'level/get_play_record_detail',
    loading,
  ),
  get_review_play_record: get<{ play_id: Numeric }, ReviewRecord>(
    'level/get_review_play_record_detail',
    loading,
  ),
  getStageList: get<{ product_flag: string }, Stage[]>('level/get_stage_list', loading),
  play_done: get<{ play_id: Numeric }, null>('level/play_done', loading),
  /** An empty answer skips the question. */
  submitGameAnswer: get<{ game_id: Numeric; answer: string; use_time: number }, { is_correct: Verdict }>(
    'level/submit_game_answer',
    loading,
  ),
  submit_word_read: get<WordReading & { level_id: Numeric }, null>('level/submit_word_read', loading),
  readReview: get<WordReading, null>('level/submit_word_read_for_review', loading),
  levelWords: get<{ level_stage_id: Numeric; level_id: Numeric }, LevelWords>('level/words', loading),

  ajax_match_info: post<OfMatch & { chouti?: 0 }, StageInfo>('match/ajax_match_info'),
  getAjaxMatchInfo: post<OfMatch, PointsInfo>('match/ajax_match_info', loading),
  getFinalMatchInfo: get<OfFinal, FinalInfo>('match/ajax_match_info'),
  ajax_resurrection_match_status: get<OfMatch, { status: 0 | 1 | 2 }>(
    'match/ajax_resurrection_match_status',
    loading,
  ),
  ajax_jifen_start: post<OfMatch, null>('match/ajax_start', loading),
  subAjaxRoundInfo: post<OfMatch & SetOfAnswers, null>('match/ajax_submit'),
  ajax_user_answer_info: post<OfMatch, StageResult>('match/ajax_user_answer_info', loading),

  applyRefund: post<{ order_id: Numeric; refund_desc: string }, null>('order/apply_refund', loading),
  refundIndex: post<{ order_id: Numeric }, { refund?: RefundRecord }>('order/refund_index', loading),

  getLevelData: get<void, LevelInfo>('point/get_level_list', loading),

  getRankUerList: post<
    Page & OfMatch & { grades: Numeric },
    { user_list: RankRow[]; mine_ranking_info?: MyRanking }
  >('rank/ajax_rank_search_info', loading),
  getRankTypeList: post<OfEvent, RankTab[]>('rank/ajax_rank_type_info', loading),

  bindDevice: get<{ group_id: Numeric; device_no?: string }, null>('referee_talk/bind_device'),
  getRyjfsResult: get<OfMatch, SeatResult>('referee_talk/get_answer_result'),

  getSeriesEventList: get<Page & { keyword: string; series_type: string }, { list: EventInfo[] }>(
    'series/event/get_event_list',
    loading,
  ),
  orgQrcodeResolve: post<{ token: string; unlock_code: string }, OrganisationEvent>(
    'series/event/org_qrcode_resolve',
  ),
  getSeriesGroupInfoAIRyjfs: get<{ group_id: Numeric }, GroupMatchRecord, LastFrame>(
    'series/group/get_rypc_group_info',
    loading,
  ),
  getSeriesMatchInfo: post<OfFinal, FinalInfo>('series/match/ajax_match_info', loading),
  ajax_series_check_event_status: post<OfEvent & SeriesPlayer, { level_status: Flag }>(
    'series/match_client/ajax_check_event_status',
    loading,
  ),
  getSeriesAjaxEventInfo: post<OfEvent & SeriesPlayer, MatchStage[]>(
    'series/match_client/ajax_event_info',
    loading,
  ),
  getSeriesEventInfo: post<OfEvent & SeriesPlayer, EventDetails>('series/match_client/event_info', loading),
  matchClientLock: post<{ event_id: Numeric; phone: string; client_device_id: string }, PlayerSession>(
    'series/match_client/lock',
    loading,
  ),
  getSeriesAjaxMatchInfo: post<OfMatch & SeriesPlayer, PointsInfo>('series/match_client/match_info', loading),
  matchClientStart: post<{ session_token: string }, null>('series/match_client/start', loading),
  subSeriesAjaxRoundInfo: post<OfMatch & SeriesPlayer & SetOfAnswers, null>('series/match_client/submit'),
  ajax_series_user_answer_info: post<OfMatch & SeriesPlayer, StageResult>(
    'series/match_client/user_answer_info',
    loading,
  ),

  get_card_list: get<void, { list: ProductCard[] }>('training/get_card_list', loading),

  ajax_game_train_detail: post<{ user_game_id: Numeric; type: Numeric }, TrainingDetail>(
    'traintrack/ajax_game_train_detail',
    loading,
  ),
  ajax_train_track_list: post<TrainingTrackQuery, TrainingTrackItem[]>(
    'traintrack/ajax_train_track_list',
    loading,
  ),

  getCourseJurisdiction: get<{ ios_version: string; android_version: string }, { url: string }>(
    'user_center/get_course_data',
    loading,
  ),
  user_center: get<void, UserCenter>('user_center/get_user_center_data', loading),

  user_point_record: get<Page, { items: PointRecord[] }>('user_point_record/get_list', loading),

  delete_user_word: post<{ word: string }, null>('user_words/delete_word', loading),
  ajax_review_word: get('user_words/get_review_word_list', loading),
  /** The pupil's training words: all ("2"), those not mastered ("0") or those mastered ("1"). */
  get_train_word_list: get<
    { master: '2' | '0' | '1'; page: number; page_size: number; keyword: string },
    { list: BookWord[]; total: number; count_info: MasteryCount }
  >('user_words/get_word_list', loading),
  /** Both lists contain spellings. */
  ajax_review_word_submit: post<
    { error_words: string[]; correct_words: string[]; testId?: string },
    TestOutcome
  >('user_words/review_words', loading),

  /** `word` is a spelling. */
  get_word_info_by_id: get<{ word: string }, WordRecord & { word_image?: string }>(
    'word/get_word_info_by_id',
    loading,
  ),

  getAllOrlentThesaurusList: get<void, OfficialLibrary[]>('wordThesaurus/getAllOrlentThesaurusList', loading),
};
