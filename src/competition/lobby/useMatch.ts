import { shallowReactive } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { MatchInfo } from '@contract/records/stage.ts';
import type { Flag } from '@contract/records/user.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useSecondChance } from '@/widgets/loading/useSecondChance.ts';
import { useMatchLink, type LinkOptions } from '../match/useMatchLink.ts';
import { askForStart } from './askForStart.ts';

/** How a match stands for the player who waits for it; "missed" is one that has ended without him. */
export type LobbyStatus = 'loading' | 'failed' | 'waiting' | 'open' | 'done' | 'missed';

interface Options<Info> {
  ask: () => Promise<ApiResponse<Info>>;
  /** The player has played all that he can. */
  isDone: (info: Info) => boolean;
  onRefusal: (reply: ApiResponse) => void;
  /** What the channel is asked for besides the match. A revival has none: it is asked whether it has begun. */
  channel?: Record<string, Flag>;
  /** A final has a line of its own kind, for as long as the player has a seat. */
  line?: Pick<LinkOptions, 'heart' | 'greeting'> & { isWanted: (info: Info) => boolean };
}

const standings = ['waiting', 'open', 'missed'] as const;

/** The match that a lobby waits for. It is loaded anew whenever something has changed, and before anybody goes in. */
export function useMatch<Info extends { match_info: MatchInfo }>({
  ask,
  isDone,
  onRefusal,
  channel,
  line,
}: Options<Info>) {
  const { match_id = '' } = usePage().query;
  let running: Promise<boolean> | undefined;

  const match = shallowReactive({
    info: undefined as Info | undefined,
    status: 'loading' as LobbyStatus,
    /** No line to the match server can be had: its start would not be heard. It is tried again and again. */
    isCutOff: false,
    load: () => (running ??= load().finally(() => (running = undefined))),

    /**
     * How it stands now. Nothing when the server has not told, or when the player has asked for no more than that: a
     * button that says "loading" or "try again" must not start the match.
     */
    async renew() {
      const { status: shown } = match;
      if (shown === 'loading' && channel) return undefined;
      if (!channel && match.status === 'waiting') {
        const status = await askForStart(match_id);
        if (!status) return status === 0 ? 'waiting' : undefined;
      }
      return (await match.load()) && shown !== 'failed' ? match.status : undefined;
    },
  });

  async function load() {
    if (!match.info) match.status = 'loading';
    const reply = await ask().catch(() => undefined); // the user has been told
    if (reply?.code !== 200) {
      if (!match.info) match.status = 'failed';
      if (reply) onRefusal(reply);
      return false;
    }
    match.info = reply.data;
    match.status = isDone(reply.data) ? 'done' : standings[reply.data.match_info.status];
    const isWanted = line ? line.isWanted(reply.data) : match.status !== 'done';
    if (isWanted && channel) link.connect(); // it may start, end or begin afresh
    return true;
  }

  let losses = 0;
  const link = useMatchLink({
    query: () => ({ match_id, from: 'app', ...channel }),
    heart: { game: 'ai电竞', every: 30_000 },
    ...line,
    onPush(push) {
      if (!line && String(push.match_id) !== match_id) return;
      if (!push.content?.includes('开始比赛')) void match.load();
      else if (match.status === 'waiting') match.status = 'open';
    },
    // One loss is mended before anybody has noticed it.
    onLost: () => void (match.isCutOff ||= ++losses === 2),
    onReturn() {
      losses = 0;
      match.isCutOff = false;
      void match.load();
    },
  });
  onShow(() => void match.load());
  useSecondChance(() => match.status === 'failed', match.load);

  return match;
}
