import { limitPerDay } from '../dailyLimits.ts';

/** In bytes. A take of the app has 20 kB, and a photo of a phone some MB. Nobody needs more on one day. */
export const takeRoom = limitPerDay(50_000_000, '今天上传得太多了，请明天再试');
