import { gameAliases, gamePath } from '@contract/games.ts';
import type { InviteClipboardData } from '@contract/records/game.ts';
import { stored } from '@/core/stored.ts';
import { copyText, readClipboard } from '@/platform/clipboard.ts';
import { readJson } from '@/platform/pages/index.ts';

const roomLists = gameAliases.map((alias) => gamePath(alias, 'find_room'));

/** Reads what the web page for invited friends left on the clipboard; any other text is none of our business. */
export function readInvitation(text = '') {
  if (!text.includes('gameMode')) return undefined;
  const invitation = readJson<Partial<InviteClipboardData>>(text);
  const path = roomLists.find((list) => list === invitation?.path);
  if (Number(invitation?.h5) !== 1 || !path) return undefined;
  const { gameMode: game_mode, gameInfo: game_info, roomNum } = invitation as InviteClipboardData;
  return { address: `/${path}` as const, params: { game_mode, game_info, h5: 1, roomNum } };
}

const tabKey = 'invitation';

/** Browsers that may keep no site data throw at the first look. */
function leftInTab() {
  try {
    return sessionStorage.getItem(tabKey) ?? undefined;
  } catch {
    return undefined;
  }
}

/** A friend has followed an invitation on the web, and has to log in before he can enter the room. */
export const isInvited = () => readInvitation(leftInTab()) !== undefined;

/**
 * The invitation that waits for this device, once. On the web the page for invited friends also leaves it in the
 * browser's tab, since browsers rarely let us read the clipboard. Reading may take long, when the user is asked whether he
 * allows it: an invitation that can no longer be followed then is left where it is.
 */
export async function takeInvitation(canFollow: () => boolean) {
  const left = leftInTab();
  const text = left ?? (await readClipboard()) ?? '';
  const invitation = readInvitation(text);
  if (!invitation || (!left && text === stored.get('followed_invitation'))) return undefined;
  if (!canFollow()) return undefined;
  if (left) sessionStorage.removeItem(tabKey);
  if (!(await copyText(''))) stored.set('followed_invitation', text);
  return invitation;
}
