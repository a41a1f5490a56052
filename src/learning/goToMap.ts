import type { usePage } from '@/platform/pages/index.ts';
import type { CoursePlace } from './unitTest.ts';

const map = '/pages/dome2/levelListNew';

/** Back to the map of the course, wherever it lies in the stack; else `go` opens one. */
export const goToMap = async (
  { backTo }: ReturnType<typeof usePage>,
  { thesaurus_id, assignment_id }: Pick<CoursePlace, 'thesaurus_id' | 'assignment_id'>,
  go: ReturnType<typeof usePage>['open'],
) => (await backTo(map)) || go(map, { thesaurus_id, assignment_id });
