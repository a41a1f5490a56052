import { busyCode, refusedCode } from '@contract/index.ts';
import type { QuestionItem } from '@contract/records/points.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import type { Query } from '@/platform/pages/index.ts';
import { groupsOf, keptSet } from './questionSet.ts';
import type { Venue } from './venues.ts';

/** Why the server has not accepted the answers, as a message for the player. */
export interface Trouble {
  message: string;
  /** The server is overloaded, so the player waits before the next attempt. */
  isBusy?: boolean;
  /** The server will never accept these answers. */
  isRefusal?: boolean;
}

/** Submits a set with its results from the device, and deletes it from the device when the server has accepted it. */
export async function handIn(
  venue: Venue,
  query: Query,
  questions: QuestionItem[],
): Promise<Trouble | undefined> {
  const groups = groupsOf(questions).map((group) => ({
    ...group,
    game_name: group.test_wordlist[0]!.game_name,
    ok_status: 0,
  }));
  const sending = venue.submit(query, JSON.stringify(groups));
  const reply = await loadingWhile(sending, '提交中...').catch(() => undefined);
  if (reply?.code === 200) return void (await keptSet(venue.key(query)).forget());
  if (reply?.code === busyCode) return { message: reply.msg, isBusy: true };
  if (reply?.code === refusedCode) return { message: reply.msg, isRefusal: true };
  return { message: '服务异常，请重新提交。' };
}
