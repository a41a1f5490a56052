import type { AssessmentKind } from '../../contract/records/assessment.ts';
import type { Wanted } from '../speech/judge.ts';
import { scenePicture } from './pictures.ts';
import { scenes, type Subject } from './scenes.ts';

/** One thing to be said. */
interface Question {
  id: number;
  wanted: Wanted;
  /** What the report needs to know of it, where a task has several. */
  info?: object;
}

export interface Task {
  id: number;
  title: string;
  /** What the report names as the question. */
  topic: string;
  /** As pages load it, without the pupil's answers. */
  record: object;
  questions: Question[];
}

const wantedOf = ({ answer, keyWords }: Subject): Wanted => ({
  coreType: 'en.prtl.exam',
  keyWords: keyWords.join(', ').split(','), // as the app cuts them
  refText: { lm: [{ text: answer }] },
});

const narrations = scenes.map((scene, index): Task => {
  const { title, topic, answer, keyWords } = scene;
  const id = index + 1;
  return {
    id,
    title,
    topic,
    record: { topic, pictureUrl: scenePicture(scene), keyword: keyWords.join(', '), note: answer },
    questions: [{ id, wanted: wantedOf(scene) }],
  };
});

/** All pupils get the same tasks, from easy to hard. */
export const tasks: Partial<Record<AssessmentKind, Task[]>> = { stxs: narrations };
