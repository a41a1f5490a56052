import { demoAccount } from '../accounts/demo.ts';
import { keptRecord } from '../store/index.ts';
import { keepRecording } from '../uploads/recordings.ts';
import { record } from '../voice/recorder.ts';
import { handIn } from './answers.ts';
import { subjects } from './subjects.ts';
import { tasks, type Task } from './tasks.ts';

/** The ids of the tasks that the demo pupil has finished. */
const chosen = { stxs: 3, scfy: 10, cjpy: 3, htsk: 3 } as const;

const state = keptRecord('assessment demo', { isDone: false });

/** The demo pupil's answer: a single word as it is, or the first sentences of a good answer and one more. */
function wordsFor({ wanted }: Task['questions'][number]) {
  if (wanted.coreType === 'en.word.score') return wanted.refText;
  const own = subjects.find(({ answer }) => answer === wanted.refText.lm[0]!.text)!;
  return [own.answer.split('. ', 3).join('. '), own.more[0]].join('. ');
}

async function answer(pupil: number, kind: keyof typeof chosen) {
  const task = tasks[kind].find(({ id }) => id === chosen[kind])!;
  const userAnswers = [];
  for (const question of task.questions) {
    const phrases = ['', wordsFor(question), '']; // silence at both ends, as in real recordings
    const mp3 = await record({ language: 'en', phrases, pace: 1 }, { isUrgent: false });
    userAnswers.push({ answerRadio: await keepRecording(pupil, mp3), questionId: question.id });
  }
  await handIn(kind, { missionId: task.id, userAnswers }, pupil);
}

/**
 * One demo pupil has finished a task of each kind, through the same functions as other pupils. This happens when the
 * demo pupil first opens the tests, because it starts the speech recognition processes, which an idle server does not
 * need.
 */
export async function answerDemoTasks(pupil: number) {
  if (pupil !== demoAccount(2)?.info.id || state.isDone) return;
  state.isDone = true;
  for (const kind of Object.keys(chosen) as (keyof typeof chosen)[]) await answer(pupil, kind);
}
