/** The JSON text of a list or record, for `readJson`. */
export type JsonText<Value> = string & { readonly holds?: Value };

/** The data of a GET request. All values are text, and missing ones are empty. */
export type AsText<Request> = {
  [Key in keyof Request]-?: NonNullable<Request[Key]> extends object
    ? JsonText<NonNullable<Request[Key]>>
    : string;
};

export const textOf = (query: Record<string, unknown>) =>
  new Proxy(query, { get: (sent, key) => String(sent[key as string] ?? '') });

/** Reads a list or record of a GET request. Undefined if it is missing or invalid. */
export function readJson<Value>(text: JsonText<Value>): Value | undefined {
  try {
    return JSON.parse(text) as Value;
  } catch {
    return undefined;
  }
}

/**
 * The requested page of a list. Apps use several names for its parameters. Without a length, it is the whole
 * list.
 */
export function pageOf<Item>(
  list: readonly Item[],
  asked: Partial<Record<'page' | 'pageNo' | 'pageNum' | 'limit' | 'pageSize' | 'page_size', unknown>>,
) {
  const numberOf = (...names: (keyof typeof asked)[]) =>
    Number(asked[names.find((name) => name in asked) ?? names[0]!]);
  const length = numberOf('limit', 'pageSize', 'page_size') || list.length;
  const start = Math.max(0, (numberOf('page', 'pageNo', 'pageNum') || 1) - 1) * length;
  return list.slice(start, start + length);
}
