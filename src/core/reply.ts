import type { ApiResponse } from '@contract/index.ts';
import { readJson } from '@/platform/pages/index.ts';

/** Changes the data of a response. A refusal has no data and is not changed. */
export async function changed<Data, Other>(
  asked: Promise<ApiResponse<Data>>,
  change: (data: Data) => Other,
): Promise<ApiResponse<Other>> {
  const reply = await asked;
  return reply.code === 200 ? { ...reply, data: change(reply.data) } : { ...reply, data: undefined as Other };
}

/** Some servers send a list as it is, some as JSON text, and some omit an empty one. */
export function listOf<Item>(sent: unknown): Item[] {
  const list = typeof sent === 'string' ? readJson(sent) : sent;
  return Array.isArray(list) ? list : [];
}
