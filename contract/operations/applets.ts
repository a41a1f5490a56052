import type { FeeProduct } from '../records/event.ts';
import type { DictItem } from '../records/home.ts';
import type { PlanGroup } from '../records/plan.ts';
import type { Numeric } from '../records/room.ts';
import { loading, rowsOf } from '../operation.ts';

// The organiser's server: word libraries, study plans, teacher lists, speech tasks, addresses.
const { get, post, remove } = rowsOf('appletsApi');

export const appletsOperations = {
  getSchoolList: get('common/getSchoolList', loading),
  getDictList: get<{ dictType: string }, DictItem[]>('common/getSysDictDataList', loading),
  getClassroomList: get('common/videoThesaurus/videos?code=Etymology_Course', loading),

  getSysDictDataList: get<{ dictType: string }, DictItem[]>('dict/getSysDictDataList', loading),

  reviewErrorZinPlanWord: get('entertainment/app/zinPlan/reviewErrorZinPlanWord', loading),

  /** A question about the word of a round; the answer holds "yes", "no" or "maybe". */
  chatOneRoundMatch: post<{ content: string; roomCode: Numeric; round: Numeric }, string>(
    'kimi/chatOneRoundMatch',
  ),
  /** Whether a text is an English word: an answer with "yes" in it, or another one. */
  checkWord: post<{ code: string }, { answer: string }[]>('kimi/checkWord', loading),

  getAppletsProduct: get<{ flag: string; activityType: number }, FeeProduct>(
    'product/getAppletsProduct',
    loading,
  ),
  getCikuList: get('product/getCikuList'),
  getAppletsProductList: get('product/getAppletsProductList', loading),

  getTavrDubbingInfo: get('tavrDubbing/info', loading),
  getTavrDubbing: get('tavrDubbing/list'),
  submitTavrDubbing: post('tavrDubbing/saveAnswer'),

  getTavrIconicLiteracyInfo: get('tavrIconicLiteracy/info'),
  getTavrIconicLiteracy: get('tavrIconicLiteracy/list'),
  submitTavrIconicLiteracy: post('tavrIconicLiteracy/saveAnswer'),

  getTavrLectureInfo: get('tavrLecture/info'),
  getTavrLecture: get('tavrLecture/list'),
  submitTavrLecture: post('tavrLecture/saveAnswer'),

  getReadList: get('tavrRead/list'),

  getTavrRecognitionLiteracyInfo: get('tavrRecognition/info'),
  getTavrRecognitionLiteracy: get('tavrRecognition/list'),
  submitSCFYLiteracy: post('tavrRecognition/saveAnswer', loading),

  getStudentGradeClassList: get('tavrTeacher/gradeList', loading),
  getStudentByGradeClass: get('tavrTeacher/studentList', loading),

  snAndPhoneJoin: post<{ phone: string; sn: string }, null>('user/snAndPhoneJoin'),

  deleteUserAddress: post('userAddress/deleteUserAddress', loading),
  getUserAddressList: get('userAddress/getUserAddressList', loading),
  addUserAddress: post('userAddress/saveUserAddress', loading),

  appletsPlaceAnOrder: post('weChatPay/appletsPlaceAnOrder', loading),

  babyList: get('wordThesaurus/babyList', loading),
  wordFeedback: post('wordThesaurus/feedback'),
  findAllOtherZinPlanWordList: get('wordThesaurus/getOtherThesauruslIST', loading),
  getWordInfo: get('wordThesaurus/getWordInfo', loading),
  languageOriginList: get('wordThesaurus/languageOriginList', loading),
  quavRatingListByFlag: get('wordThesaurus/listByFlag', loading),
  getWordNineList: get('wordThesaurus/nineList', loading),
  nineWordListByIdPage: get('wordThesaurus/nineWordList', loading),
  orlentInfoByIdPage: get('wordThesaurus/orlentInfoByIdPage', loading),
  orlentInfoByPage: get('wordThesaurus/orlentInfoByPage', loading),
  primarySchoolList: get('wordThesaurus/primarySchoolList', loading),
  getQuavRatingListByFlag: get('wordThesaurus/ratingListByFlag', loading),
  wordCount: get('wordThesaurus/wordCount', loading),

  checkExpire: get('zinPlan/checkExpire', loading),
  createZinplan: post('zinPlan/create'),
  delErrWOrdBySpell: post('zinPlan/delErrWOrdBySpell', loading),
  deleteZinPlan: remove('zinPlan/delete'),
  getErrorZinPlanWordList: get('zinPlan/errWOrdlist', loading),
  openErrorSwitch: post('zinPlan/errorSwitch'),
  getInvitedList: get('zinPlan/getPlanZinInvitedList', loading),
  getReviewErrWord: get('zinPlan/getReviewErrWord', loading),
  findAllZinPlanWordList: post('zinPlan/getWords'),
  getZinPlanBadgeSeries: get('zinPlan/getZinPlanBadgeSeries', loading),
  getZinPlanLaddersList: get('zinPlan/getZinPlanLaddersList', loading),
  getZinPlanLaddersManageList: get('zinPlan/getZinPlanLaddersManageList', loading),
  getZinPlanPointsRecordList: get('zinPlan/getZinPlanPointsRecordList', loading),
  getZinPlanUserBadgeList: get('zinPlan/getZinPlanUserBadgeList', loading),
  zinPlanInfo: get('zinPlan/info', loading),
  zinPlanList: get<void, PlanGroup[]>('zinPlan/list'),
  getZinPlanLogInfo: get('zinPlan/logInfo', loading),
  zinplanLogs: get('zinPlan/logs', loading),
  punchClockSubmit: post('zinPlan/punchClock'),
  getPnchClockLog: post('zinPlan/punchClockLog'),
  reviewErrWord: post('zinPlan/reviewErrWord'),
  unFavoriteItem: post('zinPlan/unFavoriteItem', loading),
};
