import type { InviteClipboardData } from '@contract/records/game.ts';
import { gameMode } from '@/core/util/index.ts';
import { readJson, type Address } from '@/platform/pages/index.ts';

const roomLists = () => gameMode().map(({ mode }) => `pages/games/${mode}/game_${mode}_find_room`);

/** Reads what the web page for invited friends left on the clipboard; any other text is none of our business. */
export function readInvitation(text = '') {
  if (!text.includes('gameMode')) return undefined;
  const invitation = readJson<Partial<InviteClipboardData>>(text);
  if (Number(invitation?.h5) !== 1 || !roomLists().includes(invitation?.path ?? '')) return undefined;
  const { path, gameMode: game_mode, gameInfo: game_info, roomNum } = invitation as InviteClipboardData;
  return { address: `/${path}` as Address, params: { game_mode, game_info, h5: 1, roomNum } };
}
