import { gameAliases, gamePath } from '@contract/games.ts';
import type { InviteClipboardData } from '@contract/records/game.ts';
import { stored } from '@/core/stored.ts';
import { copyText, readClipboard } from '@/platform/clipboard.ts';
import { readJson } from '@/platform/pages/index.ts';

const roomLists = gameAliases.map((alias) => gamePath(alias, 'find_room'));

/** Reads an invitation that the web page for invited friends has put on the clipboard. Ignores any other text. */
export function readInvitation(text = '') {
  if (!text.includes('gameMode')) return undefined;
  const invitation = readJson<Partial<InviteClipboardData>>(text);
  const path = roomLists.find((list) => list === invitation?.path);
  if (Number(invitation?.h5) !== 1 || !path) return undefined;
  const { gameMode: game_mode, gameInfo: game_info, roomNum } = invitation as InviteClipboardData;
  return { address: `/${path}` as const, params: { game_mode, game_info, h5: 1, roomNum } };
}

const tabKey = 'invitation';

/** `sessionStorage` throws in browsers that block site data. */
function leftInTab() {
  try {
    return sessionStorage.getItem(tabKey) ?? undefined;
  } catch {
    return undefined;
  }
}

/** A friend has opened an invitation on the web, and has to log in before entering the room. */
export const isInvited = () => readInvitation(leftInTab()) !== undefined;

/**
 * The invitation for this device, returned once. On the web, the page for invited friends also stores it in
 * `sessionStorage`, because browsers rarely allow an app to read the clipboard. Reading may take long, because the
 * browser may ask the user for permission. If `canFollow` returns false by then, the invitation is kept for later.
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
