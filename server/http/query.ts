/** The text of a list or record; `readJson` knows what it holds. */
export type JsonText<Value> = string & { readonly holds?: Value };

/** What the data of a GET arrives as: text, whatever the app put in, and empty text for what it left out. */
export type AsText<Request> = {
  [Key in keyof Request]-?: NonNullable<Request[Key]> extends object
    ? JsonText<NonNullable<Request[Key]>>
    : string;
};

export const textOf = (query: Record<string, unknown>) =>
  new Proxy(query, { get: (sent, key) => String(sent[key as string] ?? '') });

/** A list or record that came in a GET; nothing when it is missing or damaged. */
export function readJson<Value>(text: JsonText<Value>): Value | undefined {
  try {
    return JSON.parse(text) as Value;
  } catch {
    return undefined;
  }
}

/** The part of a list that is asked for, by whichever names apps have for it; all of it without a length. */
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
