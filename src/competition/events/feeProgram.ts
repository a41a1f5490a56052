import { $http } from '@/core/http.ts';
import { openSignUpProgram } from '@/core/miniProgram.ts';
import { $product } from '@/core/product.ts';
import { askModal } from '@/platform/overlays/modal.ts';

export const fee = $product.PRODUCT_FLAG.TAVR_MATCH_KELT_TOUR;

/**
 * Opens the partner's mini-program, where the user pays the tour's fee. `caller` describes the user. Without it, the
 * program gets the product's data.
 */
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
