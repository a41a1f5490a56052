import type { ApiResponse } from '@contract/index.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { toast } from '@/platform/overlays/toast.ts';

/** Fetches one thing that a page shows, and tells what went wrong, if anything did. */
export const load =
  <Data>(name: string, call: () => Promise<ApiResponse<Data>>, use: (data: Data) => void) =>
  async () => {
    const reply = await loadingWhile(call(), `获取${name}...`).catch(() => undefined);
    if (reply?.code === 200) return use(reply.data);
    if (reply?.code === 401) return new Promise<never>(() => undefined); // the login page takes over
    throw new Error(`${reply ? '' : '网络错误，'}获取${name}失败`);
  };

/** Loads one thing after the other. When one fails, the user decides whether to begin again. */
export async function loadInTurn(...loads: (() => Promise<void>)[]): Promise<void> {
  try {
    for (const next of loads) await next();
  } catch (problem) {
    const text = (problem as Error).message || '数据加载失败，是否重试？';
    if (await askModal({ title: '提示', text, confirm: '重试', cancel: '取消' })) return loadInTurn(...loads);
    toast('数据加载已取消', { duration: 1500 });
  }
}
