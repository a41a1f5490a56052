import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';
import type { BookWord, WordRecord } from './word.ts';

/** A study plan over a word library, as far as the plan card shows it. */
export interface PlanSummary {
  /** Missing on the card that invites the pupil to create a first plan. */
  id?: number;
  name: string;
  /** The organiser's libraries have a `flag`. With it the plan's class is "orlent", without it "plan". */
  wordThesaurus: { name: string; flag?: string };
  /** The length of the plan in days, and the number of days that the user has punched. */
  finishDays: number;
  clockDays: number;
  /** True after the last day of the plan, even if some days were not learned. */
  isOver?: boolean;
  allWordCount: number;
  /** Words mastered so far. */
  clockWordCount: number;
}

export interface PlanInfo extends PlanSummary {
  id: number;
  /** The cover. */
  imgUrl: string;
  /** Words for each day. */
  needClockWordCount: number;
  /** Make-up cards held. */
  cardNumber: number;
  /** The server's date, such as 2027-01-02, in the response for a single plan. The device's date may be wrong. */
  today?: string;
}

/** Plans come in groups, and within a group by month. */
export interface PlanGroup {
  mouthList: { time: string; list: PlanInfo[] }[];
}

/** "plan" shows pictures of words; "training" is the review of training words. */
export type PlanClass = 'orlent' | 'plan' | 'training';

/** 0: open, today or later; 1: punched; 2: missed; 3: made up with a card. */
export type DayState = 0 | 1 | 2 | 3;

export interface PlanDay {
  id: string;
  year: number;
  /** Counted from 1. */
  month: number;
  day: number;
  state: DayState;
  /** "2027-01-31" */
  planDate: string;
}

/** The words of a day. With code 242 there is only `zinPlanId`: the previous day, which the pupil has missed. */
export interface PlanDayWords {
  words: BookWord[];
  zinPlanId: Numeric;
  /** The answers of a punched day: a list of `PlanAnswer` as JSON text. */
  record?: string;
}

/** One answer of a spelling test. */
export interface PlanAnswer {
  wordId: Numeric;
  spell: string;
  /** The word's entry in the word book. Only words from the word book have one. */
  id?: string;
  isErrorWord?: Flag;
  /** 0 is right! */
  isCorrect: Flag;
  /** Empty when the pupil skipped the word or the time ran out. */
  userSpell: string;
}

export type PlanType = 'clock' | 'review';

/**
 * How the calendar opened a day: to look back, to learn, to make the day up, or to learn after the pupil declined to
 * make up a missed day.
 */
export type DayMode = 'review' | '' | 'fillCard' | 'conLearn';

/** The stored state of an unfinished spelling test. */
export interface PlanProgress {
  planWordListData: BookWord[];
  zinPlanLogId?: string;
  /** The number of the last answered word, from 1. */
  zinPlanIndex: number;
  answerarray: PlanAnswer[];
  /** Identifies the test when it is sent again. Tests that older versions of the app have stored have none. */
  testId?: string;
}

/** The result of a test, as the server has calculated it. */
export interface TestOutcome {
  /** A text for display, such as "80%". */
  correctRate: string;
  /** The points gained, and the pupil's total. */
  pointsVariety: number;
  integral: number;
  /** A closing sentence. */
  msg: string;
  /** Texts for display, such as "2027年01月" and "31日". */
  yearAndMonth: string;
  day: string;
  /** Words learnt on this day. */
  learningWordCount: number;
  masterWord: string[];
  /** Only for a plan's day. */
  errorWord?: string[];
}

/** The data that the test passes to its result page. */
export interface PlanResult {
  resultData: TestOutcome;
  /** Only for a plan's day. */
  dayId?: string;
  answerData: PlanAnswer[];
  zinPlanLogId?: string;
  planType: PlanType;
  planClass?: 'training';
}

/** The query data of the page with a day's words and of the word cards. The words themselves are in `$globalData`. */
export interface TransmitData {
  /** The word to show first: a `BookWord` as JSON text. */
  wordData: string;
  title: '打卡单词学习' | '打卡单词回顾' | '生词复习' | '单词详情';
  type: 'normal';
  zinPlanLogId?: Numeric;
  wordReview?: DayMode;
  dayId?: string;
  planClass?: PlanClass;
}

/** An organiser's library, as plans and word books offer it. */
export interface PlanLibrary {
  productName: string;
  productEngName: string;
  flag: string;
}

/** A group of other libraries. `label.dictName` is a badge of one character, `dictName` the English title. */
export interface PartnerLibraries {
  label: { dictLabel: string; dictName: string };
  dictName: string;
  value: { id: string; name: string; flag: string }[];
}

/** The number of words in a library or in some of its ratings. */
export interface WordCount {
  id: string;
  spellCount: number;
  /** The number of core words among them. */
  kernelCount: number;
  name: string;
  imgUrl: string;
}

export interface PlanRequest {
  /** The `id` from `WordCount`. */
  thesaurusId: string;
  name: string;
  needClockWordCount: number;
  imgUrl: string;
  wordSort: 'asc' | 'desc' | 'no';
  /** Empty for all ratings. */
  rating: string[];
  /** Core words only; left out for a partner's library. */
  kernel?: boolean;
  platform?: 'IOS';
}

export interface Punch {
  /** All answers in order: a list of `PlanAnswer` as JSON text. */
  record: string;
  /** The day. */
  id: string;
  errorWordIds: Numeric[];
  punchClockWordIds: Numeric[];
  /** True when a missed day is made up with a card. */
  replacement: boolean;
}

export interface PlanAccount {
  /** Points. */
  integral: number;
  /** Make-up cards held. */
  cardNumber: number;
  /** True while the daily words from the word book are OFF. */
  errorWordSwitch: boolean;
}

export interface PlanBadge {
  id: number;
  /** The badge's series. */
  badgeType: string;
  title: string;
  /** 1: the user has earned it. */
  isLight: Flag;
  /** The address of the picture without its end, which is "on.png" or "off.png". */
  imgUrl: string;
}

export interface SeriesBadge extends PlanBadge {
  badgeInfo: string;
  /** The time at which the badge was earned, as text for display; empty before that. */
  createTime: string;
}

export interface PlanPointsRow {
  createTime: string;
  /** The reason for the points. */
  pointsRecord: string;
  /** The change as text for display, such as "+12". */
  pointsVariety: string;
}

export interface InvitationRow {
  invitedTime: string;
  name: string;
  integral: number;
  /** "true" once the invitation has been accepted. */
  isInvited: 'true' | 'false';
}

/** "2" is the season, "1" a month, "0" a week. */
export type LadderKind = '2' | '1' | '0';

export interface LadderQuery {
  laddersType: LadderKind;
  /** "0" the whole country, "1" the user's region. */
  districtId: '0' | '1';
  /** The value to compare: "4" all punches, "0" mastered words, "2" days with a punch. `name` is its label. */
  orderType: '4' | '0' | '2';
  name: string;
  /** The week or month. */
  zinPlanLaddersManageId?: Numeric;
}

export interface LadderEntry {
  userPicUrl: string;
  username: string;
  provinceNameAndCityName: string;
  /** The value that the ladder compares. */
  param: number;
  gradeName: string;
  schoolName: string;
}

export interface Ladder {
  /** The address of the season's picture. */
  laddersName: string;
  rankingList: LadderEntry[];
  /** `rank` is -1 when the user is not on the board. */
  userRankData: LadderEntry & { rank: number };
}

/** A week or a month with a board of its own. */
export interface LadderPeriod {
  id: string;
  year: number;
  month?: number;
  week?: number;
  /** The days of the week. */
  timeTag?: string;
  /** "true": the user is on the board. */
  isOnLadders: 'true' | 'false';
  /** 1: the period is over and its results are published. */
  isEnd: Flag;
}

/** The number of words that a pupil has met in training, how many of them are mastered, and their share in per cent. */
export interface MasteryCount {
  all: number;
  master: number;
  not_master: number;
  master_rate: number;
}

/** The records of favourites by their kind. */
export interface Favourites {
  word: WordRecord & { word: string };
  sentence: { id: string; content: string };
  article: { id: string; title: string };
}
export type FavouriteKind = keyof Favourites;
export type Favourite = Favourites[FavouriteKind];

export type FavouriteWord = { user_id: number } & ({ word_id: Numeric } | { wordId: Numeric });
