import type { UserInfo } from '@contract/records/user.ts';
import { gradeLabel } from '@/core/util/index.ts';

type Schooling = Partial<Pick<UserInfo, 'tavr_teacher' | 'grade' | 'school_name'>>;

/** A user's school and grade, such as "向阳小学/三年级"; empty for a pupil without a grade. */
export function tagOf({ tavr_teacher, grade, school_name }: Schooling) {
  const parts = { 0: grade && [school_name, gradeLabel(grade)], 1: [school_name, '老师'] }[
    Number(tavr_teacher)
  ];
  return parts ? parts.filter(Boolean).join('/') : '';
}
