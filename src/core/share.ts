import type { GameAlias } from '@contract/games.ts';
import { shareSheet } from '@/platform/bridges/shareSheet.ts';
import { copyText } from '@/platform/clipboard.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { $config } from './settings.ts';

/** The web page that tells an invited friend how to enter a room. */
export const inviteUrl = (game: GameAlias, room: { id: number; game_id: number }) =>
  `${$config.h5Link}share?key=${game}&roomNum=${room.id}&gameId=${room.game_id}`;

const copiedText = '复制成功，快去分享吧～';

export async function copyInviteUrl(url: string) {
  if (await copyText(url)) toast(copiedText);
}

/** Offers the invitation to the system's share sheet. `game` is the game's Chinese name. */
export async function weixinInvite(url: string, game: string) {
  const outcome = await shareSheet.open({ text: `和我一起开启${game}之旅！`, url });
  if (outcome === 'copied') toast(copiedText);
}
