import { gamePaths } from './games.ts';

/**
 * The paths of all pages, in the order of the registry. Banners, codes and other pages refer to a page by "/" and its
 * path. The app uses only the type: it builds its registry from the features' routes.
 */
export const pagePaths = [
  'pages/tabbar/home/index',
  'pages/tabbar/home/preIndex',
  'pages/tabbar/home/search',
  'pages/tabbar/home/autoLoginView',
  'pages/tabbar/home/darlWeb',
  'pages/tabbar/home/bannerBox',

  'pages/tabbar/classroom/index',
  'pages/tabbar/classroom/play',
  'pages/tabbar/classroom/trainIndex',
  'pages/tabbar/classroom/courseWeb',
  'pages/tabbar/classroom/trainIndexTwo',

  'pages/tabbar/userCenter/index',
  'pages/tabbar/userCenter/userInfo',
  'pages/tabbar/userCenter/privacyPolicy',
  'pages/tabbar/userCenter/userAgreement',
  'pages/tabbar/userCenter/licenseInformation',
  'pages/tabbar/userCenter/baiduface',
  'pages/tabbar/userCenter/championshipList',
  'pages/tabbar/userCenter/feedback',
  'pages/tabbar/userCenter/logOff',
  'pages/tabbar/userCenter/evaluationResult',
  'pages/tabbar/userCenter/setting',
  'pages/tabbar/userCenter/facialCollection',
  'pages/tabbar/userCenter/passWordSet',

  'pages/tabbar/userCenter/level/level',

  'pages/tabbar/userCenter/teacher/classList',
  'pages/tabbar/userCenter/teacher/studentList',

  'pages/tabbar/userCenter/orders/orders',
  'pages/tabbar/userCenter/orders/orderDetail',

  'pages/tabbar/userCenter/dressUp/dressUp',

  'pages/tabbar/userCenter/address/index',
  'pages/tabbar/userCenter/address/addressDetail',

  'pages/login/login',

  'pages/guide_info/guide_info',

  'pages/payment/payment-confirm',

  'pages/myTrajectory/training-track',
  'pages/myTrajectory/training-result1',
  'pages/myTrajectory/training-result2',
  'pages/myTrajectory/training-result3',

  'pages/games/index',
  'pages/games/rankList',
  'pages/games/game_equipment_test',
  'pages/games/game_rules',

  'pages/games/createdRoom/createdRoom1',

  ...gamePaths,
  'pages/games/jspc/game_jspc_exercise_result',

  'pages/esports/integralaMenu',
  'pages/esports/integrala_game1',
  'pages/esports/integrala_index',
  'pages/esports/integrala_game_point',
  'pages/esports/integrala_game_info_list',
  'pages/esports/integrala_grand_game_list',
  'pages/esports/integrala_school_game_list',
  'pages/esports/integrala_game_exam',
  'pages/esports/integrala_game_exam_info',
  'pages/esports/integrala_game_exam_info_school',
  'pages/esports/integrala_game_ranking',
  'pages/esports/integrala_game_level',
  'pages/esports/integrala_game_level_school',
  'pages/esports/integrala_game_detail',
  'pages/esports/integrala_game_detail_school',
  'pages/esports/select_city',
  'pages/esports/integrala_game_result',
  'pages/esports/integrala_game_result_school',

  'pages/esports/promotion/integrala_game_list_1',
  'pages/esports/promotion/integrala_game_list_1_school',
  'pages/esports/promotion/integrala_game_list_2',

  'pages/esports/integrala_games/integrala_jspc',
  'pages/esports/integrala_games/integrala_jggpc',
  'pages/esports/integrala_games/integrala_hysc',
  'pages/esports/integrala_games/integrala_cytz',
  'pages/esports/integrala_games/integrala_xspc',
  'pages/esports/integrala_games/integrala_pcjj',
  'pages/esports/integrala_games/integrala_ryjfs',
  'pages/esports/integrala_games/integrala_wzbzbs',
  'pages/esports/integrala_games/integrala_wzbzbs_school',
  'pages/esports/integrala_games/ryjfs-result',

  'pages/esports/integrala_games/final/beforeEnter',
  'pages/esports/integrala_games/final/beforeEnterSchool',
  'pages/esports/integrala_games/final/finalGame',

  'pages/esports/ai_games/create_room',
  'pages/esports/ai_games/ai_game_detail_1',
  'pages/esports/ai_games/ai_game_result_1',
  'pages/esports/ai_games/ai_game53_result',
  'pages/esports/ai_games/ai_game_jspc_detail',
  'pages/esports/ai_games/ai_game_cytz_detail',
  'pages/esports/ai_games/ai_game_xspc_detail',
  'pages/esports/ai_games/ai_game_hysc_detail',
  'pages/esports/ai_games/ai_game_jggpc_detail',

  'pages/resurrection/resurrection',
  'pages/resurrection/phase1',
  'pages/resurrection/phase2',
  'pages/resurrection/score-phase1',
  'pages/resurrection/score-phase2',

  'pages/train/element/elementTrain',
  'pages/train/element/elementTrainLevel',
  'pages/train/element/elementTrainSettlement',
  'pages/train/element/answerSheet',
  'pages/train/element/trackSheet',
  'pages/train/element/nineWordList',
  'pages/train/element/elementTrainRecord',
  'pages/train/element/lexWordDetails',
  'pages/train/element/elementTrainMatch',

  'pages/reviewTrain/elementTrainMatch',
  'pages/reviewTrain/elementTrainSettlement',
  'pages/reviewTrain/answerSheet',
  'pages/reviewTrain/elementTrainLevel',

  'pages/train/high/highTrain',
  'pages/train/high/highTrainLevel',

  'pages/train/junior/juniorTrain',
  'pages/train/junior/juniorTrainLevel',

  'pages/dome2/leaveList',
  'pages/dome2/cikuList',
  'pages/dome2/coursePackage',
  'pages/dome2/levelListNew',
  'pages/dome2/l8_dome',
  'pages/dome2/rootList',
  'pages/dome2/rootExplain',
  'pages/dome2/rootPractice',
  'pages/dome2/rootLearn',
  'pages/dome2/wordDetail',
  'pages/dome2/wordTrain',
  'pages/dome2/unitTest',
  'pages/dome2/levelList',
  'pages/dome2/historyList',
  'pages/dome2/schoolBookList',
  'pages/dome2/unitList',

  'pages/dome2/vocabularyTraining/index',
  'pages/dome2/vocabularyTraining/vocabularyDetail',
  'pages/dome2/vocabularyTraining/vocabularyDetailTrain',
  'pages/dome2/vocabularyTraining/trainList',
  'pages/dome2/vocabularyTraining/trainListFirst',
  'pages/dome2/vocabularyTraining/taskList',
  'pages/dome2/vocabularyTraining/vocabularyList',
  'pages/dome2/vocabularyTraining/vocabularyExpand',

  'pages/dome2/esportWordTraining/esportDome',
  'pages/dome2/esportWordTraining/esportHome',
  'pages/dome2/esportWordTraining/esportIndex',

  'pages/planZin/planZinHome',
  'pages/planZin/createdPlanZin',
  'pages/planZin/wordClockSignInCalendar',
  'pages/planZin/wordClockDetailContentView',
  'pages/planZin/wordClockTrainDetailContentView',
  'pages/planZin/workClickLearnWordsList',
  'pages/planZin/wordClockPreliminaryGame',
  'pages/planZin/wordClockAnwsereEndResult',
  'pages/planZin/wordClockNewWordsPad',
  'pages/planZin/wordClockCollectionsBook',
  'pages/planZin/workClickUserMySelfView',
  'pages/planZin/workClickBadgeDetailsView',
  'pages/planZin/workClickIntegraldetailsView',
  'pages/planZin/wordClickInvitedRecordList',
  'pages/planZin/wordClickResultWordList',
  'pages/planZin/wordClickListofNationalLadderViews',
  'pages/planZin/wordClockTrainNewWordsPad',
  'pages/planZin/wordClockTrainWordList',
  'pages/planZin/wordClickThesaurusGroupList',

  'pages/lexicon/lexiconIndex',
  'pages/lexicon/lexIconHome',
  'pages/lexicon/lexWordList',
  'pages/lexicon/lexWordDetails',
  'pages/lexicon/lexFeedback',
  'pages/lexicon/lexiconList',
  'pages/lexicon/nineWordList',
  'pages/lexicon/vocabulary_index',
  'pages/lexicon/vocabulary_index_plan',
  'pages/lexicon/lexiconList_nine',
  'pages/lexicon/babyLexIcon',
  'pages/lexicon/babyVocabularyMapDetail',
  'pages/lexicon/wordCategoryList',
  'pages/lexicon/thesaurusPrimaryGroupList',

  'pages/zinmaster/oralAssessment',
  'pages/zinmaster/oralAssessment_socket',
  'pages/zinmaster/oralAssessment_detail',
  'pages/zinmaster/oralAssessment_writing',
  'pages/zinmaster/oralAssessment_wzyd',
  'pages/zinmaster/masterRoomList',
  'pages/zinmaster/oralAssessment_pronu',
  'pages/zinmaster/oralAssessment_cjpy',
  'pages/zinmaster/oralAssessment_htsk',

  'pages/zinmaster/report/report_stxs',
  'pages/zinmaster/report/report_htsk',
  'pages/zinmaster/report/report_cjpy',
  'pages/zinmaster/report/report_yyxz',
  'pages/zinmaster/report/report_scfy',

  'pages/zinread/index',
  'pages/zinread/list',
  'pages/zinread/item',

  'pages/zintalk/index',

  'pages/index/index',
  'pages/index/game',

  'pages/game_round_1/start',
  'pages/game_round_1/game',

  'pages/index/txvoice',

  'pages/component/demo/demo',

  'pages/games/sentenceRecognizer/sentenceRecognizer',

  'pages/txasr/page-head',

  'pages/keybpardTest',

  'pages/demo/demo',
] as const;

export type PagePath = `/${(typeof pagePaths)[number]}`;
