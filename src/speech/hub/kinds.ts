import type { ApiResponse } from '@contract/index.ts';
import type { PagePath } from '@contract/pages.ts';
import type { AssessmentKind, TaskListQuery, TaskSummary } from '@contract/records/assessment.ts';
import { $http } from '@/core/http.ts';
import cjpy from './art/cjpy.svg';
import htsk from './art/htsk.svg';
import scfy from './art/scfy.svg';
import stxs from './art/stxs.svg';
import wzyd from './art/wzyd.svg';
import yyxz from './art/yyxz.svg';

const pictures: Record<AssessmentKind, string> = { cjpy, htsk, scfy, stxs, wzyd, yyxz };

/** The servers may know more kinds than this app; those have no picture. */
export const kindPicture = (kind = '') => (pictures as Record<string, string | undefined>)[kind];

interface TaskKind {
  list: (asked: TaskListQuery) => Promise<ApiResponse<{ list: TaskSummary[] }>>;
  test: PagePath;
  report: PagePath;
}

/** The kinds that come as a list of tasks, and where each of these leads before and after it is finished. */
const taskKinds: Record<string, TaskKind | undefined> = {
  stxs: {
    list: (asked) => $http.getTavrIconicLiteracy(asked),
    test: '/pages/zinmaster/oralAssessment_socket',
    report: '/pages/zinmaster/report/report_stxs',
  },
  scfy: {
    list: (asked) => $http.getTavrRecognitionLiteracy(asked),
    test: '/pages/zinmaster/oralAssessment_pronu',
    report: '/pages/zinmaster/report/report_scfy',
  },
  cjpy: {
    list: (asked) => $http.getTavrDubbing(asked),
    test: '/pages/zinmaster/oralAssessment_cjpy',
    report: '/pages/zinmaster/report/report_cjpy',
  },
  htsk: {
    list: (asked) => $http.getTavrLecture(asked),
    test: '/pages/zinmaster/oralAssessment_htsk',
    report: '/pages/zinmaster/report/report_htsk',
  },
};
export const taskKind = (kind = '') => taskKinds[kind];
