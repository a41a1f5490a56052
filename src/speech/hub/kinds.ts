import type { ApiResponse } from '@contract/index.ts';
import type { AssessmentKind, SpokenKind, TaskListQuery, TaskSummary } from '@contract/records/assessment.ts';
import { $http } from '@/core/http.ts';
import { paths, spokenKinds } from '../paths.ts';
import cjpy from './art/cjpy.svg';
import htsk from './art/htsk.svg';
import scfy from './art/scfy.svg';
import stxs from './art/stxs.svg';
import wzyd from './art/wzyd.svg';
import yyxz from './art/yyxz.svg';

const pictures: Record<AssessmentKind, string> = { cjpy, htsk, scfy, stxs, wzyd, yyxz };

/** Servers may list kinds that this app does not know. Those have no picture. */
export const kindPicture = (kind = '') => (pictures as Record<string, string | undefined>)[kind];

type List = (asked: TaskListQuery) => Promise<ApiResponse<{ list: TaskSummary[] }>>;

const lists: Record<SpokenKind, List> = {
  stxs: (asked) => $http.getTavrIconicLiteracy(asked),
  scfy: (asked) => $http.getTavrRecognitionLiteracy(asked),
  cjpy: (asked) => $http.getTavrDubbing(asked),
  htsk: (asked) => $http.getTavrLecture(asked),
};

/** The list of tasks of a spoken test, with the pages of the test and its report. */
export function taskKind(kind = '') {
  const known = spokenKinds.find((one) => one === kind);
  return known && { list: lists[known], ...paths[known] };
}
