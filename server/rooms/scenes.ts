import type { SeatInfo } from '../../contract/rooms.ts';
import { settings } from '../settings.ts';
import { wordClip } from '../voice/index.ts';
import type { Match, Period } from './match.ts';

/** Moments that several games share. */

/** Has clips recorded before they are asked for. At speeds where nobody can listen there is no need. */
export function prepareClips(word: string, next?: string) {
  if (settings.gameSpeed > 2) return;
  const names = [`${word}-reading`, word, `${word}-error`, ...(next ? [`${next}-reading`, next] : [])];
  for (const name of names) void wordClip(`${name}.mp3`).catch(() => undefined); // its listeners will ask again
}

/** A robot thinks, and then types at the pace of a pupil. */
export function typeAsRobot(
  { after, end }: Period<string>,
  spelling: string,
  type: (letter: string) => void,
) {
  let moment = 1.5 + Math.random() * 2;
  for (const letter of spelling) after((moment += 0.25 + Math.random() * 0.4), () => type(letter));
  after(moment + 1, () => end(spelling));
}

/** Everybody hears and sees how the word is spelt: the word, its letters one by one, and the word again. */
export async function correct(match: Match, word: string) {
  const error_url2 = `/cdn/qox/word/alvoice/${word}-error.mp3`;
  match.tell('播放错误音频提示start', { _word_info: { word, error_url2 } });
  await match.wait(4 + word.length * 0.6);
  match.tell('播放错误音频提示end');
}

/** Who goes on, and who does not. */
export async function showRoundResult(match: Match, round: number, seats: SeatInfo[]) {
  for (let left = 6; left > 0; left--) {
    match.tell('当前轮次信息展示:true', {
      _total_user_info: seats,
      _tip_round: round,
      _tip_close_time: left,
    });
    await match.wait(1);
  }
  match.tell('当前轮次信息展示:false');
}
