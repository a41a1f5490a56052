import type { RoomFrame, SeatInfo } from '../../contract/rooms.ts';
import { settings } from '../settings.ts';
import { wordSeconds } from '../voice/index.ts';
import type { Stretch } from './period.ts';

/** Moments that many games share. */

/** A clip that is not ready after so many seconds keeps nobody waiting. */
const patience = 8;

/** At speeds where nobody can listen, clips are not made, and this is how long they would last. */
const usualLength = 2;

/** Completes with the seconds that a clip lasts, once there is one. */
type Clip = () => Promise<number | undefined>;

/** Has clips made before they are asked for: those that are needed whatever is answered. */
export function prepare(...clips: Clip[]) {
  if (settings.gameSpeed > 2) return;
  for (const make of clips) void make().catch(() => undefined); // its listeners will ask again
}

/** The same for the clips of a word. */
export const prepareClips = (word: string, ...kinds: ('reading' | 'definition' | 'error')[]) =>
  prepare(
    ...[word, ...kinds.map((kind) => `${word}-${kind}`)].map((name) => () => wordSeconds(`${name}.mp3`)),
  );

/** Waits for as long as everybody listens to a clip, or up to its last few seconds. */
export async function listen(during: Stretch, make: Clip, butLast = 0) {
  if (settings.gameSpeed > 2) return during.wait(usualLength);
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, patience * 1000));
  const seconds = await Promise.race([make().catch(() => undefined), tooLate]);
  const length = seconds ? seconds + 0.5 : usualLength; // pages take half a second to begin
  return during.wait(Math.max(0, length - butLast) * settings.gameSpeed);
}

/** The clip that tells everybody what was right. */
export interface Correction {
  url: string;
  make: Clip;
}

/** The word, its letters one by one, and the word again. */
const spelling = (word: string): Correction => ({
  url: `/cdn/qox/word/alvoice/${word}-error.mp3`,
  make: () => wordSeconds(`${word}-error.mp3`),
});

/** Everybody hears and sees the right answer. */
export async function correct(during: Stretch, word: string, { url, make } = spelling(word)) {
  during.match.show('播放错误音频提示start', { _word_info: { word, error_url2: url } });
  await listen(during, make);
  during.match.show('播放错误音频提示end');
}

/** Who goes on, and who does not. Where all had the same word, it stands there too. */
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
