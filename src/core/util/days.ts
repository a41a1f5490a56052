import { serverTime } from '@/platform/request.ts';

/** The time in China, by which the servers count days. Read it with the local getters, such as `getDate()`. */
export const timeInChina = (now = new Date(serverTime())) =>
  new Date(now.getTime() + (now.getTimezoneOffset() + 8 * 60) * 60_000);
