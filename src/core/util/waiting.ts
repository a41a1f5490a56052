import { showLoading } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { stored } from '../stored.ts';

/** Shows the mask for two seconds, after sending something that has no response of its own. */
export const fnShowLoading = (title = '提交中，请稍后...') => void setTimeout(showLoading(title), 2000);

/**
 * Shows a message if the response to a heartbeat took too long. `start_time` is when it was sent, in seconds.
 */
export function checkInternetSpeed({ start_time = NaN }: { start_time?: number }) {
  if (Number(stored.get('internet_speed_tip_status')) !== 1) return;
  const delay = Math.round(Date.now() - start_time * 1000) / 1000;
  if (delay > Number(stored.get('internet_speed_tip_interval'))) toast('当前网络不稳定', { icon: 'error' });
}
