import type { MatchPushMessage } from '@contract/matches.ts';
import { $sockets } from '@/core/settings.ts';
import { checkInternetSpeed } from '@/core/util/index.ts';
import { useLink } from '@/platform/link.ts';

interface Heart {
  /** Who is alive, and how often he says so. */
  game: string;
  every: number;
  isEchoed?: boolean;
  /** The beats of finals carry a number, and their echo tells how fast the line is. */
  heartbeat?: () => number;
}

export interface LinkOptions<Frame = MatchPushMessage> {
  /** What tells the channel: the match, the event, who asks. */
  query: () => Record<string, string | number | undefined> | undefined;
  heart: Heart;
  onPush: (push: Frame) => void;
  /** With the code of the closing frame, where there was one. */
  onLost?: (code?: number) => void;
  /** Goes out first on every new line. */
  greeting?: () => object | undefined;
  /** The line was lost and stands again: what was pushed meanwhile is missing. */
  onReturn?: () => void;
}

/** The connection of a competition page to the match server, which mostly pushes. It is opened again when it is lost. */
export function useMatchLink<Frame = MatchPushMessage>(options: LinkOptions<Frame>) {
  const { query, heart, onPush, greeting, onReturn, onLost } = options;
  const { game, every, isEchoed = true, heartbeat } = heart;
  const link = useLink({
    address() {
      const asked = query();
      return (
        asked &&
        `${$sockets.matches}?${Object.entries(asked)
          .map((pair) => pair.join('='))
          .join('&')}`
      );
    },
    heartbeat: {
      every,
      isEchoed,
      message: () => ({
        game,
        ...(heartbeat && { heartbeat: heartbeat() }),
        type: 'heartbeat',
        start_time: Date.now() / 1000,
      }),
    },
    retryAfter: 3000,
    onLost,
    onOpen(wasLost) {
      const first = greeting?.();
      if (first) link.send(first);
      if (wasLost) onReturn?.();
    },
    onFrame(frame) {
      const { type, start_time } = frame as { type?: string; start_time?: number };
      if (type === 'heartbeat' && heartbeat) checkInternetSpeed({ start_time });
      else if (type !== 'heartbeat' && type !== 'ping') onPush(frame as Frame);
    },
  });
  return link;
}
