import type { MatchPushMessage } from '@contract/matches.ts';
import { $sockets } from '@/core/settings.ts';
import { checkInternetSpeed } from '@/core/util/index.ts';
import { useLink } from '@/platform/link.ts';

interface Heart {
  /** The name in each heartbeat, and the milliseconds between two of them. */
  game: string;
  every: number;
  isEchoed?: boolean;
  /** Heartbeats of finals have a number, and the time until their response shows the speed of the connection. */
  heartbeat?: () => number;
}

export interface LinkOptions<Frame = MatchPushMessage> {
  /** The query of the connection, such as the match or the event. If undefined, no connection is opened. */
  query: () => Record<string, string | number | undefined> | undefined;
  heart: Heart;
  onPush: (push: Frame) => void;
  /** `code` is the close code, if there was one. */
  onLost?: (code?: number) => void;
  /** Sent first on every new connection. */
  greeting?: () => object | undefined;
  /** A lost connection is open again. The page has missed the frames from between. */
  onReturn?: () => void;
}

/** The connection of a competition page to the match server, which mostly pushes. If it is lost, it is opened again. */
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
