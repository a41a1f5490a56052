import { matchServerPort, type MatchPushMessage } from '@contract/matches.ts';
import { $config } from '@/core/settings.ts';
import { useLink } from '@/platform/link.ts';

interface Options {
  /** What tells the channel: the match, the event, who asks. */
  query: () => Record<string, string | number> | undefined;
  /** What the sign of life names, and how often it goes out. */
  heart: { game: string; every: number; isEchoed?: boolean };
  onPush: (push: MatchPushMessage) => void;
  /** The line was lost and stands again: what was pushed meanwhile is missing. */
  onReturn?: () => void;
}

/** The connection of a competition page to the match server, which mostly pushes. It is opened again when it is lost. */
export function useMatchLink({ query, heart: { game, every, isEchoed = true }, onPush, onReturn }: Options) {
  return useLink({
    address() {
      const asked = query();
      return (
        asked &&
        `ws://${$config.service_ip}:${matchServerPort}?${Object.entries(asked)
          .map((pair) => pair.join('='))
          .join('&')}`
      );
    },
    heartbeat: {
      every,
      isEchoed,
      message: () => ({ game, type: 'heartbeat', start_time: Date.now() / 1000 }),
    },
    retryAfter: 3000,
    onOpen: (wasLost) => wasLost && onReturn?.(),
    onFrame: (frame) => onPush(frame as MatchPushMessage),
  });
}
