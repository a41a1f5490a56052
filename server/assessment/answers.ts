import { array, unknown } from 'valibot';
import type {
  EvaluationResult,
  MissionAnswer,
  SpokenKind,
  TaskListQuery,
  TaskSummary,
} from '../../contract/records/assessment.ts';
import { addDays, dateOf, daysBetween } from '../dates.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal } from '../http/handlers.ts';
import { withoutHost } from '../http/hosts.ts';
import { pageOf } from '../http/query.ts';
import { judge } from '../speech/judge.ts';
import { keptMaps, keptRecord } from '../store/index.ts';
import { recordingOf } from '../uploads/recordings.ts';
import { tasks, type Task } from './tasks.ts';

/** The answers that a pupil has submitted, by kind and task. */
const answers = keptMaps<string, MissionAnswer[]>('assessment');
const keyOf = (kind: SpokenKind, { id }: Task) => `${kind}-${id}`;

/** The day on which the server assigned the tasks. */
const start = keptRecord('assessment tasks', { day: '' });
start.day ||= dateOf(Date.now());

const week = 7;

/**
 * One task of each kind is due every week, in turn. The first one was due on the day before the start. A task stays
 * overdue for a week, and then its next due date counts. So at any time one task is overdue and one is due soon.
 */
function dueDate(index: number, count: number, today: string) {
  const first = addDays(start.day, week * index - 1);
  const rounds = Math.max(0, Math.ceil((daysBetween(first, today) - week) / (week * count)));
  return addDays(first, week * count * rounds);
}

function findTask(kind: SpokenKind, id: unknown) {
  const task = tasks[kind].find((one) => one.id === Number(id));
  if (!task) throw new Refusal('没有找到这道题，请返回重试');
  return task;
}

/** The tasks that a pupil sees: the offered ones, and older ones that the pupil has finished. */
const tasksFor = (kind: SpokenKind, pupil: number) =>
  tasks[kind].filter((task) => !task.isHidden || answers(pupil).has(keyOf(kind, task)));

/** One page of the tasks of a kind, with the state of each task. */
export function listTasks(
  kind: SpokenKind,
  { title, ...asked }: Record<keyof TaskListQuery, string>,
  pupil: number,
): { list: TaskSummary[] } {
  const own = answers(pupil);
  const today = dateOf(Date.now());
  const offered = tasks[kind].filter(({ isHidden }) => !isHidden);
  const list = tasksFor(kind, pupil).map((task) => {
    const due = dueDate(offered.indexOf(task), offered.length, today);
    return {
      id: task.id,
      title: task.title,
      finishStatus: Number(own.has(keyOf(kind, task))),
      expireStatus: today > due,
      nearExpire: today <= due && daysBetween(today, due) < week,
      finishTime: `${due} 23:59:59`,
    };
  });
  const wanted = title.trim().toLowerCase();
  return {
    list: pageOf(
      list.filter((task) => task.title.toLowerCase().includes(wanted)),
      asked,
    ),
  };
}

/** The pupil's finished tasks of a kind, with the average score of each. */
export const doneTasks = (kind: SpokenKind, pupil: number) =>
  tasksFor(kind, pupil).flatMap((task) => {
    const given = answers(pupil).get(keyOf(kind, task));
    if (!given) return [];
    const sum = given.reduce((total, { totalScore }) => total + totalScore, 0);
    return { title: task.title, score: Math.floor(sum / given.length) };
  });

/** A task as its page and its report load it. The field for answers exists only after a submission. */
export function taskRecord<Record>(kind: SpokenKind, id: string, pupil: number) {
  const task = findTask(kind, id);
  const tavrMissionAnswers = answers(pupil).get(keyOf(kind, task));
  return {
    id: task.id,
    title: task.title,
    ...task.record,
    ...(tavrMissionAnswers && { tavrMissionAnswers }),
  } as Record;
}

const sheet = { missionId: numeric, userAnswers: array(unknown()) };
const answer = { evaluating: text, answer: text, answerRadio: text, questionId: numeric };

/** The text that the app has shown as the pupil's answer. Scores from the app are ignored. */
function userAnswerOf(evaluating: string) {
  try {
    return read(JSON.parse(evaluating), { userAnswer: text }).userAnswer.slice(0, 2000);
  } catch {
    return '';
  }
}

/**
 * Scores and stores a pupil's answers to a task. Each answer needs a recording of this pupil, and the server scores it
 * again.
 */
export async function handIn(kind: SpokenKind, sent: unknown, pupil: number) {
  const { missionId, userAnswers } = read(sent, sheet);
  const task = findTask(kind, missionId);
  const given = userAnswers.map((one) => read(one, answer));
  const kept = await Promise.all(
    task.questions.map(async (question): Promise<MissionAnswer> => {
      const own =
        task.questions.length === 1 ? given[0] : given.find(({ questionId }) => questionId === question.id);
      const answerRadio = withoutHost(own?.answerRadio ?? '');
      const mp3 = await recordingOf(pupil, answerRadio);
      if (!mp3) throw new Refusal('没有找到录音，请重新作答');
      const result = await judge(mp3, question.wanted).catch(() => {
        throw new Refusal('录音无法识别，请重新作答');
      });
      const evaluating: EvaluationResult = {
        request: question.wanted as EvaluationResult['request'],
        result,
        userAnswer: userAnswerOf(own!.evaluating || own!.answer),
      };
      return {
        evaluating: JSON.stringify(evaluating),
        answerRadio,
        totalScore: result.overall,
        missionInfo: JSON.stringify({ topic: task.topic }),
        ...(question.info && { questionInfo: JSON.stringify(question.info), questionId: question.id }),
      };
    }),
  );
  answers(pupil).set(keyOf(kind, task), kept);
  return null;
}
