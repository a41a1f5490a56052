import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import type { Ladder } from '@contract/records/plan.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { registerPages, relaunch } from '@/platform/pages/index.ts';

const path = 'pages/planZin/wordClickListofNationalLadderViews';
registerPages([{ path, view: () => import('./LadderPage.vue') }]);

test('each list of the ladder opens at its top', async () => {
  const ranking = { laddersName: '', rankingList: [], userRankData: {} } as unknown as Ladder;
  vi.spyOn($http, 'getZinPlanLaddersList').mockResolvedValue({ code: 200, msg: '', data: ranking });
  const weeks = [{ id: '7', year: 2026, week: 3, isOnLadders: 'false', isEnd: 0 } as const];
  vi.spyOn($http, 'getZinPlanLaddersManageList').mockResolvedValue({ code: 200, msg: '', data: weeks });
  stored.set('USER_INFO', { id: 1 } as UserInfo);
  const app = mount(PageStack);
  await relaunch(`/${path}`);
  const button = (text: string) => app.findAll('button').find((one) => one.text().includes(text))!;
  const board = await vi.waitUntil(() => app.find('.content').element);

  for (const names of [['累计打卡', '掌握数量'], ['赛季榜', '周榜'], ['第3周']]) {
    board.scrollTop = 300;
    for (const name of names) await button(name).trigger('click');
    await vi.waitFor(() => expect(board.scrollTop, names.at(-1)).toBe(0));
  }
});
