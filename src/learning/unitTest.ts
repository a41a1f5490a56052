import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import type { usePage } from '@/platform/pages/index.ts';
import { learner } from './learner.ts';

/** The pupil's place in the course, as pages pass it on in their queries. */
export interface CoursePlace {
  thesaurus_id: Numeric;
  assignment_id: Numeric;
  unit_id: Numeric;
  level_id: Numeric;
  level_no: Numeric;
}

/** Loads the test of a unit and opens it. `go` is `open` or `redirect`. */
export async function beginUnitTest(place: CoursePlace, go: ReturnType<typeof usePage>['open']) {
  const { assignment_id, unit_id } = place;
  if (!unit_id) return toast('缺少单元信息');
  const reply = await $http.unitDetail({ ...learner(), assignment_id, unit_id }).catch(() => undefined);
  if (reply?.code !== 200) return toast(reply?.msg || '获取关卡测评失败');
  const assessment_id = reply.data.quiz?.assessment_id;
  if (!assessment_id) return toast('当前关卡暂无测评');
  await go('/pages/dome2/vocabularyTraining/vocabularyDetailTrain', {
    mode: 'assessment',
    assessment_id,
    ...place,
    is_unit_test: 1,
  });
}
