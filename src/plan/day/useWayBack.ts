import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

const readingTime = 1500;

/** For pages that show data from another page. After a reload the data is missing, and the page leads back. */
export function useWayBack(isLost: boolean) {
  const { back } = usePage();
  const { after } = useTimers();
  if (!isLost) return;
  toast('页面内容已失效，请重新打开');
  after(readingTime, () => void back());
}
