import { limitPerDay } from '../dailyLimits.ts';

/** Bytes that a user may upload on one day. A recording has about 20 kB, and a phone's photo a few MB. */
export const takeRoom = limitPerDay(50_000_000, '今天上传得太多了，请明天再试');
