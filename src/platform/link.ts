import { onScopeDispose, readonly, ref } from 'vue';
import { useTimers, type Stop } from './timers.ts';

/** What tells the connections of different pages apart. */
export interface LinkProfile {
  /** Read afresh for every connection; without an address nothing is opened. */
  address: () => string | undefined;
  /**
   * The sign of life that goes out every so many milliseconds. A line on which nothing comes back until the next one is
   * dead, though nobody has said so; servers that only push do not echo, and short connections need no sign at all.
   */
  heartbeat?: { every: number; message: () => unknown; isEchoed: boolean };
  /** Milliseconds until a lost connection is opened again. Without it a lost one stays lost. */
  retryAfter?: number;
  /** `wasLost`: an earlier connection was, and what was pushed meanwhile is missing. */
  onOpen?: (wasLost: boolean) => void;
  /**
   * The connection failed or ended, and the page had not closed it. The code is that of the closing frame; there is none
   * where a dead line was given up.
   */
  onLost?: (code?: number) => void;
  onFrame: (frame: unknown) => void;
}

/** A connection that does not stand after so many milliseconds is tried anew: networks come back unheard. */
const opensWithin = 8000;

/** A line that may have died, as in the background, has so many milliseconds to answer. */
const answersWithin = 1500;

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

const isBytes = (message: unknown): message is ArrayBuffer | ArrayBufferView<ArrayBuffer> =>
  message instanceof ArrayBuffer || ArrayBuffer.isView(message);

/**
 * A page's one connection to a server. It can be opened again when it is lost, and ends with the page.
 */
export function useLink({ address, heartbeat, retryAfter, onOpen, onLost, onFrame }: LinkProfile) {
  const { after, every } = useTimers();
  const isOpen = ref(false);
  let socket: WebSocket | undefined;
  let isOver = false;
  /** Ends what watches over the connection: first whether it opens, then its signs of life. */
  let stopWatch: Stop | undefined;
  let callOffRetry: Stop | undefined;
  let heardAt = 0;
  let wasLost = false;
  /** The next loss is the background's doing: a new connection need not wait. */
  let hasWoken = false;

  /** Records go out as JSON, bytes as they are. Tells whether there was a connection to take them. */
  function send(message: unknown) {
    if (socket?.readyState !== WebSocket.OPEN) return false;
    socket.send(isBytes(message) ? message : JSON.stringify(message));
    return true;
  }

  /** Does nothing while there is a connection, or one is being made. */
  function connect() {
    const url = isOver || socket ? undefined : address();
    if (!url) return;
    callOffRetry?.();
    const own = new WebSocket(url);
    socket = own;
    const giveUp = () => {
      own.close(); // also one that does not stand yet: browsers let no other one to the same server begin before
      lose();
    };
    let isAnswered = true;
    const beat = ({ message, isEchoed }: NonNullable<LinkProfile['heartbeat']>) => {
      if (!isAnswered) return giveUp();
      isAnswered = !isEchoed;
      send(message());
    };
    stopWatch = after(opensWithin, giveUp);
    own.addEventListener('open', () => {
      if (socket !== own) return;
      isOpen.value = true;
      stopWatch?.();
      if (heartbeat) stopWatch = every(heartbeat.every, () => beat(heartbeat));
      onOpen?.(wasLost);
      wasLost = false;
    });
    own.addEventListener('message', ({ data }) => {
      if (socket !== own) return;
      isAnswered = true;
      heardAt = Date.now();
      const frame = parse(String(data));
      if (typeof frame === 'object' && frame) onFrame(frame);
    });
    // One that we have given up, and perhaps replaced since, has nothing more to say.
    own.addEventListener('close', ({ code }) => socket === own && lose(code));
  }

  function lose(code?: number) {
    release();
    wasLost = true;
    if (retryAfter !== undefined) callOffRetry = after(hasWoken ? 0 : retryAfter, connect);
    hasWoken = false;
    onLost?.(code);
  }

  /** Asks for a sign of life, and replaces a line that gives none at once. */
  function probe() {
    const own = socket;
    if (!own || !heartbeat?.isEchoed || !send(heartbeat.message())) return;
    const askedAt = Date.now();
    after(answersWithin, () => {
      if (socket !== own || heardAt >= askedAt) return;
      hangUp();
      wasLost = true;
      connect();
    });
  }

  /** Whoever comes back to the app reads what was true when he left it, until the server speaks again. */
  function wake() {
    hasWoken = document.visibilityState === 'visible';
    if (hasWoken) probe();
  }
  document.addEventListener('visibilitychange', wake);
  onScopeDispose(() => document.removeEventListener('visibilitychange', wake));

  function release() {
    stopWatch?.();
    isOpen.value = false;
    socket = undefined;
  }

  /** Until `connect` is called again. */
  function hangUp() {
    callOffRetry?.();
    const last = socket;
    release();
    // Browsers complain about connections that are given up before they stand.
    if (last?.readyState === WebSocket.CONNECTING) last.addEventListener('open', () => last.close());
    else last?.close();
  }

  /** For good: nothing opens it again. */
  function close() {
    isOver = true;
    hangUp();
  }
  onScopeDispose(close);

  return { isOpen: readonly(isOpen), connect, send, probe, hangUp, close };
}
