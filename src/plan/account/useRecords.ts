/*
 * Adapts an operation with numbered pages to a paged list, and requests the first page as soon as
 * it is called.
 */
import type { ApiResponse } from '@contract/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePagedList } from '@/widgets/usePagedList.ts';

const pageSize = 20;

/** Loads the pages of an operation as one list of rows. */
export function useRecords<Data, Row extends object>(
  ask: (page: { pageNum: number; pageSize: number }) => Promise<ApiResponse<Data>>,
  rowsOf: (data: Data) => Row[],
) {
  const records = usePagedList(async (pageNum) => {
    const { code, msg, data } = await ask({ pageNum, pageSize });
    if (code !== 200) {
      toast(msg);
      return undefined;
    }
    const rows = rowsOf(data);
    // With 40 rows, two full pages do not count as the last, but the empty third does.
    return { rows, isLast: rows.length < pageSize };
  });
  void records.start();
  return records;
}
