/*
 * Describes the requests that go to the server with the role `appApi`, as data without logic.
 * `get` and `post` stamp each row with that role and its verb, and the row adds a path and perhaps
 * the loading flag. The type arguments leave no trace at run time; they serve the signatures that
 * callers and handlers derive by operation name through contract/index.ts. A changed type argument
 * therefore changes what both sides must satisfy, while a changed path or verb is noticed by no
 * type check.
 */
import type { BaseTypes, PupilAccount } from '../records/account.ts';
import type { TestTypeInfo, VoiceTalkReply, WritingReport, WritingTest } from '../records/assessment.ts';
import type { CodeLoginRequest } from '../records/codes.ts';
import type { GameInfo } from '../records/game.ts';
import type { AppUpdateInfo, BannerItem } from '../records/home.ts';
import type { OrderRecord, OrderRequest, PaymentState, Prepayment } from '../records/order.ts';
import type {
  GameConfig,
  GameRuleInfo,
  LeaderboardEntry,
  LeaderboardRequest,
  LetterInfo,
  LevelGroup,
  MatchingHallInfo,
  Numeric,
  RankFilterInfo,
  RoomAnswerItem,
  RoomEntry,
  RoomPlan,
  RoomQuery,
  RoomRankEntry,
  RoomRequest,
} from '../records/room.ts';
import type {
  ConfigInfo,
  FacePhoto,
  FaceTicket,
  Flag,
  LoginReply,
  LoginRequest,
  QuestionnaireAnswers,
  UserInfo,
} from '../records/user.ts';
import type { BestPlayer, GroupInfo } from '../rooms.ts';
import { loading, rowsOf } from '../operation.ts';

// The maker's app server: login, user, rooms, games, rankings, configuration, orders.
const { get, post } = rowsOf('appApi');

/**
 * Shared by `getGameConfigInfo` and `getUserGameRuleReadInfo`, so a new required field here binds
 * the callers of both. `getGameConfigInfoAI` in the esports table writes the same two fields out
 * for itself and does not follow a change made here. `game_mode` is a plain string: the compiler
 * does not check it against `GameMode`.
 */
interface GameQuery {
  game_id: Numeric;
  game_mode: string;
}

/**
 * The filter that `getRoomList` and `getInitSystemRoom` have in common. Only `getRoomList` adds a
 * `RoomPage`, and so returns rows; `getInitSystemRoom` takes no page, and its result is the
 * `count` beside a `data` of null. Paging fields therefore belong in `RoomPage`, not here.
 */
interface RoomSearch {
  /**
   * No game id is sent with a search, so this text has to name the game as well as the mode, as
   * '拼词竞技|联机模式' does: the game's Chinese name comes before the bar.
   */
  game_mode: string;
  /** A room number; empty for all rooms. */
  keyword: string;
  /**
   * A literal type: a request without the field, or with another number, does not compile.
   */
  test: 1;
}

/** Pages are counted from 1. The letter chain game's room list has other names for these fields. */
type RoomPage = { page: number; limit: number } | { pageNo: number; pageSize: number };

/**
 * A request type of `void` means that the caller passes no data, and a reply type of `null` that
 * the outcome lies in `code` and `msg` alone. The third type argument names members beside `data`:
 * `getRankDetail` can return `ok_count` there. Its `data` is a union, so callers must tell answer
 * rows from ranking rows before they read them. `ajax_save_mp3` and `saveMp3Info` share one path
 * and differ in whether `test_user_id` is required, so a change to that endpoint concerns both
 * rows.
 */
export const appOperations = {
  contentToMp3: get<{ content: string }, VoiceTalkReply>('alvoice/fn_content_to_mp3'),
  getWordVoice: post<{ content: string }, { url: string }>('alvoice/fn_get_word_voice_nologin', loading),

  getBigRankList: post<LeaderboardRequest, LeaderboardEntry[]>('bigrank/ajax_list'),
  getRankSearchTypeInfo: get<void, RankFilterInfo>('bigrank/get_search_type_info', loading),

  checkFaceLogin: post<{ phone: string }, null>('common/ajax_face_login_is_able'),
  appLogin: post<LoginRequest, LoginReply>('common/ajax_login', loading),
  qrcodeLogin: post<CodeLoginRequest, LoginReply>('common/ajax_qrcode_login'),
  sendSmsCode: post<{ phone: string }, null>('common/get_phone_code', loading),

  getConfigInfo: get<void, ConfigInfo>('config/ajax_info', loading),
  getUpdateAppInfo: get<void, AppUpdateInfo>('config/ajax_update_app_info', loading),

  ajaxCreateGameOrder: post<OrderRequest, Prepayment & { payment_no: string }>(
    'easywechat/ajax_create_order',
    loading,
  ),
  unlockCodeProduct: post<{ ticket_no: string; invite_no: string }, null>(
    'easywechat/ajax_create_order_by_ticket',
    loading,
  ),

  getBanner: post<void, BannerItem[]>('focus/ajax_list'),

  getGameConfigInfo: get<GameQuery, GameConfig>('game/ajax_game_config_info', loading),
  getGameRules: get<{ id: Numeric; device_type: string }, GameRuleInfo>('game/ajax_game_info', loading),
  getGameList: get<void, GameInfo[]>('game/ajax_list', loading),

  checkBeforeEnterRoom: post<{ group_id: Numeric; pwd?: string }, GroupInfo>(
    'group/ajax_check_before_enter_room',
  ),
  createRoom: post<RoomRequest, GroupInfo>('group/ajax_create_room', loading),
  getGroupInfo: get<RoomQuery, GroupInfo>('group/ajax_group_info', loading),
  getGroupValidStatus: get<{ group_id: Numeric }, Flag>('group/ajax_group_valid_status'),
  getRoomList: get<RoomSearch & RoomPage, RoomEntry[]>('group/ajax_list', loading),
  /** Refused with code 500 until the match is over. */
  getMatchStatusInfo: get<{ group_id: Numeric }, null, { _best_user_info?: BestPlayer }>(
    'group/ajax_match_status_info',
    loading,
  ),
  getPipeiInfo: post<{ game_id: Numeric; type_id: Numeric }, MatchingHallInfo>(
    'group/ajax_pipei_group_info',
    loading,
  ),
  getPipeiRoomList: get('group/ajax_pipei_list', loading),
  getPlanList: get<{ page: number; limit: number; gameFlag: string }, RoomPlan[]>(
    'group/ajax_plan_list',
    loading,
  ),
  getInitSystemRoom: get<RoomSearch, null, { count: number }>('group/ajax_system_room_list'),
  getUserGameRuleReadInfo: get<GameQuery, boolean>('group/ajax_user_game_rule_read_info', loading),

  getLetterInfo: get<void, LetterInfo>('letter/ajax_list', loading),

  /** `order_status` is an order state as text; without it, the list has all orders. */
  getOrderList: post<{ page: number; limit: number; order_status?: string }, OrderRecord[]>(
    'order/ajax_list',
    loading,
  ),

  tavrPaymentStatus: get<{ payment_no: string; sync: 1 }, { status: PaymentState }>(
    'payment/app/status',
    loading,
  ),
  /** Starts the payment of an order that was placed earlier. */
  tavrAppPrepay: post<{ payment_no: string }, Prepayment>('payment/wechat/app/prepay', loading),

  getRankList: get<RoomQuery, RoomRankEntry[]>('rank/ajax_list', loading),
  getRankDetail: get<RoomQuery, RoomAnswerItem[] | RoomRankEntry[], { ok_count?: number }>(
    'rank/ajax_rank_detail',
    loading,
  ),

  submitEng: post<{ test_user_id: Numeric; mine_title: string; mine_content: string }, null>(
    'test/ajax_article_evaluation_info',
  ),
  ajax_test_card_record_info: post<{ test_card_id: Numeric }, WritingReport[]>(
    'test/ajax_test_card_record_info',
  ),
  ajax_test_list: post<{ type_id: Numeric; grade_id: Numeric }, WritingTest>('test/ajax_test_list', loading),
  getTestTypeList: get<void, TestTypeInfo[]>('test/ajax_type_list', loading),

  getTypeList: get<{ pid: number }, LevelGroup[]>('type/ajax_list', loading),
  getTypeListHy: get<{ pid: number }, LevelGroup[]>('type/ajax_type_list', loading),

  getbaseTypeInfo: post<void, BaseTypes>('user/ajax_base_type_info'),
  faceLogin: post<FacePhoto & { phone: string }, FaceTicket>('user/ajax_check_avatar'),
  ajax_edit_user_password: get<{ newPassword: string }, null>('user/ajax_edit_user_password', loading),
  saveAvatarInfo: post<FacePhoto & { user_id: number }, null>('user/ajax_save_avatar'),
  /** Stores a recording (the Base64 text of an MP3), perhaps for an answer sheet, and returns its address. */
  ajax_save_mp3: post<{ base64: string; test_user_id?: Numeric }, string>('user/ajax_save_mp3'),
  saveMp3Info: post<{ base64: string; test_user_id: Numeric }, string>('user/ajax_save_mp3'),
  saveUserInfo: post<Partial<UserInfo> | QuestionnaireAnswers, null>('user/ajax_save_user_info'),
  updateJoinRank: post('user/ajax_update_join_rank'),
  getUserInfo: post<void, UserInfo>('user/ajax_user_info'),
  /** For teachers, who can look up only their own pupils. Refused with code 402 otherwise. */
  getUserInfoByPhone: post<{ phone: string }, PupilAccount>('user/ajax_userinfo_by_phone', loading),

  wechatLogin: post('wechat/login', loading),
};
