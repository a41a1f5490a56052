import { MessageChannel, parentPort, Worker, type MessagePort } from 'node:worker_threads';

interface Envelope<Order> {
  order: Order;
  /** The port for the result or the error. */
  reply: MessagePort;
}

const tenMinutes = 600_000;

/**
 * Runs the work of a module in a thread of its own, so that the server can answer requests meanwhile. The module calls
 * `takeOrders`. A thread takes much memory and starts in less than a second, so it starts with the first order and ends
 * ten minutes after the last one.
 */
export function createThread<Order, Result>(module: URL) {
  let worker: Worker | undefined;
  let orders = 0;
  let rest: NodeJS.Timeout | undefined;

  function start() {
    const file = JSON.stringify(module.href);
    // A new thread has no TypeScript loader, so this line of JavaScript loads one.
    const opening = new Worker(`import('tsx/esm/api').then(({ tsImport }) => tsImport(${file}, ${file}))`, {
      eval: true,
    });
    opening.unref();
    opening.on('error', (problem) => console.error(`The thread of ${module.pathname} broke down:`, problem));
    opening.on('exit', () => {
      if (worker === opening) worker = undefined;
    });
    return (worker = opening);
  }

  function end() {
    void worker?.terminate();
    worker = undefined;
  }

  return (order: Order) =>
    new Promise<Result>((resolve, reject) => {
      const { port1: answer, port2: reply } = new MessageChannel();
      clearTimeout(rest);
      orders++;
      (worker ?? start()).postMessage({ order, reply } satisfies Envelope<Order>, [reply]);
      answer.once('message', (result: Result | Error) => {
        if (result instanceof Error) reject(result);
        else resolve(result);
        answer.close();
      });
      answer.once('close', () => {
        reject(new Error('The thread ended before the work was done.'));
        if (--orders === 0) rest = setTimeout(end, tenMinutes).unref();
      });
    });
}

/** Decides which order is next. The caller may change it while the order waits. */
export interface Urgency {
  isUrgent: boolean;
  /** Only one order of an owner runs at a time, so that one owner cannot block the threads for all others. */
  owner?: unknown;
}

/** Several threads for the same work. The last free one is reserved for urgent orders. */
export function createThreads<Order, Result>(module: URL, count: number) {
  type Thread = (order: Order) => Promise<Result>;
  const free: Thread[] = Array.from({ length: count }, () => createThread<Order, Result>(module));
  const waiting: { urgency: Urgency; begin: (thread: Thread) => void }[] = [];
  const served = new Set<unknown>();

  function beginNext() {
    const ready = waiting.filter(({ urgency }) => !served.has(urgency.owner));
    const next = ready.find(({ urgency }) => urgency.isUrgent) ?? (free.length > 1 ? ready[0] : undefined);
    if (!next || free.length === 0) return;
    waiting.splice(waiting.indexOf(next), 1);
    if (next.urgency.owner !== undefined) served.add(next.urgency.owner);
    next.begin(free.pop()!);
  }

  return async (order: Order, urgency: Urgency = { isUrgent: true }) => {
    const thread = await new Promise<Thread>((begin) => {
      waiting.push({ urgency, begin });
      beginNext();
    });
    try {
      return await thread(order);
    } finally {
      free.push(thread);
      served.delete(urgency.owner);
      beginNext();
    }
  };
}

/** The thread's side. Carries out one order after the other. */
export function takeOrders<Order, Result>(work: (order: Order) => Result | Promise<Result>) {
  let last: Promise<void> = Promise.resolve();
  parentPort!.on('message', ({ order, reply }: Envelope<Order>) => {
    last = last
      .then(() => work(order))
      .then(
        (result) => reply.postMessage(result, []),
        (problem) => reply.postMessage(problem, []),
      );
  });
}
