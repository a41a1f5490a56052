import { expect, test } from 'vitest';
import { duration } from './duration.ts';

test.each([
  [undefined, ''],
  [0, ''],
  [59, '59秒'],
  [61, '1分1秒'],
  [3600, '1小时0分0秒'],
  [3725, '1小时2分5秒'],
])('%s seconds read %j', (seconds, text) => expect(duration(seconds)).toBe(text));
