import type { usePage } from '@/platform/pages/index.ts';
import type { CoursePlace } from './unitTest.ts';

const map = '/pages/dome2/levelListNew';

/** Goes back to the map of the course if it is in the page stack. Otherwise `go` opens the map. */
export const goToMap = async (
  { backTo }: ReturnType<typeof usePage>,
  { thesaurus_id, assignment_id }: Pick<CoursePlace, 'thesaurus_id' | 'assignment_id'>,
  go: ReturnType<typeof usePage>['open'],
) => (await backTo(map)) || go(map, { thesaurus_id, assignment_id });
