import { $http } from '@/core/http.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** The record of the review that the page's query names. */
export function useReviewRecord() {
  const { playId = '' } = usePage().query;
  return useLoad(() => $http.get_review_play_record({ play_id: playId }));
}
