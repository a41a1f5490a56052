/*
 * Checks the invitation link and the toast that follows each outcome of the share sheet. The sheet
 * is mocked, so the tests cover how `weixinInvite` builds its text and reacts.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { shareSheet } from '@/platform/bridges/shareSheet.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { $config } from './settings.ts';
import { inviteUrl, weixinInvite } from './share.ts';

const link = inviteUrl('zmjl', { id: 5012, game_id: 3 });

beforeEach(() => void (toastMessage.value = undefined));

test('an invitation names game, room and game id', () => {
  expect(link).toBe(`${$config.h5Link}share?key=zmjl&roomNum=5012&gameId=3`);
});

test.each([
  ['shared', undefined],
  ['cancelled', undefined],
  ['copied', '复制成功，快去分享吧～'],
] as const)('an invitation that was %s is followed by the message %s', async (outcome, message) => {
  // Only 'copied' leads to a toast here, since the user sees no other sign that the link is on the
  // clipboard.
  const open = vi.spyOn(shareSheet, 'open').mockResolvedValueOnce(outcome);
  await weixinInvite(link, '字母接龙');
  expect(open).toHaveBeenCalledWith({ text: '和我一起开启字母接龙之旅！', url: link });
  expect(toastMessage.value?.text).toBe(message);
});
