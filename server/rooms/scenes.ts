import type { SeatInfo } from '../../contract/rooms.ts';
import { settings } from '../settings.ts';
import { wordClip } from '../voice/index.ts';
import type { Stretch } from './period.ts';

/** Moments that many games share. */

/** A clip that is not ready after so many seconds keeps nobody waiting. */
const patience = 8;

/** At speeds where nobody can listen, clips are not made, and this is how long they would last. */
const usualLength = 2;

/** Has the clips of a word made before they are asked for: those that are needed whatever is answered. */
export function prepareClips(word: string, ...kinds: ('reading' | 'definition')[]) {
  if (settings.gameSpeed > 2) return;
  for (const name of [word, ...kinds.map((kind) => `${word}-${kind}`)])
    void wordClip(`${name}.mp3`).catch(() => undefined); // its listeners will ask again
}

/** Waits for as long as everybody listens to a clip. */
export async function listen(during: Stretch, make: () => Promise<Buffer | undefined>) {
  if (settings.gameSpeed > 2) return during.wait(usualLength);
  const tooLate = new Promise<undefined>((resolve) => setTimeout(resolve, patience * 1000));
  const clip = await Promise.race([make().catch(() => undefined), tooLate]);
  const length = clip ? clip.length / 6000 + 0.5 : usualLength; // pages take half a second to begin
  return during.wait(length * settings.gameSpeed);
}

/** Everybody hears and sees how the word is spelt: the word, its letters one by one, and the word again. */
export async function correct(during: Stretch, word: string) {
  const error_url2 = `/cdn/qox/word/alvoice/${word}-error.mp3`;
  during.match.show('播放错误音频提示start', { _word_info: { word, error_url2 } });
  await listen(during, () => wordClip(`${word}-error.mp3`));
  during.match.show('播放错误音频提示end');
}

/** Who goes on, and who does not. */
export async function showRoundResult(during: Stretch, seconds: number, round: number, seats: SeatInfo[]) {
  for (let left = seconds; left > 0; left--) {
    const tip = { _tip_round: round, _tip_close_time: left };
    during.match.show('当前轮次信息展示:true', { _total_user_info: seats, ...tip });
    await during.wait(1);
  }
  during.match.show('当前轮次信息展示:false');
}
