import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';
import type { BookWord, WordRecord } from './word.ts';

/** A study plan over a word library, as far as the plan card shows it. */
export interface PlanSummary {
  /** Absent on the card that invites to create a first plan. */
  id?: number;
  name: string;
  /** An organiser's library has a `flag`, which makes the plan's class "orlent", and without it "plan". */
  wordThesaurus: { name: string; flag?: string };
  /** How many days the plan lasts, and on how many the user has signed in so far. */
  finishDays: number;
  clockDays: number;
  /** The last day of the plan is past, whether all days were learnt or not. */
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
  /** The server's date, such as 2027-01-02, where one plan was asked for: a device's own may be wrong. */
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

/** The words of a day. With code 242 there is only `zinPlanId`, and it names the day before, which was missed. */
export interface PlanDayWords {
  words: BookWord[];
  zinPlanId: Numeric;
  /** The answers of a day that was punched: a list of `PlanAnswer` as JSON text. */
  record?: string;
}

/** One answer of a spelling test. */
export interface PlanAnswer {
  wordId: Numeric;
  spell: string;
  /** The word's entry in the word book; only words that come from there have one. */
  id?: string;
  isErrorWord?: Flag;
  /** 0 is right! */
  isCorrect: Flag;
  /** Empty for a word that was skipped or came too late. */
  userSpell: string;
}

export type PlanType = 'clock' | 'review';

/** How the calendar opened a day: to look back, to learn, to make it up, or to learn after declining to make up. */
export type DayMode = 'review' | '' | 'fillCard' | 'conLearn';

/** A spelling test that can be gone on with. */
export interface PlanProgress {
  planWordListData: BookWord[];
  zinPlanLogId?: string;
  /** The last word that was answered, counted from 1. */
  zinPlanIndex: number;
  answerarray: PlanAnswer[];
  /** Tells one test from another, however often it is sent. Older ones have none. */
  testId?: string;
}

/** What a test comes to, as the server has worked it out. */
export interface TestOutcome {
  /** As it is shown: "80%". */
  correctRate: string;
  /** Points gained, and all that the pupil has. */
  pointsVariety: number;
  integral: number;
  /** A closing sentence. */
  msg: string;
  /** As they are shown: "2027年01月" and "31日". */
  yearAndMonth: string;
  day: string;
  /** Words learnt on this day. */
  learningWordCount: number;
  masterWord: string[];
  /** Only for a plan's day. */
  errorWord?: string[];
}

/** What the test leaves for its result page. */
export interface PlanResult {
  resultData: TestOutcome;
  /** Only for a plan's day. */
  dayId?: string;
  answerData: PlanAnswer[];
  zinPlanLogId?: string;
  planType: PlanType;
  planClass?: 'training';
}

/** Opens the list of a day's words and the word cards, which find the words themselves in `$globalData`. */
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

/** Other libraries; `label.dictName` is a badge of one character, `dictName` the English title. */
export interface PartnerLibraries {
  label: { dictLabel: string; dictName: string };
  dictName: string;
  value: { id: string; name: string; flag: string }[];
}

/** A library, or some ratings of one. */
export interface WordCount {
  id: string;
  spellCount: number;
  /** How many of them are core words. */
  kernelCount: number;
  name: string;
  imgUrl: string;
}

export interface PlanRequest {
  /** The `id` that came with the count of words. */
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
  /** A missed day is made up with a card. */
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
  /** The series that it belongs to. */
  badgeType: string;
  title: string;
  /** 1: the user has earned it. */
  isLight: Flag;
  /** The picture's address but for its end: "on.png" or "off.png". */
  imgUrl: string;
}

export interface SeriesBadge extends PlanBadge {
  badgeInfo: string;
  /** When it was earned, as it is shown; empty before. */
  createTime: string;
}

export interface PlanPointsRow {
  createTime: string;
  /** What the points were for. */
  pointsRecord: string;
  /** The change, as it is shown: "+12". */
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
  /** "4" punches altogether, "0" words mastered, "2" days with a punch; `name` is the label of the same. */
  orderType: '4' | '0' | '2';
  name: string;
  /** The week or month. */
  zinPlanLaddersManageId?: Numeric;
}

export interface LadderEntry {
  userPicUrl: string;
  username: string;
  provinceNameAndCityName: string;
  /** The value that was asked for. */
  param: number;
  gradeName: string;
  schoolName: string;
}

export interface Ladder {
  /** The address of the season's picture. */
  laddersName: string;
  rankingList: LadderEntry[];
  /** -1: not on the board. */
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
  /** 1: it has ended and its results are published. */
  isEnd: Flag;
}

/** How many words a pupil has met in training, and the share of them that he has mastered, in per cent. */
export interface MasteryCount {
  all: number;
  master: number;
  not_master: number;
  master_rate: number;
}

/** The kinds of favourites. */
export interface Favourites {
  word: WordRecord & { word: string };
  sentence: { id: string; content: string };
  article: { id: string; title: string };
}
export type FavouriteKind = keyof Favourites;
export type Favourite = Favourites[FavouriteKind];

export type FavouriteWord = { user_id: number } & ({ word_id: Numeric } | { wordId: Numeric });
