/*
 * Leads a player from the entry page of a final into the match, or to the results. `useMatch`
 * loads the match and keeps its status current, and the page reads both through the reactive
 * `entry`. A tap runs `enter` or `enterResults`, which both renew the match first and decide by
 * the fresh status. Only `ryjfs` matches bind the device, once during setup and again right before
 * the match opens.
 */
import { reactive, toRef } from 'vue';
import type { RefereeAppMessage } from '@contract/finals.ts';
import type { FinalInfo } from '@contract/records/final.ts';
import type { Numeric } from '@contract/records/room.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage, type Address } from '@/platform/pages/index.ts';
import { useMatch } from '../lobby/useMatch.ts';

const wayIn = '请扫描裁判出示的二维码参赛';

/** The page of each kind of final. A series has a separate page for matches in which players are called up. */
const matchPages = (isSeries: boolean): Record<string, Address | undefined> => ({
  wzzbs: '/pages/esports/integrala_games/final/finalGame',
  ryjfs: '/pages/esports/integrala_games/integrala_ryjfs',
  wzbzbs: isSeries
    ? '/pages/esports/integrala_games/integrala_wzbzbs_school'
    : '/pages/esports/integrala_games/integrala_wzbzbs',
});

/** Waits for a final, binds the device if the match needs it, and opens the match or its results. */
export function useFinalEntry(isSeries: boolean) {
  const { query, open, back } = usePage();
  const { match_id = '', event_id = '', match_type = '', device_no } = query;
  const type = match_type;
  /** Players enter group matches with the referee's code. Without the code, this page leads to the results. */
  const showsResults = (type === 'ryjfs' || type === 'wzbzbs') && !query.group_id;
  const alone = oneAtATime();
  let beats = 0;

  // Evaluated at each request, because the group of a loaded record takes precedence over the one
  // in the query.
  const groupId = (): Numeric | undefined => match.info?.group_info?.id ?? query.group_id;
  const ask = isSeries ? $http.getSeriesMatchInfo : $http.getFinalMatchInfo;
  // These callbacks use `match` and `entry`, which are declared here and below, so none of them
  // may run before this setup has passed both.
  const match = useMatch<FinalInfo>({
    ask: () => ask({ match_id, group_id: groupId() }),
    // This is checked before the general mapping of the status, so a final with status 2 is "done"
    // and not "missed".
    isDone: ({ match_info }) => match_info.status === 2,
    onRefusal: ({ msg }) => void (entry.alert = msg),
    channel: isSeries ? { series_ws: 1 } : {},
    line: {
      heart: { game: type, every: 5000, heartbeat: () => ++beats },
      // Without a group there is no connection yet. A later load that brings one opens it.
      isWanted: ({ group_info }) => group_info !== undefined,
      greeting: (): RefereeAppMessage | undefined =>
        type === 'ryjfs'
          ? { ver: 2, type: 'app', content: 'bind_answer_device', group_id: groupId() ?? '' }
          : undefined,
    },
  });

  // A failed request becomes undefined, which `enter` treats like any code other than 200.
  const bindDevice = () =>
    $http.bindDevice({ group_id: query.group_id ?? '', device_no }).catch(() => undefined); // `$http` shows the error
  if (type === 'ryjfs') void bindDevice();

  const entry = reactive({
    type,
    showsResults,
    info: toRef(match, 'info'),
    status: toRef(match, 'status'),
    alert: '',
    /** Tells players without the code how to enter. */
    get note(): string {
      return showsResults && ['waiting', 'open'].includes(match.status) ? wayIn : '';
    },

    enter: () => alone(showsResults ? enterResults : enter),
    closeAlert() {
      entry.alert = '';
      void back();
    },
  });

  async function enterResults() {
    const status = await match.renew();
    if (status === 'done') await open('/pages/esports/integrala_games/ryjfs-result', { matchId: match_id });
    else if (status) toast(wayIn);
  }

  // Messages about withdrawal or failed promotion come before those about the time, so such a
  // player is not told to wait for the start.
  async function enter() {
    const status = await match.renew();
    const info = match.info;
    if (!status || !info) return;
    if (info.promotion_status === -1) return void (entry.alert = '您已弃赛，不可参与比赛。');
    if (info.promotion_status !== 1) return void (entry.alert = '很遗憾，您未能晋级该轮比赛。');
    if (status !== 'open') return toast(status === 'waiting' ? '比赛未开始，请稍等' : '比赛已结束');
    const place = matchPages(isSeries)[type];
    // The order matters: an unknown type stops here without a request, and other types than
    // `ryjfs` skip the binding.
    if (!place || (type === 'ryjfs' && (await bindDevice())?.code !== 200)) return;
    const { group_info, grades_info } = info;
    await open(place, {
      ...(type === 'ryjfs' && { device_no, game_id: group_info?.game_id }),
      group_id: group_info?.id,
      event_id,
      group_info,
      game_mode: group_info?.game_mode,
      title: grades_info.title,
    });
  }

  return entry;
}
