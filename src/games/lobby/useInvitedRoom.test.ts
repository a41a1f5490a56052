/*
 * Opens a lobby page with an invitation in its query and counts the calls of a mocked `enter`. Its
 * result decides whether the invitation is kept: false keeps it for another try, true ends it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { goBack, openPage, registerPages, type Address } from '@/platform/pages/index.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { useInvitedRoom } from './useInvitedRoom.ts';

registerPages([{ path: 'rules', view: async () => ({ default: { render: () => null } }) }]);
const enter = vi.fn<(room: unknown) => Promise<boolean>>();
const invited = () => inPage(() => useInvitedRoom(enter), { h5: 1, roomNum: 88 });
const readRules = () => openPage('/rules' as Address);

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

test('an invitation is repeated after a lost request, and ends with the first response', async () => {
  enter.mockReset().mockResolvedValueOnce(false).mockResolvedValue(true);
  await invited();
  await vi.advanceTimersByTimeAsync(10_000);
  await readRules();
  await goBack();
  expect(enter.mock.calls).toEqual([['88'], ['88']]);
});

// The rules cover the lobby before the first try is due, so the timer finds the page hidden and
// does nothing. The room is entered on the way back, unless `decline` has dropped it.
test('an invited friend enters the room after reading the rules, unless he has chosen another game', async () => {
  enter.mockReset().mockResolvedValue(false);
  for (const declines of [false, true]) {
    const { decline } = await invited();
    await readRules();
    // Forgets earlier calls but keeps the false result.
    enter.mockClear();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(enter).not.toHaveBeenCalled();
    if (declines) decline();
    await goBack();
    expect(enter).toHaveBeenCalledTimes(declines ? 0 : 1);
  }
});
