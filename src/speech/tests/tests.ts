import type { ApiResponse } from '@contract/index.ts';
import type { PagePath } from '@contract/pages.ts';
import type {
  AnswerSheet,
  EvaluationRequest,
  EvaluationResult,
  MissionAnswer,
  NarrationTask,
  SentAnswer,
} from '@contract/records/assessment.ts';
import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { $config } from '@/core/settings.ts';
import type { TakeRules } from '../take/useTakes.ts';

/** One thing to be said, and what the pupil sees of it. */
export interface Question {
  id: Numeric;
  picture?: string;
  /** What he is asked to do, on a card: the first line leads. */
  card?: string[];
  /** What he speaks about, line by line. */
  bubble: string[];
  request: EvaluationRequest;
}

/** What was said, as far as an answer sheet needs it. */
interface Said {
  question: Question;
  verdict: EvaluationResult;
  address: string;
}

interface AnyTask {
  tavrMissionAnswers?: MissionAnswer[];
}

/** What tells one test from another. */
export interface SpokenTest<Task extends AnyTask = AnyTask> {
  title: string;
  load: (id: string) => Promise<ApiResponse<Task>>;
  questions: (task: Task) => Question[];
  /** Who has answered only sees his result. */
  isFinal?: boolean;
  takes: TakeRules;
  /** "Answer Again" turns the microphone on at once. */
  againAtOnce?: boolean;
  /** The picture fills its place, whatever is cut off. */
  isCropped?: boolean;
  answer: (said: Said) => SentAnswer;
  note?: string;
  submit: (sheet: AnswerSheet) => Promise<ApiResponse<null>>;
  /** On the button after the last question. */
  last: '提交结果' | '结束';
  report: PagePath;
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

/** Each row knows its own kind of task; the page needs not. */
const row = <Task extends AnyTask>(test: SpokenTest<Task>) => test as unknown as SpokenTest;

const narration = row<NarrationTask>({
  title: '识图叙事',
  load: (id) => $http.getTavrIconicLiteracyInfo({ id }),
  questions: ({ id, topic, pictureUrl, keyword, note }) => [
    { id, picture: pictureUrl, bubble: [topic], request: open(keyword, note) },
  ],
  isFinal: true,
  takes: { wait: 'covered', tellsAll: true },
  againAtOnce: true,
  answer: scored,
  note: '识图叙事',
  submit: (sheet) => $http.submitTavrIconicLiteracy(sheet),
  last: '提交结果',
  report: '/pages/zinmaster/report/report_stxs',
});

/** Another test is another row, and one in `routes.ts`. */
export const tests = { narration };

/** How the mascot takes a score; it has no opinion on others. */
export function moodOf(score: number) {
  const moods = ['ku', 'fanu', 'keai', 'bixin', 'jubei'];
  return score > -1 && score < 101
    ? `donghua_${moods[Math.min(4, Math.max(0, Math.floor(score / 20)))]}`
    : undefined;
}
