import type { ExamInfo } from '@contract/records/order.ts';

export const formatPrice = (price?: string | number) => Number(price || 0).toFixed(2);

const formatDay = (day: string) => (/^[\d-]+$/.test(day) ? day : '待确认');

export const formatTimeRange = ({ start_time, end_time }: ExamInfo) =>
  `${formatDay(start_time)} - ${formatDay(end_time)}`;

/** Removes 省 and 市 from the province and the city. The street may contain them in its name, so it stays as it is. */
export function formatAddress({
  province = '',
  city = '',
  area = '',
  address_detail = '',
}: Partial<ExamInfo>) {
  const short = `${province}${city}`.replaceAll(/[省市]/g, '');
  return `${short}${area}${address_detail}` || '待更新';
}
