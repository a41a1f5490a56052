import type { DubbingTask, LectureTask, NarrationTask, WordTask } from '../../contract/records/assessment.ts';
import type { Area } from '../http/handlers.ts';
import { wakeListeners } from '../speech/answers.ts';
import { evaluationPanel } from '../speech/evaluation.ts';
import { answerDemoTasks } from './demo.ts';
import { handIn, listTasks, taskRecord } from './answers.ts';
import { types } from './types.ts';
import { handInWriting, writingReport, writingTest } from './writing.ts';

export const assessmentArea: Area = {
  panel: evaluationPanel,
  users: {
    getTestTypeList(_, { info }) {
      // The pupil will probably speak soon, so speech recognition starts now.
      wakeListeners('answer')
        .then(() => answerDemoTasks(info.id))
        .catch((problem) => console.error('The recogniser for answers did not start:', problem));
      return types.map((type, index) => ({ id: index + 1, ...type, test_type: 'public', status: 1 }));
    },

    getTavrIconicLiteracy: (asked, { info }) => listTasks('stxs', asked, info.id),
    getTavrIconicLiteracyInfo: ({ id }, { info }) => taskRecord<NarrationTask>('stxs', id, info.id),
    submitTavrIconicLiteracy: (sheet, { info }) => handIn('stxs', sheet, info.id),

    getTavrRecognitionLiteracy: (asked, { info }) => listTasks('scfy', asked, info.id),
    getTavrRecognitionLiteracyInfo: ({ id }, { info }) => taskRecord<WordTask>('scfy', id, info.id),
    submitSCFYLiteracy: (sheet, { info }) => handIn('scfy', sheet, info.id),

    getTavrDubbing: (asked, { info }) => listTasks('cjpy', asked, info.id),
    getTavrDubbingInfo: ({ id }, { info }) => taskRecord<DubbingTask>('cjpy', id, info.id),
    submitTavrDubbing: (sheet, { info }) => handIn('cjpy', sheet, info.id),

    getTavrLecture: (asked, { info }) => listTasks('htsk', asked, info.id),
    getTavrLectureInfo: ({ id }, { info }) => taskRecord<LectureTask>('htsk', id, info.id),
    submitTavrLecture: (sheet, { info }) => handIn('htsk', sheet, info.id),

    ajax_test_list({ grade_id }) {
      wakeListeners('talk').catch((problem) =>
        console.error('The recogniser for dictation did not start:', problem),
      );
      return writingTest(grade_id);
    },
    submitEng: (sheet, { info }) => handInWriting(sheet, info.id),
    ajax_test_card_record_info: ({ test_card_id }, { info }) => writingReport(test_card_id, info.id),
  },
};
