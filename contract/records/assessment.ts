import type { Numeric } from './room.ts';

/** The kinds of the oral assessment: narration, word, dubbing, topic, composition, and reading an article. */
export type AssessmentKind = 'stxs' | 'scfy' | 'cjpy' | 'htsk' | 'yyxz' | 'wzyd';

/** The tests whose answers are spoken, and that come as a list of tasks. */
export type SpokenKind = Exclude<AssessmentKind, 'yyxz' | 'wzyd'>;

export interface TestTypeInfo {
  id: number;
  title: string;
  alias: AssessmentKind;
  /** The English title. */
  content: string;
  /** "in" for a test in internal trial. */
  test_type: 'in' | 'public';
  /** 1: open to pupils. */
  status: number;
}

export interface TaskListQuery {
  pageNum: number;
  pageSize: number;
  title?: string;
}

export interface TaskSummary {
  id: number;
  title: string;
  /** 1: the pupil has submitted the answers. */
  finishStatus: number;
  expireStatus: boolean;
  nearExpire: boolean;
  /** The date and time at which the task is due. */
  finishTime: string;
}

/** Marks for free speech, each from 0 to 100: pronunciation, content, grammar and fluency. */
export interface OpenMarks {
  pron: number;
  cnt: number;
  grammar: number;
  flu: number;
}

export interface SoundMark {
  char: string;
  score: number;
}

interface AnyRequest {
  rank: 100;
  attachAudioUrl: 1;
  userId: string;
}
export interface OpenRequest extends AnyRequest {
  coreType: 'en.prtl.exam';
  precision: 1;
  keyWords: string[];
  refText: { lm: { text: string }[] };
  result: { details: { use_inherit_rank: 1 } };
}
export interface WordRequest extends AnyRequest {
  coreType: 'en.word.score';
  voiced: 0;
  refText: string;
}
export type EvaluationRequest = OpenRequest | WordRequest;

/** The frame with which the app opens the evaluation of a take. Then come the start frame and the sound in bytes. */
export interface EvaluationAuthMessage {
  app: { applicationId: string; sig: string; alg: 'sha256'; timestamp: string; userId: string };
}
export interface EvaluationStartMessage {
  tokenId: string;
  request: EvaluationRequest;
  audio: { sampleBytes: 2; channel: 1; sampleRate: '16000'; audioType: 'mp3' };
}
export interface EvaluationStopMessage {
  cmd: 'stop';
}

/** The service's evaluation of a take. Without `result`, the service could not judge the take. */
export interface EvaluationResult {
  request?: EvaluationRequest;
  result?: {
    overall: number;
    details: { multi_dim: OpenMarks } | { phone: SoundMark[] }[];
    /** The recognised words. */
    text?: string;
  };
  error?: string;
  /** Added by the app: the recognised text, which the pupil sees as his answer. */
  userAnswer?: string;
}

/** An answer as the app submits it. */
export interface SentAnswer {
  /** An `EvaluationResult` as JSON text. The reading item sends it as `answer`. */
  evaluating?: string;
  answer?: string;
  /** The stored address of the take. */
  answerRadio: string;
  totalScore?: number;
  questionId?: Numeric;
  note?: string;
}
export interface AnswerSheet {
  missionId: Numeric;
  note?: string;
  userAnswers: SentAnswer[];
}

/** An answer as the server has stored it. */
export interface MissionAnswer {
  evaluating: string;
  answerRadio: string;
  totalScore: number;
  /** JSON text with the `topic` of the task. */
  missionInfo: string;
  /** JSON text of a `DubbingQuestion`. */
  questionInfo?: string;
  questionId?: Numeric;
}

interface AnyTask {
  id: number;
  title: string;
  /** Missing until the pupil has answered. */
  tavrMissionAnswers?: MissionAnswer[];
}
export interface NarrationTask extends AnyTask {
  topic: string;
  pictureUrl: string;
  /** Joined by ",". */
  keyword: string;
  /** The reference answer. */
  note: string;
}
export interface LectureTask extends AnyTask {
  topic: string;
  keyword: string;
  answer: string;
}
export interface DubbingQuestion {
  id: number;
  question: string;
  answer: string;
  keyword: string;
}
export interface DubbingTask extends AnyTask {
  topic: string;
  questions: DubbingQuestion[];
}
export interface WordTask extends AnyTask {
  words: { id: number; spell: string }[];
}

export interface WritingTestItem {
  name: string;
  en_name: string;
  /** The topic, which is also the initial title of the pupil's composition. */
  content: string;
  img?: string;
  /** The id of the pupil's answer sheet for this item. */
  test_user_id: number;
  test_info: { keywords_list: string[]; answers_list: { text: string }[] };
}
export interface WritingTest {
  test_card_info: { id: number };
  test_list: WritingTestItem[];
}

export interface WritingScore {
  title: string;
  enTitle: string;
  /** From 0 to 1. */
  score: number;
  description: string;
  evaluate: string;
}
export interface WritingReport {
  content: { score_list: WritingScore[] };
  test_info: Pick<WritingTestItem, 'name' | 'en_name' | 'content' | 'img'>;
  test_user_info: { mine_title: string; mine_content: string };
}

/** The talk partner's answer as text, and the address of its clip. */
export interface VoiceTalkReply {
  content?: string;
  url?: string;
}
