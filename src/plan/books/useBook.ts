import { computed, reactive, ref, shallowRef } from 'vue';
import type { MasteryCount } from '@contract/records/plan.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow } from '@/platform/pages/index.ts';
import { usePagedList } from '@/widgets/usePagedList.ts';
import { bookOf, pageSize, type BookFilter, type BookKind, type BookRow } from './books.ts';

/** The lists of a word book, the current one, and the removal of a row. */
export function useBook(kind: BookKind) {
  const book = bookOf(kind);
  const filter = reactive<BookFilter>({ library: '', plan: '', text: '' });
  const current = ref(0);
  const mastery = shallowRef<MasteryCount>();
  const leaving = shallowRef<BookRow>();

  const lists = book.tabs.map((tab, index) => {
    /** The server's last total minus the rows that were removed since. */
    const total = ref<number>();
    async function load(page: number, asked: BookFilter) {
      const { code, msg, data } = await tab.load(page, asked);
      const isShown = index === current.value;
      if (code !== 200) {
        if (isShown) toast(msg);
        return undefined;
      }
      total.value = data.total;
      if (isShown && data.count_info) mastery.value = data.count_info;
      return { rows: data.list, isLast: data.list.length < pageSize };
    }
    const paged = usePagedList(load, { query: () => ({ ...filter }), keyOf: ({ id }: BookRow) => id });
    void paged.start();
    return { ...paged, tab, total };
  });
  const shown = computed(() => lists[current.value]!);

  /**
   * After a review all lists are loaded again, because words may have been mastered. After a card the pupil returns to
   * his place in the list.
   */
  let isReviewing = false;
  onShow(() => {
    if (isReviewing) for (const { start } of lists) void start();
    isReviewing = false;
  });

  return {
    book,
    filter,
    current,
    mastery,
    lists,
    shown,
    leaving,
    beginReview: () => (isReviewing = true),
    /** Shows a list, and loads it again. */
    choose(index: number) {
      current.value = index;
      void shown.value.start();
    },
    swipe(index: number) {
      if (index === current.value) return;
      current.value = index;
      if (book.isFresh) void shown.value.start();
    },
    async removeRow() {
      const { tab, total, remove, start } = shown.value;
      const row = leaving.value!;
      const { code, msg } = await tab.remove(row);
      if (code === 200 || book.isFresh) leaving.value = undefined;
      if (code !== 200) return toast(msg);
      if (book.isFresh) return void start();
      remove(row);
      total.value!--;
      return toast('删除成功', { icon: 'success' });
    },
  };
}
