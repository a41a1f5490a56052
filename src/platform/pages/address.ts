/** The parameters of a page. Callers may pass any plain value, and the page always reads text. */
export type Params = Record<string, unknown>;
export type Query = Readonly<Record<string, string | undefined>>;

const decode = (text: string) => {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    return text; // a "%" that encodes nothing, in an address typed by hand
  }
};

/**
 * Splits an address at its first "?" and decodes each value once. Such addresses come from banners, QR codes
 * and the browser's address bar. Pages open each other with a record of parameters instead.
 */
export function readAddress(address: string): { path: string; query: Query } {
  const mark = address.indexOf('?');
  const path = mark < 0 ? address : address.slice(0, mark);
  const query: Record<string, string> = {};
  for (const pair of mark < 0 ? [] : address.slice(mark + 1).split('&')) {
    const equals = pair.indexOf('=');
    const key = decode(equals < 0 ? pair : pair.slice(0, equals));
    if (key) query[key] = equals < 0 ? '' : decode(pair.slice(equals + 1));
  }
  return { path, query };
}

/** Objects and lists become JSON text, other values plain text. Missing values are left out. */
export function toQuery(params: Params = {}): Query {
  const query: Record<string, string> = {};
  for (const [key, value] of Object.entries(params)) {
    if (value === undefined || value === null) continue;
    query[key] = typeof value === 'object' ? JSON.stringify(value) : String(value);
  }
  return query;
}

/** Reads a record that another page passed as JSON, which may still be URL-encoded. */
export function readJson<T>(text: string | undefined): T | undefined {
  if (!text) return undefined;
  for (const candidate of [text, decode(text)]) {
    try {
      return JSON.parse(candidate) as T;
    } catch {
      // try the decoded text next
    }
  }
  return undefined;
}
