import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

/** How a page ends that has done its work: it says so, and goes back once that has been read. */
export function useFinish() {
  const { back } = usePage();
  const { after } = useTimers();
  return (text: string) => {
    toast(text, { icon: 'success' });
    return new Promise<void>((resolve) => after(1500, () => void back().then(() => resolve())));
  };
}
