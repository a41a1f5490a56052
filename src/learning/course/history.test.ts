/*
 * Opens the history page in a mounted page stack, with a fake clock and a fake request for the
 * list. The first request fails, and the later ones are cut from a list that grows in between.
 */
import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import type { AssessmentRecord } from '@contract/records/learning.ts';
import { $http } from '@/core/http.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { registerPages, relaunch } from '@/platform/pages/index.ts';
import { courseRoutes } from './routes.ts';

registerPages(courseRoutes);

test('the history repeats a lost request, and shows no test twice when a new one moves the others down', async () => {
  vi.useFakeTimers();
  const tests = Array.from({ length: 30 }, (_, index) => ({ attempt_id: 30 - index, submitted_at: '' }));
  const ask = vi.spyOn($http, 'assessmentList').mockImplementation(async ({ page, limit }) => {
    // The new test pushes the last one of page 1 to the start of page 2, so it arrives twice. Test
    // 31 itself is on page 1, which was loaded before, so 30 remain.
    if (page === 2) tests.unshift({ attempt_id: 31, submitted_at: '' });
    const list = tests.slice((page - 1) * limit, page * limit) as AssessmentRecord[];
    return { code: 200, msg: '', data: { list, thesaurus_type_name: '', thesaurus_name: '' } };
  });
  // Applies to the first call only; later calls get the implementation above.
  ask.mockRejectedValueOnce(new Error('out of reach'));

  const app = mount(PageStack);
  await relaunch('/pages/dome2/historyList');
  await vi.advanceTimersByTimeAsync(100);
  expect(toastMessage.value?.text).toBe('获取测评记录失败');
  await vi.advanceTimersByTimeAsync(5000); // the list asks for its second page too, because nothing has a height here
  expect(ask).toHaveBeenLastCalledWith(expect.objectContaining({ page: 2 }));
  expect(app.findAll('.test')).toHaveLength(30);
  vi.useRealTimers();
});
