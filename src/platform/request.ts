/** The error of a request without a response. `errMsg` begins with "request:fail". */
export interface RequestFailure {
  errMsg: string;
}

export interface RequestOptions {
  url: string;
  method: string;
  headers: Record<string, string>;
  /** A record, or the complete body. */
  data: Record<string, unknown> | string;
  timeout: number;
}

/** Milliseconds by which the server's clock is ahead of the device's clock. */
let ahead = 0;

/**
 * The time of the server's clock, from its latest response. The clocks of many devices are wrong, and the
 * server refuses requests that were signed at another time.
 */
export const serverTime = () => Date.now() + ahead;

/** Must be called when the headers of a response arrive, because the body may take long. */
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
 * Receives a whole response. The timeout and the signal reject a separate promise, because requests in the
 * phone app ignore signals.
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

/** Sends and reads JSON. The data of a GET request is sent in the URL, and all other data in the body. */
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
