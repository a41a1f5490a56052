import type { RoomFrame, SeatInfo } from '../../contract/rooms.ts';
import { settings } from '../settings.ts';
import { wordSeconds } from '../voice/index.ts';
import { clip } from '../words/record.ts';
import type { Stretch } from './period.ts';

/** Steps that many games share. */

/** How many seconds the players wait for a clip that is not ready. */
const patience = 8;

/** The assumed length of a clip, in seconds. At high game speeds, where players cannot listen, clips are not made. */
const usualLength = 2;

/** Makes a clip if necessary, and resolves to its length in seconds. */
type Clip = () => Promise<number | undefined>;

/** Makes clips in advance, if they are needed for every possible answer. */
export function prepare(...clips: Clip[]) {
  if (settings.gameSpeed > 2) return;
  for (const make of clips) void make().catch(() => undefined); // `listen` tries again
}

/** The same for the clips of a word. */
export const prepareClips = (word: string, ...kinds: ('reading' | 'definition' | 'error')[]) =>
  prepare(
    ...[word, ...kinds.map((kind) => `${word}-${kind}`)].map((name) => () => wordSeconds(`${name}.mp3`)),
  );

/** Waits while the players listen to a clip, except for its last few seconds. */
export async function listen(during: Stretch, make: Clip, butLast = 0) {
  if (settings.gameSpeed > 2) return during.wait(usualLength);
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, patience * 1000));
  const seconds = await Promise.race([make().catch(() => undefined), tooLate]);
  const length = seconds ? seconds + 0.5 : usualLength; // pages need half a second to start the clip
  return during.wait(Math.max(0, length - butLast) * settings.gameSpeed);
}

/** The clip that tells all players the right answer. */
export interface Correction {
  url: string;
  make: Clip;
}

/** A clip with the word, its letters one by one, and the word again. */
const spelling = (word: string): Correction => ({
  url: clip(word, '-error'),
  make: () => wordSeconds(`${word}-error.mp3`),
});

/** All players hear and see the right answer. */
export async function correct(during: Stretch, word: string, { url, make } = spelling(word)) {
  during.match.show('播放错误音频提示start', { _word_info: { word, error_url2: url } });
  await listen(during, make);
  during.match.show('播放错误音频提示end');
}

/** Shows which players go on. Where all had the same word, it is shown, too. */
export async function showRoundResult(
  during: Stretch,
  seconds: number,
  round: number,
  seats: SeatInfo[],
  more: Pick<RoomFrame, '_word'> = {},
) {
  for (let left = seconds; left > 0; left--) {
    const tip = { _tip_round: round, _tip_close_time: left };
    during.match.show('当前轮次信息展示:true', { _total_user_info: seats, ...tip, ...more });
    await during.wait(1);
  }
  during.match.show('当前轮次信息展示:false');
}
