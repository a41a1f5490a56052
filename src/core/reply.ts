import type { ApiResponse } from '@contract/index.ts';
import { readJson } from '@/platform/pages/index.ts';

/** The same reply with its data changed, unless it is a refusal, which has none. */
export async function changed<Data, Other>(
  asked: Promise<ApiResponse<Data>>,
  change: (data: Data) => Other,
): Promise<ApiResponse<Other>> {
  const reply = await asked;
  return reply.code === 200 ? { ...reply, data: change(reply.data) } : { ...reply, data: undefined as Other };
}

/** A list that some servers send as it is, others as JSON text, and some leave out where it is empty. */
export function listOf<Item>(sent: unknown): Item[] {
  const list = typeof sent === 'string' ? readJson(sent) : sent;
  return Array.isArray(list) ? list : [];
}
