import { shallowReactive } from 'vue';
import { profileCode, type ApiResponse } from '@contract/index.ts';
import type { MatchInfo } from '@contract/records/stage.ts';
import type { Flag } from '@contract/records/user.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useSecondChance } from '@/widgets/loading/useSecondChance.ts';
import { useMatchLink, type LinkOptions } from '../match/useMatchLink.ts';
import { askForStart } from './askForStart.ts';

/** The state of a match for the player in its lobby. "missed": the match has ended without this player. */
export type LobbyStatus = 'loading' | 'failed' | 'waiting' | 'open' | 'done' | 'missed';

interface Options<Info> {
  ask: () => Promise<ApiResponse<Info>>;
  /** The player has finished all available games. */
  isDone: (info: Info) => boolean;
  onRefusal: (reply: ApiResponse) => void;
  /** The query of the connection, besides the match. A revival has no connection: its lobby requests the state. */
  channel?: Record<string, Flag>;
  /** A final has a special kind of connection, which is open while the player has a seat. */
  line?: Pick<LinkOptions, 'heart' | 'greeting'> & { isWanted: (info: Info) => boolean };
}

const standings = ['waiting', 'open', 'missed'] as const;

/** The match of a lobby. It is loaded again after each change, and before the player enters. */
export function useMatch<Info extends { match_info: MatchInfo }>({
  ask,
  isDone,
  onRefusal,
  channel,
  line,
}: Options<Info>) {
  const { query, redirect } = usePage();
  const { match_id = '' } = query;
  let running: Promise<boolean> | undefined;

  const match = shallowReactive({
    info: undefined as Info | undefined,
    status: 'loading' as LobbyStatus,
    /** The match server cannot be reached, so the page would miss the start. The page keeps reconnecting. */
    isCutOff: false,
    load: () => (running ??= load().finally(() => (running = undefined))),

    /**
     * The current state. Undefined if the request has failed, or if the button said "loading" or "try again": a tap on
     * such a button must not start the match.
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
    const reply = await ask().catch(() => undefined); // `$http` shows the error
    if (reply?.code === profileCode) {
      toast(reply.msg);
      void redirect('/pages/tabbar/userCenter/userInfo');
      return false;
    }
    if (reply?.code !== 200) {
      if (!match.info) match.status = 'failed';
      if (reply) onRefusal(reply);
      return false;
    }
    match.info = reply.data;
    match.status = isDone(reply.data) ? 'done' : standings[reply.data.match_info.status];
    const isWanted = line ? line.isWanted(reply.data) : match.status !== 'done';
    if (isWanted && channel) link.connect(); // the match may start, end or begin again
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
    // A single loss is repaired before the player notices it.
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
