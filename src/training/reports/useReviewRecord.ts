import { $http } from '@/core/http.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** The review that the page was opened for. */
export function useReviewRecord() {
  const { playId = '' } = usePage().query;
  return useLoad(() => $http.get_review_play_record({ play_id: playId }));
}
