/** What a request that got no reply fails with; `errMsg` begins "request:fail". */
export interface RequestFailure {
  errMsg: string;
}

export interface RequestOptions {
  url: string;
  method: string;
  headers: Record<string, string>;
  /** A record, or the body as it is to be sent. */
  data: Record<string, unknown> | string;
  timeout: number;
}

/** Milliseconds by which the servers' clock is ahead of the device's. */
let ahead = 0;

/**
 * The time by the servers' clock, as their latest reply told it. The clocks of many devices are wrong, and the servers
 * refuse what was signed at another time.
 */
export const serverTime = () => Date.now() + ahead;

/** Has to be called when the head of a reply arrives: its body may take long. */
function compareClocks({ headers }: Response) {
  const date = Date.parse(headers.get('date') ?? '');
  if (date) ahead = date - Date.now();
}

function asQueryText(data: Record<string, unknown>) {
  const query = new URLSearchParams();
  for (const [key, value] of Object.entries(data)) {
    if (value === undefined) continue;
    query.set(key, typeof value === 'object' ? JSON.stringify(value) : String(value));
  }
  return query.toString();
}

/**
 * Fetches a reply to its end, and gives up after so many milliseconds or with the signal by a promise of its own: the
 * requests of the packaged app take no notice of signals.
 */
async function fetchWhole<Body>(
  address: string,
  { signal, ...options }: RequestInit,
  timeout: number,
  read: (response: Response) => Promise<Body>,
) {
  const control = new AbortController();
  let giveUp: (reason: unknown) => void = () => undefined;
  const end = new Promise<never>((_, reject) => {
    giveUp = (reason) => {
      reject(reason);
      control.abort();
    };
  });
  const callOff = () => giveUp(signal?.reason);
  if (signal?.aborted) callOff();
  signal?.addEventListener('abort', callOff);
  const timer = setTimeout(() => giveUp(new Error('timeout')), timeout);
  const reply = async () => {
    const response = await fetch(address, { ...options, signal: control.signal });
    return { status: response.status, body: await read(response) };
  };
  return Promise.race([reply(), end]).finally(() => {
    clearTimeout(timer);
    signal?.removeEventListener('abort', callOff);
  });
}

export async function fetchText(address: string, options: RequestInit, timeout: number) {
  const { status, body } = await fetchWhole(address, options, timeout, (response) => response.text());
  return { status, text: body };
}

export const fetchFile = (address: string, options: RequestInit, timeout: number) =>
  fetchWhole(address, options, timeout, (response) => response.blob());

/** Sends JSON and reads JSON. Data goes into the address of a GET and into the body of everything else. */
export async function request({ url, method, headers, data, timeout }: RequestOptions) {
  const query = method === 'GET' && typeof data === 'object' ? asQueryText(data) : '';
  const address = query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
  const body = method === 'GET' ? undefined : typeof data === 'string' ? data : JSON.stringify(data);
  try {
    const reply = await fetchWhole(address, { method, headers, body }, timeout, (response) => {
      compareClocks(response);
      return response.text();
    });
    return { status: reply.status, body: parse(reply.body) };
  } catch (problem) {
    throw { errMsg: `request:fail ${(problem as Error).message}` } satisfies RequestFailure;
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
