import type { CodeLoginRequest, RevivalScanParams } from '@contract/records/codes.ts';
import { $http } from '@/core/http.ts';
import { finishLogin, signOut } from '@/core/session.ts';
import { $config } from '@/core/settings.ts';
import { stored } from '@/core/stored.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { openPage, topPage, type Address } from '@/platform/pages/index.ts';
import type { FinalLogin } from './readCode.ts';

// These functions use no page's scope: a change of user closes the page that has scanned the code.

/** Consents belong to the device and not to the user, so they survive a change of user. */
const consents = ['notFirstInScan', 'notFirstFace'] as const;

/** Logs the code's user in and removes all data of the previous user. Resolves to true on success. */
async function changeUser(request: CodeLoginRequest) {
  const { code, data } = await $http.qrcodeLogin(request);
  if (code !== 200) return false;
  const given = consents.filter((key) => stored.get(key));
  signOut();
  for (const key of given) stored.set(key, '1');
  return finishLogin(data);
}

export const finalEntry = (isSeries: boolean): Address =>
  isSeries
    ? '/pages/esports/integrala_games/final/beforeEnterSchool'
    : '/pages/esports/integrala_games/final/beforeEnter';

export async function logInForFinal({ phone, ticket, final, isSeries }: FinalLogin) {
  const password = $config.scanLoginPassword;
  if (await loadingWhile(changeUser({ phone, password, login_type: 'password', ticket })))
    await openPage(finalEntry(isSeries), { ...final, match_type: 'wzzbs' });
}

/** Registers the scanned competitor for a phase of the revival event, if that competitor is logged in. */
export async function enterRevival(params: RevivalScanParams) {
  const { phone, userName, level, reviveRound } = params;
  const send = {
    1: $http.ajax_free_baoming_and_qiandao_at_step1,
    2: $http.ajax_free_baoming_and_qiandao_at_step2,
  }[Number(reviveRound)];
  if (!send) return;
  if (!phone) return toast('数据异常');

  const { code, msg, data } = await send({ phone, userName, level, reviveRound });
  if (code === 403) {
    const text = `与当前登录帐号不匹配，是否需要切换至${phone}`;
    if (await askModal({ title: '提示', text, confirm: '是', cancel: '否' })) await switchAccount(params);
    return;
  }
  if (code !== 200) return toast(msg);

  await openPage('/pages/resurrection/resurrection', { event_id: data.event_id, reviveRound });
  const page = topPage.value;
  const point = await $http.addPointUser({ code: data.point_id });
  if (point.code !== 200) toast(point.msg);
  else await openPage('/pages/esports/integrala_game_exam_info', { event_id: point.data.event_id }, page);
}

/** Logs in the competitor of a revival code and continues as that user. */
export async function switchAccount(params: RevivalScanParams) {
  const { phone, userName, level, ticket } = params;
  const request: CodeLoginRequest = {
    phone,
    userName,
    level,
    ticket,
    sms_code: $config.accountSwitchCode,
    login_type: '',
    async_user_info: '同步信息',
  };
  if (await loadingWhile(changeUser(request))) await enterRevival(params);
}
