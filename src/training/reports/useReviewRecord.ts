import { shallowRef } from 'vue';
import type { ReviewRecord } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';

/** The review that the page was opened for. */
export function useReviewRecord() {
  const { playId = '' } = usePage().query;
  const record = shallowRef<ReviewRecord>();
  void $http.get_review_play_record({ play_id: playId }).then(({ code, msg, data }) => {
    if (code === 200) record.value = data;
    else toast(msg);
  });
  return record;
}
