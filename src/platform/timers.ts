import { onScopeDispose } from 'vue';

export type Stop = () => void;

/** Timers that stop when the component is unmounted, even if they were started long after its set-up. */
export function useTimers() {
  const running = new Set<Stop>();
  let over = false;
  onScopeDispose(() => {
    over = true;
    running.forEach((stop) => stop());
  });

  function keep(stop: Stop): Stop {
    const once = () => {
      stop();
      running.delete(once);
    };
    if (over) stop();
    else running.add(once);
    return once;
  }

  return {
    after(milliseconds: number, action: () => void): Stop {
      const timer = setTimeout(() => {
        stop();
        action();
      }, milliseconds);
      const stop = keep(() => clearTimeout(timer));
      return stop;
    },
    every(milliseconds: number, action: () => void): Stop {
      const timer = setInterval(action, milliseconds);
      return keep(() => clearInterval(timer));
    },
  };
}
