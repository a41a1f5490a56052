import type { ApiResponse } from '@contract/index.ts';
import type {
  AnswerSheet,
  DubbingTask,
  EvaluationRequest,
  EvaluationResult,
  LectureTask,
  MissionAnswer,
  NarrationTask,
  SentAnswer,
  SpokenKind,
  WordTask,
} from '@contract/records/assessment.ts';
import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { $config } from '@/core/settings.ts';
import type { TakeRules } from '../take/useTakes.ts';

/** One question of a test. */
export interface Question {
  id: Numeric;
  picture?: string;
  /** The instructions, one entry per line. */
  card?: string[];
  /** A heading for `text`. */
  label?: string;
  text: string;
  request: EvaluationRequest;
}

/** A scored answer to a question. */
interface Said {
  question: Question;
  verdict: EvaluationResult;
  address: string;
}

interface AnyTask {
  tavrMissionAnswers?: MissionAnswer[];
}

/** The differences between the tests. */
export interface SpokenTest<Task extends AnyTask = AnyTask> {
  title: string;
  load: (id: string) => Promise<ApiResponse<Task>>;
  questions: (task: Task) => Question[];
  /** A finished test cannot be repeated: the page only offers its report. */
  isFinal?: boolean;
  takes: TakeRules;
  /** "Answer Again" starts a new recording at once. */
  againAtOnce?: boolean;
  /** The record button stays visible beside a score. */
  keepsRecordButton?: boolean;
  /** The next question follows at once after a score, without a reaction of the mascot. */
  goesOn?: boolean;
  /** The pupil can play the recording before the next question. */
  replays?: boolean;
  /** The picture fills its frame, and its edges are cut off. */
  isCropped?: boolean;
  answer: (said: Said) => SentAnswer;
  /** A note that is sent with the answers. */
  note?: string;
  submit: (sheet: AnswerSheet) => Promise<ApiResponse<null>>;
  /** The label of the button after the last question. */
  last: '提交结果' | '结束';
}

const open = (keyword: string, answer: string): EvaluationRequest => ({
  coreType: 'en.prtl.exam',
  rank: 100,
  precision: 1,
  attachAudioUrl: 1,
  keyWords: keyword.split(','),
  refText: { lm: [{ text: answer }] },
  userId: $config.evaluation.user,
  result: { details: { use_inherit_rank: 1 } },
});

const scored = ({ verdict, address }: Said): SentAnswer => ({
  evaluating: JSON.stringify(verdict),
  answerRadio: address,
  totalScore: verdict.result!.overall,
});

/** Each test has its own type of task. The page uses them all in the same way, so the type is dropped here. */
const row = <Task extends AnyTask>(test: SpokenTest<Task>) => test as unknown as SpokenTest;

const narration: SpokenTest<NarrationTask> = {
  title: '识图叙事',
  load: (id) => $http.getTavrIconicLiteracyInfo({ id }),
  questions: ({ id, topic, pictureUrl, keyword, note }) => [
    { id, picture: pictureUrl, text: topic, request: open(keyword, note) },
  ],
  isFinal: true,
  takes: { wait: 'covered', tellsAll: true },
  againAtOnce: true,
  answer: scored,
  note: '识图叙事',
  submit: (sheet) => $http.submitTavrIconicLiteracy(sheet),
  last: '提交结果',
};

const reading: SpokenTest<NarrationTask> = {
  ...narration,
  questions: (task) =>
    narration.questions(task).map((question) => ({
      ...question,
      text:
        '请根据图中呈现的内容，在60S内用英语进行图片描述。\n' +
        'Please describe the content of the picture on the right in English within 60 seconds.',
    })),
  takes: { wait: 'free' },
  againAtOnce: false,
  isCropped: true,
  answer: ({ verdict, address }) => ({ answer: JSON.stringify(verdict), answerRadio: address }),
  note: undefined,
  last: '结束',
};

const pronunciation: SpokenTest<WordTask> = {
  title: '识词发音',
  load: (id) => $http.getTavrRecognitionLiteracyInfo({ id }),
  questions: ({ words }) =>
    words.map(({ id, spell }) => ({
      id,
      card: [
        '请根据下方显示的单词内容，给出该单词发音。',
        'Please give the pronunciation of the word according to its content',
      ],
      label: '单词信息（Word）:',
      text: spell,
      request: {
        coreType: 'en.word.score',
        rank: 100,
        voiced: 0,
        attachAudioUrl: 1,
        refText: spell,
        userId: $config.evaluation.user,
      },
    })),
  isFinal: true,
  takes: { wait: 'told' },
  goesOn: true,
  answer: (said) => ({ note: '识词发音', ...scored(said), questionId: said.question.id }),
  note: '识词发音',
  submit: (sheet) => $http.submitSCFYLiteracy(sheet),
  last: '提交结果',
};

const lecture: SpokenTest<LectureTask> = {
  title: '话题思考',
  load: (id) => $http.getTavrLectureInfo({ id }),
  questions: ({ id, topic, keyword, answer }) => [
    {
      id,
      card: [
        '请根据下面内容及关键词，进行话题内容演讲',
        'Please give your speech according to the following content and key words',
        `话题内容：${topic}`,
      ],
      label: '关键词（main points）:',
      text: keyword,
      request: open(keyword, answer),
    },
  ],
  takes: { wait: 'told', showsText: true },
  keepsRecordButton: true,
  answer: scored,
  submit: (sheet) => $http.submitTavrLecture(sheet),
  last: '提交结果',
};

const dubbing: SpokenTest<DubbingTask> = {
  title: '场景配音',
  load: (id) => $http.getTavrDubbingInfo({ id }),
  questions: ({ topic, questions }) =>
    questions.map(({ id, question, answer, keyword }) => ({
      id,
      card: ['请根据下面内容，进行配音', 'Please dub based on the following content', topic],
      text: `问: ${question}`,
      request: open(keyword, answer),
    })),
  takes: { wait: 'told' },
  replays: true,
  answer: (said) => ({ ...scored(said), questionId: said.question.id }),
  note: '场景配音',
  submit: (sheet) => $http.submitTavrDubbing(sheet),
  last: '结束',
};

/** `reading` has the same questions as `stxs`, on a page of its own. */
export type TestKind = SpokenKind | 'reading';

export const tests: Record<TestKind, SpokenTest> = {
  stxs: row(narration),
  reading: row(reading),
  scfy: row(pronunciation),
  htsk: row(lecture),
  cjpy: row(dubbing),
};

/** The mascot's reaction to a score; undefined for a score outside 0 to 100. */
export function moodOf(score: number) {
  const moods = ['ku', 'fanu', 'keai', 'bixin', 'jubei'];
  return score > -1 && score < 101
    ? `donghua_${moods[Math.min(4, Math.max(0, Math.floor(score / 20)))]}`
    : undefined;
}
