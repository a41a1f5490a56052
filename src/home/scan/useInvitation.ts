/*
 * Follows an invitation through a chain of requests, each sent only when the one before it was
 * accepted, and ends by opening the event page, showing a toast or filling `busy`. `accept` keeps
 * the invitation so that `retry` can run the chain again from its start. With `forUsers` the event
 * is looked up first; without it the chain starts at the point code.
 */
import { ref } from 'vue';
import { busyCode, type ApiResponse } from '@contract/index.ts';
import { $http } from '@/core/http.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import type { Invitation } from './readCode.ts';

function isRefused({ code, msg }: ApiResponse) {
  if (code !== 200) toast(msg);
  return code !== 200;
}

/** Opens the event of an invitation. A free invitation also registers the pupil and checks the pupil in. */
export function useInvitation(forUsers: boolean) {
  const { open } = usePage();
  const showEvent = (event_id: number) => void open('/pages/esports/integrala_game_exam_info', { event_id });

  /** The message of an overloaded server; `retry` sends the invitation again. */
  const busy = ref('');
  let last: Invitation;

  function accept(invitation: Invitation) {
    last = invitation;
    return loadingWhile(follow(invitation));
  }

  async function follow({ kind, inviteNo, pointCode: code, channelKey: channel_key }: Invitation) {
    let eventId: number | undefined;
    if (forUsers) {
      const found = await $http.ajax_event_and_product_info({ inviteNo });
      if (isRefused(found)) return;
      if (!found.data) return toast('识别失败，请重试');
      eventId = found.data.event_info.id;
    }

    let point: ApiResponse<{ event_id: number } | null> = await $http.checkPointUser({ code });
    if (isRefused(point)) return;
    // Success without data leads to `addPointUser`, whose reply replaces `point`, so the event id
    // below is read from the newer reply.
    if (!point.data) {
      point = await $http.addPointUser({ code });
      if (isRefused(point)) return;
    } else if (kind === 'signIn' && forUsers) {
      if (isRefused(await $http.checkUserGroup({ invite_no: inviteNo }))) return;
    }
    // `eventId` is set only with `forUsers`. Otherwise the event comes from the reply about the
    // point code.
    if (kind === 'signIn') return showEvent(eventId ?? point.data!.event_id);

    const entry = await $http.ajax_free_baoming_and_qiandao({ invite_no: inviteNo, channel_key });
    if (entry.code === busyCode) busy.value = entry.msg;
    else if (!isRefused(entry)) showEvent(entry.data.event_id);
  }

  function retry() {
    busy.value = '';
    void accept(last);
  }

  return { accept, busy, retry };
}
