import { serverTime } from '@/platform/request.ts';

/** The clock of China, by which the servers count days, in the fields that the device would read from its own. */
export const timeInChina = (now = new Date(serverTime())) =>
  new Date(now.getTime() + (now.getTimezoneOffset() + 8 * 60) * 60_000);
