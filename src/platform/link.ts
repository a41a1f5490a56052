import { onScopeDispose, readonly, ref } from 'vue';
import { useNetworkChange } from './network.ts';
import { useTimers, type Stop } from './timers.ts';

/** The differences between the connections of different pages. */
export interface LinkProfile {
  /** Called again for each connection. Without a URL, no connection is opened. */
  address: () => string | undefined;
  /**
   * `message` is sent every `every` milliseconds. If `isEchoed`, the server responds to each one, and the
   * connection is considered dead if nothing has arrived when the next one is due. Servers that only push do
   * not respond, and short connections need no heartbeat.
   */
  heartbeat?: { every: number; message: () => unknown; isEchoed: boolean };
  /** Milliseconds until a lost connection is opened again. If undefined, it is not opened again. */
  retryAfter?: number;
  /** `wasLost`: an earlier connection was lost, so the page may have missed frames. */
  onOpen?: (wasLost: boolean) => void;
  /**
   * The connection failed or ended, and the page had not closed it. `code` is the close code, or undefined if
   * the link gave up a dead connection.
   */
  onLost?: (code?: number) => void;
  onFrame: (frame: unknown) => void;
}

/**
 * Timeout for opening a connection, in milliseconds. No event tells when the network is back, so the link tries
 * again.
 */
const opensWithin = 8000;

/**
 * Timeout for the response of a connection that may be dead, for example after a time in the background, in
 * milliseconds.
 */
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
 * The connection of a page to a server. It can be opened again after it was lost, and is closed with the page.
 */
export function useLink({ address, heartbeat, retryAfter, onOpen, onLost, onFrame }: LinkProfile) {
  const { after, every } = useTimers();
  const isOpen = ref(false);
  let socket: WebSocket | undefined;
  let isOver = false;
  /** Stops the current check of the connection: at first the timeout for opening it, later the heartbeat. */
  let stopWatch: Stop | undefined;
  let callOffRetry: Stop | undefined;
  let heardAt = 0;
  let wasLost = false;
  /**
   * The app has come back to the foreground. If the connection is lost next, a new one is opened without delay.
   */
  let hasWoken = false;

  /** Sends records as JSON and bytes unchanged. False if there is no open connection. */
  function send(message: unknown) {
    if (socket?.readyState !== WebSocket.OPEN) return false;
    socket.send(isBytes(message) ? message : JSON.stringify(message));
    return true;
  }

  /** Does nothing if a connection is open or opening. */
  function connect() {
    const url = isOver || socket ? undefined : address();
    if (!url) return;
    callOffRetry?.();
    const own = new WebSocket(url);
    socket = own;
    const giveUp = () => {
      own.close(); // closed even if still connecting: browsers open no other connection to the same server before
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
    // Ignored for a connection that we have already given up or replaced.
    own.addEventListener('close', ({ code }) => socket === own && lose(code));
  }

  function lose(code?: number) {
    release();
    wasLost = true;
    if (retryAfter !== undefined) callOffRetry = after(hasWoken ? 0 : retryAfter, connect);
    hasWoken = false;
    onLost?.(code);
  }

  /** Sends a heartbeat, and replaces the connection if no response arrives in time. */
  function probe() {
    const own = socket;
    if (!own || !heartbeat?.isEchoed || !send(heartbeat.message())) return;
    const askedAt = Date.now();
    after(answersWithin, () => {
      if (socket === own && heardAt < askedAt) replace();
    });
  }

  function replace() {
    hangUp();
    wasLost = true;
    connect();
  }

  /**
   * Checks the connection when the user returns to the app, because the page shows old data until the server
   * sends a frame.
   */
  function wake() {
    hasWoken = document.visibilityState === 'visible';
    if (hasWoken) probe();
  }
  document.addEventListener('visibilitychange', wake);
  onScopeDispose(() => document.removeEventListener('visibilitychange', wake));

  /**
   * A connection usually dies with the network on which it was opened, and often without a close event. A server that
   * only pushes cannot be asked.
   */
  useNetworkChange((type) => {
    if (type === 'none') return;
    if (socket && heartbeat?.isEchoed === false) replace();
    else wake();
  });

  function release() {
    stopWatch?.();
    isOpen.value = false;
    socket = undefined;
  }

  /** Closes the connection until `connect` is called again. */
  function hangUp() {
    callOffRetry?.();
    const last = socket;
    release();
    // Browsers log a warning if a connection is closed while it is still connecting.
    if (last?.readyState === WebSocket.CONNECTING) last.addEventListener('open', () => last.close());
    else last?.close();
  }

  /** Closes the connection for good. `connect` has no effect after this. */
  function close() {
    isOver = true;
    hangUp();
  }
  onScopeDispose(close);

  return { isOpen: readonly(isOpen), connect, send, probe, hangUp, close };
}
