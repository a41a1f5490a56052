import type { AddressRecord, ClassPupil, SchoolClass } from '../records/account.ts';
import type {
  AnswerSheet,
  DubbingTask,
  LectureTask,
  NarrationTask,
  TaskListQuery,
  TaskSummary,
  WordTask,
} from '../records/assessment.ts';
import type { FeeProduct } from '../records/event.ts';
import type { DictItem } from '../records/home.ts';
import type { LexiconProduct } from '../records/learning.ts';
import type {
  GroupWordsQuery,
  LibraryItem,
  LibraryWordsQuery,
  ListedWord,
  WordFeedback,
} from '../records/library.ts';
import type {
  FavouriteKind,
  InvitationRow,
  Ladder,
  LadderKind,
  LadderPeriod,
  LadderQuery,
  PartnerLibraries,
  PlanAccount,
  PlanBadge,
  PlanDay,
  PlanDayWords,
  PlanGroup,
  PlanInfo,
  PlanLibrary,
  PlanPointsRow,
  PlanRequest,
  Punch,
  SeriesBadge,
  TestOutcome,
  WordCount,
} from '../records/plan.ts';
import type { School } from '../records/places.ts';
import type { Numeric } from '../records/room.ts';
import type { BookWord, WordRecord } from '../records/word.ts';
import { loading, rowsOf } from '../operation.ts';

// The organiser's server: word libraries, study plans, teacher lists, speech tasks, addresses.
const { get, post, remove } = rowsOf('appletsApi');

/** Pages are counted from 1. */
interface Page {
  pageNum: number;
  pageSize: number;
}

export const appletsOperations = {
  getSchoolList: get<{ provinceCode: string; cityCode: string; areaCode: string }, School[]>(
    'common/getSchoolList',
    loading,
  ),
  getDictList: get<{ dictType: string }, DictItem[]>('common/getSysDictDataList', loading),
  getClassroomList: get('common/videoThesaurus/videos?code=Etymology_Course', loading),

  getSysDictDataList: get<{ dictType: string }, DictItem[]>('dict/getSysDictDataList', loading),

  reviewErrorZinPlanWord: get('entertainment/app/zinPlan/reviewErrorZinPlanWord', loading),

  /** Asks a question about the word of a round. The answer contains "yes", "no" or "maybe". */
  chatOneRoundMatch: post<{ content: string; roomCode: Numeric; round: Numeric }, string>(
    'kimi/chatOneRoundMatch',
  ),
  /** Tells whether a text is an English word: if so, the answer contains "yes". */
  checkWord: post<{ code: string }, { answer: string }[]>('kimi/checkWord', loading),

  getAppletsProduct: get<{ flag: string; activityType: number }, FeeProduct>(
    'product/getAppletsProduct',
    loading,
  ),
  getCikuList: get<{ activityType: number; subTypeCategory: string }, LexiconProduct[]>(
    'product/getCikuList',
  ),
  getAppletsProductList: get<{ activityType: number; subTypeCategory: string }, LibraryItem[]>(
    'product/getAppletsProductList',
    loading,
  ),

  getTavrDubbingInfo: get<{ id: Numeric }, DubbingTask>('tavrDubbing/info', loading),
  getTavrDubbing: get<TaskListQuery, { list: TaskSummary[] }>('tavrDubbing/list'),
  submitTavrDubbing: post<AnswerSheet, null>('tavrDubbing/saveAnswer'),

  getTavrIconicLiteracyInfo: get<{ id: Numeric }, NarrationTask>('tavrIconicLiteracy/info'),
  getTavrIconicLiteracy: get<TaskListQuery, { list: TaskSummary[] }>('tavrIconicLiteracy/list'),
  submitTavrIconicLiteracy: post<AnswerSheet, null>('tavrIconicLiteracy/saveAnswer'),

  getTavrLectureInfo: get<{ id: Numeric }, LectureTask>('tavrLecture/info'),
  getTavrLecture: get<TaskListQuery, { list: TaskSummary[] }>('tavrLecture/list'),
  submitTavrLecture: post<AnswerSheet, null>('tavrLecture/saveAnswer'),

  getReadList: get('tavrRead/list'),

  getTavrRecognitionLiteracyInfo: get<{ id: Numeric }, WordTask>('tavrRecognition/info'),
  getTavrRecognitionLiteracy: get<TaskListQuery, { list: TaskSummary[] }>('tavrRecognition/list'),
  submitSCFYLiteracy: post<AnswerSheet, null>('tavrRecognition/saveAnswer', loading),

  getStudentGradeClassList: get<Page, { list: SchoolClass[] }>('tavrTeacher/gradeList', loading),
  /** `gradeId` is the id of a class. */
  getStudentByGradeClass: get<Page & { gradeId: string }, { list: ClassPupil[] }>(
    'tavrTeacher/studentList',
    loading,
  ),

  snAndPhoneJoin: post<{ phone: string; sn: string }, null>('user/snAndPhoneJoin'),

  deleteUserAddress: post<{ id: Numeric }, null>('userAddress/deleteUserAddress', loading),
  getUserAddressList: get<{ page: number; limit: number }, AddressRecord[]>(
    'userAddress/getUserAddressList',
    loading,
  ),
  /** Adds an address, or changes the one with this `id`. */
  addUserAddress: post<AddressRecord, null>('userAddress/saveUserAddress', loading),

  appletsPlaceAnOrder: post('weChatPay/appletsPlaceAnOrder', loading),

  babyList: get<void, LibraryItem[]>('wordThesaurus/babyList', loading),
  wordFeedback: post<WordFeedback, null>('wordThesaurus/feedback'),
  findAllOtherZinPlanWordList: get<void, PartnerLibraries[]>('wordThesaurus/getOtherThesauruslIST', loading),
  getWordInfo: get<{ id: Numeric }, WordRecord>('wordThesaurus/getWordInfo', loading),
  languageOriginList: get<void, LibraryItem[]>('wordThesaurus/languageOriginList', loading),
  quavRatingListByFlag: get<{ codes: string }, LibraryItem[]>('wordThesaurus/listByFlag', loading),
  /** The word libraries for exams. */
  getWordNineList: get<void, LibraryItem[]>('wordThesaurus/nineList', loading),
  nineWordListByIdPage: get<LibraryWordsQuery, { spells: ListedWord[] }>(
    'wordThesaurus/nineWordList',
    loading,
  ),
  orlentInfoByIdPage: get<GroupWordsQuery, { spells: ListedWord[] }>(
    'wordThesaurus/orlentInfoByIdPage',
    loading,
  ),
  orlentInfoByPage: get<LibraryWordsQuery, { spells: ListedWord[] }>(
    'wordThesaurus/orlentInfoByPage',
    loading,
  ),
  primarySchoolList: get<void, LibraryItem[]>('wordThesaurus/primarySchoolList', loading),
  getQuavRatingListByFlag: get<{ code: string }, string[]>('wordThesaurus/ratingListByFlag', loading),
  /** `rating` selects ratings of a partner's library; empty for all. */
  wordCount: get<{ code: string; rating?: string[] }, WordCount>('wordThesaurus/wordCount', loading),

  checkExpire: get<void, PlanAccount>('zinPlan/checkExpire', loading),
  createZinplan: post<PlanRequest, { id: number }>('zinPlan/create'),
  delErrWOrdBySpell: post<{ id: Numeric }, null>('zinPlan/delErrWOrdBySpell', loading),
  deleteZinPlan: remove<{ id: Numeric }, null>('zinPlan/delete'),
  /** The word book: words not mastered ("0") or mastered ("1"). An empty flag, plan or text does not filter. */
  getErrorZinPlanWordList: get<
    Page & { master: '0' | '1'; productFlag: string; planId: Numeric; word: string },
    { list: BookWord[]; total: number }
  >('zinPlan/errWOrdlist', loading),
  /** Whether each day's words include words from the word book: true turns them OFF. */
  openErrorSwitch: post<{ errorWordSwitch: boolean; errorWordNum: string }, null>('zinPlan/errorSwitch'),
  getInvitedList: get<Page, { inviteInfo: InvitationRow[] }>('zinPlan/getPlanZinInvitedList', loading),
  /** Chooses words to review. With code 239, `msg` says why there are none. */
  getReviewErrWord: get<{ productFlag?: string; num: string; planId: Numeric }, BookWord[]>(
    'zinPlan/getReviewErrWord',
    loading,
  ),
  findAllZinPlanWordList: post<void, { orlent: PlanLibrary[]; morv: PlanLibrary[] }>('zinPlan/getWords'),
  getZinPlanBadgeSeries: get<{ badgeType: string }, SeriesBadge[]>('zinPlan/getZinPlanBadgeSeries', loading),
  getZinPlanLaddersList: get<LadderQuery, Ladder>('zinPlan/getZinPlanLaddersList', loading),
  getZinPlanLaddersManageList: get<{ laddersType: LadderKind; userId: number }, LadderPeriod[]>(
    'zinPlan/getZinPlanLaddersManageList',
    loading,
  ),
  getZinPlanPointsRecordList: get<
    Page,
    { points: number; toDayGetPoints: number; pointsRecord: PlanPointsRow[] }
  >('zinPlan/getZinPlanPointsRecordList', loading),
  getZinPlanUserBadgeList: get<void, PlanBadge[]>('zinPlan/getZinPlanUserBadgeList', loading),
  zinPlanInfo: get<{ id: Numeric }, PlanInfo>('zinPlan/info', loading),
  zinPlanList: get<void, PlanGroup[]>('zinPlan/list'),
  /**
   * The words of a day. With code 239, `msg` says why there are none. With code 242, the response names the previous
   * day, which the pupil has missed; this happens only once a day.
   */
  getZinPlanLogInfo: get<{ id: Numeric }, PlanDayWords>('zinPlan/logInfo', loading),
  /** All days of a month, or with `page` the finished ones, newest first. Code 5001: not ready, try again. */
  zinplanLogs: get<
    { id: Numeric; year?: Numeric; month?: Numeric; page?: number; limit?: number },
    PlanDay[]
  >('zinPlan/logs', loading),
  punchClockSubmit: post<Punch, null>('zinPlan/punchClock'),
  getPnchClockLog: post<{ id: string }, TestOutcome>('zinPlan/punchClockLog'),
  /** A test that is sent again with the same `testId` counts only once. */
  reviewErrWord: post<{ errorWordIds: Numeric[]; successWordIds: Numeric[]; testId?: string }, TestOutcome>(
    'zinPlan/reviewErrWord',
  ),
  unFavoriteItem: post<{ user_id: number; collect_id: Numeric; collectType: FavouriteKind }, null>(
    'zinPlan/unFavoriteItem',
    loading,
  ),
};
