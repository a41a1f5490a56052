import { $http } from '@/core/http.ts';
import { openSignUpProgram } from '@/core/miniProgram.ts';
import { $product } from '@/core/product.ts';
import { askModal } from '@/platform/overlays/modal.ts';

export const fee = $product.PRODUCT_FLAG.TAVR_MATCH_KELT_TOUR;

/** Lets the partner's mini-program take the tour's fee. It hears who comes, or else what is on offer. */
export async function openFeeProgram(caller?: object) {
  const { code, data } = await $http.getAppletsProduct({ flag: fee, activityType: 7 });
  if (code !== 200) return;
  if (data.isExpired === 1) {
    await askModal({ text: '跳转比赛列表', confirm: '确定', cancel: '取消' });
    return;
  }
  await openSignUpProgram(
    `/subPackages/pages/signIn/tourGame/championship?aiCodeData=${JSON.stringify(caller ?? data)}`,
  );
}
