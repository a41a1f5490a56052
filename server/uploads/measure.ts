import { limitPerDay } from '../dailyLimits.ts';

const takeBytes = limitPerDay(50_000_000, '今天上传得太多了，请明天再试');

/** In bytes. Smaller files count as much, because the disk has room for a limited number of files. */
const smallest = 10_000;

/** Counts an upload of a user. A recording has about 20 kB, and a phone's photo a few MB. */
export const takeRoom = (user: number, bytes: number) => takeBytes(user, Math.max(smallest, bytes));
