import type { AddressRecord } from '@contract/records/account.ts';
import { isPhoneNumber } from '@/core/util/index.ts';

export const newAddress = (): AddressRecord => ({
  id: '',
  receiptName: '',
  receiptPhone: '',
  province: '',
  city: '',
  area: '',
  provinceCode: '',
  cityCode: '',
  areaCode: '',
  receiptAddress: '',
  isDefault: 0,
});

/** A message about the first missing or wrong field; undefined when the address can be saved. */
export function missingIn({ receiptName, receiptPhone, province, receiptAddress }: AddressRecord) {
  if (!receiptName.trim()) return '请输入收件人姓名';
  if (!receiptPhone) return '请输入联系电话';
  if (!isPhoneNumber(receiptPhone)) return '手机号码格式不正确';
  if (!province) return '请选择所在地区';
  return receiptAddress.trim() ? undefined : '请输入详细地址';
}
