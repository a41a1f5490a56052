import type { PagePath } from '@contract/pages.ts';
import type { SpokenKind } from '@contract/records/assessment.ts';

/** The pages of each spoken test. The routes and the lists of tasks follow from this table. */
export const paths: Record<SpokenKind, { test: PagePath; report: PagePath }> = {
  stxs: {
    test: '/pages/zinmaster/oralAssessment_socket',
    report: '/pages/zinmaster/report/report_stxs',
  },
  scfy: {
    test: '/pages/zinmaster/oralAssessment_pronu',
    report: '/pages/zinmaster/report/report_scfy',
  },
  cjpy: {
    test: '/pages/zinmaster/oralAssessment_cjpy',
    report: '/pages/zinmaster/report/report_cjpy',
  },
  htsk: {
    test: '/pages/zinmaster/oralAssessment_htsk',
    report: '/pages/zinmaster/report/report_htsk',
  },
};

export const spokenKinds = Object.keys(paths) as SpokenKind[];
