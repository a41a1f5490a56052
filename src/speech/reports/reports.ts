import type { ApiResponse } from '@contract/index.ts';
import type {
  DubbingQuestion,
  EvaluationResult,
  MissionAnswer,
  OpenMarks,
  SpokenKind,
} from '@contract/records/assessment.ts';
import { $http } from '@/core/http.ts';

export const dimensions = [
  { flag: 'pron', title: '发音维度', enTitle: 'Pronunciation Dimension' },
  { flag: 'cnt', title: '内容维度', enTitle: 'Content Dimension' },
  { flag: 'grammar', title: '语法维度', enTitle: 'Grammar Dimension' },
  { flag: 'flu', title: '流利度', enTitle: 'Fluency' },
] as const;

/** The parts of a report about one answer. */
export interface Told {
  /** The task, one entry per line. */
  asked: string[];
  picture?: string;
  /** A good example answer, and the key words that it should contain. */
  reference?: string;
  keyWords?: string;
  /** The word to read aloud. Reports on single words show its sounds and can play it. */
  word?: string;
}

interface AnyTask {
  tavrMissionAnswers?: MissionAnswer[];
}

export interface Report<Task extends AnyTask = AnyTask> {
  title: string;
  load: (id: string) => Promise<ApiResponse<Task>>;
  tell: (task: Task, answer: MissionAnswer) => Told;
}

/** Parses stored JSON text; undefined when it is missing or broken. */
export function parse<Value>(text: string | undefined): Value | undefined {
  try {
    return (JSON.parse(text ?? '') as Value | null) ?? undefined;
  } catch {
    return undefined;
  }
}

const topicOf = ({ missionInfo }: MissionAnswer) => parse<{ topic: string }>(missionInfo)?.topic ?? '';

type TaskOf<Load> = Load extends (id: string) => Promise<ApiResponse<infer Task>> ? Task : never;
const report = <Load extends (id: string) => Promise<ApiResponse<AnyTask>>>(
  title: string,
  load: Load,
  tell: (task: TaskOf<Load>, answer: MissionAnswer) => Told,
) => ({ title, load, tell }) as unknown as Report;

export const reports: Record<SpokenKind, Report> = {
  stxs: report(
    '识图叙事',
    (id) => $http.getTavrIconicLiteracyInfo({ id }),
    ({ pictureUrl, note, keyword }, answer) => ({
      asked: [topicOf(answer)],
      picture: pictureUrl,
      reference: note,
      keyWords: keyword,
    }),
  ),
  htsk: report(
    '话题思考',
    (id) => $http.getTavrLectureInfo({ id }),
    ({ answer: reference, keyword }, answer) => ({ asked: [topicOf(answer)], reference, keyWords: keyword }),
  ),
  cjpy: report(
    '场景配音',
    (id) => $http.getTavrDubbingInfo({ id }),
    (_, { questionInfo }) => {
      const { question = '', answer, keyword } = parse<DubbingQuestion>(questionInfo) ?? {};
      return { asked: [question], reference: answer, keyWords: keyword };
    },
  ),
  scfy: report(
    '识词发音',
    (id) => $http.getTavrRecognitionLiteracyInfo({ id }),
    (_, { evaluating }) => ({
      asked: [
        '请根据下方显示的单词内容，给出该单词发音。',
        'Please give the pronunciation of the word according to its content',
      ],
      word: String(parse<EvaluationResult>(evaluating)?.request?.refText ?? ''),
    }),
  ),
};

/** The average, rounded down; undefined for an empty list. */
const mean = (values: number[]) =>
  values.length > 0 ? Math.floor(values.reduce((sum, value) => sum + value, 0) / values.length) : undefined;

/** The readable answers and their average scores. */
export function summarise(answers: MissionAnswer[]) {
  const read = answers.flatMap((answer) => {
    const { result, userAnswer = '' } = parse<EvaluationResult>(answer.evaluating) ?? {};
    if (typeof result?.overall !== 'number') return [];
    const { details } = result;
    const marks = 'multi_dim' in details ? details.multi_dim : undefined;
    const sounds = 'multi_dim' in details ? [] : (details[0]?.phone ?? []);
    return [{ answer, overall: result.overall, userAnswer, marks, sounds }];
  });
  const marks = read.flatMap((one) => one.marks ?? []);
  return {
    answers: read,
    total: mean(read.map(({ overall }) => overall)),
    marks: dimensions.flatMap((dimension) => {
      const score = mean(marks.map((one: OpenMarks) => one[dimension.flag]));
      return score === undefined ? [] : [{ ...dimension, score }];
    }),
  };
}

export function verdictOf(total: number) {
  if (total >= 80) return '非常不错，再接再厉！';
  return total >= 60 ? '很不错呦，继续努力！' : '还需要努力，再试一次吧！';
}
