import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

/** Shows a success message and closes the page when the user has had time to read it. */
export function useFinish() {
  const { back } = usePage();
  const { after } = useTimers();
  return (text: string) => {
    toast(text, { icon: 'success' });
    return new Promise<void>((resolve) => after(1500, () => void back().then(() => resolve())));
  };
}
